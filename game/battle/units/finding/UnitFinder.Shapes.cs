namespace Tideward.Battles.Units;

public sealed partial class UnitFinder
{
    private const float LaneMiddle = 3;
    private const float LaneHeight = 12;
    private const float PickDistance = 200;

    private readonly List<ShapeHit> hits = [];

    /// <summary>Whoever isn't an ally can be aimed at as an enemy; help goes to the unit's own camp alone.</summary>
    public static bool IsCampMatch(BaseUnit self, BaseUnit target, RangeData.SelectUnitType selectUnitType) =>
        selectUnitType == RangeData.SelectUnitType.Enemies
            ? !self.IsAlly(target.camp)
            : self.camp == target.camp && (target != self || selectUnitType != RangeData.SelectUnitType.Allies);

    /// <summary>Those in the lane in front of the caster.</summary>
    public List<BaseUnit> GetUnitsOnZ(
        BaseUnit caster, float maxDistance, float minDistance, float width, RangeData.SelectUnitType selectUnitType)
    {
        var ahead = caster.Direction > 0 ? Vector3.UnitX : -Vector3.UnitX;
        var gate = new Bounds(caster.Position + Vector3.UnitY * LaneMiddle + ahead * minDistance, new(0, LaneHeight, width));
        HitShapes.Sweep(gate, ahead, hits, maxDistance - minDistance);
        return TakeUnitsHit(caster, selectUnitType);
    }

    /// <param name="defalutUnit">Wins over those hit before it, but not over a nearer one after it.</param>
    public BaseUnit? GetClosestUnitOnZ(
        BaseUnit caster, float maxDistance, float minDistance, float width, RangeData.SelectUnitType selectUnitType,
        BaseUnit? defalutUnit = null)
    {
        var found = GetUnitsOnZ(caster, maxDistance, minDistance, width, selectUnitType);
        BaseUnit? closest = null;
        var least = float.MaxValue;
        foreach (var unit in found)
        {
            var distance = Vector3.Distance(unit.Position, caster.Position);
            var isWasted = unit.isInvincible && selectUnitType == RangeData.SelectUnitType.Enemies;
            if ((distance < least || unit == defalutUnit) && !isWasted)
                (closest, least) = (unit, distance);
        }

        return found.Leaving(closest);
    }

    /// <param name="hitPos">Where the ray first meets anything, else the ground.</param>
    public BaseUnit[] GetUnitsOnScreenPosition(
        Vector2 screenPosition, out Vector3 hitPos, BaseUnit caster, RangeData.SelectUnitType selectUnitType,
        bool getFirst = false)
    {
        HitShapes.RaycastAll(Battle.SceneCamera.ScreenRay(screenPosition), hits, PickDistance);
        hitPos = hits.Count > 0 ? hits[0].Point : Battle.GetGroundPositionByScreenPosition(screenPosition);
        using var found = TakeVulnerableUnitsHit(caster, selectUnitType).Lent();
        return [.. getFirst ? found.Items.Take(1) : found.Items];
    }

    /// <summary>The one whose middle is closest to that point of the screen.</summary>
    /// <param name="reach">In pixels: her body must touch the square that reaches so far to each side of the point.</param>
    public BaseUnit? GetClosestUnitOnScreen(
        Vector2 point, BaseUnit caster, RangeData.SelectUnitType selectUnitType, float reach = float.PositiveInfinity)
    {
        var found = GetUnitsByCamps(EveryCamp, UnitFinderOptions.ExcludeInvincible);
        BaseUnit? closest = null;
        var least = float.MaxValue;
        foreach (var unit in found)
        {
            var distance = Vector2.DistanceSquared(unit.PointOnScreen, point);
            if (distance < least && IsCampMatch(caster, unit, selectUnitType) && Touches(unit))
                (closest, least) = (unit, distance);
        }

        return found.Leaving(closest);

        bool Touches(BaseUnit unit)
        {
            var away = Vector2.Abs(point - unit.PointOnScreen) - unit.SizeOnScreen / 2;
            return MathF.Max(away.X, away.Y) <= reach;
        }
    }

    /// <summary>Those in the box or above it.</summary>
    public List<BaseUnit> GetUnitsOnWorldArea(
        Vector3 center, Vector3 extends, BaseUnit caster, RangeData.SelectUnitType selectUnitType)
    {
        HitShapes.Sweep(new Bounds(center, 2 * extends), Vector3.UnitY, hits);
        return TakeVulnerableUnitsHit(caster, selectUnitType);
    }

    private List<BaseUnit> TakeVulnerableUnitsHit(BaseUnit caster, RangeData.SelectUnitType selectUnitType)
    {
        var found = TakeUnitsHit(caster, selectUnitType);
        found.RemoveAll(static unit => unit.isInvincible);
        return found;
    }

    private List<BaseUnit> TakeUnitsHit(BaseUnit caster, RangeData.SelectUnitType selectUnitType)
    {
        var found = UnitFilterCache.GetBaseUnitList();
        foreach (var hit in hits)
        {
            if (hit.Node.Get<RoleSubCollider>()?.unit is { isDead: false } unit
                && IsCampMatch(caster, unit, selectUnitType)
                && !found.Contains(unit))
            {
                found.Add(unit);
            }
        }

        hits.Clear();
        return found;
    }
}
