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
        warning.Active = true;
        Frames();
        Assert.False(warning.Get<Box>()!.ScreenRect.Overlaps(slip.Node.Get<Box>()!.ScreenRect));
    }
}
