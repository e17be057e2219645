using Tideward.Features.Garage;
using Tideward.Features.SpringFestival;

namespace Tideward.Tests;

public sealed class TowerPageTests : OnlineTest
{
    [Fact]
    public void Whoever_comes_back_stands_at_the_floor_that_she_looked_at()
    {
        LogInOn(month: 2, day: 1);
        OLUIPage.ShowPage<SpringFestivalPage>();
        Until(IsShown<SpringFestivalPage>);
        Seconds(1);
        Hand.Tap(World.Find("ladder/R7")!);
        Frames(2);
        var tower = OLUIPage.GetUIPage<SpringFestivalPage>()!.ui.springFestivalScene;
        Assert.True(tower.IsClimbing);
        Seconds(2);

        OLUIPage.ReadAgain();
        Frames(2);
        Assert.Equal((7, false), (tower.GetTier(), tower.IsClimbing));
    }

    [Fact]
    public void Only_who_can_pay_for_more_energy_is_asked_whether_she_will()
    {
        LogInOn(month: 2, day: 1);
        Model.Items[ItemIds.Diamonds].Num = FestivalTower.RefillPrice - 1;
        OLUIPage.ShowPage<SpringFestivalPage>();
        Until(IsShown<SpringFestivalPage>);
        Seconds(1);
        Hand.Tap(World.Find("addPowerButton")!);
        Until(IsShown<GeneralAlertPage>);
        Assert.Contains("鹽晶不夠，補不齊。要去商店看看嗎？", ScreenQuery.Texts());
    }

    /// <summary>She has only looked into the hangar. The next fight begins without.</summary>
    [Fact]
    public void Tickets_that_are_set_for_a_fight_wait_for_her()
    {
        LogInOn(month: 2, day: 1);
        Give(FestivalTower.MutipleCouponItemIndex, 5);
        OLUIPage.ShowPage<SpringFestivalPage>();
        Until(IsShown<SpringFestivalPage>);
        Seconds(1);
        Hand.Tap(World.Find("stage21011/button")!);
        Seconds(1);
        Assert.Equal((0, false), Prepare());
        Do(ServerManager.SetupUsedAwardTicketNum(3));
        OLUIPage.ShowPage<GaragePage>();
        Until(IsShown<GaragePage>);
        Seconds(1);
        OLUIPage.GoBack();
        Until(IsShown<SpringFestivalReadinessPage>);
        Seconds(1);
        Assert.Equal((3, true), Set());
        Assert.False(IsShown<SpringFestivalMutipleCouponSettingPage>());

        OLUIPage.ClosePage<SpringFestivalReadinessPage>();
        Seconds(1);
        Assert.Equal((0, false), Prepare());

        (int Tickets, bool IsOn) Prepare()
        {
            Hand.Tap(World.Find("startBtn")!);
            Until(IsShown<SpringFestivalReadinessPage>);
            Seconds(1);
            return Set();
        }

        static (int, bool) Set() => (
            Model.protoTower!.UsedAwardTicketNum,
            OLUIPage.GetUIPage<SpringFestivalReadinessPage>()!.ui.Node.FindDeep("toggle")!.Get<Toggle>()!.IsOn);
    }
}
