/*
 * Checks the helpers that tie animation to code: callbacks from clip events, waiting for a state
 * to end, speeding up, counting numbers and flip books. The constructor registers one graph,
 * TestMotion, whose states end in different ways, and Machine builds a node with that graph and a
 * UIAnimatorEvent to receive its events. The tests start a motion, let game time pass and compare
 * what was called or shown with the times in the graph.
 */
namespace Tideward.Tests.UI;

public class MotionTests : GameTest
{
    public MotionTests() => Assets.Add("tests.graph", """
        TestMotion
          state ShowAnim length=1
            event 0.5 SendEvent2 half
          state HideAnim
            event 0.2 Hide
          state Ask length=1
            event 0 SendEvent ask
          state Passing length=1
            to ShowAnim after=0.1
        """);

    [Theory]
    [InlineData("Show", "start", true, false)]
    [InlineData("GoBack", "hide", false, false)]
    [InlineData("HideBySkillLevel", "hide", false, false)]
    [InlineData("Delete", "delete", false, true)]
    public void A_clip_calls_back_once_by_the_name_of_its_event(string name, string heard, bool staysShown, bool isGone)
    {
        // The event is raised twice, at 0.1 and 0.2, yet one call is expected: a repeat must not
        // call back again.
        Assets.Add("events.graph", $"Events\n  state Once length=0.3\n    event 0.1 {name}\n    event 0.2 {name}");
        List<string> calls = [];
        var node = new Node("Effect", new Node("Holder", new Node("Panel")));
        var events = node.Add<UIAnimatorEvent>();
        events.SetShowEvent(() => calls.Add("start"));
        events.hideAction = () => calls.Add("hide");
        events.deleteAction = () => calls.Add("delete");
        node.Add<StateMachine>().Graph = Assets.Load<StateGraph>("Events");

        Seconds(0.4f);
        Assert.Equal([heard], calls);
        Assert.Equal((staysShown, isGone), (node.ActiveInTree, node.IsGone));
    }

    [Fact]
    public void A_cross_fade_calls_back_at_the_end_of_its_state_which_a_press_hastens()
    {
        var events = new Node("Effect").Add<UIAnimatorEvent>();
        var machine = events.Node.Add<StateMachine>();
        machine.Graph = Assets.Load<StateGraph>("TestMotion");
        machine.Play("Passing");
        var fade = events.Run(AnimatorUtils.CrossFade(machine, "ShowAnim"));
        events.PressToSpeedUp(4);
        Seconds(0.3f);
        Assert.False(fade.IsDone);

        // Before the press 0.3 s of the one-second state have gone by. At speed 4 the next 0.3 s
        // count as 1.2, enough to end it; at normal speed they would not be.
        InputFeed.PressPointer();
        Seconds(0.3f);
        Assert.True(fade.IsDone);
        events.EndPressToSpeedUp();
        Assert.Equal(1, machine.Speed);
    }

    /// <summary>
    /// The four ways to be over: ShowAnim runs its length of 1, HideAnim ends with its Hide event
    /// at 0.2, Passing leaves for another state after 0.1, and a state that the graph lacks calls
    /// back at once, so that no caller waits forever.
    /// </summary>
    [Theory]
    [InlineData("ShowAnim", 1)]
    [InlineData("HideAnim", 0.2f)]
    [InlineData("Passing", 0.1f)]
    [InlineData("Missing", 0)]
    public void Play_calls_back_when_the_state_is_over_or_out_of_reach(string state, float seconds)
    {
        float? calledAt = null;
        var start = Clock.Time;
        Game.instance.Run(AnimatorUtils.Play(Machine(), state, () => calledAt = Clock.Time - start));
        Until(() => calledAt is not null);
        Assert.Equal(seconds, calledAt!.Value, 0.04f);
    }

    [Fact]
    public void Cells_appear_one_after_another_and_a_second_call_starts_over()
    {
        var list = new Node("list");
        var cells = Enumerable.Range(0, 5).Select(_ => Machine(list).Node).ToList();
        AnimatorUtils.PlayCellAnim(list, 0.1f, 0.2f);
        Seconds(0.25f);
        AnimatorUtils.PlayCellAnim(list, 0.1f, 0.2f);
        // Destroyed while the second run is under way: the run must go on with the four cells
        // left, of which two have appeared after 0.35 s and two still have scale 0.
        cells[0].Destroy();
        Seconds(0.35f);
        Assert.Equal([1, 1, 0, 0], cells.Skip(1).Select(cell => cell.LocalScale.X));
    }

    [Fact]
    public void A_fast_run_gives_the_time_scale_back_even_when_it_is_stopped()
    {
        // No frame passes between the checks, so the scale has to change within Run and be given
        // back within Stop, not at some later step.
        var run = Game.instance.Run(AnimatorUtils.SpeedToEnd(Machine(), 4, 1));
        Assert.Equal(4, Clock.Scale);
        run.Stop();
        Assert.Equal(1, Clock.Scale);
    }

    [Fact]
    public void Send_event_holds_the_clip_until_the_player_presses()
    {
        var machine = Machine();
        List<string> heard = [];
        machine.Node.Get<UIAnimatorEvent>()!.action = heard.Add;
        machine.Play("Ask");
        // Ask lasts one second and sends its event at 0, so without the hold it would be over by
        // now. Speed 0 shows that it stands still until the tap.
        Seconds(1);
        Assert.Equal((0, "ask"), (machine.Speed, heard.Single()));

        InputFeed.Tap(Vector2.One);
        Frames(2);
        Assert.Equal(1, machine.Speed);
    }

    [Fact]
    public void A_number_counts_from_what_is_shown_and_the_last_count_wins()
    {
        var label = new Node("label").Add(new Label { Text = "1200" });
        label.DONumber(9000, 5);
        // Starts from the 1200 still shown. Were the first count alive, it would pull the text
        // towards 9000 and out of the range below.
        label.DONumber(1500, 0.5f);
        Seconds(0.2f);
        Assert.InRange(int.Parse(label.Text), 1201, 1499);
        Seconds(1);
        Assert.Equal("1500", label.Text);

        label.Text = "abc";
        // With no number to count from, the target is written at once and there is no running
        // count to return.
        Assert.Null(label.DONumber(7, 1, skipWhenNoNumber: true));
        Assert.Equal("7", label.Text);
    }

    /// <summary>
    /// The expected tiles fit a sheet of 4 by 4 played in one second: 0.35 * 16 gives tile 5,
    /// second column and second row from the top, so x 0.25 and y 0.5. Without loop it rests on
    /// tile 15, at the bottom right.
    /// </summary>
    [Theory]
    [InlineData(true, 0.35f, 0.25f, 0.5f)]
    [InlineData(false, 3, 0.75f, 0)]
    public void A_flip_book_shows_the_tile_of_its_moment(bool loop, float seconds, float x, float y)
    {
        var image = new Node("book").Add<RawImage>();
        image.Node.Add(new UITextureSheetAnimation { loop = loop });
        Seconds(seconds);
        Assert.Equal(new Rect(x, y, 0.25f, 0.25f), image.Uv);
    }

    private static StateMachine Machine(Node? parent = null) =>
        new Node("view", parent).Add<UIAnimatorEvent>().Node
            .Add(new StateMachine { Graph = Assets.Load<StateGraph>("TestMotion") });
}
