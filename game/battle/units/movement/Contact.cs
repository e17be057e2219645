namespace Tideward.Battles.Units;

/// <summary>A pilot whom the player steers wades through enemies: each one in her way slows her.</summary>
internal static class Contact
{
    private const float SlowedTo = 0.45f;

    /// <summary>The share of both half widths within which two bodies rub.</summary>
    private const float Closeness = 0.7f;

    private const float LaneDepth = 2;

    public static float SpeedOf(BaseUnit unit)
    {
        if (unit is not PlayerUnit { IsPlayerControlled: true, IsAutobot: false } || !unit.moveManager.IsMoving)
            return 1;
        var way = unit.moveManager.moveVector;
        foreach (var other in Battle.instance.unitManager.enemys)
        {
            var gap = other.Position - unit.Position;
            var touches = MathF.Abs(gap.Z) < LaneDepth
                && MathF.Abs(gap.X) < Closeness * (unit.GetBounds().Extents.X + other.GetBounds().Extents.X);
            if (touches && !other.isDead && !other.stateManager[UnitStates.DisableUnitHit] && gap.X * way.X + gap.Z * way.Z > 0)
                return SlowedTo;
        }

        return 1;
    }
}
