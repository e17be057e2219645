/*
 * Checks which exam the ability test page chooses and what it takes to begin one. Each test logs
 * in, prepares passed stages, tickets or tries in Model, and then opens the page, whose choice is
 * read through Day.Chosen as subject and grade. Day.Begin makes the page choose again after the
 * model has changed.
 */
using Tideward.Features.AbilityTest;

namespace Tideward.Tests.Chapters;

public sealed class ExamPageTests : OnlineTest
{
    private const int Ticket = 3054, BeforeTheOral = 22014;

    [Fact]
    public void A_key_begins_no_exam_that_takes_a_ticket()
    {
        LogIn();
        Model.Stages[BeforeTheOral] = new() { Id = BeforeTheOral, CompleteCount = 1 };
        Give(Ticket, 1);
        OLUIPage.ShowPage<AbilityTestPage>();
        Until(IsShown<AbilityTestPage>);
        Seconds(1);
        Assert.Contains("1/1", ScreenQuery.Texts());
        // GoOn stands in for the key. It must leave the ticket alone, so the readiness page opens
        // only after the tap on the button.
        OLUIPage.GetUIPage<AbilityTestPage>()!.GoOn();
        Seconds(1);
        Assert.False(IsShown<ReadinessPage>());
        Hand.Tap(World.Find("btn_fight")!);
        Until(IsShown<ReadinessPage>);
    }

    [Fact]
    public void No_warning_lies_on_what_an_exam_pays()
    {
        LogIn();
        OLUIPage.ShowPage<AbilityTestPage>();
        Until(IsShown<AbilityTestPage>);
        Seconds(1);
        Hand.Tap(World.Find("btn_fight")!);
        Until(IsShown<ReadinessPage>);
        Seconds(1);
        var warning = OLUIPage.GetUIPage<ReadinessPage>()!.ui.Node.FindDeep("unguarded")!;
        var slip = World.Roots.SelectMany(root => root.GetAllBelow<ExamSlip>()).First();
        // Switched on by hand, so that its place is measured whether or not this team would call
        // for it.
        warning.Active = true;
        Frames();
        Assert.False(warning.Get<Box>()!.ScreenRect.Overlaps(slip.Node.Get<Box>()!.ScreenRect));
    }

    /// <summary>The fourth takes a ticket. She has passed the third, but has none.</summary>
    [Fact]
    public void The_page_opens_on_the_best_exam_that_she_can_sit_and_a_refusal_leads_there()
    {
        LogIn();
        // Grades count from 0, so (1, 2) is the third exam and ElementAt(3) below taps the fourth.
        // Without a ticket that one is refused, and the alert's answer leads back to (1, 2). With
        // a ticket Begin moves on to (1, 3).
        Model.Stages[BeforeTheOral - 1] = new() { Id = BeforeTheOral - 1, CompleteCount = 1 };
        Assert.Equal((1, 2), Open());
        Hand.Tap(World.Find("toggleTools")!.Children.ElementAt(3));
        Seconds(1);
        Hand.Tap(World.Find("btn_fight")!);
        AnswerAlert("看期末考");
        Assert.Equal((1, 2), Day.Chosen);

        Give(Ticket, 1);
        Day.Begin();
        Assert.Equal((1, 3), Day.Chosen);
    }

    [Fact]
    public void On_a_Sunday_on_which_all_are_held_it_opens_on_a_subject_that_has_a_try_left()
    {
        LogInOn(month: 1, day: 13);
        Assert.Equal((1, 0), Open());
        // Uses up the tries of subject 1, so the choice has to pass on to subject 2.
        Model.protoATPlayer.ATBattleCountDic[1] = 2;
        Day.Begin();
        Assert.Equal((2, 0), Day.Chosen);
    }

    private (int Subject, int Grade) Open()
    {
        OLUIPage.ShowPage<AbilityTestPage>();
        Until(IsShown<AbilityTestPage>);
        Seconds(1);
        return Day.Chosen;
    }

    /// <summary>
    /// Looked up at each use, so it follows the page that is currently open.
    /// </summary>
    private static AbilityTestDayUI Day => OLUIPage.GetUIPage<AbilityTestPage>()!.ui.ablityTestDay;
}
