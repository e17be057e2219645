/*
 * Changes a bullet's velocity in place. InitData takes the row's values afresh, then SpeedChange
 * first accelerates up to the cap and afterwards turns the result about the Z axis.
 */
namespace Tideward.Battles.Weapons;

/// <summary>A bullet that speeds up, falls or swerves as it flies.</summary>
public class BulletVaryingSpeedMove : BulletLinearMove
{
    private Vector3 acceleration;
    private float rotateSpeed;
    private float nextRandomRotateChangeTime;

    protected BulletVaryingMoveData moveData { get; private set; } = null!;

    protected override void InitData(BulletMoveComponentData settings)
    {
        base.InitData(settings);
        moveData = (BulletVaryingMoveData)settings;
        acceleration = moveData.acceleration;
        rotateSpeed = nextRandomRotateChangeTime = 0;
        // Only X is mirrored, and in this bullet's own field, so the row keeps its value for other
        // bullets.
        if (bullet.FaceDirection == FaceDirectionType.Left)
            acceleration.X = -acceleration.X;
    }

    protected override void SpeedChange(float delta)
    {
        // A cap of 0 or less means no cap. A bullet that starts at 30 under a cap of 20 keeps its
        // 30, because it is neither accelerated nor clamped.
        if (moveData.maxSpeed <= 0 || speed.Length() < moveData.maxSpeed)
            Accelerate(delta);
        if (moveData.randomRotateSpeed > 0)
            Swerve(delta);
    }

    private void Accelerate(float delta)
    {
        speed += acceleration * delta;
        if (moveData.maxSpeed > 0 && speed.Length() > moveData.maxSpeed)
            speed = speed.Normalized() * moveData.maxSpeed;
    }

    private void Swerve(float delta)
    {
        if (time >= nextRandomRotateChangeTime)
        {
            var variation = Rng.Range(-1f, 1f) * moveData.randomRotateSpeedChangeTimeRND;
            // Counted from the planned time, not the current one, so a late frame does not delay
            // later changes.
            nextRandomRotateChangeTime += moveData.randomRotateSpeedChangeTime + variation;
            rotateSpeed = Rng.Range(-1f, 1f) * moveData.randomRotateSpeed;
        }

        speed = Vector3.Transform(speed, Maths.Euler(Vector3.UnitZ * (rotateSpeed * delta)));
    }
}
