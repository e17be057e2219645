/*
 * Measures how far feet slide over the ground while a unit moves. A test starts the movement by
 * key or by MoveTo, and Slip follows one bone frame by frame and sets its way on the ground
 * against that of the body.
 */
namespace Tideward.Tests.Battles;

public sealed class FootingTests : BattleTest
{
    private const float MostSlip = 0.05f;

    [Theory]
    [InlineData(Mio)]
    [InlineData(Oda)]
    [InlineData(Tamsin)]
    public void A_foot_on_the_ground_stays_put_whether_she_runs_backs_or_walks(int pilot)
    {
        StartEmpty(pilot);
        var running = Slip(Key.D);
        // The key stays down, so the two measurements that follow are taken while she attacks.
        InputFeed.Press(Key.J);
        Assert.All([running, Slip(Key.A), Slip(Key.D)], slip => Assert.InRange(slip, 0, MostSlip));
    }

    [Fact]
    public void A_cannons_shots_halt_her_without_dragging_her_feet()
    {
        StartEmpty(Wren);
        InputFeed.Press(Key.J);
        Assert.InRange(Slip(Key.D, frames: 100), 0, MostSlip);
    }

    [Theory]
    [InlineData(Hermit, "toe_c")]
    [InlineData(Reefer, "toe_e")]
    [InlineData(Boss, "toe_d")]
    [InlineData(2006, "figure")]
    [InlineData(2011, "figure")]
    public void A_monster_that_scuttles_or_hops_does_not_slide(int monsterID, string bone)
    {
        StartEmpty(Mio);
        var monster = Spawn(monsterID, x: 30, z: 4);
        monster.moveManager.MoveTo(monster.Position - 40 * Vector3.UnitX);
        Assert.InRange(Slip(monster, bone, frames: 90), 0, MostSlip);
    }

    private float Slip(Key held, int frames = 45)
    {
        InputFeed.Press(held);
        var slip = Slip(Pilot, "foot_out", frames);
        InputFeed.Release(held);
        // The pause lets her come to rest before the next key is measured.
        Seconds(0.5f);
        return slip;
    }

    /// <summary>How far a bone moves while it is down, as a share of how far its unit does.</summary>
    private float Slip(BaseUnit unit, string bone, int frames)
    {
        Seconds(0.3f);
        var foot = unit.equipManager.GetBone(bone)!;
        var track = new List<(Vector3 Foot, float Body)>();
        for (var i = 0; i < frames; i++)
        {
            Frames(1);
            track.Add((foot.WorldPosition, unit.Position.X));
        }

        // Whatever lies within 0.05 of the lowest point of the track counts as down.
        var ground = track.Min(step => step.Foot.Y) + 0.05f;
        // Both ends of a step must be down, which leaves out lifting and landing.
        var down = track.Zip(track.Skip(1)).Where(pair => pair.First.Foot.Y < ground && pair.Second.Foot.Y < ground).ToList();
        // A foot that creeps 0.02 while the body travels 1 gives 0.02, within the allowed 0.05.
        return down.Sum(pair => MathF.Abs(pair.Second.Foot.X - pair.First.Foot.X))
            / down.Sum(pair => MathF.Abs(pair.Second.Body - pair.First.Body));
    }
}
