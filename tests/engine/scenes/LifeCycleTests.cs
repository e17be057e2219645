/*
 * Pins down when components hear their hooks and what becomes of nodes that are destroyed, moved
 * to another parent or left behind by a scene. Probes write their hooks into the shared diary, and
 * a test compares the words after driving the world with Frames. Told empties the diary as it
 * reads, so an assertion sees only what happened since the one before. Through When, a probe can
 * also act from inside a single hook.
 */
namespace Tideward.Engine.Tests.Scenes;

public class LifeCycleTests : WorldTest
{
    private readonly List<string> diary = [];

    [Fact]
    public void Hooks_wait_for_activation_and_only_enabling_repeats()
    {
        var parent = new Node("parent") { Active = false };
        var probe = new Node("child", parent).Add(new Probe(diary));
        Frames();
        Assert.Equal("", Told());

        parent.Active = true;
        Assert.Equal("create enable", Told());
        Frames();
        Assert.Equal("start step late", Told());
        // Switched off for a whole frame, the probe must stay silent; on its return neither
        // "create" nor "start" is heard again.
        probe.Enabled = false;
        Frames();
        probe.Enabled = true;
        Frames();
        Assert.Equal("disable enable step late", Told());
    }

    /// <summary>What is done every few frames would fall on others, and a tour go another way than it does alone.</summary>
    [Fact]
    public void Each_world_begins_with_a_full_second_of_frames()
    {
        Frames(7);
        World.Reset();
        Assert.Equal(0, Clock.Frame % 60);
    }

    [Fact]
    public void What_repeats_does_so_as_evenly_after_days()
    {
        const float Day = 86400, Frame = 1 / 64f;
        // After 3,456,000 seconds neighbouring float values lie 0.25 apart, so a frame of 1/64
        // added to a plain float would be lost. The days are a multiple of 5 seconds and leave the
        // place within that period unchanged.
        for (var day = 0; day < 40; day++)
            Clock.Advance(Day);
        var before = Clock.RealTimeWithin(5);
        Clock.Advance(Frame);
        Assert.Equal(Frame, Clock.RealTimeWithin(5) - before, 1e-5f);
    }

    [Fact]
    public void A_destroyed_node_is_gone_at_once_and_leaves_its_parent_at_the_end_of_the_frame()
    {
        var parent = new Node("parent");
        var probe = new Node("child", parent).Add(new Probe(diary));
        // Throws away "create enable", which the building has written.
        Told();

        probe.Node.Destroy();
        Assert.Equal("disable", Told());
        Assert.False(probe.IsAlive());
        Assert.Null(parent.Find("child"));
        Assert.Null(parent.GetBelow<Probe>(includeInactive: true));
        // The list of children still holds the dead node until the frame ends, although searches
        // no longer find it.
        Assert.Single(parent.Children);

        Frames();
        Assert.Equal("destroy", Told());
        Assert.Empty(parent.Children);
    }

    [Theory]
    [InlineData("create", "create destroy")]
    [InlineData("enable", "create enable disable destroy")]
    [InlineData("start", "create enable start disable destroy")]
    [InlineData("step", "create enable start step disable destroy")]
    public void A_component_may_destroy_itself_in_any_hook(string fatal, string expected)
    {
        // Disable is heard only where enable came before, so a probe destroyed in "create" goes
        // straight to "destroy". The second frame would reveal a hook that comes after the end.
        new Node("n").Add(new Probe(diary, inside: (probe, hook) => When(hook == fatal, probe.Destroy)));
        Frames(2);
        Assert.Equal(expected, Told());
    }

    [Fact]
    public void A_component_enabled_during_the_steps_steps_in_that_frame_but_never_twice()
    {
        var node = new Node("n");
        // By its step the first probe adds a second one and enters the running steps anew itself;
        // only the newcomer may still be called.
        node.Add(new Probe(diary, "a.", (probe, hook) => When(hook == "step", () =>
        {
            node.Add(new Probe(diary, "b."));
            probe.Enabled = false;
            probe.Enabled = true;
        })));
        Frames();
        Assert.Equal(["a.step", "b.step"], diary.Where(line => line.EndsWith("step")));
    }

    [Fact]
    public void A_failing_hook_is_logged_with_its_node_and_stops_nobody_else()
    {
        // The faulty probe has a list of its own, so "step" in the diary can only come from the
        // sound one.
        new Node("faulty")
            .Add(new Probe([], inside: (_, hook) => When(hook == "step", () => throw new InvalidOperationException())));
        new Node("sound").Add(new Probe(diary));
        Frames();
        Assert.Contains("step", diary);
        Assert.Contains("faulty", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void Loading_a_scene_spares_only_what_is_kept()
    {
        Assets.Add("harbour.scene", "Harbour");
        var kept = new Node("kept") { KeepAcrossScenes = true };
        var lost = new Node("lost");
        World.LoadScene("harbour");
        Assert.Equal((true, false, true), (kept.IsAlive(), lost.IsAlive(), World.Find("Harbour").IsAlive()));
    }

    [Fact]
    public void Changing_the_parent_keeps_the_world_placement_or_the_local_one()
    {
        var parent = new Node("parent") { Position = new(10, 0, 0), LocalAngles = new(0, 0, 90), LocalScale = new(2) };
        var stays = new Node("a") { Position = new(1, 0, 0) };
        var follows = new Node("b") { Position = new(1, 0, 0) };
        stays.SetParent(parent);
        follows.SetParent(parent, keepWorld: false);

        // Keeping the world placement undoes the parent's turn and scale. The other node keeps (1,
        // 0, 0) as its local place: doubled and turned by 90 degrees that is (0, 2, 0), and with
        // the parent's position (10, 2, 0).
        Assert.True(Vector3.Distance(new(1, 0, 0), stays.Position) < 1e-4f);
        Assert.Equal(Vector3.One, stays.WorldScale);
        Assert.True(Vector3.Distance(new(10, 2, 0), follows.Position) < 1e-4f);
        Assert.Equal(90, follows.Angles.Z, 2);
    }

    private static void When(bool condition, Action action)
    {
        if (condition)
            action();
    }

    private string Told()
    {
        var told = string.Join(' ', diary);
        diary.Clear();
        return told;
    }
}
