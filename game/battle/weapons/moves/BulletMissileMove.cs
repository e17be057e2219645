namespace Tideward.Battles.Weapons;

/// <summary>
/// A missile: it turns towards an enemy, ever more sharply, and takes another when that one is gone. The ground stops it only
/// while it has none.
/// </summary>
public sealed class BulletMissileMove : BulletVaryingSpeedMove
{
    /// <summary>Degrees a second that its turning gains each second, so that it cannot circle its target for ever.</summary>
    private const float TurnGain = 60;

    private TargetSearchStruct searchData;
    private float angularSpeed;
    private float aimHeight;
    private bool stopsAtGround;

    public override BulletFilterType BulletFilterType => BulletFilterType.HomingMissile;
    public BaseUnit? TargetUnit { get; private set; }

    protected override void InitData(BulletMoveComponentData settings)
    {
        base.InitData(settings);
        var data = (BulletMissileMoveData)settings;
        searchData = data.searchData;
        angularSpeed = data.angularSpeed;
        stopsAtGround = enabledToHitGround;
        AimAt(bullet.info.targetLocked);
    }

    protected override void SpeedChange(float delta)
    {
        if (!CanBeHit(TargetUnit))
            AimAt(time >= searchData.delaySearchTime ? SearchTarget() : null);

        if (TargetUnit is not null)
        {
            angularSpeed += TurnGain * delta;
            var wanted = TargetUnit.Position + Vector3.UnitY * aimHeight - position;
            speed = Maths.TurnTowards(speed.Normalized(), wanted.Normalized(), angularSpeed * delta) * speed.Length();
        }

        base.SpeedChange(delta);
    }

    private static bool CanBeHit(BaseUnit? unit) => unit.IsAlive() && !unit.isDead && !unit.isInvincible;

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
        enabledToHitGround = stopsAtGround && unit is null;
        if (unit?.GetBounds() is { } body)
            aimHeight = Rng.Range(body.Center.Y, body.Max.Y) - unit.Position.Y;
    }
}
