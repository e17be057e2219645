namespace Tideward.Battles.Weapons;

/// <summary>
/// A missile: it turns towards an enemy, more and more sharply, and takes another when that one is gone. The ground stops it only
/// while it has no target. A missile that is aimed at a point flies there instead, and bursts.
/// </summary>
public sealed class BulletMissileMove : BulletVaryingSpeedMove, ISetTargetPosition
{
    /// <summary>This close to its point it bursts; a little farther off, it bursts as soon as it gets no nearer.</summary>
    private const float Arrival = 5, NearMiss = 10;

    /// <summary>
    /// How much faster it can turn each second, in degrees a second, so that it cannot circle its target for ever.
    /// </summary>
    private const float TurnGain = 60;

    private TargetSearchStruct searchData;
    private float angularSpeed;
    private float aimHeight;
    private bool stopsAtGround;
    private bool useSelectedPosition;
    private Vector3 targetPosition;
    private float distanceToTargetPosition;

    public override BulletFilterType BulletFilterType => BulletFilterType.HomingMissile;
    public BaseUnit? TargetUnit { get; private set; }

    /// <summary>Asked once: a missile that flies to a point can be dodged by whoever leaves it.</summary>
    public Func<Vector3>? GetTargetPosition
    {
        get;
        set
        {
            field = value;
            if (useSelectedPosition && value is not null)
                targetPosition = value();
        }
    }

    protected override void InitData(BulletMoveComponentData settings)
    {
        base.InitData(settings);
        var data = (BulletMissileMoveData)settings;
        searchData = data.searchData;
        angularSpeed = data.angularSpeed;
        stopsAtGround = enabledToHitGround;
        useSelectedPosition = data.useSelectedPosition;
        GetTargetPosition = null;
        targetPosition = bullet.info.positionLocked ?? position + speed;
        distanceToTargetPosition = 0;
        if (useSelectedPosition)
            enabledToHitGround = false;
        else
            AimAt(bullet.info.targetLocked);
    }

    protected override void SpeedChange(float delta)
    {
        if (useSelectedPosition)
            FlyToPoint(delta);
        else
            Pursue(delta);

        base.SpeedChange(delta);
    }

    private static bool CanBeHit(BaseUnit? unit) => unit.IsAlive() && !unit.isDead && !unit.isInvincible;

    private void FlyToPoint(float delta)
    {
        TurnTo(targetPosition, delta);
        var (before, distance) = (distanceToTargetPosition, Vector3.Distance(position, targetPosition));
        distanceToTargetPosition = distance;
        if (before <= 0 || (distance > Arrival && !(distance < NearMiss && distance > before)))
            return;

        Node.Position = position = targetPosition;
        bullet.FlyEnd();
    }

    private void Pursue(float delta)
    {
        if (!CanBeHit(TargetUnit))
            AimAt(time >= searchData.delaySearchTime ? SearchTarget() : null);

        if (TargetUnit is not null)
            TurnTo(TargetUnit.Position + Vector3.UnitY * aimHeight, delta);
    }

    private void TurnTo(Vector3 point, float delta)
    {
        angularSpeed += TurnGain * delta;
        var wanted = (point - position).Normalized();
        speed = Maths.TurnTowards(speed.Normalized(), wanted, angularSpeed * delta) * speed.Length();
    }

    private BaseUnit? SearchTarget()
    {
        const UnitFinderOptions Options = UnitFinderOptions.ExcludeInvincible;
        var owner = bullet.info.owner;
        var centre = owner.IsAlive() ? owner.Position : position;
        if (searchData.isRandomTarget)
            return Battle.Finder.GetRandomOpponentUnitInRange(centre, bullet.camp, searchData.searchRange, Options);

        return owner.aiManager?.target is { } chosen && CanBeHit(chosen)
            ? chosen
            : Battle.Finder.GetClosestOpponentUnitInRange(centre, bullet.camp, searchData.searchRange, Options);
    }

    private void AimAt(BaseUnit? unit)
    {
        TargetUnit = unit;

        // It was to hit nobody else, and that one is gone.
        if (bullet.info.targetLocked is not null)
            bullet.info.targetLocked = bullet.TargetLocked = unit;
        enabledToHitGround = stopsAtGround && unit is null;
        if (unit?.GetBounds() is { } body)
            aimHeight = Rng.Range(body.Center.Y, body.Max.Y) - unit.Position.Y;
    }
}
