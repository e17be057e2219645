namespace Tideward.Battles.Effects;

/// <summary>
/// The ray of a weapon whose bullets are too fast to be seen: from the muzzle that has fired to the point that the weapon is
/// aimed at, or the first enemy in its line.
/// </summary>
public sealed class WeaponEffectLaserLine : Component
{
    [Part] private LineDrawer lineRenderer = null!;
    [Part] private Node particle = null!;

    private DisplayEffect? displayEffect;

    protected override void OnDisable() => lineRenderer.Enabled = false;

    protected override void OnLateStep()
    {
        displayEffect ??= Node.Get<DisplayEffect>();
        if (displayEffect?.unit is not { } unit || unit.equipManager.weapon is not { FSM: BaseShootFSM weapon } piece)
            return;
        if (weapon.bulletCreator?.LastFiredBone is not { } muzzle || piece.equipInfo.AttackRangeData is not { } range)
            return;

        var start = muzzle.WorldPosition;
        var target = Battle.Finder.GetClosestUnitOnZ(
            unit, range.rangeX, range.minRangeX, 2 * range.rangeZ, RangeData.SelectUnitType.Enemies, unit.aiManager.target);
        var end = weapon.PositionLocked ?? target?.GetBounds().Center ?? start + Vector3.UnitX * range.rangeX * (int)unit.Direction;
        lineRenderer.SetPoints(start, end with { Z = start.Z });
        lineRenderer.Enabled = true;
        particle.Position = end;
    }
}
