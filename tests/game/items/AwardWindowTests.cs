using Tideward.Features.Lanterns;
using Tideward.Features.Shop;
using Tideward.Features.Summer;

namespace Tideward.Tests.Items;

/// <summary>What the player is given is shown to her, whatever else happens in that moment.</summary>
public sealed class AwardWindowTests : OnlineTest
{
    private const int Paper = 4010, Candle = 4011, Coin = 4051, Coins = 87, Capsules = 8;

    [Fact]
    public void What_two_lanterns_bring_is_read_one_after_the_other_by_whoever_leaves_while_they_glide()
    {
        LogInOn(month: 8, day: 16);
        Give(Paper, 100);
        Give(Candle, 100);
        OLUIPage.ShowPage<HalloweenPage>();
        Until(IsShown<HalloweenPage>);
        foreach (var river in OLUIPage.GetUIPage<HalloweenPage>()!.gameObject!.GetAllBelow<LanternRiver>().Take(2).ToList())
        {
            river.Node.GetAllBelow<Button>().First(button => button.Node.Name == "canExchange").Press();
            Until(IsShown<ExChangeAlertPage>);
            OLUIPage.GetUIPage<ExChangeAlertPage>()!.StepOn();
            Until(() => OLUIPage.GetUIPage<ExChangeAlertPage>() is null);
        }

        OLUIPage.ClosePage<HalloweenPage>();
        foreach (var gift in (string[])["講義x2", "燈絲x200"])
        {
            Until(() => IsShown<AwardAlertPage>() && ScreenQuery.Texts().Contains(gift));
            OLUIPage.GetUIPage<AwardAlertPage>()!.StepOn();
        }
    }

    [Fact]
    public void The_day_waits_until_all_capsules_have_been_seen()
    {
        LogInOn(month: 7, day: 16);
        Give(Coin, Coins);
        OLUIPage.ShowPage<SummerGacyaPage>();
        Until(IsShown<SummerGacyaPage>);
        OLUIPage.GetLastPage()!.StepOn();
        Until(() =>
        {
            Assert.False(DayWatch.IsIdle());
            return IsShown<GacyaAlertPage>();
        });
        var opened = OLUIPage.GetUIPage<GacyaAlertPage>()!.ui.Node.GetAllBelow<OpenedCapsule>();
        Assert.Equal((Capsules, false), (opened.Count(), DayWatch.IsIdle()));
    }
}
