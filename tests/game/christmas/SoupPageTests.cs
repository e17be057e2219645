/*
 * Plays the Christmas page in a logged-in game set to 20 December and checks how it behaves while
 * the token walks, after it is closed and without focus. SitDown logs in and opens the page, and
 * goes first because the tests then look up the page or its panels. KeepsItsDay tells whether a
 * walk or a text still holds the page to its day. Until and Seconds move the game on.
 */
using Tideward.Features.Christmas;

namespace Tideward.Tests;

public class SoupPageTests : OnlineTest
{
    private const int Die = 4131;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_lies_at_the_end_of_the_bowl_is_shown_to_whoever_does_something_else_while_the_token_walks(bool leaves)
    {
        SitDown();
        Give(Die, 100);
        var page = OLUIPage.GetUIPage<ChristmasPage>()!;
        // Every poll steps on the topmost page, so that whatever opens over the board does not
        // halt the walk. The wait ends once TotalStage is 1 while the page still keeps its day.
        Until(
            () =>
            {
                OLUIPage.GetLastPage()!.StepOn();
                return page.KeepsItsDay && Model.protoChristmas!.TotalStage == 1;
            },
            seconds: 300);

        if (leaves)
            OLUIPage.ClosePage(page);
        else
            Do(ServerManager.RefreshChristmasMission());
        Until(IsShown<AwardAlertPage>);
        Assert.Contains(ScreenQuery.Texts(), text => text.EndsWith("x15"));
    }

    [Fact]
    public void A_walk_that_she_has_left_no_longer_keeps_the_page_from_the_next_day()
    {
        SitDown();
        var page = OLUIPage.GetUIPage<ChristmasPage>()!;
        World.Find("normalDiceButton")!.Get<Button>()!.Press();
        Until(() => page.KeepsItsDay);

        OLUIPage.ClosePage(page);
        Until(() => !page.isActive());
        Assert.False(page.KeepsItsDay);
    }

    [Fact]
    public void What_the_die_has_said_is_read_to_the_end_at_midnight_and_again_after_a_look_elsewhere()
    {
        SitDown();
        var page = OLUIPage.GetUIPage<ChristmasPage>()!;
        World.Find("normalDiceButton")!.Get<Button>()!.Press();
        Until(() => ScreenQuery.Texts().Contains("骰子停了"));
        Assert.True(page.KeepsItsDay);

        OLUIPage.ClosePage(page);
        Until(() => !page.isActive());
        OLUIPage.ShowPage<ChristmasPage>();
        Until(IsShown<ChristmasPage>);
        Assert.Contains("骰子停了", ScreenQuery.Texts());
    }

    [Fact]
    public void The_clock_for_the_dough_waits_while_she_is_away()
    {
        SitDown();
        var panel = World.Roots.SelectMany(root => root.GetAllBelow<ChristmasEventPanel>(includeInactive: true)).Single();
        var dough = panel.Node.GetBelow<ChristmasTree>(includeInactive: true)!;
        panel.Node.Active = dough.Node.Active = true;
        int? rolled = null;
        dough.Reset(taps => rolled = taps);
        dough.Roll();
        Seconds(1);
        // The focus is gone for as long as the whole clock lasts, yet no result comes. Another
        // TotalTime in focus ends the clock, and the single Roll is reported as 1.
        App.HasFocus = false;
        Seconds(ChristmasTree.TotalTime);
        App.HasFocus = true;
        Assert.Null(rolled);
        Seconds(ChristmasTree.TotalTime);
        Assert.Equal(1, rolled);
    }

    private void SitDown()
    {
        LogInOn(month: 12, day: 20);
        OLUIPage.ShowPage<ChristmasPage>();
        Until(IsShown<ChristmasPage>);
    }
}
