namespace Tideward.Battles.Flow;

/// <summary>
/// Leans the camera towards the enemy, and backs it off a little, so that both sides of a fight are in the picture.
/// </summary>
public sealed class FightFraming
{
    private const float MostWidening = 1.1f;

    /// <summary>
    /// How far from the middle the pilot under control may stand, as a share of half the view, so that a sniper sees a wide boss
    /// whole; and how far the middle of a squad that fights by itself.
    /// </summary>
    private const float PilotReach = 0.68f, SquadReach = 0.5f;

    /// <summary>The share of the remaining way that the picture covers in a second.</summary>
    private const float ShiftRate = 2, WideningRate = 1.2f;

    /// <summary>Kept free at the left and the right, so that nobody fights at the very edge.</summary>
    public static readonly Vector2 Margins = new(-5, 10);

    /// <summary>Kept free beside a boss, whose figure is longer than what can be hit of it.</summary>
    private static readonly Vector2 BossMargins = new(-8, 8);

    private Vector2 bossRoom;

    public float Shift { get; private set; }

    /// <summary>How many times wider than usual the view is.</summary>
    public float Widening { get; private set; } = 1;

    /// <param name="centre">Where the camera would look without enemies.</param>
    /// <param name="steered">The pilot who must stay in view whatever else does not; without one, the squad's middle.</param>
    public void Step(float centre, float halfWidth, BaseUnit? steered)
    {
        var units = Battle.instance.unitManager;
        var (shift, widening) = (0f, 1f);
        if (SpanOf(units.units[Camp.Player]) is { } squad && SpanOf(units.enemys) is { } enemy)
        {
            var all = new Vector2(MathF.Min(squad.X, enemy.X), MathF.Max(squad.Y, enemy.Y)) + Margins;
            widening = Math.Clamp((all.Y - all.X) / (2 * halfWidth), 1, MostWidening);

            // What does not fit is cut from the squad's rear: the rearmost pilot goes before the enemy's far end.
            var reach = halfWidth * Widening;
            var excess = MathF.Max(0, (all.Y - all.X) / 2 - reach);
            var towardsEnemy = Math.Clamp((enemy.X + enemy.Y - squad.X - squad.Y) / 2 / reach, -1, 1);
            var wanted = (all.X + all.Y) / 2 + towardsEnemy * excess;
            var watched = steered?.Position.X ?? (squad.X + squad.Y) / 2;
            var free = reach * (steered is null ? SquadReach : PilotReach);
            shift = Math.Clamp(wanted, watched - free, watched + free) - centre;
        }

        Shift = Maths.Lerp(Shift, shift, ShiftRate * Clock.Delta);
        Widening = Maths.Lerp(Widening, widening, WideningRate * Clock.Delta);
    }

    /// <summary>
    /// The limits of the picture, opened as far as it takes to show a boss whole that has run to the end of the field.
    /// </summary>
    public Vector2 WithRoomForBosses(Vector2 limits)
    {
        var wanted = SpanOf(Battle.instance.unitManager.bosses) is { } span ? span + BossMargins : limits;
        bossRoom = Vector2.Lerp(
            bossRoom, new(MathF.Min(0, wanted.X - limits.X), MathF.Max(0, wanted.Y - limits.Y)), ShiftRate * Clock.Delta);
        return limits + bossRoom;
    }

    /// <summary>The least and the greatest x of the living; null when there are none.</summary>
    private static Vector2? SpanOf(List<BaseUnit> units)
    {
        var span = new Vector2(float.MaxValue, float.MinValue);
        foreach (var unit in units)
        {
            if (unit.isDead)
                continue;
            var reach = unit.GetBounds().Extents.X;
            span = new(MathF.Min(span.X, unit.Position.X - reach), MathF.Max(span.Y, unit.Position.X + reach));
        }

        return span.X <= span.Y ? span : null;
    }
}
