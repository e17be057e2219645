/*
 * Checks a Stock that builds things, hands them out and takes them back for another life once they
 * are destroyed and nobody refers to them. The tests take a thing, wear it or hold on to it,
 * destroy it and let two seconds pass before looking whether it comes again. Things belong under
 * the home node, whose Recycler the stocks share. The diary is never emptied, so hooks are
 * compared by its last lines.
 */
namespace Tideward.Engine.Tests.Scenes;

public sealed class StockTests : WorldTest
{
    private readonly List<string> diary = [];
    private readonly Node home;
    private readonly Stock<Thing> stock;

    public StockTests()
    {
        home = new Node("Home");
        stock = new(home.Add<Recycler>(), Build);
    }

    public static TheoryData<string> Holds => ["field", "closure", "map", "set", "struct", "part", "routine", "the dead"];

    [Fact]
    public void A_thing_comes_back_as_it_was_built_and_what_it_shares_is_left_alone()
    {
        stock.Reserve(1);
        LiveOneFrame();
        var thing = stock.Take(home);
        var firstLife = LiveOneFrame();
        thing.Wear();
        thing.Node.Position = Vector3.One;
        thing.Node.Add<Keeper>();
        thing.Node.Children[0].Destroy();
        // Until here the thing has lost its child, gained a component and moved; the second life
        // must show none of it.
        thing.Node.Destroy();
        Seconds(2);

        Assert.Same(thing, stock.Take(home));
        // One life of a frame ends with eight lines, four hooks for two probes; the last two, the
        // late steps, are left out here. The child leads because it was built first.
        Assert.Equal(["child enable", "root enable", "child start", "root start", "child step", "root step"], firstLife[^8..^2]);
        Assert.Equal(firstLife[^8..], LiveOneFrame()[^8..]);
        // The two spaces surround the deadline, which is null again and prints as nothing.
        Assert.Equal("3 1,2 1 7  False", thing.Describe());
        Assert.Equal(Vector3.Zero, thing.Node.Position);
        Assert.Null(thing.Node.Get<Keeper>());
        Assert.Contains(thing.Node, home.Children);
        // The list came from outside, so the entry made by Wear is not rolled back.
        Assert.Equal(1, diary.Count(line => line == "worn"));
    }

    [Theory]
    [MemberData(nameof(Holds))]
    public void A_thing_stays_destroyed_while_anybody_refers_to_it(string hold)
    {
        var thing = stock.Take(home);
        var keeper = new Node("Keeper").Add<Keeper>();
        // A destroyed holder does not count by itself: it still refers to the thing at the end,
        // when the thing comes back. Reached from a living component, as in "the dead", it does.
        var dead = new Node("Dead").Add(new Keeper { kept = thing });
        dead.Node.Destroy();
        keeper.kept = hold switch
        {
            "field" => thing,
            "closure" => () => thing.Node.Name,
            "map" => new Dictionary<int, Thing> { [1] = thing },
            "set" => new HashSet<Component> { thing },
            "struct" => new List<(int, (float, Node)?)> { (1, (2, thing.Node)) },
            "part" => thing.Node.Children[0].Get<Probe>(),
            "the dead" => dead,
            _ => null,
        };
        // Here the field stays null, and only the parameter of the waiting routine holds the
        // thing.
        if (hold == "routine")
            keeper.Run(WaitFor(thing));
        thing.Node.Destroy();
        Seconds(2);

        Assert.DoesNotContain(thing, TakeMany());

        keeper.Node.Destroy();
        Seconds(2);
        Assert.Contains(thing, TakeMany());
    }

    [Fact]
    public void Lives_and_their_routines_allocate_nothing()
    {
        var quiet = new Stock<Thing>(home.Get<Recycler>()!, () => new Node("Thing", home).Add(new Thing([])));
        void Live()
        {
            var thing = quiet.Take(home);
            thing.Counting.Restart();
            Seconds(0.1f);
            thing.Counting.Restart();
            Seconds(0.1f);
            // Starting again must also bring back the parameter: with step at 2 both rounds add 2
            // + 4. A step left at 4 would add 4 + 8 in the second.
            Assert.True(thing.counted == 2 + 4 + 2 + 4 && thing.Counting.IsDone);
            thing.Node.Destroy();
            Seconds(2);
        }

        // Two lives first, so that building and growing lists are over before allocations are
        // counted.
        Live();
        Live();
        AssertNoAllocation(Live);
    }

    private static IEnumerator<Wait> WaitFor(Thing thing)
    {
        while (thing.IsGone || thing.IsRunning)
            yield return Wait.Frame;
    }

    private Thing[] TakeMany() => [.. Enumerable.Range(0, 40).Select(_ => stock.Take(home))];

    // The child is built first, against the order of the tree.
    private Thing Build()
    {
        var root = new Node("Thing", home);
        new Node("Child", root).Add(new Probe(diary, "child "));
        root.Add(new Probe(diary, "root "));
        return root.Add(new Thing(diary));
    }

    private string[] LiveOneFrame()
    {
        // One step is enough for start, step and late step; the copy keeps the first life's lines
        // from growing with the second.
        World.Step(1 / 60f);
        return [.. diary];
    }

    private sealed class Keeper : Component
    {
        public object? kept;
    }

    private sealed class Thing(List<string> shared) : Component
    {
        public int counted;

        private readonly List<int> list = [1, 2];
        private readonly Dictionary<string, int[]> map = new() { ["a"] = [7] };
        private int life = 3;
        private float? deadline;

        private event Action? Worn;

        /// <summary>
        /// Made once for a thing and restarted afterwards, so later lives need no new routine.
        /// </summary>
        public Routine Counting => field ??= Prepare(Count(2));

        /// <summary>
        /// Touches a plain value, a nullable, a list in place, an array inside a map, the map
        /// itself and an event, so that a field restored only on the surface is noticed.
        /// </summary>
        public void Wear()
        {
            life = 0;
            deadline = 1;
            list.Reverse();
            map["a"][0] = 0;
            map["b"] = [];
            Worn += Wear;
            shared.Add("worn");
        }

        public string Describe() => $"{life} {string.Join(',', list)} {map.Count} {map["a"][0]} {deadline} {Worn is not null}";

        private IEnumerator<Wait> Count(int step)
        {
            counted += step;
            step *= 2;
            yield return Wait.Frame;
            counted += step;
        }
    }
}
