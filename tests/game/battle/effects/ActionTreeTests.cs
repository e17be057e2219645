/*
 * Checks the order in which action trees start, update and end their nodes. Probe leaves write
 * "+name" and "-name" to a shared Trace while the runner works through a tree, and the tests
 * compare that record with the expected one. Further tests cover restarting from the completion
 * event, a leaf that throws, the runner's listeners and allocation per frame.
 */
namespace Tideward.Tests.Battles;

public sealed class ActionTreeTests : WorldTest
{
    /// <summary>
    /// Static because the probes, which have no link to the test instance, write to it; the
    /// constructor therefore empties it before each test.
    /// </summary>
    private static readonly List<string> Trace = [];

    private readonly ActionBehaviorTree runner;
    private int completions;

    public ActionTreeTests()
    {
        Trace.Clear();
        runner = new Node("Skill").Add<ActionBehaviorTree>();
        runner.OnComplete += () => completions++;
    }

    /// <summary>
    /// Hands over names instead of trees. Cases builds new trees whenever it is read, so no test
    /// receives nodes that another has used.
    /// </summary>
    public static TheoryData<string> Shapes => [.. Cases.Keys];

    /// <summary>A tree, and what starts and ends in it; a bar is the step to the next frame.</summary>
    private static Dictionary<string, (GameAction Tree, string Trace)> Cases => new()
    {
        ["a sequence stops at a failure"] = (Of<Sequence>(Leaf("a"), Leaf("b", fails: true), Leaf("c")), "+a -a +b -b"),
        ["a selector stops at a success"] = (Of<Selector>(Leaf("a", fails: true), Leaf("b"), Leaf("c")), "+a -a +b -b"),
        ["a race cuts the slower short"] = (Of<ParallelSelector>(Leaf("a", 9), Leaf("b", 2)), "+a +b | -b -a"),
        ["a parallel waits for all"] = (Of<ParallelSuccess>(Leaf("a", 3), Leaf("b")), "+a +b -b | | -a"),
        ["a parallel stops at a failure"] = (Of<ParallelSuccess>(Leaf("a", 9), Leaf("b", 2, fails: true)), "+a +b | -b -a"),
        ["a repeater takes a frame a round"] = (new Repeater { count = 2, childActions = [Leaf("a")] }, "+a -a | +a -a"),
        ["a weight of none is not drawn"] =
            (new RandomSelector { probability = [0, 1], childActions = [Leaf("a"), Leaf("b")] }, "+b -b"),
        ["a repeater gives up at a failure"] = (new Repeater { count = 3, childActions = [Leaf("a", fails: true)] }, "+a -a"),
        ["an until is no failure to its parent"] =
            (Of<Sequence>(Of<UntilFailure>(Leaf("a", fails: true)), Leaf("b")), "+a -a +b -b"),
        ["a stop ends what runs beside it"] = (Of<ParallelSuccess>(Leaf("a", 9), new StopBehavior(), Leaf("b")), "+a -a"),
    };

    [Theory, MemberData(nameof(Shapes))]
    public void A_tree_runs_the_same_each_time_and_completes_once(string shape)
    {
        // The tree is fetched once and run twice, so a node that kept state from its first run
        // would change the second trace.
        runner.actionData = Cases[shape].Tree;
        for (var run = 1; run <= 2; run++)
        {
            Trace.Clear();
            runner.Enable();
            // The limit of 50 entries ends the loop for a tree that never finishes; the comparison
            // below then fails instead of hanging.
            while (runner.IsRunning && Trace.Count < 50)
            {
                Trace.Add("|");
                Frames();
            }

            Assert.Equal(Cases[shape].Trace, string.Join(' ', Trace));
            Assert.Equal(run, completions);
        }
    }

    [Fact]
    public void A_run_started_by_the_completion_of_the_last_is_not_ended_with_it()
    {
        runner.actionData = Of<Sequence>(Leaf("a", 1));
        // The runner is enabled again from inside its own completion. The clean-up of the first
        // run must not touch the second, so the trace ends on an open "+a".
        runner.OnComplete += runner.Enable;
        runner.Enable();
        Frames();
        runner.OnComplete -= runner.Enable;

        Assert.True(runner.IsRunning);
        Assert.Equal(["+a", "-a", "+a"], Trace);
    }

    /// <summary>
    /// The exception must not escape Enable. It is logged once, the leaf already running gets its
    /// OnEnd, and the run still counts as completed.
    /// </summary>
    [Fact]
    public void A_broken_leaf_ends_its_run_and_undoes_what_the_others_hold()
    {
        runner.actionData = Of<ParallelSuccess>(Leaf("a", 9), new Broken());
        runner.Enable();

        Assert.Single(TakeErrors());
        Assert.Equal(["+a", "-a"], Trace);
        Assert.Equal(1, completions);
    }

    [Fact]
    public void Listeners_hear_of_each_node_and_of_its_events()
    {
        runner.actionData = new DispatchActionEvent { eventType = "flash" };
        runner.eventProxy.AddListener(new EventName<GameActionEvent>("flash"), sent => Trace.Add(sent.Type));
        runner.OnStartAction += node => Trace.Add($"+{node}");
        runner.OnEndAction += node => Trace.Add($"-{node}");

        runner.Enable();

        // The event comes before the start notice of the node that sends it, so that notice
        // follows the node's OnStart. The runner puts an EntryAction around the given tree.
        Assert.Equal(["+EntryAction", "flash", "+DispatchActionEvent", "-DispatchActionEvent", "-EntryAction"], Trace);
    }

    [Fact]
    public void Ticking_allocates_nothing()
    {
        // Built from plain actions because a Probe creates strings while it runs, which would
        // count as allocation.
        runner.actionData =
            new Repeater { repeatForever = true, childActions = [Of<ParallelSuccess>(new WaitAction(), new ReturnSuccess())] };
        runner.Enable();
        AssertNoAllocation(() => Frames());
    }

    private static T Of<T>(params List<GameAction> children) where T : ParentAction, new() => new() { childActions = children };

    private static Probe Leaf(string name, int ticks = 0, bool fails = false) =>
        new() { name = name, ticks = ticks, fails = fails };

    private sealed class Probe : GameAction
    {
        public string name = "";
        public int ticks;
        public bool fails;

        /// <summary>
        /// Updates still to go. With ticks 0 the outcome is settled in OnStart; otherwise each
        /// update takes one off. In the parallel cases a leaf of 2 ticks ends after one bar and one
        /// of 3 after two, as one update falls before the first bar.
        /// </summary>
        private int left;

        private ActionStatus Outcome => left > 0 ? ActionStatus.Running : fails ? ActionStatus.Failure : ActionStatus.Success;

        public override void OnStart()
        {
            Trace.Add($"+{name}");
            left = ticks;
            status = Outcome;
        }

        public override ActionStatus OnUpdate()
        {
            left--;
            return Outcome;
        }

        public override void OnEnd() => Trace.Add($"-{name}");
    }

    private sealed class Broken : GameAction
    {
        public override void OnStart() => throw new InvalidOperationException();
    }
}
