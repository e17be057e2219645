namespace Tideward.Battles.Weapons;

/// <summary>How a bullet flies. Speeds are those of a bullet fired level to the right, in units a second.</summary>
public abstract class BulletMoveComponentData
{
    public Float3 speed = new(80, 0, 0);

    /// <summary>0 or less is without end.</summary>
    public float range = 150;

    /// <summary>Whether it points in the direction of its flight.</summary>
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

    /// <summary>0 or less for no limit.</summary>
    public float maxSpeed;

    /// <summary>The most degrees a second by which it swerves up or down, by chance.</summary>
    public float randomRotateSpeed;

    /// <summary>Seconds after which it swerves again, and by how much those vary either way.</summary>
    public float randomRotateSpeedChangeTime, randomRotateSpeedChangeTimeRND;

    public override Type scriptType => typeof(BulletVaryingSpeedMove);
}

/// <summary>A flight that bounces. Only a bullet that outlives the ground, a laser, shows it.</summary>
public sealed class BulletElasticMoveData : BulletVaryingMoveData
{
    /// <summary>The share of its falling speed with which it leaves the ground.</summary>
    public float damping = 0.1f;

    public override Type scriptType => typeof(BulletElasticMove);
}

/// <summary>A flight that seeks an enemy.</summary>
public sealed class BulletMissileMoveData : BulletVaryingMoveData
{
    /// <summary>Degrees a second, at first.</summary>
    public float angularSpeed = 180;

    /// <summary>
    /// Whether it flies to the point that its weapon or skill is aimed at, whoever stands in between, and bursts there.
    /// </summary>
    public bool useSelectedPosition;

    public TargetSearchStruct searchData;

    public override Type scriptType => typeof(BulletMissileMove);
}

/// <summary>A flight up, a pause, and a fall onto a point of the ground.</summary>
public sealed class BulletLockGroundPositionMoveData : BulletVaryingMoveData
{
    /// <summary>Its delay is the time for which the shell climbs.</summary>
    public TargetSearchStruct searchData;

    /// <summary>Seconds that it hangs before it falls.</summary>
    public float fallDelayTime;

    /// <summary>How far ahead it lands when it is not aimed.</summary>
    public float defaultDisX;

    /// <summary>Seconds after which its sign appears on the ground, and the radius of the sign.</summary>
    public float delayGroundSign, groundSignSize = 1;

    public override Type scriptType => typeof(BulletLockGroundPositionMove);
}

/// <summary>A lob onto a point of the ground. A speed of 100 plans one second of flight.</summary>
public sealed class BulletVaryingSpeedLockMoveData : BulletLinearMoveData
{
    /// <summary>Upward, so a lob needs a negative one.</summary>
    public float acceleration = 400;

    public Float3 offest;

    /// <summary>How fast it corrects its arc when the point moves.</summary>
    public float followSpeed = 15;

    public float FlightSeconds => ((Vector3)speed).Length() / 100;

    public override Type scriptType => typeof(BulletVaryingSpeedLockMove);
}

/// <summary>When and how a missile looks for its target.</summary>
public record struct TargetSearchStruct(float delaySearchTime, bool isRandomTarget, float searchRange);
