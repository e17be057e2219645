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
        Assert.Contains(ScreenQuery.Texts(), text => text.StartsWith("墨汐的機體還沒裝齊"));
        Assert.Equal(0, starts);
    }

    [Fact]
    public void Putting_the_page_away_lasts_for_the_day()
    {
        ReadinessPage.DoNotShowThis = true;
        Assert.True(ReadinessPage.DoNotShowThis);
        Preferences.Set(ReadinessPage.doNotShowKey, DateTime.Now.AddDays(-1).ToLongDateString());
        Assert.False(ReadinessPage.DoNotShowThis);
    }

    private static void PressStart() => Hand.Tap(World.Find("startButton")!);

    private void Open()
    {
        OLUIPage.ShowPage<ReadinessPage>(
            new ReadinessPage.InitData { stageIndex = 1, battleIndices = [103], startAction = () => starts++ });
        Until(() => OLUIPage.GetUIPage<ReadinessPage>() is { IsIdle: true });
    }
}
