namespace Tideward.Battles.Units;

// What the others ask of a unit during a fight.
public abstract partial class BaseUnit
{
    public bool IsOpponent(Camp tarCamp) => battleCamp.IsOppnent(tarCamp);

    public bool IsAlly(Camp tarCamp) => battleCamp.IsAlly(tarCamp);

    public Bounds GetBounds() => mainSubCollider.bounds;

    /// <summary>Where the battle's camera shows its middle.</summary>
    public Vector2 PointOnScreen => Battle.SceneCamera.WorldToScreen(GetBounds().Center).XY();

    /// <summary>In pixels.</summary>
    public Vector2 SizeOnScreen
    {
        get
        {
            var (middle, reach) = (GetBounds().Center, GetBounds().Extents with { Z = 0 });
            return (Battle.SceneCamera.WorldToScreen(middle + reach) - Battle.SceneCamera.WorldToScreen(middle - reach)).XY();
        }
    }

    public bool HitTestPoint(Vector3 point) => mainSubCollider.ContainsPoint(point);

    public bool HitTestBounds(Bounds bounds) => mainSubCollider.Intersects(bounds);

    public bool IsReload() => equipManager.AttackFSMs is [{ reloadManager.isReloading: true }, ..];

    /// <summary>A blow from that point would come from behind.</summary>
    public bool TurnsItsBackOn(Vector3 point) => (Position.X > point.X) != (Direction == FaceDirectionType.Left);

    /// <summary>How much it is worth as a target. Type 0 ignores how hurt it is.</summary>
    public virtual float GetScore(int type) => type == 0 ? 1 : 2 - HPData.HpRatio;

    public bool CheckRange(
        BaseUnit? target, RangeData? range, bool useAvoidDistance = false, bool ignoreDirection = false, float ex = 0) =>
        range?.CheckRange(target, Position, (int)Direction, useAvoidDistance, ignoreDirection, ex) ?? false;

    /// <summary>Whether it stands too close to the target for this range. Only the distance along the stage counts.</summary>
    public bool CheckAvoid(BaseUnit? target, RangeData? range)
    {
        if (target is null || range is null || Clearance(range) <= 0)
            return false;
        var body = target.GetBounds();
        return MathF.Abs(Position.X - body.Center.X) <= body.Extents.X + Clearance(range);
    }

    /// <summary>The x from which this range reaches its back.</summary>
    public float GetBackPosition(RangeData skillRange) =>
        GetBounds().Center.X - (Clearance(skillRange) + GetBounds().Extents.X) * (int)Direction;

    private static float Clearance(RangeData range) => MathF.Max(range.avoidDistanceMin, range.minRangeX);
}
