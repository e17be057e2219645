/*
 * Writes behaviour trees as text, ticks them by hand and compares what their tasks did, tick by
 * tick. The trees are built from names, so the tests cannot reach the Deed tasks directly: these
 * write to the static Trace and call the static duringDeed instead. Start reads a tree into the
 * runner and starts it, and Tick runs one round and returns the trace since the last. The
 * constructor resets both statics, as they outlive a single test.
 */
namespace Tideward.Engine.Tests.Behaviours;

public class BehaviourTreeTests : WorldTest
{
    /// <summary>What the deeds did: "+a" started, "a" ticked, "-a" ended, "~a" paused or resumed.</summary>
    private static readonly List<string> Trace = [];
    /// <summary>
    /// Called by each Deed in the middle of its tick, which lets a test pause, change or break the
    /// tree from inside.
    /// </summary>
    private static Action? duringDeed;

    private readonly TreeRunner runner;

    public BehaviourTreeTests()
    {
        runner = new Node("owner").Add<TreeRunner>();
        Trace.Clear();
        duringDeed = null;
    }

    /// <summary>
    /// "|" stands for a line break in the tree and " / " parts the ticks. In the selector, a
    /// succeeds and the inverter makes that a failure, so b has its turn in the same tick and, with
    /// ticks=2, answers in the next. In the first parallel, c fails in the second tick, which ends
    /// b although it is still running.
    /// </summary>
    [Theory]
    [InlineData("Sequence|  Deed name=a answer=inactive|  Deed name=b answer=failure|  Deed name=c", "+a a -a +b b -b")]
    [InlineData("Selector|  Inverter|    Deed name=a|  Deed name=b ticks=2|  Deed name=c", "+a a -a +b b / b -b")]
    [InlineData("Parallel|  Deed name=a|  Deed name=b ticks=9|  Deed name=c ticks=2 answer=failure",
        "+a a -a +b b +c c / b c -c -b")]
    [InlineData("Parallel any=true|  Deed name=a ticks=9|  Deed name=b", "+a a +b b -b -a")]
    [InlineData("Repeat count=2|  Deed name=a answer=failure", "+a a -a / +a a -a")]
    [InlineData("Sequence|  UntilFailure|    Deed name=a answer=failure|  UntilSuccess|    Deed name=b", "+a a -a +b b -b")]
    public void Composites_run_their_children(string lines, string expected)
    {
        Start("Tree\n  " + lines.Replace("|", "\n  "));
        var ticks = new List<string>();
        // The limit keeps a tree that never ends from hanging the test.
        while (runner.State == TreeState.Running && ticks.Count < 5)
            ticks.Add(Tick());
        Assert.Equal(expected, string.Join(" / ", ticks));
    }

    [Fact]
    public void Conditions_abort_their_own_branch_and_later_ones()
    {
        Start("""
            Guard foe=false
              Selector
                Sequence abort=both
                  Is value=$foe
                  Deed name=chase ticks=99
                Deed name=patrol ticks=99
            """);
        Assert.Equal(["+patrol patrol", "patrol"], [Tick(), Tick()]);
        runner.SetVariable("foe", true);
        // The condition stands in an earlier branch than patrol, so it breaks off the later one.
        // In the next tick chase only goes on, without being started again.
        Assert.Equal(["-patrol +chase chase", "chase"], [Tick(), Tick()]);
        runner.SetVariable("foe", false);
        // The other half of abort=both: the branch is ended when its own condition no longer
        // holds.
        Assert.Equal("-chase +patrol patrol", Tick());
    }

    [Fact]
    public void An_event_aborts_once_even_though_its_condition_holds_only_once()
    {
        Start("""
            Shielded
              Selector
                Sequence abort=lower
                  Received event=屏障破碎
                  Deed name=reel answer=failure
                Deed name=fight ticks=99
            """);
        Tick();
        for (var round = 0; round < 2; round++)
        {
            runner.Send("屏障破碎");
            // The reel fails at once, so the selector falls back to fight within the same tick.
            // The lone "fight" after it shows that one event does not abort twice, and the second
            // round that a new event does so again.
            Assert.Equal(["-fight +reel reel -reel +fight fight", "fight"], [Tick(), Tick()]);
        }
    }

    [Fact]
    public void A_pause_keeps_the_place_and_a_stop_drops_it()
    {
        Start("Tree\n  Sequence\n    Deed name=a\n    Deed name=b ticks=99");
        Tick();
        runner.Pause();
        // The "~b" was written by Pause itself. The tick adds nothing while the tree is paused.
        Assert.Equal("~b", Tick());
        runner.Start();
        Assert.Equal("~b b", Tick());
        runner.Stop();
        runner.Start();
        // After a stop, a runs again from the beginning, whereas resuming went on with b.
        Assert.Equal("-b +a a -a +b b", Tick());
    }

    /// <summary>
    /// The task that interrupts still finishes its own tick and is ended. What follows, be it b,
    /// the restarted tree or the new one, waits for the next tick.
    /// </summary>
    [Theory]
    [InlineData("pause", "+a a ~a -a", "+b b -b")]
    [InlineData("restart", "+a a -a", "+a a -a +b b -b")]
    [InlineData("change", "+a a -a", "+c c -c")]
    public void A_task_may_interrupt_its_own_tree(string deed, string thisTick, string nextTick)
    {
        Start("Tree\n  Sequence\n    Deed name=a\n    Deed name=b");
        duringDeed = deed switch
        {
            "pause" => runner.Pause,
            "restart" => (Action)runner.Stop + runner.Start,
            _ => () => Start("Other\n  Deed name=c"),
        };
        Assert.Equal(thisTick, Tick());
        duringDeed = null;
        // Needed after the pause. In the other two cases the tree has been started already, and
        // the expected traces show that starting it again does no harm.
        runner.Start();
        Assert.Equal(nextTick, Tick());
    }

    [Fact]
    public void A_task_that_throws_is_ended_and_stops_no_other_tree()
    {
        runner.RestartWhenComplete = true;
        Start("Tree\n  Deed name=a ticks=9");
        var other = new Node("other").Add<TreeRunner>();
        other.Tree = Read("Other\n  Repeat\n    Is value=true");
        other.Start();

        duringDeed = () => throw new InvalidOperationException("broken");
        Assert.Equal("+a a -a", Tick());
        Assert.Contains("on owner: broken", Assert.Single(TakeErrors()));
        // The broken tree counts as complete and is started again because of RestartWhenComplete.
        Assert.Equal([TreeState.Running, TreeState.Running], [runner.State, other.State]);
    }

    [Fact]
    public void Trees_tick_by_game_time_and_a_wait_does_not_count_a_pause()
    {
        TreeTicker.Interval = 0.1f;
        runner.RestartWhenComplete = true;
        Start("Tree\n  Deed name=a");
        Seconds(1);
        Clock.Scale = 0;
        Seconds(1);
        // One second at 0.1 s a tick gives ten ticks, each running the deed once. The second with
        // the clock stopped adds none.
        Assert.Equal(10, Trace.Count(entry => entry == "a"));

        Clock.Scale = 1;
        runner.RestartWhenComplete = false;
        runner.PauseWhenDisabled = true;
        Start("Tree\n  Wait seconds=1");
        var ends = 0;
        runner.Ended += () => ends++;
        Seconds(0.6f);
        runner.Enabled = false;
        Seconds(5);
        runner.Enabled = true;
        Seconds(0.3f);
        // So far 0.6 s and 0.3 s count, which is 0.9 of the one second to wait. The 5 s in between
        // do not, and another 0.4 s then ends it.
        Assert.Equal(0, ends);
        Seconds(0.4f);
        Assert.Equal(1, ends);
    }

    [Fact]
    public void Every_runner_has_variables_of_its_own()
    {
        Start("Tree 出生重置0=2\n  Deed ticks=$出生重置0");
        var other = new Node("other").Add<TreeRunner>();
        other.Tree = runner.Tree;
        runner.SetVariable("出生重置0", 5f);
        runner.SetVariable("unknown", 1);
        // Both runners share one tree, yet the value set on the first leaves the second with the 2
        // of the top line. Setting an unknown name creates no variable.
        Assert.Equal([5, 2], [runner.GetVariable("出生重置0"), other.GetVariable("出生重置0")]);
        Assert.Null(runner.GetVariable("unknown"));
    }

    /// <summary>
    /// The number after the file name is the line of the mistake. In the last case a single
    /// variable is to serve both Repeat's count and Wait's seconds.
    /// </summary>
    [Theory]
    [InlineData("Tree\n  Dance", "t.tree:2: There is no task")]
    [InlineData("Tree\n  Deed speed=1", "t.tree:2: Deed has no")]
    [InlineData("Tree\n  Inverter", "t.tree:2: \"Inverter\" takes exactly one")]
    [InlineData("Tree\n  Deed ticks=$n", "t.tree:2: The tree's top line has no variable")]
    [InlineData("Tree n=1\n  Deed", "t.tree:1: No task uses")]
    [InlineData("Tree n=1\n  Repeat count=$n\n    Wait seconds=$n", "t.tree:3: \"n\" is used with two")]
    public void Mistakes_name_their_line(string text, string message) =>
        Assert.StartsWith(message, Assert.Throws<ContentException>(() => Read(text)).Message);

    /// <summary>
    /// Reads from memory under a made-up path, with which the messages then begin. Loading is where
    /// a mistake throws.
    /// </summary>
    private static BehaviourTree Read(string text) =>
        (BehaviourTree)AssetSource.In("t.tree", _ => System.Text.Encoding.UTF8.GetBytes(text))[0].Load();

    private static string Tick()
    {
        TreeTicker.Tick();
        // Holds also what was written between two ticks, such as the "~" of a pause, since the
        // trace is cleared only here.
        var trace = string.Join(' ', Trace);
        Trace.Clear();
        return trace;
    }

    private void Start(string text)
    {
        runner.Tree = Read(text);
        runner.Start();
    }

    private sealed class Is : ConditionTask
    {
        public Shared<bool> Value { get; set; } = false;

        protected override bool Holds() => Value.Value;
    }

    private sealed class Deed : TreeTask
    {
        private int done;

        public string Name { get; set; } = "";
        public Shared<int> Ticks { get; set; } = 1;
        public TreeStatus Answer { get; set; } = TreeStatus.Success;

        protected override void OnStart()
        {
            // The same task object runs again under Repeat or after a restart, so the count has to
            // begin anew each time.
            done = 0;
            Trace.Add($"+{Name}");
        }

        protected override TreeStatus OnTick()
        {
            Trace.Add(Name);
            duringDeed?.Invoke();
            // Counts first and compares then: with ticks=2 the first tick gives 1 < 2 and goes on,
            // the second gives the answer. If duringDeed throws, this line is not reached.
            return ++done < Ticks.Value ? TreeStatus.Running : Answer;
        }

        protected override void OnEnd() => Trace.Add($"-{Name}");

        protected override void OnPause(bool paused) => Trace.Add($"~{Name}");
    }
}
