/*
 * Checks the weekly table against a logged-in game: the teams kept for a meeting, the strength of
 * its boss, the weekly reset and the shop on its trolley. Most tests open WeeklyPage with the
 * first map, wait until it is shown, and then change the model, the clock or a data row beneath
 * it. What counts is what the page shows or logs afterwards, so the waits between change and
 * assertion belong to the test.
 */
using Tideward.Features.Weekly;

namespace Tideward.Tests.Weekly;

public class MeetingTableTests : OnlineTest
{
    private const int WarmUp = 16001, Boss = 16011;

    /// <summary>
    /// xUnit builds a new instance for each test, so this runs before each of them.
    /// </summary>
    public MeetingTableTests() => LogIn();

    [Fact]
    public void A_meeting_keeps_whom_she_sends_to_it()
    {
        var meeting = DatasManager.Get<WeeklyStageData>(WarmUp)!;
        Assert.Null(meeting.GetProtoRoleBattleGroup(2));
        // Without an entry for the stage there is nowhere to keep teams, hence the null above.
        // With one, the first call fills team 1 from her own first group, leaving out the empty
        // places marked by 0, and later calls return the same object.
        Model.protoWeeklyStages[WarmUp] = new() { Id = WarmUp };
        var teams = meeting.GetProtoRoleBattleGroup(2)!;
        Assert.Equal(DataCenter.GetBattleGroupByIndex(1).Where(id => id != 0), teams[1].Girls);
        Assert.Same(teams, meeting.GetProtoRoleBattleGroup(2));
    }

    /// <summary>The row of its battle only knows it as it was at first.</summary>
    [Fact]
    public void A_boss_that_has_grown_asks_for_more_before_the_battle_too()
    {
        var (boss, stage) = (DatasManager.Get<WeeklyStageData>(Boss)!, DatasManager.Get<StageData>(Boss)!);
        // A start count of 2 has to select BossPower[2], both in the page's data and in the text
        // on the screen.
        Model.protoWeeklyStages[Boss] = new() { Id = Boss, MaxStartCount = 2 };
        OLUIPage.ShowPage<ReadinessPage>(new WeeklyReadiness(stage, boss, boss.GetProtoRoleBattleGroup(1)!));
        Until(IsShown<ReadinessPage>);
        Assert.Equal(boss.BossPower[2], OLUIPage.GetUIPage<ReadinessPage>()!.ui.RecommendedPower);
        Assert.Contains(ScreenQuery.Texts(), text => text.Contains($"{boss.BossPower[2]:N0}"));
    }

    [Fact]
    public void A_boss_fits_her_team_whenever_she_comes_to_the_table()
    {
        OLUIPage.ShowPage<WeeklyPage>(DatasManager.Gets<WeeklyMapData>()[0]);
        Until(IsShown<WeeklyPage>);
        var boss = DatasManager.Get<WeeklyStageData>(Boss)!;
        Assert.Equal(1, boss.GetBossLevel());

        // As if her team had grown past two levels.
        boss.BossPower = [0, 0, 0, int.MaxValue];
        // The level is looked at again only after the page has been closed and reopened, since
        // coming to the table is what adjusts it. Entries of 0 ask nothing of a team and
        // int.MaxValue is out of reach, so 3 is expected whatever her team is worth.
        OLUIPage.ClosePage<WeeklyPage>();
        Seconds(1);
        OLUIPage.ShowPage<WeeklyPage>(DatasManager.Gets<WeeklyMapData>()[0]);
        Until(IsShown<WeeklyPage>);
        Assert.Equal(3, boss.GetBossLevel());
    }

    [Fact]
    public void Monday_clears_the_table_also_while_she_sits_at_it()
    {
        ServerManager.GetDataByOperationCode(OperationCode.Ping, waitLoading: false);
        OLUIPage.ShowPage<WeeklyPage>(DatasManager.Gets<WeeklyMapData>()[0]);
        Until(IsShown<WeeklyPage>);
        Model.protoWeeklyStages[WarmUp].CompleteCount = 3;
        // Shows the 3 first, so that the 0 at the end proves a reset and not a label that was
        // never filled.
        OLUIPage.GetUIPage<WeeklyPage>()!.ui.RefreshData(null);
        Frames();
        Assert.Equal("3", World.Find("countText")!.Get<Label>()!.Text);
        // Seven days cross exactly one Monday, whatever day the test starts on. The page is
        // neither refreshed by hand nor reopened after that.
        Calendar.Now += TimeSpan.FromDays(7);
        ServerManager.GetDataByOperationCode(OperationCode.Ping, waitLoading: false);
        Seconds(5);
        Assert.Equal("0", World.Find("countText")!.Get<Label>()!.Text);
    }

    [Fact]
    public void The_table_stays_where_it_is_while_the_trolley_is_open_and_a_tap_on_it_closes_that()
    {
        OLUIPage.ShowPage<WeeklyPage>(DatasManager.Gets<WeeklyMapData>()[0]);
        Until(() => World.Find("shopButton") is not null);
        Seconds(1);
        Hand.Tap(World.Find("shopButton")!);
        Seconds(1);
        var table = World.Find("map")!.Get<ChartCamera>()!;
        Assert.True(table.IsHeld);
        Assert.Null(World.Find("modeSwitcher"));

        // Calls the table's handler directly, as a tap would; it throws if the open trolley has
        // set none.
        table.tapped!();
        Assert.False(table.IsHeld);
        Assert.Null(World.Find("shopContent"));
        Assert.NotNull(World.Find("modeSwitcher"));
    }

    [Fact]
    public void Only_who_can_pay_for_other_goods_is_asked_whether_she_will()
    {
        OLUIPage.ShowPage<WeeklyPage>(DatasManager.Gets<WeeklyMapData>()[0]);
        Until(() => World.Find("shopButton") is not null);
        Seconds(1);
        Hand.Tap(World.Find("shopButton")!);
        Seconds(1);
        // Emptied only once the shop is open, so the refresh itself must notice that she can't
        // pay, and offer the way to the store instead of asking for her consent.
        Model.Items[ItemIds.Diamonds].Num = 0;
        Hand.Tap(World.Find("refreshShopButton")!);
        Until(IsShown<GeneralAlertPage>);
        Assert.Contains("鹽晶不夠，補不齊。要去商店看看嗎？", ScreenQuery.Texts());
    }

    /// <summary>Her yes would pay for getting rid of what has just come, or for what has gone.</summary>
    [Theory]
    [InlineData("refreshShopButton", typeof(GeneralAlertPage))]
    [InlineData("shopContent", typeof(ExChangeAlertPage))]
    public void New_goods_on_the_trolley_take_back_what_was_asked_about_the_old_ones(string place, Type window)
    {
        OLUIPage.ShowPage<WeeklyPage>(DatasManager.Gets<WeeklyMapData>()[0]);
        Until(() => World.Find("shopButton") is not null);
        Seconds(1);
        Hand.Tap(World.Find("shopButton")!);
        Seconds(1);

        // The new day takes back its own questions first.
        Calendar.Now += TimeSpan.FromHours(24) - TimeSpan.FromSeconds(20);
        ServerManager.GetDataByOperationCode(OperationCode.Ping, waitLoading: false);
        Seconds(10);
        // Takes the last button found at the place, so that one line serves both the refresh and
        // the goods.
        World.Find(place)!.GetAllBelow<Button>()[^1].Press();
        Until(() => OLUIPage.IsUIPageActive(window));
        Seconds(2);
        Assert.True(OLUIPage.IsUIPageActive(window));
        Until(() => !OLUIPage.IsUIPageActive(window), 15);
        Until(IsShown<WeeklyPage>);
    }

    [Fact]
    public void A_table_that_lacks_a_place_or_its_trolley_is_named_in_the_log()
    {
        const int nowhere = 999;
        var table = DatasManager.Gets<WeeklyMapData>()[0].ID;
        // The place has to be wrong before the page opens, because the page looks it up while it
        // builds the map. The shop is then opened with an unknown ID, and exactly these two errors
        // must appear, in this order.
        DatasManager.Get<WeeklyStageData>(WarmUp)!.WeeklyMapLocation = nowhere;
        OLUIPage.ShowPage<WeeklyPage>(DatasManager.Gets<WeeklyMapData>()[0]);
        Until(IsShown<WeeklyPage>);
        Seconds(1);
        World.Find("shopButton")!.Get<Button>()!.Press();
        World.Find("shopContent")!.GetAbove<WeeklyShop>()!.Open(new() { ID = nowhere });
        Seconds(1);
        Assert.Equal([$"地图点不存在{table}/{nowhere}", $"没有找到ID:{nowhere}的ProtoWeeklyShop"], TakeErrors());
    }
}
