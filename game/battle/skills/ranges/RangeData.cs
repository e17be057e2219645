namespace Tideward.Battles.Skills;

/// <summary>Where a skill or a weapon can strike. Lengths along x count from the caster; all others are half sizes.</summary>
public sealed class RangeData
{
    /// <summary>High enough that height never matters.</summary>
    internal const float AnyHeight = 1000;

    private const float FullScreenReach = 100;

    public float rangeX;
    public float rangeZ;
    public float minRangeX;

    /// <summary>The distances between which an AI that keeps away wants its target.</summary>
    public float avoidDistanceMin, avoidDistanceMax;

    /// <summary>The shares of the range within which an AI picks its standing point.</summary>
    public float borderX = 0.5f, borderZ = 1;

    /// <summary>The range covers both sides of the unit.</summary>
    public bool doubleSize;

    public SelectUnitType selectUnitType;
    public AttackType attackType;

    /// <summary>The size of an area that is placed on a point or a unit.</summary>
    public float bombX, bombZ;

    public bool circle;

    /// <summary>Seconds for which the area shows.</summary>
    public float duration;

    public bool canCastOnTimePaused;

    /// <summary>How the area is placed.</summary>
    public enum AttackType
    {
        InFront,
        LineIgnoringX,
        ChosenArea,
        LockedTarget,
    }

    /// <summary>Whose units are selected.</summary>
    public enum SelectUnitType
    {
        Enemies,
        AlliesAndSelf,
        Allies,
    }

    public bool IsFullScreen() => rangeX >= FullScreenReach && doubleSize && attackType == AttackType.InFront;

    public bool NeedSelectTarget() => attackType is AttackType.ChosenArea or AttackType.LockedTarget;

    public Bounds GetBombBounds(Vector3 worldPos) => Flat(worldPos, MathF.Max(1, bombX), MathF.Max(1, bombZ));

    public Bounds GetFaceBounds(Vector3 worldPos, float direct)
    {
        if (doubleSize)
            return Flat(worldPos, rangeX, rangeZ);
        var ahead = (rangeX + minRangeX) / 2 * (direct < 0 ? -1 : 1);
        return Flat(worldPos + Vector3.UnitX * ahead, (rangeX - minRangeX) / 2, rangeZ);
    }

    /// <summary>The point nearest to the target that is neither too far nor too close.</summary>
    public Vector3 LimitInRange(Vector3 worldPos, Vector3 target)
    {
        var point = Flat(worldPos, rangeX, rangeZ).ClosestPoint(target);
        var away = point.X - worldPos.X;
        return MathF.Abs(away) < minRangeX ? point with { X = worldPos.X + MathF.Sign(away) * minRangeX } : point;
    }

    /// <summary>Whether a unit at a position reaches the target's body; <paramref name="ex"/> widens the reach.</summary>
    public bool CheckRange(
        BaseUnit? target, Vector3 position, int direction, bool useAvoidDistance = false, bool ignoreDirection = false,
        float ex = 0)
    {
        if (!target.IsAlive())
            return false;
        var body = target.GetBounds();
        var keepOut = useAvoidDistance ? avoidDistanceMin : minRangeX;
        if (keepOut > 0 && Grown(body, keepOut, AnyHeight).Contains(position))
            return false;
        var ahead = (target.Position.X - position.X) * (direction > 0 ? 1 : -1);
        return (doubleSize || ignoreDirection || ahead >= keepOut) && Grown(body, rangeX + ex, rangeZ + ex).Contains(position);
    }

    /// <summary>Where to stand to strike the target.</summary>
    public Vector3 GetNearestAttackPoint(BaseUnit target, Vector3 currentPos, float ex = 0) =>
        Grown(target.GetBounds(), rangeX - ex, rangeZ - ex).ClosestPoint(currentPos);

    private static Bounds Flat(Vector3 centre, float x, float z) => new(centre, new Vector3(x, 0, z) * 2);

    private static Bounds Grown(Bounds bounds, float x, float z) =>
        bounds with { Size = Vector3.Max(Vector3.Zero, bounds.Size + new Vector3(x, AnyHeight, z) * 2) };
}
