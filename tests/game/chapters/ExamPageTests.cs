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
}
