/*
 * Runs state graphs written as text on a small scene and compares what they did with expected
 * lists. Each test gets a fresh node with a child "Panel" and a Notebook, and its Start adds a
 * machine that plays a graph from the shared text. Clips move the panel, set the notebook's Level
 * and call its Note, while NoteTaker writes down entries and exits in the same list, so the order
 * of the notes is the evidence. Time passes only through Seconds, Frames and World.Step.
 */
namespace Tideward.Engine.Tests.Animation;

public class StateMachineTests : WorldTest
{
    /// <summary>
    /// Component, method and behaviour names in this text are looked up among the classes below, so
    /// renaming one there means changing it here. Nothing in the scene is called "Missing": the
    /// line for it shows that a clip plays on without one of its targets.
    /// </summary>
    private const string Graphs = """
        Slide realTime=true
          number Pace default=1
          state Show speedBy=Pace
            shift Panel position.X 0=24 1=0 ease=Linear
            set Panel active 0=true
            set Missing scale 0=0 1=1
            event 0 Note start
            event 1 Note end
          state Hide
            set . Notebook.Level 0=1 0.5=0
            set Panel active 0=true 0.5=false
          state Tick length=0.01 loop=true
            event 0.005 Note tick
        Gun
          flag Fire Hurting
          trigger PlayEnd
          number BulletNum default=1
          state Idle
            +NoteTaker
            to Shoot when=[Fire "BulletNum > 0"] fade=0.25
          state Shoot
            +NoteTaker
            to Idle when=PlayEnd
          state Hurt
            +NoteTaker
            to Idle when=!Hurting
          any
            to Hurt when=Hurting
        """;

    private readonly Node node;
    private readonly Node panel;
    private readonly Notebook book;

    public StateMachineTests()
    {
        Assets.Add("tests.graph", Graphs);
        node = new Node("machine");
        // The rest place is neither zero nor equal on its axes, so a shift that replaced it or
        // touched Y would be noticed.
        panel = new Node("Panel", node) { LocalPosition = new Vector3(100, 7, 0) };
        book = node.Add<Notebook>();
    }

    [Fact]
    public void A_clip_shifts_from_the_rest_place_in_a_pause_and_raises_its_events_once()
    {
        // Slide has realTime=true, so it moves although game time stands still.
        Clock.Scale = 0;
        var machine = Start("Slide");
        Assert.Equal(new Vector3(124, 7, 0), panel.LocalPosition);

        Seconds(0.5f);
        machine.Play("Show");
        Seconds(2);
        Assert.Equal(new Vector3(100, 7, 0), panel.LocalPosition);
        // The first run is cut off at half its length and raises no "end". The second is played to
        // its end and on for another second without repeating anything.
        Assert.Equal(["start", "start", "end"], book.Notes);
        // Normalized time is not held at 1: two seconds of a clip whose last key lies at 1 give 2.
        Assert.Equal(2, machine.Current().NormalizedTime, 0.01f);
    }

    [Fact]
    public void What_is_hidden_while_it_slides_in_rests_so_that_it_can_be_moved_meanwhile()
    {
        var machine = Start("Slide");
        Seconds(0.5f);
        machine.Node.Active = false;
        // Half way the offset is 12 and the panel stands at 112. Hiding takes the offset away
        // again. Had it stayed, the move by 10 below would make 122 the new rest place instead of
        // 110.
        Assert.Equal(new Vector3(100, 7, 0), panel.LocalPosition);

        panel.LocalPosition += new Vector3(10, 0, 0);
        machine.Node.Active = true;
        Seconds(2);
        Assert.Equal(new Vector3(110, 7, 0), panel.LocalPosition);
    }

    [Fact]
    public void Plays_backwards_and_loses_no_event_of_a_loop_in_a_long_frame_or_after_days()
    {
        var machine = Start("Slide");
        machine.SetFloat("Pace", -1);
        // At a pace of -1 the clip begins at its end and runs to 0, so the events come in reverse.
        // No frame passes after Start, and the first entry leaves no "start" in the notes.
        machine.Play("Show", normalizedTime: 1);
        Seconds(1.1f);
        Assert.Equal(["end", "start"], book.Notes);

        machine.Play("Tick");
        // One single step of 0.1 s spans ten loops of 0.01 s, and each loop owes its event.
        World.Step(0.1f);
        Assert.Equal(10, book.Notes.Count(note => note == "tick"));

        book.Notes.Clear();
        // Near five million a float can only move in steps of 0.5, so a place kept in one would
        // drift badly. One second holds 100 loops, and one more or less is allowed for where it
        // begins and ends.
        machine.Play("Tick", normalizedTime: 5_000_000);
        Seconds(1);
        Assert.InRange(book.Notes.Count, 99, 101);
    }

    [Theory]
    [InlineData(false, "Show")]
    [InlineData(true, "Hide")]
    public void Starts_again_when_reactivated_unless_it_keeps_its_state(bool keepState, string expected)
    {
        var machine = Start("Slide");
        machine.KeepState = keepState;
        machine.Play("Hide");
        Seconds(0.25f);
        // Level falls from 1 to 0 within 0.5 s, so 0.25 s gives 0.5. The panel is switched off
        // only at the key at 0.5.
        Assert.Equal((0.5f, true), (MathF.Round(book.Level, 2), panel.Active));

        Seconds(0.5f);
        node.Active = false;
        node.Active = true;
        // Show, the first state, switches the panel on again at its key 0, while a kept Hide
        // leaves it off. That is why the panel's state is the opposite of keepState.
        Assert.Equal((expected, !keepState), (machine.Current().Name, panel.Active));
    }

    [Fact]
    public void Takes_one_transition_a_frame_leaving_before_entering_and_uses_up_triggers()
    {
        var machine = Start("Gun");
        machine.SetBool("Fire", true);
        machine.SetTrigger("PlayEnd");
        // No graph parameter has this name, and setting it changes nothing in the expected notes.
        machine.SetBool("Unknown", true);
        Frames();
        Assert.Equal(["+Idle 0", "-Idle", "+Shoot 0.25"], book.Notes);
        // PlayEnd would lead on from Shoot at once, but the frame's one transition is spent, so
        // the trigger waits for the next frame.
        Assert.True(machine.GetBool("PlayEnd"));

        // Fire is still set. Without an empty BulletNum the machine would go from Idle straight
        // back to Shoot, as both conditions would hold.
        machine.SetInt("BulletNum", 0);
        Frames(3);
        Assert.Equal("Idle", machine.Current().Name);
        Assert.False(machine.GetBool("PlayEnd"));

        machine.SetBool("Hurting", true);
        Frames(3);
        // Hurting stays true for all three frames, yet "any" does not enter Hurt again while the
        // machine is in it.
        Assert.Single(book.Notes, "+Hurt 0");
    }

    [Theory]
    [InlineData("to Nowhere", "no state")]
    [InlineData("to A when=Unknown", "no parameter")]
    [InlineData("set . Notebook.Notes 0=1", "is no number")]
    [InlineData("set . scale 1=1 0=0", "rising order")]
    public void A_bad_line_is_reported_with_its_place(string line, string problem)
    {
        // The tested line is always the third of its file, which is the number the message must
        // carry.
        Assets.Add("bad.graph", $"Bad\n  state A\n    {line}");
        Assert.Null(Assets.Load<StateGraph>("Bad"));
        Assert.Matches($"bad.graph:3: .*{problem}", Assert.Single(TakeErrors()));
    }

    /// <summary>
    /// The graph is set before the component is added. The first state is applied while adding, so
    /// a test can read the panel's place without a frame in between.
    /// </summary>
    private StateMachine Start(string graph) => node.Add(new StateMachine { Graph = Assets.Load<StateGraph>(graph) });

    private sealed class Notebook : Component
    {
        public List<string> Notes { get; } = [];

        public float Level { get; set; }

        public void Note(string text) => Notes.Add(text);
    }

    private sealed class NoteTaker : StateBehaviour
    {
        public override void OnEnter(StateMachine machine, StateInfo state, float fade) =>
            machine.Node.Get<Notebook>()!.Note($"+{state.Name} {fade}");

        public override void OnExit(StateMachine machine, StateInfo state) =>
            machine.Node.Get<Notebook>()!.Note($"-{state.Name}");
    }
}
