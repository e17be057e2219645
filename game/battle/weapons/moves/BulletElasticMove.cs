namespace Tideward.Battles.Weapons;

/// <summary>A bullet that bounces off the ground, lower each time.</summary>
public sealed class BulletElasticMove : BulletVaryingSpeedMove
{
    protected override void HitGround()
    {
        speed.Y = MathF.Abs(speed.Y) * ((BulletElasticMoveData)moveData).damping;
        base.HitGround();
    }
}
