/*
 * Lets crabs or a small squad move in the simulated battle and measures whether units end up
 * covering one another on the screen. Each test starts with StartEmpty, passes simulated time with
 * Seconds or Until, and only then reads positions. The crowd test counts with Hides, which needs a
 * small gap along the field and in depth together, while two of the pilot tests compare the gap
 * along the field alone with Width.
 */
namespace Tideward.Tests.Battles;

public sealed class ElbowRoomTests : BattleTest
{
    private const int Crabs = 6;

    /// <summary>Nearer than this along the field and in depth, two crabs are one shape to the eye.</summary>
    private const float Width = 3, Depth = 1.2f;

    [Fact]
    public void A_crowd_around_one_pilot_stays_a_crowd_of_single_monsters()
    {
        StartEmpty(Mio);
        Pilot.enableToDie++;
        // The crabs start at X 25, 29 and so on up to 45, with depths that cycle through -1, 0 and
        // 1. Neighbours are 4 apart, more than Width, so any overlap must come from their own
        // walking.
        var crowd = Enumerable.Range(0, Crabs).Select(i => Spawn(Hermit, 25 + 4 * i, i % 3 - 1, thinks: true)).ToList();
        Seconds(4);

        const int samples = 100;
        var hidden = 0;
        for (var i = 0; i < samples; i++)
        {
            Seconds(0.1f);
            // A hidden pair adds two, one for each crab, but a crab hidden by several others adds
            // only one. A sample therefore gives 0 to 6.
            hidden += crowd.Count(one => crowd.Exists(other => other != one && Hides(one, other)));
        }

        // The bound is an average over the samples: 300 hidden crabs in 100 samples make 3 and
        // pass, 301 fail.
        Assert.InRange(hidden / (float)samples, 0, Crabs / 2f);
    }

    [Fact]
    public void A_comrade_who_hides_the_steered_pilot_steps_aside()
    {
        StartEmpty(Mio, Wren);
        var comrade = Units.players.Single(pilot => pilot != Pilot);
        Spawn(Hermit, Pilot.Position.X + 30, z: -8).enableToDie++;
        // She must have a target and stand still first, or the walk to her firing place could pass
        // for stepping aside.
        Until(() => comrade.aiManager.target is not null && !comrade.moveManager.IsMoving, seconds: 10);

        // The pilot lands at the comrade's X, 12 apart in depth, so the gap grows from 0 to more
        // than 3 only if the comrade moves.
        Pilot.moveManager.Position = comrade.Position + new Vector3(0, 0, 12);
        Seconds(3);
        Assert.True(MathF.Abs(comrade.Position.X - Pilot.Position.X) > Width);
    }

    /// <summary>Wherever she stands in the line that the others form.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(8)]
    [InlineData(16)]
    public void On_a_clear_field_nobody_lines_up_in_the_steered_pilots_place(float ahead)
    {
        StartEmpty(Mio, Sable, Wren);
        Pilot.moveManager.Position += new Vector3(ahead, 0, 0);
        Seconds(3);
        Assert.All(Units.players.Where(pilot => pilot != Pilot), comrade =>
            Assert.True(MathF.Abs(comrade.Position.X - Pilot.Position.X) > Width, $"{comrade.Position} {Pilot.Position}"));
    }

    /// <summary>The only place from which she would be in the picture is one where she hides the player's own pilot.</summary>
    [Fact]
    public void Who_shoots_from_afar_fires_on_although_the_steered_pilot_stands_in_her_place()
    {
        StartEmpty(Mio, Sable);
        var crab = Toughen(Spawn(Hermit, Pilot.Position.X + 38, Pilot.Position.Z));
        crab.enableToDie++;
        Pilot.moveManager.Position = crab.Position - new Vector3(31, 0, 1);
        Seconds(4);
        for (var left = 3; left > 0; left--)
        {
            // The loss is read anew in each round, so a single hit cannot satisfy all three waits.
            var lost = Lost(crab);
            Until(() => Lost(crab) > lost, seconds: 5);
        }
    }

    private static bool Hides(BaseUnit one, BaseUnit other)
    {
        // Absolute gaps make the answer the same whichever unit comes first. Height is ignored,
        // and a gap of exactly 3 or 1.2 no longer hides.
        var gap = Vector3.Abs(one.Position - other.Position);
        return gap.X < Width && gap.Z < Depth;
    }
}
