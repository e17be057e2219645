namespace Tideward.Tests.Media;

public sealed class CinematicTests : OnlineTest
{
    private readonly Node view;

    public CinematicTests()
    {
        LogIn();
        Assets.Add("test.graph", """
            Opening
              state Playing length=1
                event 0.5 StopLY
                event 1 AnimatorOver
            """);
        Assets.Add("test.view", """
            Cinematic dock=Fill
              +CGAnimatorManage animator=[@Sea @Sky]
              Sea
                +StateMachine graph=Opening
                +CGAnimatorEvent
              Sky
                +StateMachine graph=Opening
                +CGAnimatorEvent
              btn size=80
                +Image
                +PushButton
              Btn_Skip size=80 at=200,0
                +Image
                +Button
            """);
        view = Assets.Load<Template>("Cinematic")!.Spawn(new Node("Canvas").Add<Canvas>().Node);
    }

    [Theory]
    [InlineData("btn")]
    [InlineData("Btn_Skip")]
    public void The_opening_holds_until_a_button_is_pressed_and_leads_to_the_first_battle(string button)
    {
        Seconds(2);
        Assert.False(CGAnimatorEvent.isStart);
        Hand.Tap(view.Find(button)!);
        Until(() => Battle.IsStarting);
        Assert.Equal(DataTools.FirstStage, Battle.coming!.Stage.ID);
    }

    [Fact]
    public void Any_key_skips_the_opening_at_once()
    {
        Frames(2);
        InputFeed.Tap(Key.B);
        Until(() => Battle.IsStarting, 3);
        Assert.False(CGAnimatorEvent.isStart);
    }
}
