using Tideward.Features.Recruiting;

namespace Tideward.Tests;

public sealed class DialogPageTests : GameTest
{
    private const int Stage = 1;

    private readonly List<string> happened = [];

    public DialogPageTests() => TestContent.LoadTables();

    private static PlayDialogManage? Player => OLUIPage.GetUIPage<DialogPage>()?.ui;

    [Theory]
    [InlineData(Key.Digit1)]
    [InlineData(Key.PadY)]
    public void Every_script_plays_to_its_end_and_no_line_is_cut(Key answer)
    {
        Assert.NotEmpty(DatasManager.Gets<DialogActionDatas>());
        foreach (var script in DatasManager.Gets<DialogActionDatas>())
        {
            Show(script.ID);
            ReadToTheEnd(answer);
            Assert.Equal(["start", "end"], happened);
            happened.Clear();
        }
    }

    [Theory]
    [InlineData(null, "start 一 二 end")]
    [InlineData(DataTools.DialogTrigger.FollowUpDialog, "start 一 二 end")]
    [InlineData(DataTools.DialogTrigger.BeforeEnterStage, "start 一 end")]
    public void The_end_action_runs_once_after_the_last_script_of_a_chain(DataTools.DialogTrigger? boundTo, string expected)
    {
        var bound = boundTo is null ? 9 : 2;
        var trigger = new DialogueTriggerData { ID = 1, DialogueID = bound, TriggerEvent1 = (int)(boundTo ?? 0) + 1 };
        DatasManager.ReceiveFromBaseDatas(
        [
            new[] { Narration(1, "一", next: 2), Narration(2, "二") },
            new[] { trigger },
        ]);

        Show(1);
        ReadToTheEnd(Key.Digit1, happened.Add);

        Assert.Equal(expected, string.Join(' ', happened));
    }

    /// <summary>On a map, the scene is told before the result, and the card is shown on that.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_story_that_was_left_untold_introduces_whoever_came_aboard_with_that_win(bool isHalfTold)
    {
        const int lostAndFound = 10102;
        DataCenter.Data.Stages[lostAndFound] = new() { Id = lostAndFound, CompleteCount = 1 };
        LocalUserStorage.untoldStageID = lostAndFound;
        if (isHalfTold)
            UntoldStory.KeepCard(DatasManager.Get<StageData>(lostAndFound)!);
        var telling = Game.instance.Run(UntoldStory.Tell());
        if (!isHalfTold)
        {
            Until(() => Player?.Reading is not null);
            Player!.SkipClick();
        }

        Until(() => OLUIPage.GetUIPage<RecruitShowPage>() is not null && ScreenQuery.Texts().Contains("招領"), seconds: 10);
        Assert.False(telling.IsDone);
    }

    [Fact]
    public void Skipping_at_a_choice_ends_once_and_frees_the_input()
    {
        Preferences.Set($"autoDialog_{DataCenter.Data.User?.UserId}", 1);
        Show(11);
        Until(() => Player?.Current is DialogOption, 20);

        Player!.SkipClick();
        Player.SkipClick();
        Seconds(2);

        Assert.Equal(["start", "end"], happened);
        Assert.True(OLUIRoot.IsEventSventSystemEnabled());
    }

    [Fact]
    public void Whoever_reads_by_herself_is_not_led_through_by_what_another_player_has_chosen()
    {
        // The first turns it on at her first story.
        Assert.Equal([false, true, false, true], new[] { 1, 1, 2, 1 }.Select(Reads));

        bool Reads(int player, int story)
        {
            DataCenter.Data.User = new() { UserId = player };
            Show(11);
            Until(() => Player?.Reading is not null);
            var runs = Player!.auto;
            if (story == 0)
                World.Find("autoBtn")!.Get<Button>()!.Press();
            Seconds(1);
            Player.SkipClick();
            Until(() => happened.Contains("end"));
            happened.Clear();
            Seconds(1);
            return runs;
        }
    }

    /// <summary>Its outlines would show steps there, since it stands still for seconds.</summary>
    [Fact]
    public void The_last_picture_of_a_chapter_is_smooth_in_a_small_window()
    {
        const int first = 91, last = 98;
        const float smallWindow = 800, screen = 1136;
        for (var picture = first; picture <= last; picture++)
        {
            var image = Game.Load<Template>(DialogScenery.TemplateOf(picture))!.Spawn(OLUIRoot.Create().Node).GetBelow<Image>()!;
            var shrinks = image.Sprite!.Texture.Width * screen / (image.Node.Get<Box>()!.Rect.Width * smallWindow);
            Assert.True(shrinks <= 2 || image.Sprite.Texture.HasHalves, $"{image.Sprite.Name} shrinks to 1 in {shrinks}");
        }
    }

    /// <summary>She skips while the screen goes black, while it clears again, and when it has.</summary>
    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.8f)]
    [InlineData(1.4f)]
    [InlineData(2.5f)]
    public void A_skip_during_a_change_leads_to_the_card_on_the_last_picture(float seconds)
    {
        const int First = 1, Middle = 2, Last = 3;
        SkipDuringTheSecondPicture(
            seconds,
            new DialogSetBackground { BackgroundID = First }, new DialogSpecial { msg = ["一"] },
            new DialogSetBackground { BackgroundID = Middle }, new DialogSpecial { msg = ["二"] },
            new DialogSetBackground { BackgroundID = Last }, new DialogChapterEndAction { chapterNmae = "三" });
        Until(() => World.Find("chapterEnd") is { ActiveInTree: true });
        Assert.False(World.Find("BlackTransition")?.Get<BlackTransition>() is { type: 0 });
        Seconds(1);
        Assert.Equal(
            DialogScenery.TemplateOf(Last), World.Find("backgrounds")!.Children.Single(each => !each.IsGone).Template!.Name);
    }

    /// <summary>She skips while the screen goes black, while it clears again, and when it has.</summary>
    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.8f)]
    [InlineData(1.4f)]
    [InlineData(2.5f)]
    public void Whatever_follows_a_skipped_change_takes_no_press_before_it_has_cleared(float seconds)
    {
        SkipDuringTheSecondPicture(
            seconds,
            new DialogSetBackground { BackgroundID = 1 }, new DialogSpecial { msg = ["一"] },
            new DialogSetBackground { BackgroundID = 2 }, new DialogSpecial { msg = ["二"] });
        Until(() => !DialogPage.dialogEnable);
        while (World.Find("BlackTransition") is { } cover)
        {
            Assert.NotNull(HitTest.Top(Screen.Size / 2)?.Node.GetAbove<BlackTransition>());
            Frames(1);
        }
    }

    [Fact]
    public void A_scene_can_be_skipped_while_the_black_before_it_still_goes()
    {
        DatasManager.ReceiveFromBaseDatas([new[] { Narration(1, "一"), Narration(2, "二") }]);
        using (Deed.Begin())
            DialogPage.ShowDialogPage(1, endAction: () => DialogPage.ShowDialogPage(2, endAction: () => happened.Add("end")));
        for (var scene = 1; scene <= 2; scene++)
        {
            Until(() => Player is { dialogEnd: false, Reading: not null } && Pointer.Enabled);
            Assert.NotNull(World.Find("BlackTransition"));
            Hand.Tap(World.Find("skipBtn")!);
            Assert.True(Player!.dialogEnd);
            Until(() => Player is not { dialogEnd: true });
        }

        Assert.Equal(["end"], happened);
    }

    /// <summary>A fight waits for its talks.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_clicks_on_after_a_skipped_scene_skips_the_next_one_only_when_she_has_seen_it_but_in_a_fight(bool isInBattle)
    {
        DatasManager.ReceiveFromBaseDatas([new[] { Narration(1, "一"), Narration(2, "二") }]);
        using (Deed.Begin())
            DialogPage.ShowDialogPage(
                1, endAction: () => DialogPage.ShowDialogPage(2, endAction: () => happened.Add("end"), isInBattle: isInBattle));
        Until(() => Player?.Reading is not null && World.Find("BlackTransition") is null);
        var spot = Hand.CenterOf(World.Find("skipBtn")!);
        ClickOn(seconds: 2.4f);
        Assert.Equal(isInBattle, happened is ["end"]);
        ClickOn(seconds: 2);
        Assert.Equal(["end"], happened);

        void ClickOn(float seconds)
        {
            const float Rhythm = 0.3f;
            for (var passed = 0f; passed < seconds; passed += Rhythm)
            {
                InputFeed.Tap(spot);
                Seconds(Rhythm);
            }
        }
    }

    /// <summary>A story that runs by itself may have told it while she was away.</summary>
    [Fact]
    public void The_log_begins_with_what_was_said_in_the_scene_before()
    {
        DatasManager.ReceiveFromBaseDatas([new[] { Narration(1, "一"), Narration(2, "二") }]);
        Show(1);
        ReadToTheEnd(Key.Digit1);
        Show(2);
        Until(() => Player?.Reading is not null && World.Find("BlackTransition") is null);
        Hand.Tap(World.Find("logBtn")!);
        Frames(2);
        var words = World.Find("log")!.GetAllBelow<Label>().Where(label => label.Node.Name == "Words");
        Assert.Equal(["一", "二"], words.Select(label => label.Text));
    }

    [Fact]
    public void Who_goes_on_in_the_black_before_a_scene_passes_none_of_its_lines()
    {
        DatasManager.ReceiveFromBaseDatas([new[] { Narration(1, "一") }]);
        Show(1);
        Until(() => Player?.Reading is not null && Pointer.Enabled);
        for (var times = 0; times < 3; times++)
        {
            Hand.Tap(World.Find("nextBtn")!);
            InputFeed.Tap(Key.J);
            Frames(2);
        }

        Assert.NotNull(Player!.Reading);
        Seconds(1);
        Hand.Tap(World.Find("nextBtn")!);
        Assert.Null(Player.Reading);
    }

    /// <summary>As the scenes of a part that is heard again: the list of parts lies behind them.</summary>
    [Fact]
    public void Nothing_shines_through_between_two_scenes()
    {
        DatasManager.ReceiveFromBaseDatas([new[] { Narration(1, "一"), Narration(2, "二") }]);
        DialogPage.ShowDialogPage(1, endAction: () => DialogPage.ShowDialogPage(2, endAction: () => happened.Add("end")));
        Until(() => Player?.Reading is not null);
        Player!.SkipClick();
        Until(() =>
        {
            Assert.True(Player is not null || World.Find("BlackTransition")!.Get<BlackTransition>()!.photo.Alpha == 1);
            return Player is { dialogEnd: false, Reading: not null };
        });
        Player!.SkipClick();
        Until(() => happened is ["end"]);
    }

    /// <summary>As the list of parts that can be heard again, where a click would begin the same part once more.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_clicks_on_past_the_last_line_has_a_second_to_see_where_she_is_but_a_fight_goes_on(bool isInBattle)
    {
        UGUITools.Tell("一", () => happened.Add("answer"));
        Until(IsShown<GeneralAlertPage>);
        Seconds(1);
        var spot = Hand.CenterOf(Labelled("確定"));
        DatasManager.ReceiveFromBaseDatas([new[] { Narration(1, "二") }]);
        Show(1, isInBattle);
        Until(() => Player?.Reading is not null);
        Until(() => Click() && World.Find("BlackTransition") is null && !DialogPage.dialogEnable, seconds: 20);
        for (var clicks = 0; clicks < 3; clicks++)
            Click();
        Assert.Equal(isInBattle, happened.Contains("answer"));
        Seconds(0.6f);
        Click();
        Assert.Contains("answer", happened);

        bool Click()
        {
            InputFeed.Tap(spot);
            Seconds(0.3f);
            return true;
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_a_scene_a_page_plays_its_own_music_again_or_that_of_the_page_behind_it(bool isBehind)
    {
        const int Tune = 1;
        Define(new CriTableData { ID = Tune, CueSheet = "BGM_Story_Calm", CueName = "BGM_Story_Calm" });
        var script = Narration(1, "一");
        script.dataList.Insert(0, new DialogSoundAction { BGM = Tune, nextNodeList = [1] });
        DatasManager.ReceiveFromBaseDatas([new[] { script }]);
        Assets.Add("pages.view", "TestView : Page");
        var sounds = Game.instance.criManager;
        sounds.PageMusic[nameof(Fair)] = "BGM_Festival";
        OLUIPage.ShowPage<Fair>();
        Until(IsShown<Fair>);
        Assert.True(sounds.IsPlayBGM("BGM_Festival"));
        if (isBehind)
        {
            OLUIPage.ShowPage<Stall>();
            Until(IsShown<Stall>);
        }

        Show(1);
        Until(() => Player?.Reading is not null);
        Assert.True(sounds.IsPlayBGM("BGM_Story_Calm"));
        Player!.SkipClick();
        Until(() => sounds.IsPlayBGM("BGM_Festival"), seconds: 3);
    }

    [Fact]
    public void A_page_without_music_leaves_on_what_is_heard_and_after_a_fight_takes_that_of_the_page_behind_it()
    {
        Assets.Add("pages.view", "TestView : Page");
        var sounds = Game.instance.criManager;
        sounds.PageMusic[nameof(Fair)] = "BGM_Festival";
        OLUIPage.ShowPage<Fair>();
        Until(IsShown<Fair>);
        sounds.Play("BGM_Story_Calm", "");
        OLUIPage.ShowPage<Stall>();
        Until(IsShown<Stall>);
        Assert.True(sounds.IsPlayBGM("BGM_Story_Calm"));

        OLUIPage.DestroyAllPage();
        sounds.Stop(SoundSetting.Music);
        OLUIPage.ShowPage<Stall>();
        Until(IsShown<Stall>);
        Assert.True(sounds.IsPlayBGM("BGM_Festival"));
    }

    [Fact]
    public void A_stage_whose_story_is_skipped_only_runs_the_actions()
    {
        LocalUserStorage.skipStoryBossStageID = Stage;

        Show(11);

        Assert.Equal(["start", "end"], happened);
        Assert.False(DialogPage.dialogEnable);
    }

    [Theory]
    [InlineData(0, 11, 13)]
    [InlineData(1, -1, 13)]
    [InlineData(2, -1, -1)]
    public void A_stage_tells_its_story_up_to_the_first_win(int wins, int before, int after)
    {
        DataCenter.Data.Stages[Stage] = new() { CompleteCount = wins };

        Assert.Equal(before, DataTools.CheckDialog(DataTools.DialogTrigger.BeforeEnterStage, Stage, battleId: 0));
        Assert.Equal(after, DataTools.CheckDialog(DataTools.DialogTrigger.AfterBattleSettlement, Stage, battleId: 0));
    }

    private static DialogActionDatas Narration(int id, string line, int next = 0) =>
        new() { ID = id, nextDialogID = next, dataList = [new DialogSpecial { msg = [line] }] };

    private static void ReadToTheEnd(Key answer, Action<string>? read = null)
    {
        for (var taps = 0; DialogPage.dialogEnable; taps++)
        {
            Assert.True(taps < 1000, "The script does not end.");
            if (Player?.Reading is { IsTyping: false } text && OLUIRoot.IsEventSventSystemEnabled() && !DialogPage.IsDark)
            {
                Assert.False(text.txt.IsCut, text.txt.Text);
                read?.Invoke(text.txt.Text);
            }

            // The player confirms that she skips the movie.
            if (IsShown<GeneralAlertPage>())
                World.Find("Btn01")!.Get<Button>()!.Press();

            // Nobody answers before she has read what she is asked.
            if (Player?.Current is DialogOption)
                Seconds(0.5f);
            InputFeed.Tap(Player?.Current switch
            {
                DialogOption { option.Count: 1 } => Key.Digit1,
                DialogOption => answer,
                _ => Key.Space,
            });
            Frames(6);
        }
    }

    /// <summary>As after a click.</summary>
    private void Show(int id, bool isInBattle = false)
    {
        using var deed = Deed.Begin();
        DialogPage.ShowDialogPage(id, () => happened.Add("start"), () => happened.Add("end"), Stage, isInBattle: isInBattle);
    }

    private void SkipDuringTheSecondPicture(float seconds, params DialogAction[] nodes)
    {
        foreach (var (index, node) in nodes.Index())
            node.nextNodeList = [index + 1];
        DatasManager.ReceiveFromBaseDatas([new[] { new DialogActionDatas { ID = 1, dataList = [.. nodes] } }]);
        Show(1);
        Until(() =>
        {
            InputFeed.Tap(Key.Space);
            Frames(2);
            return Player?.Current == nodes[2];
        });
        Seconds(seconds);
        Player!.SkipClick();
    }

    private sealed class Fair : OLUIPage
    {
        public Fair() : base(UIType.Normal, UIMode.HideOther, UICollider.None) => uiPath = "TestView";
    }

    private sealed class Stall : OLUIPage
    {
        public Stall() : base(UIType.Normal, UIMode.HideOther, UICollider.None) => uiPath = "TestView";
    }
}
