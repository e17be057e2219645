/*
 * Runs one pooled bullet from launch to despawn. InitBulletInfo resets its clock, places it
 * through Launch, lets the caller set its power, and only then arms its damage trigger. While it
 * lives, its move carries it, or OnLateStep keeps it on the bone that it follows. Explode sets off
 * its blasts but leaves it alive; DestroySelf ends it and gives the node back. isDead guards these
 * ways out, so the first end wins. What reads info needs InitBulletInfo to have run.
 */
namespace Tideward.Battles.Weapons;

/// <summary>
/// A bullet from its muzzle to the pool: it ties its move, its damage and its life timer together. Its
/// <see cref="BulletType"/> says whether it hurts by itself or by its blast, and what the ground does to it.
/// </summary>
public sealed class BaseBullet : Component
{
    private const int BlastOrder = 35;
    private const float BlastSeconds = 0.1f;

    /// <summary>
    /// Trails that share this bullet's clock and have their own life switched off, so DestroySelf
    /// must end each of them.
    /// </summary>
    private readonly List<DisplayEffect> followEffects = [];
    private readonly BattleTime time = new() { canBeIgnore = false };
    private readonly Action<BaseUnit> burst;
    private readonly Action<DisplayEffect> armGroundSpark;
    private BulletDamage damagePart = null!;
    private BaseAtom? loopSound;

    public BaseBullet() => (burst, armGroundSpark) = (_ => Explode(onGround: false), ArmGroundSpark);

    public event Action<BaseBullet>? OnDestroySelf;

    public BulletInfo info { get; private set; } = null!;

    /// <summary>Null for a bomb, which hurts only by its blast.</summary>
    public BulletDamage? bulletDamage => type == BulletType.Bomb ? null : damagePart;

    /// <summary>Null for a bullet that stays where it is made.</summary>
    public BulletLinearMove? bulletMove { get; private set; }

    /// <summary>Runs with its owner's time, and can be stopped on its own.</summary>
    public ITimescale TimeComponent => time;

    public SortingOrderGroupUpdate sortingOrderGroup { get; private set; } = null!;
    public bool isDead { get; private set; } = true;

    public BulletType type => info.type;
    public Camp camp => info.damageInfo.camp;
    /// <summary>
    /// Read from damagePart and not from bulletDamage, which is null for a bomb.
    /// </summary>
    public FaceDirectionType FaceDirection => damagePart.faceDirection;
    public BulletFilterType FilterType => info.damageInfo.bulletFilterType;
    public bool IsFlying => bulletMove is not null;

    public BaseUnit? TargetLocked
    {
        get => damagePart.TargetLocked;
        set => damagePart.TargetLocked = value;
    }

    private EffectLook Look => field ??= new(Node);

    /// <summary>
    /// <paramref name="callback"/> runs when the bullet is placed and not yet armed, so it can still set its power.
    /// </summary>
    public void InitBulletInfo(BulletInfo info, Action<BaseBullet>? callback)
    {
        this.info = info;
        isDead = false;
        time.Reset(info.owner.BattleTime);
        BulletSound.Play(info.bulletSound.Create, info.owner);
        loopSound = BulletSound.Play(info.bulletSound.Duration, Node);
        // Comes before Launch, which reads FaceDirection through damagePart.
        damagePart.InitBulletInfo(info);
        Launch();
        // Waits for Launch, because the chosen move adds its own flags.
        info.damageInfo.bulletFilterType = CollectFilter();
        info.ShakeScreen(BulletEventType.Create);
        BulletInfo.ShakeBody(info.owner, info.data.unitShake);
        foreach (var trail in info.data.trailEffects)
            Trail(CreateEffect(trail, Node.Position, 0));

        callback?.Invoke(this);
        // Only a melee bullet takes a hit area from its bone. If it gets one, the attack duration
        // becomes 0 and OnLateStep ends the bullet once the area is gone.
        damagePart.physicalController.hitArea = type == BulletType.Melee ? HitArea.Of(info.startData.bone) : null;
        if (damagePart.physicalController.hitArea is not null)
            damagePart.attackDuration = 0;

        damagePart.OnHitEnemy += burst;
        // A cannonball does no damage by touch but keeps its trigger, while a bomb gets none
        // below.
        damagePart.damageEnabled = info.damageInfo.isEnabled && !info.isFake && type != BulletType.Cannonball;
        damagePart.destroyBulletWhenTriggerEnd = IsFlying || type == BulletType.Melee;
        // Compares the exact type: a move derived from BulletLinearMove does not count as
        // straight, so its bullet can't penetrate.
        var fliesStraight = bulletMove?.GetType() == typeof(BulletLinearMove);
        damagePart.isBulletPenetrationEnabled = fliesStraight && FilterType.HasFlag(BulletFilterType.WeaponBullet);
        // The trigger goes on last, when the damage part is fully set. The callback may have ended
        // the bullet by now, and a dead one must not be armed.
        damagePart.SetTriggerEnabled(!isDead && type != BulletType.Bomb);
    }

    /// <param name="hits">Among how many hits of this bullet the power is shared.</param>
    public void SetDamageRatio(IPropertys propertys, InjuryData powerData, int powerLevel = -1, int hits = 1) =>
        info.damageInfo.SetDamageRatio(propertys, info.ShareOf(powerData, powerData.powerRatio / hits), powerLevel);

    public void FlyEnd()
    {
        // Must come first, since Explode does nothing once the bullet is dead.
        Explode(onGround: false);
        DestroySelf(false);
    }

    public void FallToGround()
    {
        if (isDead)
            return;

        BulletSound.Play(info.bulletSound.HitGround, Node);
        // Sparks take the place of the blast: with any listed, Explode is not called, and
        // ArmGroundSpark decides whether they hurt.
        if (info.data.hitGroundEffectIDs is { Length: > 0 } sparks)
            damagePart.CreateSpark(sparks, Tip(onGround: true), sortingOrderGroup.RealSortingOrder, armGroundSpark);
        else
            Explode(onGround: true);

        info.ShakeScreen(BulletEventType.HitEnemy);
        info.ShakeScreen(BulletEventType.HitGround);
        if (type != BulletType.Laser)
            DestroySelf(false);
    }

    /// <summary>
    /// Can run several times in one life, as burst calls it when an enemy is hit and the bullet
    /// stays alive.
    /// </summary>
    public void Explode(bool onGround)
    {
        if (isDead)
            return;

        BulletSound.Play(info.bulletSound.Explode, Node);
        foreach (var blast in info.data.explodeEffect)
            ArmBlast(CreateEffect(blast, Tip(onGround), BlastOrder), info);
    }

    public void DestroySelf(bool immediately)
    {
        if (isDead)
            return;

        // Set before the event is raised, so a listener that calls DestroySelf again returns at
        // once instead of despawning the node twice.
        isDead = true;
        OnDestroySelf?.Invoke(this);
        // The object is used again, and the listeners of this flight must not hear of the next
        // one's end.
        OnDestroySelf = null;
        loopSound?.Stop();
        loopSound = null;
        foreach (var trail in followEffects)
        {
            // The trail fades while this bullet's clock may already be running for another.
            trail.TimeComponent = info.owner.BattleTime;
            trail.DestroySelf(immediately);
        }

        followEffects.Clear();
        // The move stays on the node, where MoveOf can find it for a later launch; clearing the
        // reference makes IsFlying false.
        bulletMove?.Enabled = false;

        bulletMove = null;
        info.ShakeScreen(BulletEventType.Dead);
        Game.Despawn(Node);
    }

    /// <summary>Holds what is seen of it. Its flight is held by its time, or by the move's own pause.</summary>
    public void Pause() => Look.SetPaused(true);

    public void Resume() => Look.SetPaused(false);

    protected override void OnCreate()
    {
        sortingOrderGroup = Node.GetOrAdd<SortingOrderGroupUpdate>();
        damagePart = Node.GetOrAdd<BulletDamage>();
        Node.GetOrAdd<BulletLifeTime>().OnTimeEnd += DestroySelf;
    }

    protected override void OnLateStep()
    {
        // A flying bullet has left its bone. The skeleton may be gone before the bullet, which
        // then stays where it was last put.
        if (!isDead && !IsFlying && info.followedBone is { } bone && bone.Skeleton.IsAlive())
            Follow(bone);

        // A null hit area doesn't match this pattern, so it ends only bullets that were given one.
        if (damagePart.physicalController.hitArea is { HasArea: false })
            DestroySelf(false);
    }

    private void Launch()
    {
        var start = info.startData;
        Node.Position = start.position + start.offsetPosition;
        Node.Get<RandomPositionOffset>()?.OffsetPosition((int)FaceDirection);
        Node.Get<BulletLifeTime>()!.TimeComponent = TimeComponent;
        if (info.data.bulletMoveComponentData is not { } settings)
        {
            Node.LocalAngles = start.rotation;
            sortingOrderGroup.ExtraSortingOrder = 0;
            sortingOrderGroup.LockSortingRoderTo(info.damageInfo.sortingOrder);
            return;
        }

        sortingOrderGroup.UnLockSortingOrder();
        sortingOrderGroup.SetExtraSortingOrder(start.extraSortingOrder);
        bulletMove = MoveOf(settings.scriptType);
        bulletMove.enabledToHitGround = type is not (BulletType.Melee or BulletType.Sustained);
        bulletMove.Launch(this, settings);
    }

    private void Follow(Bone bone)
    {
        Node.Position = bone.WorldPosition + info.startData.offsetPosition;
        sortingOrderGroup.sortingOrder = info.owner.equipManager.highestSortingOrder + 1;
        if (type != BulletType.Laser || FaceDirection == info.owner.Direction)
            return;

        damagePart.faceDirection = info.owner.Direction;
        // Mirrors the beam left to right: 30 degrees becomes 150, and 150 becomes 30 when the
        // owner turns back. Runs once for each turn, since faceDirection is updated just before.
        Node.LocalAngles = Vector3.UnitZ * (180 - Node.LocalAngles.Z);
    }

    /// <summary>Rows that share a template share its pooled objects, so one object may carry several moves.</summary>
    private BulletLinearMove MoveOf(Type kind)
    {
        // The exact type is asked for, so a derived move isn't taken for its base; if none is
        // found, one is added and stays for later launches.
        foreach (var component in Node.Components)
        {
            if (component.GetType() == kind)
                return (BulletLinearMove)component;
        }

        return (BulletLinearMove)Node.Add(kind);
    }

    private BulletFilterType CollectFilter()
    {
        var kind = type switch
        {
            BulletType.Laser => BulletFilterType.Laser,
            BulletType.Cannonball => BulletFilterType.Cannonball,
            BulletType.Bomb => BulletFilterType.Bomb,
            BulletType.Melee => BulletFilterType.Melee,
            BulletType.Sustained => BulletFilterType.Sustained,
            _ => BulletFilterType.None,
        };
        // Flags add up: a melee bullet of a skill gets Normal, Melee and SkillBullet, besides
        // those of its move. Without source data none of the last three is added.
        return BulletFilterType.Normal | kind | (bulletMove?.BulletFilterType ?? BulletFilterType.None)
            | From(SourceType.Skill, BulletFilterType.SkillBullet)
            | From(SourceType.Bag, BulletFilterType.BagBullet)
            | From(SourceType.Weapon, BulletFilterType.WeaponBullet);

        BulletFilterType From(SourceType source, BulletFilterType flag) =>
            info.bulletSourceData is { } origin && GameTools.CompareSourceType(origin.sourceType, source) ? flag : 0;
    }

    private Vector3 Tip(bool onGround) => onGround ? Node.Position with { Y = Battle.groundY } : Node.Position;

    private DisplayEffect? CreateEffect(PrefabData look, Vector3 position, int order) =>
        Game.CreateDisplayEffect(new EffectCreation
        {
            path = look,
            position = position,
            sortingOrder = sortingOrderGroup.RealSortingOrder + order,
            faceDirection = FaceDirection,
            camp = camp,
            unit = info.owner,
        });

    private void Trail(DisplayEffect? effect)
    {
        if (effect is null)
            return;

        effect.FollowGameObject(Node, disableLife: true);
        effect.TimeComponent = TimeComponent;
        followEffects.Add(effect);
    }

    private void ArmGroundSpark(DisplayEffect spark)
    {
        // Without timing data, or with 0 segments, the spark is only for show.
        if (info.damageInfo.explodeOnGroundData is { segmentNumber: > 0 } timing)
            ArmBlast(spark, info.InSegments(timing), burnsOn: true);
    }

    /// <summary>A blast with a box hurts all that stand in it; one without is only for show.</summary>
    /// <param name="burnsOn">For as long as the source says, even in a single segment.</param>
    private static void ArmBlast(DisplayEffect? effect, BulletInfo source, bool burnsOn = false)
    {
        if (effect?.Node.Get<BoxShape>() is null)
            return;

        var blast = effect.BulletDamage = effect.Node.GetOrAdd<BulletDamage>();
        blast.InitBulletInfo(source);
        blast.HitTimes = 0;
        blast.physicalController.bombMode = true;
        // A single-segment blast hurts for 0.1 seconds, unless burnsOn leaves it the duration of
        // its source; several segments keep theirs too.
        if (blast.segmentNumber <= 1 && !burnsOn)
            blast.attackDuration = BlastSeconds;

        blast.SetTriggerEnabled(true);
    }
}
