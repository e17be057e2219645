namespace Tideward.Battles.Effects;

/// <summary>
/// The ray of a weapon whose bullets are too fast to be seen: from the muzzle that has fired to the point that the weapon is
/// aimed at, or the first enemy in its line.
/// </summary>
public abstract class WeaponRay : Component
{
    protected DisplayEffect? displayEffect { get; private set; }

    protected abstract void Show(Vector3 start, Vector3 end);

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
        var end = weapon.PositionLocked ?? target?.GetBounds().Center
            ?? start + Vector3.UnitX * range.rangeX * (int)unit.Direction;
        Show(start, end with { Z = start.Z });
    }
}

/// <summary>Drawn as a line, with sparks where it ends.</summary>
public sealed class WeaponEffectLaserLine : WeaponRay
{
    [Part] private LineDrawer lineRenderer = null!;
    [Part] private Node particle = null!;

    protected override void OnDisable() => lineRenderer.Enabled = false;

    protected override void Show(Vector3 start, Vector3 end)
    {
        lineRenderer.SetPoints(start, end);
        lineRenderer.Enabled = true;
        particle.Position = end;
    }
}

/// <summary>Drawn as one picture, which is stretched from end to end.</summary>
public sealed class WeaponEffectLaser : WeaponRay
{
    /// <summary>The length of the picture at a scale of 1, in units.</summary>
    private const float Length = 5.4f;

    [Part] private Node particle = null!;

    protected override void Show(Vector3 start, Vector3 end)
    {
        var way = end - start;
        Node.Position = start;
        Node.LocalScale = Vector3.One;
        Node.Angles = new Vector3(0, 0, MathF.Atan2(way.Y, way.X) * Maths.ToDegrees);
        particle.LocalScale = particle.LocalScale with { X = way.Length() / Length };
    }
}
