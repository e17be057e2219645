/*
 * Checks the summer event through the shared Model and a clock that is set by hand. The test of
 * the dots writes finds and goods straight into Model, and each of its steps builds on what the
 * steps before it left. The test of the tips goes through the real page, while that of the serve
 * only does sums on a PowerRing.
 */
using Tideward.Features.Summer;

namespace Tideward.Tests.Summer;

public sealed class SummerTests : OnlineTest
{
    private const int FirstPiece = 30041, SecondPiece = 30042, FirstFind = 1, FirstOutfit = 3146, Bowl = 4004, BowlsOfAPack = 12;

    [Fact]
    public void The_dots_are_lit_only_while_there_is_something_to_take()
    {
        Calendar.Now = new(2030, 7, 2, 12, 0, 0, TimeSpan.FromHours(8));
        LogIn();
        UICommonData.ClearCommonData();
        Assert.False(SummerOtherActivitiesPage.CheckDot());

        var finds = Model.protoWidgetExchange = new();
        finds.ExchangeInfo[FirstPiece] = 1;
        Assert.True(SummerOtherActivitiesPage.CheckMachineCollectionDot());
        finds.GetAwardInfo.Add(FirstFind);
        Assert.False(SummerOtherActivitiesPage.CheckDot());
        // One claim covers one piece, so the second piece lights the dot again.
        finds.ExchangeInfo[SecondPiece] = 1;
        Assert.True(SummerOtherActivitiesPage.CheckMachineCollectionDot());
        // A fresh object drops the pieces and the claim; the variable must follow it, or the next
        // finds would land in the old one.
        Model.protoWidgetExchange = finds = new();

        finds.ExchangeInfo[FirstOutfit] = 1;
        Assert.True(SummerOtherActivitiesPage.CheckBigSaleDot());
        finds.GetBigSaleInfo.Add(1);
        Assert.False(SummerOtherActivitiesPage.CheckDot());

        // Eleven bowls leave the dot dark, and the twelfth lights it.
        Give(Bowl, BowlsOfAPack - 1);
        Assert.False(SummerOtherActivitiesPage.CheckDot());
        Give(Bowl, 1);
        Assert.True(SummerOtherActivitiesPage.CheckGiftSaleDot());

        var quest = Model.protoBikiniTask[101] = new() { RewardState = RewardGetState.Uncompleted };
        Assert.False(SummerQuestPage.CheckDot());
        quest.RewardState = RewardGetState.Completed;
        Assert.True(SummerQuestPage.CheckDot());
    }

    [Fact]
    public void Tips_that_lie_open_over_the_stops_are_still_open_after_midnight()
    {
        LogInOn(month: 7, day: 2);
        LocalUserStorage.firstSummerActivity = true;
        OLUIPage.ShowPage<SummerActivityPage>();
        Until(IsShown<SummerActivityPage>);
        OLUIPage.GetLastPage()!.StepOn();
        Seconds(1);
        World.Find("tipsButton")!.Get<Button>()!.Press();
        Seconds(1);
        OLUIPage.ReadAgain();
        Seconds(2);
        Assert.Contains("帶她們去，剉冰碗會多撿到一些。", ScreenQuery.Texts());
    }

    [Theory]
    [InlineData(1, 0.79f, 0.97f)]
    [InlineData(2, 0.37f, 0.46f)]
    public void A_serve_is_right_within_a_moment_that_shrinks_as_the_opponents_get_faster(float speed, float from, float to)
    {
        // At speed 1 the presses are 0.78, 0.795, 0.965 and 0.98 seconds, so only the middle two
        // may hit.
        Assert.Equal([false, true, true, false], new[] { from - 0.01f, from + 0.005f, to - 0.005f, to + 0.01f }.Select(IsRight));

        bool IsRight(float press)
        {
            var ring = new PowerRing();
            // The bounds count from the end of the delay, so it's added first.
            var strength = PowerRing.AmountAfter(press + SummerActivityVolleyball.delayTime, speed);
            return strength >= ring.amount1 && strength <= ring.amount2;
        }
    }
}
