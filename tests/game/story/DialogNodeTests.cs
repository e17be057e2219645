using static Tideward.Features.Story.DialogTextbox;

namespace Tideward.Tests;

/// <summary>What single nodes do on the screen, in scripts made for the purpose.</summary>
public sealed class DialogNodeTests : GameTest
{
    private const int Mio = 12, Pier = 21;

    public DialogNodeTests() => TestContent.LoadTables();

    private static PlayDialogManage Player => OLUIPage.GetUIPage<DialogPage>()!.ui;

    private static IEnumerable<string> Figures =>
        ScreenQuery.Find("figure/back").Select(layer => layer.Node.Get<Image>()!.Sprite!.Name);

    [Fact]
    public void A_caller_is_framed_and_a_move_keeps_the_coordinate_that_it_does_not_name()
    {
        PlayUpToALine(
            new DialogCreateDialogRole { roleids = [Mio], pos = [1], styles = [DialogCreateDialogRole.roleStyle.Radio] },
            new DialogRoleControle { roleids = [Mio], postion = [new(-100, 0)], scale = [2], duration = [1] });

        var slot = ScreenQuery.Find("Left/border").Single().Node.GetAbove<DialogRoleManage>()!.Node.Get<Box>()!;
        Assert.Equal((new Vector2(-100, 92), 2f), (slot.At, slot.Swell));
    }

    [Theory]
    [InlineData(2, "cast_sable_back")]
    [InlineData(9, "cast_mio_back")]
    [InlineData(DialogCreateDialogRole.WornSkin, "cast_mio_back")]
    public void A_skin_replaces_the_figure_if_she_has_it(int skin, string layer)
    {
        GirlSkinData disguise = new() { ID = 1202, GirlId = Mio, Skin = 2, Cartoon = "sable_full" };
        Define(disguise);

        PlayUpToALine(new DialogCreateDialogRole { roleids = [-Mio], pos = [1], skins = [skin] });

        Assert.Equal([layer], Figures);
    }

    [Fact]
    public void One_who_leaves_without_a_walk_is_gone_and_the_script_goes_on_once()
    {
        PlayUpToALine(
            new DialogCreateDialogRole { roleids = [Mio, 13], pos = [1, 2] },
            new DialogLeaveDialogRole { roleid = [Mio, 13], animationState = [new(0, 0), new(0, 0)] });

        Assert.Empty(Figures);
    }

    [Fact]
    public void Whoever_speaks_stands_in_front_and_from_the_edge_goes_back_behind_her_neighbour()
    {
        Play(
            new DialogCreateDialogRole { roleids = [Mio, 13], pos = [1, 0] },
            new DialogRoleMessageAction { dialogID = 13, msg = ["一"] },
            Line());
        Until(() => Player.Reading is { IsTyping: false });
        Assert.True(IsNeighbourBehind());

        Player.Reading!.Next();
        Until(() => Player.Current is DialogSpecial);
        Frames(2);
        Assert.False(IsNeighbourBehind());

        static bool IsNeighbourBehind()
        {
            var places = Player.Node.GetAllBelow<DialogRoleManage>().Select(slot => slot.pos).ToList();
            return places.IndexOf(1) < places.IndexOf(0);
        }
    }

    [Fact]
    public void The_lamp_of_a_monster_that_stands_there_goes_out_without_a_new_one_coming()
    {
        PlayUpToALine(
            new DialogStand { assetName = "monster_hermit" },
            new DialogStand { assetName = "monster_hermit", isDark = true });

        var skeleton = Player.Node.GetAllBelow<Skeleton>().Single();
        Seconds(0.5f);
        Assert.Equal("offduty", skeleton.Motion);
        Assert.Equal(Vector2.Zero, skeleton.FindBone("lamp")!.Scale);
    }

    [Theory]
    [InlineData(true, 1.25f)]
    [InlineData(false, 1)]
    public void The_camera_pans_and_closes_in_only_when_it_is_waited_for(bool wait, float zoom)
    {
        PlayUpToALine(new DialogCameraAction { size = 4, x = 2, duration = 0.5f, wait = wait });
        Seconds(0.6f);

        var roles = ScreenQuery.Find("roles").Single();
        Assert.Equal((zoom, -128 * zoom), (roles.Node.LocalScale.X, roles.At.X));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_stage_shakes_only_for_a_reader_who_likes_it(bool isWanted)
    {
        LocalStorage.isBattleShake = isWanted;
        PlayUpToALine(new DialogCameraAction { size = 5, shake = 1, duration = 1, wait = false });
        LocalStorage.isBattleShake = true;
        Assert.Equal(isWanted, Player.Node.GetBelow<DialogCamera>()!.Node.Get<Box>()!.At != Vector2.Zero);
    }

    [Fact]
    public void A_movie_and_its_card_hold_the_script_until_the_card_is_closed()
    {
        Assets.Add("test.movie", "Blast fps=2 frames=[fx_explosion_0 fx_explosion_1]");
        Play(new DialogVideo { videoName = "Blast", baomu = true, chapterIndex = "第二章", title = "高離島" }, Line());
        Seconds(8);
        Assert.Contains("高離島", ScreenQuery.Texts());
        Assert.Null(Player.Reading);

        Hand.Tap(ScreenQuery.Find("MovieView/skip").Single().Node);
        Until(() => Player.Reading is not null);
        Seconds(0.6f);
        Assert.Empty(ScreenQuery.Find("MovieView"));
    }

    [Fact]
    public void Skipping_a_movie_takes_it_off_the_chapters_card()
    {
        Assets.Add("test.movie", "Blast fps=2 frames=[fx_explosion_0 fx_explosion_1]");
        Play(new DialogVideo { videoName = "Blast" }, new DialogChapterEndAction { chapterNmae = "第一章" });
        Seconds(0.5f);
        Assert.NotEmpty(ScreenQuery.Find("MovieView"));

        Player.SkipClick();
        Seconds(0.5f);
        Assert.IsType<DialogChapterEndAction>(Player.Current);
        Assert.Empty(ScreenQuery.Find("MovieView"));
    }

    [Fact]
    public void Who_skips_the_last_scene_still_sees_the_crew_and_then_whoever_is_thanked_in_the_credits()
    {
        DataCenter.Data.Girls[Mio] = new() { Id = Mio, CurrentSKinId = 1201 };
        Play(Line(), new DialogChapterEndAction { chapterNmae = "第八章" }, new DialogEndingAction());
        Player.SkipClick();
        Until(() => ScreenQuery.Texts().Contains("洋澪"));
        Seconds(4);
        Assert.Contains("船上 1 人。這一張，大家都看了鏡頭。", ScreenQuery.Texts());
        Hand.Tap(World.Find("btn_next")!);
        Seconds(1);

        var credits = File.ReadAllText(Path.Combine(TestContent.Repository, "CREDITS.md"));
        var thanked = ScreenQuery.Find("Names").Select(names => names.Node.Get<Label>()!.Text).ToList();
        Assert.NotEmpty(thanked);
        Assert.All(thanked.SelectMany(names => names.Split([',', ':', '©', '(', ')'], StringSplitOptions.TrimEntries)),
            name => Assert.Contains(name, credits));

        Hand.Tap(World.Find("btn_next")!);
        Until(() => !DialogPage.dialogEnable);
    }

    [Fact]
    public void The_crew_stands_at_the_shore_until_a_reader_who_lets_the_story_run_has_seen_it()
    {
        const float SheetSeconds = 10;
        var ending = Game.Load<Template>(nameof(DialogEnding))!.Spawn<DialogEnding>(OLUIRoot.Create().LayerOf(UIType.Normal));
        var show = Game.instance.Run(ending.Show(() => true));
        Seconds(3);
        App.HasFocus = false;
        Seconds(3 * SheetSeconds);
        App.HasFocus = true;
        Seconds(SheetSeconds);
        Assert.False(show.IsDone);
        Until(() => show.IsDone, seconds: 2 * SheetSeconds);
    }

    [Fact]
    public void A_bubble_outlasts_as_many_lines_as_its_node_says()
    {
        Play(
            new DialogCreateDialogRole { roleids = [Mio], pos = [1] },
            new DialogRoleMessageAction { dialogID = Mio, msg = ["等"], textboxskin = textboxSkin.Sharp, liveCount = 2 },
            new DialogSpecial { msg = ["一", "二", "三"] });
        List<float> sizes = [];
        for (var line = 0; line < 3; line++)
        {
            Until(() => Player.Reading is { IsTyping: false });
            Player.Reading!.Next();
            Seconds(0.3f);
            sizes.Add(World.Find("DialogShout")!.Get<Box>()!.Swell);
        }

        Assert.Equal([1, 1, 0], sizes);
    }

    [Fact]
    public void A_bubble_follows_a_figure_of_a_scene_inside_the_screen_and_keeps_room_for_a_portrait()
    {
        var room = new Node("Room", OLUIRoot.Create().normalRoot).Add<Box>();
        var bubble = Game.Load<Template>("DialogBubble")!.Spawn<DialogTextBoxManager>(room.Node);
        var box = bubble.Node.Get<Box>()!;
        bubble.Init(new Node("Eye") { Position = new(0, 0, -20) }.Add<Camera>());
        bubble.SetFollow(new Node("Pilot") { Position = new(500, 0, 0) }, Vector2.Zero);

        bubble.Dialog("好{s}的", first: true, null, rightBlank: 90, bottomBlank: 10);
        bubble.txt.SetFullText();
        Frames(1);
        Assert.Equal((new Vector2(290, 110), room.Rect.Max.X - 145, 2), (box.Size, box.At.X, bubble.txt.index));

        bubble.Fade();
        Seconds(0.3f);
        Assert.Empty(ScreenQuery.Texts());
    }

    [Fact]
    public void A_timed_floating_box_stands_its_time_whatever_the_reader_does()
    {
        Play(
            new DialogRoleMessageAction { textboxtype = textboxType.Timeline, msg = ["一"], pos = new(100, 50), autoPlayTime = 4 },
            Line());
        Until(() => Player.Reading is not null);
        Seconds(3.5f);
        InputFeed.Tap(Key.Space);
        Frames(3);
        Assert.IsType<DialogRoleMessageAction>(Player.Current);
        Assert.Equal(new Vector2(100, 50), ScreenQuery.Find("DialogBubble").Single().At);

        Seconds(0.6f);
        Assert.IsType<DialogSpecial>(Player.Current);
    }

    [Fact]
    public void A_second_sheet_on_the_same_background_begins_without_a_fade()
    {
        var second = new DialogFullScreen { msg = ["二"], background = Pier };
        Play(new DialogFullScreen { msg = ["一"], background = Pier, close = false }, second);
        Until(() => Player.Reading is { IsTyping: false });

        Player.Reading!.Next();
        Frames(2);

        Assert.Equal((second, "二"), (Player.Current, Player.Reading?.txt.Text));
        Assert.Single(ScreenQuery.Find(DialogScenery.TemplateOf(Pier)));
    }

    [Fact]
    public void A_pilot_says_her_vow_in_her_own_words_and_the_page_closes()
    {
        var isOver = false;
        DialogPage.ShowVoiceDialogPage(Mio, Pier, endAction: () => isOver = true);
        Until(() => OLUIPage.GetUIPage<DialogPage>()?.ui.Reading is { IsTyping: false });
        Assert.Equal(["cast_mio_back"], Figures);
        Assert.Contains("洋澪", ScreenQuery.Texts());

        Player.Reading!.Next();
        Until(() => isOver);
    }

    [Fact]
    public void Only_a_preloaded_script_names_what_it_needs()
    {
        var script = new DialogActionDatas
        {
            dataList =
            [
                new DialogCreatePlotGmaeObject { assetName = "Launch" },
                new DialogCreateDialogRole { BackgroundID = 7 },
                new DialogSetBackground(),
            ],
        };
        Assert.Null(script.GetAssetPaths());

        script.preLoad = true;
        Assert.Equal(["Launch", "dialog_bg_prefab7"], script.GetAssetPaths());
    }

    [Fact]
    public void A_call_that_is_answered_runs_to_its_end_without_a_tap_in_what_she_wears()
    {
        Define(new GirlSkinData { ID = 1202, GirlId = Mio, Skin = 2, Cartoon = "sable_full" });
        Play(new DialogVideoCall { roleID = Mio, skin = 2, msg = ["一{s}二", "三"], waitTimeList = [1.5f, 0] }, Line());
        Seconds(0.5f);
        Assert.Contains("cast_sable_back", Figures);

        Hand.Tap(ScreenQuery.Find("btn_accept").Single().Node);
        Seconds(0.8f);
        Assert.Null(Player.Reading);
        Until(() => Player.Current is DialogSpecial, seconds: 12);
    }

    [Fact]
    public void Who_opens_a_scene_stands_there_and_whoever_comes_later_has_appeared_before_the_script_goes_on()
    {
        Play(
            new DialogCreateDialogRole { roleids = [Mio], pos = [1] },
            new DialogCreateDialogRole { roleids = [13], pos = [2] },
            Line());
        Assert.Equal(1, FadeOf(1));
        Until(() => Player.Current is DialogSpecial);
        Assert.Equal(1, FadeOf(2), tolerance: 0.1f);

        static float FadeOf(int place) =>
            Player.Node.GetAllBelow<DialogRoleManage>().Single(slot => slot.pos == place).Node.Require<Group>("roleObject").Alpha;
    }

    [Fact]
    public void A_call_rings_until_it_is_answered_and_can_be_hung_up_between_its_messages()
    {
        Play(new DialogVideoCall { roleID = Mio, msg = ["一", "二"], face = [0, 2] }, Line());
        Seconds(3);
        Assert.Null(Player.Reading);

        Hand.Tap(ScreenQuery.Find("btn_accept").Single().Node);
        Until(() => Player.Reading is { IsTyping: false });
        Assert.Contains("一", ScreenQuery.Texts());
        Hand.Tap(ScreenQuery.Find("btn_hangup2").Single().Node);
        Until(() => Player.Current is DialogSpecial);
        Assert.Empty(ScreenQuery.Find("Phone"));
    }

    [Fact]
    public void A_staged_scene_rests_while_its_figures_speak_and_goes_when_it_is_taken_away()
    {
        const int wren = 15;
        Play(
            new DialogCreatePlotGmaeObject { assetName = "LaunchScene" },
            new DialogPlotTheater(),
            new DialogRoleMessageAction { textboxtype = textboxType.Timeline, dialogID = wren, msg = ["它在動。"] },
            new DialogPlotTheater { wait = false },
            new DialogRoleMessageAction { textboxtype = textboxType.Timeline, dialogID = wren, msg = ["還在動。"] },
            new DialogPlotTheater(),
            new DialogCreatePlotGmaeObject(),
            Line());
        Until(() => Player.Reading is { IsTyping: false });
        var director = World.Find("LaunchScene")!.Get<Director>()!;
        Assert.True(director.IsPaused);

        // The speaker talks on while the scene goes on.
        Player.Reading!.Next();
        Until(() => !director.IsPaused && Player.Reading is { IsTyping: false });
        Assert.True(director.IsUnderWay);

        Player.Reading!.Next();
        Seconds(1);
        Assert.True(director is { IsPaused: false, IsUnderWay: true });
        Until(() => Player.Current is DialogSpecial);
        Assert.Null(World.Find("LaunchScene"));
    }

    /// <summary>Three clicks a second on one spot read a story. The answers then appear under the pointer.</summary>
    [Fact]
    public void A_reader_who_clicks_on_gives_no_answer_before_she_pauses_or_has_seen_it_for_two_seconds()
    {
        Play(new DialogOption { option = ["一", "二"] }, Line());
        var answer = Player.Node.FindDeep("Option1")!;
        Seconds(0.1f);
        for (var click = 0; click < 6; click++)
            Click();
        Assert.IsType<DialogOption>(Player.Current);

        Seconds(0.3f);
        Click();
        Until(() => Player.Current is DialogSpecial);

        // The answers don't seem dead to who never pauses, either.
        Play(new DialogOption { option = ["一", "二"] }, Line());
        answer = Player.Node.FindDeep("Option1")!;
        Seconds(0.1f);
        for (var click = 0; click < 8; click++)
            Click();
        Assert.IsNotType<DialogOption>(Player.Current);

        void Click()
        {
            Hand.Press(Hand.CenterOf(answer));
            Seconds(0.1f);
            Hand.Release();
            Seconds(0.23f);
        }
    }

    [Theory]
    [InlineData(false, "未")]
    [InlineData(true, "回")]
    public void What_is_told_once_the_sea_is_back_is_left_out_before(bool isOver, string first)
    {
        TestContent.LoadTables();
        if (isOver)
        {
            foreach (var stage in DatasManager.Gets<StageData>())
                DataCenter.Data.Stages[stage.ID] = new() { Id = stage.ID, CompleteCount = 1 };
        }

        var tide = DatasManager.Get<VoiceData>(1301003)!;
        Assert.Equal(isOver, tide.GetText() != tide.Text);
        Play(new DialogLaterAction(), new DialogSpecial { msg = ["未"] }, new DialogSpecial { msg = ["回"] });
        Until(() => Player.Current is DialogSpecial);
        Assert.Equal(first, ((DialogSpecial)Player.Current!).msg[0]);
    }

    private static DialogSpecial Line() => new() { msg = ["完"] };

    private void Play(params DialogAction[] nodes)
    {
        foreach (var (index, node) in nodes.Index())
            node.nextNodeList = node is DialogLaterAction ? [index + 1, index + 2] : [index + 1];
        DatasManager.ReceiveFromBaseDatas([new[] { new DialogActionDatas { ID = 1, dataList = [.. nodes], preLoad = true } }]);
        DialogPage.ShowDialogPage(1);
        Until(() => OLUIPage.GetUIPage<DialogPage>()?.ui?.Current is not null);
    }

    private void PlayUpToALine(params DialogAction[] nodes)
    {
        Play([.. nodes, Line()]);
        Until(() => Player.Current is DialogSpecial);
        Frames(2);
    }
}
