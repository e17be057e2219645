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

    [Fact]
    public void The_opening_holds_until_its_button_is_pressed_and_leads_to_the_first_battle()
    {
        Seconds(2);
        Assert.False(CGAnimatorEvent.isStart);
        Hand.Tap(view.Find("btn")!);
        Until(() => Battle.IsStarting);
        Assert.Equal(DataTools.FirstStage, Battle.coming!.Stage.ID);
    }

    /// <summary>It stretches as it tears off its number. The half of it that writes ends where the machine would hide the rest.</summary>
    [Fact]
    public void The_sea_has_whole_arms()
    {
        var office = Game.Load<Template>("OpeningView")!.Spawn(view.Parent!).FindDeep("Office")!;
        var (picture, machine) = (office.Get<Box>()!.ScreenRect, office.Require<Box>("Machine").ScreenRect);
        var (writing, tearing) = (office.Require<Box>("Arm"), office.Require<Box>("Other/Arm"));
        var (farthest, highest) = (0f, 0f);
        Until(() =>
        {
            if (writing.Node.LocalScale.X < 1)
                farthest = Math.Max(farthest, writing.ScreenRect.Max.X);
            highest = Math.Max(highest, tearing.ScreenRect.Max.Y);
            return !office.Active;
        });
        Assert.InRange(farthest, 1, machine.Min.X);
        Assert.InRange(highest / picture.Max.Y, 0.9f, 1);
    }

    [Fact]
    public void The_opening_stands_still_while_it_asks_whether_to_be_skipped_and_while_the_player_is_away()
    {
        App.HasFocus = false;
        Seconds(3);
        App.HasFocus = true;
        Frames(2);
        Assert.All(view.GetAllBelow<StateMachine>(), film => Assert.InRange(film.Current().NormalizedTime, 0, 0.1f));

        Hand.Tap(view.Find("Btn_Skip")!);
        AnswerAlert("取消");
        Assert.False(Battle.IsStarting);

        Hand.Tap(view.Find("Btn_Skip")!);
        Seconds(3);
        Assert.False(CGAnimatorEvent.isStart);
        AnswerAlert("確定");
        Until(() => Battle.IsStarting, 3);
    }
}
