/*
 * Runs the ProvingGround scene on the shipped content, once as a battle left to itself and once
 * with keys pressed. The constructor builds and mounts the content before it loads the scene,
 * which takes its assets from there, and Dispose unmounts the same bundles again. The figures are
 * ranges, since the tests pin down the scale of the fight and not its exact course.
 */
using Tideward.Debugging;

namespace Tideward.Tests.Debugging;

public class ProvingGroundTests : WorldTest
{
    private readonly IReadOnlyList<Bundle> bundles;
    private readonly ProvingGround ground;

    public ProvingGroundTests()
    {
        TestContent.EnsureBuilt();
        bundles = ShippedContent.Mount();
        ground = World.LoadScene("ProvingGround")!.Get<ProvingGround>()!;
    }

    public override void Dispose()
    {
        foreach (var bundle in bundles)
            Assets.Unmount(bundle);
        base.Dispose();
    }

    [Fact]
    public void Both_sides_fight_and_the_whole_battle_fits_few_draws()
    {
        Seconds(45);
        Assert.Equal((12, 40), (ground.Mecha.Length, ground.Monsters.Length));
        Assert.True(ground.Kills > 10, $"Only {ground.Kills} monsters fell.");
        Assert.Contains(ground.Mecha, mecha => mecha.HealthShare < 1);
        Assert.InRange(ground.Shots.Count, 290, 320);

        // Sent keeps counting, so the cost of drawing is the difference between two readings.
        // Without ListsWhenHeadless there would be nothing to count in a run without a window.
        var before = Batcher.Shared.Sent;
        Rendering.ListsWhenHeadless = true;
        Frames();
        Assert.InRange(Batcher.Shared.Sent.Quads - before.Quads, 1000, 5000);
        Assert.InRange(Batcher.Shared.Sent.Draws - before.Draws, 10, 200);
    }

    [Fact]
    public void Keys_walk_the_leader_with_the_camera_and_try_effects()
    {
        var start = Camera.Main!.Node.Position.X;
        // D is pressed and not released, so the leader walks for all three seconds; U is only
        // tapped.
        InputFeed.Press(Key.D);
        InputFeed.Tap(Key.U);
        Seconds(1);
        // After one second the effect is still fading, with a weight between none and full. Two
        // seconds later its component is gone altogether.
        Assert.InRange(ground.Node.GetBelow<ScreenVolume>()!.Weight, 0.1f, 0.9f);

        Seconds(2);
        // 15 to 22 units in three seconds is a walk of about 5 to 7 units per second.
        Assert.InRange(Camera.Main.Node.Position.X - start, 15, 22);
        Assert.Null(ground.Node.GetBelow<ScreenVolume>());
    }
}
