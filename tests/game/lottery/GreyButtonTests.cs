/*
 * Taps things that are still locked on two season pages and checks that the reason appears. Both
 * tests log in on a day of their season, wait for the page to be built and hand each grey node to
 * Says.
 */
using Tideward.Features.Lights;
using Tideward.Features.Training;

namespace Tideward.Tests.Lottery;

/// <summary>What can't be had yet says why, on the pages of both seasons with a pool.</summary>
public sealed class GreyButtonTests : OnlineTest
{
    private const int FirstDrill = 111;

    [Fact]
    public void On_the_school_trip()
    {
        LogInOn(4, 2);
        OLUIPage.ShowPage<KelpraActivityPage>();
        Until(() => All<LessonCell>().Any());
        Seconds(1);
        Says("上完第二堂才開", World.Find("tab2")!);

        // An entry for the first drill is enough to open the second tab, once the page is read
        // again.
        Model.activity[SeasonMissions.Training].ActivityMissions[FirstDrill] = new();
        OLUIPage.ReadAgain();
        Seconds(1);
        Hand.Tap(World.Find("tab2")!);
        Seconds(1);
        Says("上完第四堂才開", All<LessonCell>().ElementAt(1).Node);
        Hand.Tap(World.Find("tab3")!);
        Seconds(1);
        Says("教具不夠。請湊齊再來。", World.Find("btn_ChangeOne")!);
    }

    [Fact]
    public void In_the_sunken_city()
    {
        LogInOn(3, 2);
        OLUIPage.ShowPage<ActivityPage>();
        Until(() => All<StreetLamp>().Count() > 1);
        Seconds(1);
        Says("先點亮「站牌」。", All<StreetLamp>().ElementAt(1).Node.FindDeep("tap")!);
    }

    private static IEnumerable<T> All<T>() where T : Component => World.Roots.SelectMany(root => root.GetAllBelow<T>());

    private static void Says(string words, Node grey)
    {
        Hand.Tap(grey);
        Seconds(0.5f);
        Assert.Contains(words, ScreenQuery.Texts());
        // Some reasons come in an alert that has to be answered. The pause afterwards lets the
        // words go before the next check.
        if (IsShown<GeneralAlertPage>())
            AnswerAlert("確定");
        Seconds(2);
    }
}
