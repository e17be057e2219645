namespace Tideward.Battles.Weapons;

/// <summary>Turns the touches of a bullet or a blast into hits: when it may hit, whom, how many, and what a hit does.</summary>
public sealed partial class BulletDamage : Component
{
    private const int UsualTargets = 8;

    /// <summary>In units a second. What moves along the stage more slowly comes from above.</summary>
    private const float SlowestFlight = 1;

    private readonly List<BaseUnit> triggeringList = new(UsualTargets);
    private readonly List<CollisionInfo> newTriggeringList = new(UsualTargets);
    private float hitTimes;
    private float currentHitTimes;
    private int curSegmentNumber;
    private float armedTime;
    private float segmentTime;
    private bool firstHit;
    private Vector3 testedAt;

    public event Action<BaseUnit>? OnHitEnemy;

    public PhysicalController physicalController { get; private set; } = null!;

    /// <summary>Null on a blast.</summary>
    public BaseBullet? bullet { get; private set; }

    public BulletInfo bulletInfo { get; private set; } = null!;

    public FaceDirectionType faceDirection
    {
        get => physicalController.faceDirection;
        set => physicalController.faceDirection = value;
    }

    public bool triggerEnabled { get; private set; }

    /// <summary>When off, a hit only raises <see cref="OnHitEnemy"/>.</summary>
    public bool damageEnabled { get; set; }

    /// <summary>Whether it has pierced all it can.</summary>
    public bool isDead { get; private set; }

    public bool isBulletPenetrationEnabled { get; set; }
    public bool destroyBulletWhenTriggerEnd { get; set; }
    public int segmentNumber { get; set; }
    public float attackInterval { get; set; }
    public float attackDuration { get; set; }

    /// <summary>When set, no other unit can be hit.</summary>
    public BaseUnit? TargetLocked { get; set; }

    public Camp camp => physicalController.Camp;
    public ITimescale BattleTime => bullet?.TimeComponent ?? Shooter.BattleTime;

    /// <summary>How much bullet resistance it can pierce; 0 or less for any amount.</summary>
    public float HitTimes
    {
        get => hitTimes > 0 && isBulletPenetrationEnabled && Shooter.IsAlive() && !Shooter.isDead
            ? hitTimes + Shooter.propertys.battleProperty.extraBulletPenetration
            : hitTimes;
        set => hitTimes = value;
    }

    private BaseUnit Shooter => bulletInfo.owner;
    private BulletData Row => bulletInfo.data;

    /// <summary>Forgets the last use of the pooled object and takes a new bullet's record.</summary>
    public void InitBulletInfo(BulletInfo info)
    {
        var damage = info.damageInfo;
        info.Hold();
        bulletInfo?.LetGo();
        bulletInfo = info;
        OnHitEnemy = null;
        hitTimes = info.data.hitTimes;
        currentHitTimes = 0;
        isDead = triggerEnabled = isBulletPenetrationEnabled = false;
        destroyBulletWhenTriggerEnd = true;
        damageEnabled = damage.isEnabled && !info.isFake;
        segmentNumber = damage.segmentNumber;
        attackInterval = damage.attackInterval;
        attackDuration = damage.attackDuration;
        TargetLocked = info.targetLocked;
        faceDirection = damage.faceDirection;
        physicalController.Camp = damage.camp;
        physicalController.bombMode = info.data.bombMode;
    }

    public void SetTriggerEnabled(bool value)
    {
        if (triggerEnabled == value)
            return;

        triggerEnabled = value;
        if (!value)
            return;

        firstHit = true;
        curSegmentNumber = 1;
        segmentTime = 0;
        armedTime = -Math.Max(0, Row.delayTriggerTime);
        testedAt = Node.Position;
        triggeringList.Clear();
    }

    /// <summary>Called while a hit is announced, this keeps alive a bullet that the hit would have used up.</summary>
    public void AddHitTimes(float num)
    {
        if (hitTimes <= 0)
            return;

        hitTimes += num;
        isDead &= currentHitTimes >= HitTimes;
    }

    /// <summary>
    /// A fast bullet has passed the middle of the body by the time it is noticed, and a blow reaches past whom it strikes. So a
    /// bullet goes by its flight, a blow by where its dealer stands, and only a blast by its own place. One that bursts on the
    /// body itself has no side, and goes by its dealer, too.
    /// </summary>
    public bool IsBackAttack(BaseUnit unit)
    {
        if (bullet?.bulletMove is { } flight && MathF.Abs(flight.speed.X) > SlowestFlight)
            return flight.speed.X > 0 == (unit.Direction == FaceDirectionType.Right);

        var body = unit.GetBounds();
        var hasNoSide = bullet?.type == BulletType.Melee || MathF.Abs(Node.Position.X - body.Center.X) <= body.Extents.X;
        return unit.TurnsItsBackOn(hasNoSide && Shooter.IsAlive() ? Shooter.Position : Node.Position);
    }

    public void DestroySelf(bool immediately)
    {
        triggerEnabled = false;
        if (!destroyBulletWhenTriggerEnd)
            return;

        if (bullet is not null)
            bullet.DestroySelf(immediately);
        else
            Node.Get<DisplayEffect>()?.DestroySelf(immediately);
    }

    protected override void OnCreate()
    {
        bullet = Node.Get<BaseBullet>();
        physicalController = Node.GetOrAdd<PhysicalController>();
        physicalController.OnHitUnit += AddNewTarget;
        physicalController.OnHitAlly += HitAlly;
    }

    protected override void OnDisable() => triggerEnabled = false;

    protected override void OnStep()
    {
        if (!triggerEnabled || !Battle.HasInstance)
            return;

        var delta = BattleTime.GetDeltaTime(true);
        if (delta <= 0)
            return;

        var travelled = bullet is { IsFlying: true } ? Node.Position - testedAt : Vector3.Zero;
        testedAt = Node.Position;
        armedTime += delta;
        if (armedTime <= 0)
            return;

        physicalController.ForceUpdate(travelled);
        HitNewTargets();
        if (attackDuration < 0 || (attackDuration > 0 && armedTime >= attackDuration))
            triggerEnabled = false;
        else if (!firstHit)
            AdvanceSegment(delta);
    }

    private void AdvanceSegment(float delta)
    {
        segmentTime += delta;
        if (attackInterval <= 0 || curSegmentNumber >= segmentNumber || segmentTime < attackInterval)
            return;

        triggeringList.Clear();
        segmentTime = 0;
        curSegmentNumber++;
    }

    private void AddNewTarget(BaseUnit unit, Vector3 hitPoint, Bounds hitBounds)
    {
        if (isDead || unit == Shooter || (TargetLocked is not null && unit != TargetLocked) || triggeringList.Contains(unit))
            return;

        currentHitTimes += unit.propertys.battleProperty.BulletResistance;
        isDead = HitTimes > 0 && currentHitTimes >= HitTimes;
        triggeringList.Add(unit);
        newTriggeringList.Add(new CollisionInfo(unit, hitPoint, hitBounds));
    }

    private void HitNewTargets()
    {
        var count = newTriggeringList.Count;
        if (count == 0)
            return;

        var anyLanded = false;
        try
        {
            for (var i = 0; i < count; i++)
                anyLanded |= HitTarget(newTriggeringList[i], count, Row.beatEffectCountLimit < 1 || i < Row.beatEffectCountLimit);
        }
        finally
        {
            newTriggeringList.Clear();
        }

        if (anyLanded)
            ShowImpact();

        if (TargetLocked is null && Row.attackType == BulletAttackType.Single)
            triggerEnabled = false;

        if (isDead)
            DestroySelf(false);
    }

    private bool HitTarget(CollisionInfo touch, int targets, bool showSpark)
    {
        var unit = touch.hitUnit;
        if (!unit.IsAlive() || unit.isDead || unit.isInvincible)
            return false;

        BulletInfo.ShakeBody(unit, Row.targetUnitShake);
        OnHitEnemy?.Invoke(unit);
        if (!damageEnabled || unit.isInvincible)
            return false;

        Send(unit, UnitEvent.BE_ATTACKED, this);
        using var damage = DamageEffect.Take(bulletInfo.damageInfo, this);
        damage.hittedUnitsNum = targets;
        damage.bulletGroupIndex = bulletInfo.groupIndex;
        damage.isBackAttack = IsBackAttack(unit);
        damage.isBulletFirstHit = firstHit;
        if (firstHit)
            Shooter.eventDispatcher.DispatchEvent(UnitEvent.BULLET_FIRST_HIT, unit);

        firstHit = false;
        damage.CastOpenly(unit);
        if (damage.missed && !damage.blocked)
            return false;

        if (showSpark)
            ShowHit(touch, damage);

        HitReaction.Start(this, damage, touch);
        return true;
    }

    /// <summary>Allies are not hurt; the shooter's triggers decide what the touch does.</summary>
    private void HitAlly(BaseUnit ally, Vector3 hitPoint, Bounds hitBounds)
    {
        if (!Shooter.IsAlive() || !Shooter.eventDispatcher.HasListener(UnitEvent.HIT_ALLY))
            return;

        var share = bulletInfo.damageInfo.powerData?.powers is [var first, ..] ? first : 0;
        using var touch = HurtData.Take(ally, this, bulletInfo.damageInfo);
        touch.Damage = (int)(share * Shooter.propertys.GetProperty("总攻击"));
        Send(Shooter, UnitEvent.HIT_ALLY, null, touch, ally);
    }

    /// <summary>
    /// Once for all units that are hit together: shakes add up, and a blast in a crowd would throw the picture about.
    /// </summary>
    private void ShowImpact()
    {
        bulletInfo.ShakeScreen(BulletEventType.HitEnemy);
        Shooter.BattleTime.Freeze(Row.beatBackData.freezingDurationSelf);
        if (bullet is { isDead: false })
            bullet.TimeComponent.Freeze(Row.beatBackData.freezingDurationBullet);
    }

    private static void Send(
        BaseUnit unit, EventName<UnitEvent> type, object? payload, HurtData? hurtData = null, BaseUnit? other = null)
    {
        using var raised = UnitEvent.Take(type, unit);
        raised.Object = payload;
        raised.hurtData = hurtData;
        raised.unit = other;
        raised.Send();
    }

    /// <summary>Who was touched, where, and by which box.</summary>
    public readonly record struct CollisionInfo(BaseUnit hitUnit, Vector3 hitPoint, Bounds hitBounds);
}
