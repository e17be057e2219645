namespace Tideward.Battles.Weapons;

/// <summary>How a bullet flies. Speeds are those of a bullet fired level to the right, in units a second.</summary>
public abstract class BulletMoveComponentData
{
    public Float3 speed = new(80, 0, 0);

    /// <summary>0 or less is without end.</summary>
    public float range = 150;

    /// <summary>It points where it flies.</summary>
    public bool followSpeedRotation = true;

    /// <summary>Below 1 it starts slowly and picks up speed.</summary>
    public float startSpeedRatio = 1;

    public Float3 randomSpeed;

    public abstract Type scriptType { get; }
}

/// <summary>A straight flight.</summary>
public class BulletLinearMoveData : BulletMoveComponentData
{
    public override Type scriptType => typeof(BulletLinearMove);
}

/// <summary>A flight that speeds up, or falls.</summary>
public class BulletVaryingMoveData : BulletMoveComponentData
{
    public Float3 acceleration;

    /// <summary>0 or less is no limit.</summary>
    public float maxSpeed;

    public override Type scriptType => typeof(BulletVaryingSpeedMove);
}

/// <summary>A flight that seeks an enemy.</summary>
public sealed class BulletMissileMoveData : BulletVaryingMoveData
{
    /// <summary>Degrees a second, at first.</summary>
    public float angularSpeed = 180;

    public TargetSearchStruct searchData;

    public override Type scriptType => typeof(BulletMissileMove);
}

/// <summary>A lob onto a point of the ground. A speed of 100 plans one second of flight.</summary>
public sealed class BulletVaryingSpeedLockMoveData : BulletLinearMoveData
{
    /// <summary>Upward, so a lob wants a negative one.</summary>
    public float acceleration = 400;

    public Float3 offest;

    /// <summary>How fast it corrects its arc when the point moves.</summary>
    public float followSpeed = 15;

    public override Type scriptType => typeof(BulletVaryingSpeedLockMove);
}

/// <summary>When and how a missile looks for its target.</summary>
public record struct TargetSearchStruct(float delaySearchTime, bool isRandomTarget, float searchRange);
