/*
 * Checks that an open window follows a change which the player did not make there: an order
 * finishes, energy returns, a bonus begins, a sweep or a day ends. A test logs in and opens its
 * window first, through OpenWorkshop or LookTiredAt where the preparation is longer. Then it
 * changes the world, either by writing into Model or by Turn, which moves the calendar and pings
 * the server. Game time then runs through Seconds or Until before the screen is read. The order
 * matters, since a window opened after the change would prove nothing.
 */
using Tideward.Features.Chapters;
using Tideward.Features.Collaboration;
using Tideward.Features.Harbour;
using Tideward.Features.SpringFestival;

namespace Tideward.Tests.Main;

/// <summary>Something ends, returns or is over while the player looks at a page that shows it.</summary>
public sealed class ChangeTests : OnlineTest
{
    /// <summary>
    /// Workshop is the position by which the room is looked up. Plank is the order that already
    /// runs there, and Rivets the one that would replace it. Snacks is an amount and no id: so many
    /// are given, and so many must be left.
    /// </summary>
    private const int Workshop = 20, Plank = 101, Rivets = 102, Snacks = 5;
    private const int CollectFirstText = 10013500;

    /// <summary>
    /// Longer than the ten minutes of the order that OpenWorkshop starts, so a single Turn ends it.
    /// </summary>
    private static readonly TimeSpan Later = TimeSpan.FromMinutes(20);

    /// <summary>It ends while she chooses, or while she is asked whether the next one shall take its place.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_has_just_been_made_is_collected_before_another_order_takes_its_place(bool endsWhileAsked)
    {
        OpenWorkshop();
        var choice = OLUIPage.GetUIPage<BaseCarRoomPage>()!.ui.selectOrderUI;
        choice.Show(Room);
        choice.Place = (Rivets, 1);
        if (endsWhileAsked)
        {
            // The order still runs at this press, so a question comes first. The order then ends
            // behind the question, and the yes meets a finished one. In the other case it has
            // ended before the press, and no question is awaited.
            choice.btnProduce.Press();
            Until(IsShown<GeneralAlertPage>);
            Turn(Later);
            Seconds(1);
            World.Find("Btn01")!.Get<Button>()!.Press();
        }
        else
        {
            Turn(Later);
            choice.btnProduce.Press();
        }

        Until(() => ScreenQuery.Texts().Contains(DataTools.GetLanguageString(CollectFirstText)));
        // One order, and it is Done: Rivets has neither joined it nor replaced it, and nothing was
        // collected on the way.
        Assert.Equal([(int)OrderStatus.Done], Room.Orders().Select(order => order.OrderStatus));
    }

    [Fact]
    public void Overtime_for_an_order_that_has_ended_costs_nothing_and_only_closes()
    {
        OpenWorkshop();
        Give(ItemIds.OrderSpeedUp, Snacks);
        OLUIPage.ShowPage<BaseCarOverLoadPage>(Workshop);
        Until(IsShown<BaseCarOverLoadPage>);
        var window = OLUIPage.GetUIPage<BaseCarOverLoadPage>()!;
        Assert.Equal((1, true), (window.ui.curUseNum, window.ui.btnUse.Interactable));

        Turn(Later);
        Seconds(2);
        // The proposed number falls from 1 to 0, but the button must stay usable, because it now
        // serves to close the window.
        Assert.Equal((0, true), (window.ui.curUseNum, window.ui.btnUse.Interactable));
        window.StepOn();
        Until(() => !window.isActive());
        Assert.Equal((Snacks, false), (DataTools.GetItemNum(ItemIds.OrderSpeedUp), IsShown<GeneralAlertPage>()));
    }

    [Fact]
    public void Energy_that_returns_lights_the_button_of_the_stage_but_never_under_her_hand()
    {
        LookTiredAt<VestaBattleInfoAlertPage>();
        var battle = OLUIPage.GetUIPage<VestaBattleInfoAlertPage>()!.ui.btn_battle;
        Assert.False(battle.Interactable);

        // The key stays down while the energy returns. Three seconds later the button must still
        // be dark, and only the release may light it.
        InputFeed.Press(Key.W);
        // Written straight into the model without a Refresh, so the window has to notice it by
        // itself.
        Model.protoVestaBase!.Phy = DataTools.GetVestaMaxEnergy();
        Seconds(3);
        Assert.False(battle.Interactable);

        InputFeed.Release(Key.W);
        Seconds(2);
        Assert.True(battle.Interactable);

        // She sweeps until there is none left, and drinks tea, without a pause.
        InputFeed.Press(Key.W);
        Model.protoVestaBase.Phy = 0;
        OLUIPage.GetUIPage<VestaBattleInfoAlertPage>()!.ui.Refresh();
        Seconds(1);
        Assert.False(battle.Interactable);
        // The button went dark and the energy came back during one and the same press. Holding the
        // key may delay the light, but must not lose it.
        Model.protoVestaBase.Phy = DataTools.GetVestaMaxEnergy();
        Seconds(1);
        InputFeed.Release(Key.W);
        Seconds(2);
        Assert.True(battle.Interactable);
    }

    [Fact]
    public void Whoever_has_swept_until_she_is_tired_is_shown_to_the_tea()
    {
        LookTiredAt<VestaStageSweepPage>();
        OLUIPage.GetUIPage<VestaStageSweepPage>()!.StepOn();
        Until(IsShown<VestaMessageAlertPage>);
        Seconds(1);
        World.Find("btn_ok")!.Get<Button>()!.Press();
        Until(IsShown<VestaEnergyExchangePage>);

        // All is sold, so crystals would be of no use either.
        var offers = DatasManager.Gets<VestaBuyEnergyData>();
        (Model.protoVestaBase!.BoughtPhyTimes, offers[^1].Price) = (offers.Length, int.MaxValue);
        Seconds(1);
        World.Find("btn_Exchange")!.Get<Button>()!.Press();
        Seconds(1);
        // The last offer also costs int.MaxValue, so a lack of crystals could be an objection too.
        // She must read that the purchases of the day are used up.
        Assert.Contains("今天能買的次數用完了，明天再來。", ScreenQuery.Texts());
    }

    [Fact]
    public void The_bonus_of_the_evening_joins_the_list_that_lies_open()
    {
        LogIn();
        OLUIPage.ShowPage("MainPage");
        Until(IsShown<MainPage>);
        OLUIPage.ShowPage<ChapterBuffPage>();
        Until(IsShown<ChapterBuffPage>);
        Assert.DoesNotContain("夜班津貼", ScreenQuery.Texts());
        // The page is not opened again, so the open list has to grow by itself.
        Turn(TimeSpan.FromHours(9));
        Seconds(3);
        Assert.Contains("夜班津貼", ScreenQuery.Texts());
    }

    [Fact]
    public void Each_sweep_of_the_tower_that_ends_says_so_once()
    {
        LogInOn(month: 2, day: 1);
        OLUIPage.ShowPage<SpringFestivalPage>();
        Until(IsShown<SpringFestivalPage>);
        var floor = FestivalTower.Floors.First();
        // Two rounds, because a window that remembers only that it has spoken would pass the first
        // and stay silent in the second.
        foreach (var sweep in (int[])[1, 2])
        {
            Model.protoTowerStage!.AutoBattleLayerId = Model.protoTowerStage.AutoBattleStageId = floor.ID;
            // The end lies four seconds ahead. After two seconds no window may be there, and after
            // seven it must be.
            Model.protoTowerStage.AutoBattleStopTS = DataTools.ToUnixTimestamp(Model.ServerTime.AddSeconds(4));
            Seconds(2);
            Assert.False(IsShown<SpringFestivalMopUpTimerPage>(), $"Sweep {sweep} is still under way.");
            Seconds(5);
            Assert.True(IsShown<SpringFestivalMopUpTimerPage>(), $"Sweep {sweep} has ended.");

            OLUIPage.GetUIPage<SpringFestivalMopUpTimerPage>()!.StepBack();
            // The finished sweep is still in the model during these four seconds, and must not be
            // announced a second time.
            Seconds(4);
            Assert.False(IsShown<SpringFestivalMopUpTimerPage>(), $"The player has closed the window of sweep {sweep}.");
            // Takes the finished sweep away before the next round, which uses the same floor
            // again.
            Model.protoTowerStage.AutoBattleStageId = 0;
            Seconds(1);
        }
    }

    [Fact]
    public void Nobody_gets_ready_any_more_for_the_guests_boss_of_yesterday()
    {
        LogInOn(month: 5, day: 20);
        Do(ServerManager.GetProtoVestaBaseInfo());
        OLUIPage.ShowPage("MainPage");
        Until(IsShown<MainPage>);
        OLUIPage.ShowPage<LimiTimeBossPage>();
        Until(IsShown<LimiTimeBossPage>);
        OLUIPage.GetUIPage<LimiTimeBossPage>()!.StepOn();
        Until(IsShown<ReadinessLimiBossPage>);

        // From 20 to 21 May. Nothing is pressed from here on, so the page has to close by itself.
        Turn(TimeSpan.FromDays(1));
        Seconds(8);
        Assert.False(IsShown<ReadinessLimiBossPage>());
    }

    /// <summary>The game hears at once what time it is, and what has changed by then.</summary>
    private void Turn(TimeSpan time)
    {
        // The clock moves before the ping, because only an answer given after the move can carry
        // the new time.
        Calendar.Now += time;
        Do(ServerManager.GetDataByOperationCode(OperationCode.Ping, waitLoading: false));
    }

    /// <summary>
    /// Looked up at each use, so that a check reads the present orders. OpenWorkshop must have run
    /// before.
    /// </summary>
    private static ProtoMCVRoom Room => BaseCarManager.GetProtoMCVRoomByPos(Workshop)!;

    /// <summary>One pilot works there at an order of ten minutes.</summary>
    private void OpenWorkshop()
    {
        LogIn();
        Do(ServerManager.Request(new() { OpCode = OperationCode.Gm, Str_1 = "harbour", I32_1 = 1 }));
        foreach (var supply in BaseRules.Supplies)
            Give(supply, 100);
        foreach (var pilot in DatasManager.Gets<ItemData>().Where(item => item.UsedGetType == UsedGetType.GetPilot))
            Give(pilot.ID, 1);
        // Takes the first of the free pilots, so the list must not be empty. The pilot items given
        // above see to that.
        Do(ServerManager.MCVDispatchGirl(Workshop, [BaseCarManager.GetGirlListIsFree()[0].Id]));
        Do(ServerManager.MCVResetAllOrder(Workshop, [Plank]));
        OLUIPage.ShowPage<BaseCarRoomPage>(Workshop);
        Until(IsShown<BaseCarRoomPage>);
        Seconds(1);
    }

    /// <summary>Opens a window of the guests' first stage, for which the player has no energy left.</summary>
    private void LookTiredAt<T>()
        where T : OLUIPage, new()
    {
        LogInOn(month: 5, day: 20);
        // The base info must be there before its energy can be set. Its timestamp becomes the
        // present together with the 0, so that no time gone by can count as energy regained.
        Do(ServerManager.GetProtoVestaBaseInfo());
        (Model.protoVestaBase!.Phy, Model.protoVestaBase.LastCalcPhyTimestamp) = (0, VestaVisit.Now);
        OLUIPage.ShowPage("MainPage");
        Until(IsShown<MainPage>);
        OLUIPage.ShowPage<T>(DatasManager.Gets<VestaStageData>()[0]);
        Until(IsShown<T>);
    }
}
