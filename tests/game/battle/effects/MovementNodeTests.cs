/*
 * Casts movement nodes through skills and compares where the unit ends up with distances worked
 * out from the node's own numbers. Lend turns a node into a skill of the given unit, and the test
 * then lets time run until that skill stops casting or for a set span. The constructor places one
 * enemy at a fixed offset from the pilot, which the pursuit, jump and throw tests share as their
 * target.
 */
namespace Tideward.Tests.Battles;

/// <summary>Leaves that take a unit somewhere.</summary>
public sealed class MovementNodeTests : BattleTest
{
    private readonly MonsterUnit foe;

    public MovementNodeTests()
    {
        StartEmpty(Wren);
        // The offset of 10 in depth makes the pursuit cross both axes. The 40 along X is also the
        // distance that the throw test expects for a foe that cannot be moved.
        foe = Spawn(Hermit, Pilot.Position.X + 40, Pilot.Position.Z + 10);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(20)]
    public void A_leap_arrives_in_its_time_however_it_is_slowed(float resistance)
    {
        var start = Pilot.Position;
        var leap = Lend(Pilot, new UnitMoveXZ { moveTime = 1, xDistance = 12, zDistance = 5, resistance = resistance });
        leap.Cast();
        // The limit lies just above moveTime, so a leap that resistance 20 slowed into taking
        // longer would not finish in time.
        Until(() => !leap.IsCasting, seconds: 1.2f);
        Assert.Equal(12, Pilot.Position.X - start.X, 0.5f);
        Assert.Equal(5, Pilot.Position.Z - start.Z, 0.5f);
    }

    [Fact]
    public void A_pursuit_ends_at_the_enemy_and_a_jump_behind_it()
    {
        var chase = Lend(Pilot, new Tideward.Battles.ActionTree.UnitFollowTarget { speed = 60 });
        chase.Cast();
        Until(() => !chase.IsCasting, seconds: 3);
        Assert.InRange(Battle.GetGroundDistance(Pilot.Position, foe.Position), 0, 3);

        Lend(Pilot, new UnitMoveImmediately { targetPositionType = BattleTargetType.EnemySide, offset = new(9, 0, 0) }).Cast();
        // The distance is taken without its sign, so the check holds on either side of the foe.
        Assert.Equal(9, MathF.Abs(Pilot.Position.X - foe.Position.X), 0.5f);
    }

    [Fact]
    public void A_push_carries_the_unit_ahead_until_it_has_spent_itself()
    {
        var start = Pilot.Position.X;
        var push = Lend(Pilot, new UnitMoveToward { speed = 20, resistance = 20 });
        push.Cast();
        Until(() => !push.IsCasting, seconds: 1.2f);
        // A speed of 20 falling by 20 per second is used up after one second, and covers 20 × 20 /
        // (2 × 20) = 10 on the way.
        Assert.Equal(10, Pilot.Position.X - start, 1f);
        // The push must use up its own speed and not the walking speed of the unit, which would
        // otherwise stay at zero.
        Assert.NotEqual(0, Pilot.moveManager.Speed);
    }

    /// <summary>
    /// Without resistance the foe lands on the aimed point, 30 ahead of the pilot. With full
    /// resistance it stays at its starting distance of 40 and is not lifted either.
    /// </summary>
    [Theory]
    [InlineData(0, 30)]
    [InlineData(1, 40)]
    public void Whoever_can_be_moved_is_lifted_and_thrown_where_the_skill_is_aimed(float resistance, float expected)
    {
        foe.propertys.battleProperty.HitBackResist = resistance;
        Pilot.aiManager.target = foe;
        Pilot.aiManager.targetPosition = Pilot.Position + new Vector3(30, 0, 0);
        var (highest, throws) = (0f, Lend(Pilot, new ThrowSelectedTarget { height = 6 }));
        throws.Cast();
        // The condition also samples the height each time it is evaluated, because the peak lies
        // in the middle of the flight and cannot be read once the throw is over.
        Until(() =>
        {
            highest = MathF.Max(highest, foe.Position.Y - Battle.groundY);
            return !throws.IsCasting;
        }, seconds: 2);

        Assert.Equal(expected, foe.Position.X - Pilot.Position.X, 0.5f);
        Assert.Equal(resistance < 1 ? 6 : 0, highest, 0.5f);
        Assert.Equal(Battle.groundY, foe.Position.Y, 0.01f);
    }

    [Fact]
    public void A_stance_ends_with_the_first_step()
    {
        var stance = Lend(Pilot, new UntilUnitWalks());
        stance.Cast();
        // One second of standing still must not end the stance; the walk ordered afterwards has to
        // end it within half a second.
        Seconds(1);
        Assert.True(stance.IsCasting);
        Pilot.moveManager.MoveTo(Pilot.Position + Vector3.UnitX * 9, ignoreCondition: true);
        Until(() => !stance.IsCasting, seconds: 0.5f);
    }
}
