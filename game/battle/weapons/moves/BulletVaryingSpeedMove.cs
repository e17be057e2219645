namespace Tideward.Battles.Weapons;

/// <summary>A bullet that speeds up or falls as it flies.</summary>
public class BulletVaryingSpeedMove : BulletLinearMove
{
    private Vector3 acceleration;
    private float maxSpeed;

    protected override void InitData(BulletMoveComponentData settings)
    {
        base.InitData(settings);
        var data = (BulletVaryingMoveData)settings;
        maxSpeed = data.maxSpeed;
        acceleration = data.acceleration;
        if (bullet.FaceDirection == FaceDirectionType.Left)
            acceleration.X = -acceleration.X;
    }

    protected override void SpeedChange(float delta)
    {
        speed += acceleration * delta;
        if (maxSpeed > 0 && speed.Length() > maxSpeed)
            speed = speed.Normalized() * maxSpeed;
    }
}
