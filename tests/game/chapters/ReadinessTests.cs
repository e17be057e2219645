namespace Tideward.Tests.Chapters;

public class ReadinessTests : OnlineTest
{
    private int starts;

    public ReadinessTests() => LogIn();

    [Fact]
    public void It_names_the_enemies_and_the_team_and_starts_only_once()
    {
        Open();
        Assert.Superset(new HashSet<string> { "貨櫃蟹", "洋澪", "墨汐" }, ScreenQuery.Texts().ToHashSet());
        PressStart();
        PressStart();
        Assert.Equal(1, starts);
    }

    [Fact]
    public void No_text_of_any_stage_is_shortened_here_or_in_its_box()
    {
        var box = Game.Load<Template>(nameof(StageInfoBox))!.Spawn<StageInfoBox>(OLUIRoot.Create().normalRoot);
        Open();
        Assert.All(DatasManager.Gets<StageData>().Where(stage => stage.RegionMapLocation != 0), stage =>
        {
            box.RefreshData(stage);
            OLUIPage.GetUIPage<ReadinessPage>()!.Init(new() { stageIndex = stage.ID, battleIndices = [stage.BattleID[0]] });
            Seconds(0.5f);
            Assert.Empty(ScreenQuery.CutOff().Select(node => node.Get<Label>()?.Text));
        });
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void It_starts_by_itself_unless_the_player_stirs(bool stirs, int started)
    {
        Open();
        if (stirs)
            Hand.Tap(World.Find("pilots")!);
        Seconds(31);
        Assert.Equal(started, starts);
    }

    [Fact]
    public void A_team_that_is_far_too_weak_is_asked_again()
    {
        DatasManager.DataUtils.GetBattleValueData(DatasManager.Get<BattleData>(103)!, 1)!.RecommendAbility = 9000;
        Open();
        PressStart();
        AnswerAlert("取消");
        Assert.Equal(0, starts);
        PressStart();
        AnswerAlert("確定");
        Assert.Equal(1, starts);
    }

    [Fact]
    public void A_pilot_without_legs_keeps_the_team_at_home()
    {
        WidgetGroupTools.GetWidgetGroup(DataCenter.Data.Girls[13])!.Widgets.Remove(WidgetType.Legs);
        Open();
        PressStart();
        Seconds(0.6f);
        Assert.Contains(ScreenQuery.Texts(), text => text.StartsWith("小隊裡的墨汐，港機還沒裝齊"));
        Assert.Equal(0, starts);
    }

    [Fact]
    public void An_encounter_on_a_map_shows_the_pilots_of_the_story_and_can_be_put_away()
    {
        StoryGirlData guest = new() { ID = 9, GirlID = 15, GirlSkin = 1501, GirlLevel = 33, RecommendAbility = 4321 };
        DatasManager.ReceiveFromBaseDatas([new[] { guest }]);
        DataCenter.Data.ClientData.dummy = true;
        DataCenter.Data.ClientData.storyGirlIndices = [guest.ID, 0];

        Open(team: 2);
        Seconds(0.5f);
        Hand.Tap(World.Find("showMessageToggle")!);

        Assert.Superset(new HashSet<string> { "麥穗", "Lv.33", "TEAM_2", "0004321" }, ScreenQuery.Texts().ToHashSet());
        Assert.True(ReadinessPage.DoNotShowThis);
    }

    [Fact]
    public void A_panel_is_tied_to_its_target_by_the_edge_that_faces_it()
    {
        var area = new Node("Area", OLUIRoot.Create().normalRoot).Add<Box>();
        Box Piece(Vector2 at = default, Vector2 size = default)
        {
            var box = new Node("Piece", area.Node).Add<Box>();
            (box.Dock, box.Size, box.At) = (Dock.Center, size, at);
            return box;
        }

        var panel = Piece(new(400, 0), new(200, 100));
        var ring = Piece(size: new(50));
        var location = ring.Node.Add<UIAutoLocation>();
        (location.clampRectTransform, location.colliderRectTransform) = (area, ring);
        var follower = ring.Node.Add<DeployPositionFollower>();
        (follower.dot, follower.border, follower.line) = (Piece(), Piece(), Piece());
        follower.worldCamera = new Node("Eye") { Position = new(0, 0, -20) }.Add<Camera>();
        follower.postSetting = Piece().Node.Add<MapFocus>();

        follower.SetTarget(new Node("Team"), panel);

        Assert.Equal((107.5f, 301.5f, 194), (follower.dot.At.X, follower.border.At.X, follower.line.Width));
        Assert.Equal(new Vector2(0.5f), follower.postSetting.alphaCenter);
    }

    [Fact]
    public void Putting_the_page_away_lasts_for_the_day()
    {
        ReadinessPage.DoNotShowThis = true;
        Assert.True(ReadinessPage.DoNotShowThis);
        Calendar.Now += TimeSpan.FromDays(1);
        Assert.False(ReadinessPage.DoNotShowThis);
    }

    private static void PressStart() => Hand.Tap(World.Find("startButton")!);

    private void Open(int team = 0)
    {
        OLUIPage.ShowPage<ReadinessPage>(new ReadinessPage.InitData
        {
            groupIndex = team,
            stageIndex = 1,
            battleIndices = [103],
            startAction = () => starts++,
        });
        Until(IsShown<ReadinessPage>);
    }
}
