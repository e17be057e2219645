/*
 * Checks that award windows are read one after another and that nothing else cuts in. Gifts come
 * from lanterns, from a server answer and from the capsule machine. Each test waits for a window,
 * looks at its words and steps on, so a window that is lost or comes out of turn lets the wait
 * fail.
 */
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
            // The second lantern is pressed once the question of the first has gone.
            Until(() => OLUIPage.GetUIPage<ExChangeAlertPage>() is null);
        }

        // The page closes with both gifts still unread, so their windows have to outlive it.
        OLUIPage.ClosePage<HalloweenPage>();
        foreach (var gift in (string[])["講義x2", "燈絲x200"])
        {
            Until(() => IsShown<AwardAlertPage>() && ScreenQuery.Texts().Contains(gift));
            OLUIPage.GetUIPage<AwardAlertPage>()!.StepOn();
        }
    }

    /// <summary>She has taken a gift in the very moment in which the token arrives.</summary>
    [Fact]
    public void What_she_has_just_asked_for_is_read_before_what_comes_by_itself()
    {
        LogIn();
        // This window opens as the answer arrives, after the call below has already queued its own
        // gifts.
        ServerManager.GetDataByOperationCode(OperationCode.GetAllMail, waitLoading: true).successAction =
            _ => OLUIPage.ShowPage<AwardAlertPage>(new List<ProtoViewItem> { new() { Id = ItemIds.Gold, Num = 100 } });
        var turn = AwardAlertPage.ShowInTurn([new() { Id = ItemIds.Gold, Num = 150 }, new() { Id = ItemIds.Gold, Num = 50 }]);
        // The 100 she asked for comes first. The queued 150 and 50 are the same item and are read
        // as one x200.
        foreach (var gift in (string[])["x100", "x200"])
        {
            Until(() => IsShown<AwardAlertPage>() && ScreenQuery.Texts().Any(text => text.EndsWith(gift)));
            // The turn stays open while either window waits to be read, also the one that it
            // didn't bring itself.
            Assert.False(turn.IsDone);
            OLUIPage.GetUIPage<AwardAlertPage>()!.StepOn();
        }

        Until(() => turn.IsDone);
    }

    [Fact]
    public void The_day_waits_until_all_capsules_have_been_seen()
    {
        LogInOn(month: 7, day: 16);
        Give(Coin, Coins);
        OLUIPage.ShowPage<SummerGacyaPage>();
        Until(IsShown<SummerGacyaPage>);
        OLUIPage.GetLastPage()!.StepOn();
        // The check runs on every poll, so a single idle moment between the press and the capsules
        // fails the test.
        Until(() =>
        {
            Assert.False(DayWatch.IsIdle());
            return IsShown<GacyaAlertPage>();
        });
        var opened = OLUIPage.GetUIPage<GacyaAlertPage>()!.ui.Node.GetAllBelow<OpenedCapsule>();
        Assert.Equal((Capsules, false), (opened.Count(), DayWatch.IsIdle()));
    }
}
