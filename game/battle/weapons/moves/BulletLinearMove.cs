/*
 * Launch resets the state of a flight; each OnStep then advances position, calls SpeedChange,
 * writes the result to the node and ends the flight through FlyEnd or HitGround. Subclasses hook
 * in at InitData, SpeedChange and HitGround. The node merely follows position, so a subclass that
 * moves the bullet has to change position itself.
 */
namespace Tideward.Battles.Weapons;

/// <summary>
/// Carries a bullet in its own time, until its range or the ground ends the flight. Other moves bend its speed.
/// </summary>
public class BulletLinearMove : Component
{
    /// <summary>The share of its full speed that a slow starter gains each second.</summary>
    private const float PickUp = 2;

    public Vector3 speed;
    public bool enabledToHitGround = true;

    protected Vector3 position;
    protected float time;

    private Vector3 currentDistanceVector;
    private float speedRatio;
    private bool followSpeedRotation;

    public virtual BulletFilterType BulletFilterType => BulletFilterType.None;
    /// <summary>
    /// The straight distance between start and end of the summed steps, not the length of the path:
    /// 30 along and 40 up make 50.
    /// </summary>
    public float currentDistance => currentDistanceVector.Length();

    public bool isPaused { get; private set; }
    protected BaseBullet bullet { get; private set; } = null!;

    public void Launch(BaseBullet bullet, BulletMoveComponentData settings)
    {
        this.bullet = bullet;
        Enabled = true;
        isPaused = false;
        time = 0;
        currentDistanceVector = Vector3.Zero;
        position = Node.Position;
        speedRatio = Math.Min(settings.startSpeedRatio, 1);
        followSpeedRotation = settings.followSpeedRotation;
        speed = settings.speed + Rng.InSphere * settings.randomSpeed;
        Node.LocalAngles = bullet.info.startData.rotation;
        InitData(settings);
        RefreshRotate();
    }

    public void Pause() => isPaused = true;

    public void Resume() => isPaused = false;

    /// <summary>Turns the row's speed to where the bullet is fired. Up stays up for one that is fired to the left.</summary>
    protected virtual void InitData(BulletMoveComponentData settings)
    {
        // Mirrored before the turn: with half a turn about Z, (80, 20) becomes (80, -20) and then
        // (-80, 20).
        if (bullet.FaceDirection == FaceDirectionType.Left)
            speed.Y = -speed.Y;

        speed = Vector3.Transform(speed, Maths.Euler(bullet.info.startData.rotation));
    }

    protected virtual void SpeedChange(float delta)
    {
    }

    protected virtual void HitGround() => bullet.FallToGround();

    protected override void OnStep()
    {
        var delta = bullet.TimeComponent.GetDeltaTime(false);
        if (delta <= 0 || isPaused)
            return;

        time += delta;
        // A start ratio of 0.5 reaches full speed after 0.25 seconds; speed itself stays
        // untouched.
        speedRatio = Math.Min(speedRatio + PickUp * delta, 1);
        var step = speed * (delta * speedRatio);
        position += step;
        currentDistanceVector += step;
        // Runs before the ground test, so that a position changed here is still checked and
        // clamped; a new speed counts from the next step.
        SpeedChange(delta);

        var isDown = enabledToHitGround && position.Y < Battle.groundY;
        if (isDown)
            position.Y = Battle.groundY;

        Node.Position = position;
        RefreshRotate();
        // Range goes first, so a bullet that passes both limits in one step ends once.
        if (bullet.info.range > 0 && currentDistance > bullet.info.range)
            bullet.FlyEnd();
        else if (isDown)
            HitGround();
    }

    private void RefreshRotate()
    {
        // Without speed there is no direction, so the last angle stays.
        if (!followSpeedRotation || speed == Vector3.Zero)
            return;

        var seen = speed.Z == 0 ? speed : Battle.SceneCamera.Node.DirectionToLocal(speed);
        var size = Node.LocalScale;
        Node.LocalAngles = Vector3.UnitZ * (MathF.Atan2(seen.Y, seen.X) * Maths.ToDegrees);
        Node.LocalScale = size with { Y = MathF.CopySign(size.Y, (int)bullet.FaceDirection) };
    }
}
