namespace Tideward.Battles.Weapons;

/// <summary>A move to a point that is supplied by whatever fired the bullet.</summary>
public interface ISetTargetPosition
{
    Func<Vector3>? GetTargetPosition { get; set; }
}

/// <summary>A lob that comes down on a chosen point of the ground, and bends after the point when it moves.</summary>
public sealed class BulletVaryingSpeedLockMove : BulletLinearMove, ISetTargetPosition
{
    private BulletVaryingSpeedLockMoveData data = null!;
    private Func<Vector3>? target;
    private Vector3 startPosition;
    private float durTime;

    public override BulletFilterType BulletFilterType => BulletFilterType.GroundLock;

    public Func<Vector3>? GetTargetPosition
    {
        get => target;
        set
        {
            target = value;
            if (value is not null)
                LobTo(value());
        }
    }

    protected override void InitData(BulletMoveComponentData settings)
    {
        base.InitData(settings);
        data = (BulletVaryingSpeedLockMoveData)settings;
        target = null;
        startPosition = position;
        durTime = data.FlightSeconds;
        if (bullet.info.positionLocked is { } aimed)
            LobTo(aimed);
    }

    protected override void SpeedChange(float delta)
    {
        speed.Y += data.acceleration * delta;
        if (target is null || data.followSpeed <= 0)
            return;

        var aim = target() + data.offest;
        var onTheArc = GameTools.ParabolaCalculateCurrentPosition(startPosition, aim, data.acceleration, durTime, time);
        position = Maths.MoveTowards(position, onTheArc, data.followSpeed * delta);
    }

    private void LobTo(Vector3 point) =>
        speed = GameTools.ParabolaCalculate(position, point + data.offest, data.acceleration, durTime);
}
