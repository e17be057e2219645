/*
 * Turns requests to fire into triggers for the weapon's graph and does the real work when the
 * graph changes state. Init stores the attack and makes the bullet creator, then SetShootData
 * loads timings and magazine; both read equip.equipInfo, which must be there first. Fire only
 * starts the graph, and each bullet released later calls ReduceBulletNum. The count lives in
 * bulletNumManager, and PublishBulletNum passes it to the graph and to listeners. OnStep runs
 * reloadManager while the weapon is enabled.
 */
namespace Tideward.Battles.Weapons;

/// <summary>A weapon: takes requests to fire, follows its graph through wind-up, shots and reload, and counts bullets.</summary>
public partial class BaseShootFSM : BaseEquipFSM, IEquipComponent
{
    private const float Millisecond = 0.001f;

    private static readonly EquipStates[] AttackStates = [EquipStates.ShootWindUp, EquipStates.ShootFire, EquipStates.ShootIdle];
    private static readonly EquipStates[] ReloadStates =
        [EquipStates.Misfire, EquipStates.UnloadMagazine, EquipStates.LoadMagazine];

    private readonly BulletNumManager bulletNumManager = new();

    public BaseShootFSM()
    {
        reloadManager = new ShootReloadManager(this);
        reloadManager.OnEndReload += () => Announce(UnitEquipEvent.RELOAD_OVER);
    }

    public ShootReloadManager reloadManager { get; }
    public BulletCreator? bulletCreator { get; private set; }

    /// <summary>The attack that the piece was set up with; effects that change it put this one back.</summary>
    public AttackComData? defaultAttackComData { get; private set; }

    public AttackComData? currentAttackComData { get; private set; }
    public float BulletPenetration { get; private set; }
    public bool HasAccumulatingState { get; private set; }

    /// <summary>
    /// A skill holds the weapon's trigger, and nothing else can release it. A back mount fires at no other time.
    /// </summary>
    public bool IsVolleyOrdered { get; set; }

    public override int BulletNumber => bulletNumManager.BulletNum;
    public override int MaxBulletNumber => bulletNumManager.MaxBulletNum;
    public override bool enableToHurt => !IsInReloadAnim;
    public ReloadType reloadType => equip.equipInfo.ReloadType;
    public bool isBag => equip.type == EquipPartType.Bag;
    public bool isWeapon => equip.type == EquipPartType.Arm;

    public bool isInFiringState =>
        state is EquipStates.ShootWindUp or EquipStates.ShootFire or EquipStates.ShootIdle or EquipStates.ShootRecover;

    public float AccumulatingRatio => state == EquipStates.ShootCharge ? StateDurationRatio : 0;

    /// <summary>As <see cref="AccumulatingRatio"/>, but it stays full for as long as the shot that was charged lasts.</summary>
    public float AccumulatingFillRatio =>
        IsInReloadAnim || state == EquipStates.Idle ? 0 : state == EquipStates.ShootCharge ? StateDurationRatio : 1;

    public virtual void Init(EquipComponentData data)
    {
        if (!Battle.HasInstance || data is not AttackComData attack)
            return;

        IsActiveWhenStarted = attack.active;
        animationEffectData = attack.animationEffectData;
        InitPowerRatio(attack.powerRatioList);
        // An attack without bullets keeps the flags and power shares set above, but gets no
        // creator, and the current attack stays as it was.
        if (attack.fireData.bulletDatas is not { Length: > 0 })
            return;

        bulletCreator = Node.GetOrAdd<BulletCreator>();
        // The creator must be in place before SetShootData, which hands it the attack.
        bulletCreator.weapon = this;
        defaultAttackComData = attack;
        SetShootData(attack);
    }

    /// <summary>
    /// Swaps the attack without touching defaultAttackComData, so passing that one in again undoes
    /// the swap. Power shares stay as InitPowerRatio last set them.
    /// </summary>
    public void SetShootData(AttackComData aData)
    {
        currentAttackComData = aData;
        expressionType = aData.expressionType;
        if (DatasManager.TryGet<BulletData>(aData.fireData.FirstBulletID, out var bullet))
            BulletPenetration = bullet.hitTimes;
        else
            Log.Error("装备没有子弹数据!");

        foreach (var (timed, length) in aData.StateLengths)
            SetLoopStateTime(timed, length);

        var info = equip.equipInfo;
        if (info.Arm is { } arm)
            SetLoopStateTime(EquipStates.Misfire, arm.dumbFireTime);

        // Runs after the StateLengths loop, so a positive ShootInterval takes the place of the
        // attack's own ShootIdle length. An armour row wins over a widget row, and a back mount
        // takes neither.
        if (!isBag && info.MachineArmorData is { } armour)
            SetStateAnimationTimeScale(armour.Clip, armour.AccumulatingTime, armour.ShootInterval, armour.AttackSpeed);
        else if (!isBag && info.widgetData is { } widget)
            SetStateAnimationTimeScale(widget.Clip, widget.AccumulatingTime, widget.ShootInterval, widget.AttackSpeed);

        bulletNumManager.InitData(this);
        // A ratio of 2 gives speed 0.5, so the reload takes twice as long. Without an arm row, or
        // with a ratio of 0 or less, the speed is 1.
        var reloadSpeed = info.Arm is { reloadTimeRatio: > 0 and var stretch } ? 1 / stretch : 1;
        foreach (var stage in ReloadStates)
            animTimeScales[stage] = reloadSpeed;

        if (bulletCreator is not null)
        {
            bulletCreator.InitAttackData(unitThis, equip, aData, null);
            if (isBag || isWeapon)
                bulletCreator.sourceData = new SourceData { sourceType = isBag ? SourceType.Bag : SourceType.Weapon };
        }

        PublishBulletNum();
    }

    /// <summary>Takes the numbers of the weapon's row; its two times are milliseconds.</summary>
    public void SetStateAnimationTimeScale(int bulletNum, float accumulatingTime, float ShootInterval, float AttackSpeed)
    {
        bulletNumManager.MaxBulletNum = bulletNum;
        bulletNumManager.BulletNum = bulletNum;
        if (accumulatingTime > 0)
        {
            HasAccumulatingState = true;
            SetLoopStateTime(EquipStates.ShootCharge, accumulatingTime * Millisecond);
        }

        // An interval of 120 becomes 0.12 seconds; 0 leaves the time that was set before.
        if (ShootInterval > 0)
            SetLoopStateTime(EquipStates.ShootIdle, ShootInterval * Millisecond);

        foreach (var stage in AttackStates)
            animTimeScales[stage] = AttackSpeed > 0 ? AttackSpeed : 1;
    }

    public override void Fire()
    {
        // The old target is dropped even if the request is then refused.
        TargetLocked = null;
        if (!EnableToFire || (isBag && !IsVolleyOrdered))
            return;

        bulletCreator?.Enabled = true;

        // A back mount renews its count before the check below, so a volley does not depend on
        // what the last one left.
        if (isBag)
            Reload();

        if (BulletNumber > 0)
        {
            unitThis.eventDispatcher.DispatchEvent(UnitEvent.START_SHOOT, equip);
            base.Fire();
        }

        // Stands outside the check, so an empty weapon sets this trigger too, although it sends no
        // START_SHOOT.
        SetTrigger(EquipParameterName.SkillEnd);
    }

    public override void StopFire()
    {
        // While a skill holds the trigger, requests to stop are ignored; IsVolleyOrdered has to be
        // cleared before a stop takes effect.
        if (IsVolleyOrdered)
            return;

        base.StopFire();
        unitThis?.eventDispatcher.DispatchEvent(UnitEvent.STOP_SHOOT, equip);
    }

    /// <summary>A weapon finishes what it is doing: only its graph leads it back to idle.</summary>
    public override void Idle()
    {
    }

    public void Reload()
    {
        bulletNumManager.RefreshBulletNum();
        PublishBulletNum();
    }

    public void ReduceBulletNum()
    {
        var isEndless = isWeapon && unitThis.propertys.battleProperty.mainWeaponInfiniteBullets;
        // A count at or above Infinite marks an endless magazine. Taking one off could bring it
        // below that mark and make it finite.
        if (isEndless || BulletNumber >= BulletNumManager.Infinite)
            return;

        bulletNumManager.BulletNum--;
        PublishBulletNum();
    }

    public void IncreaseBulletNum()
    {
        if (reloadManager.isFull)
            return;

        bulletNumManager.BulletNum++;
        PublishBulletNum();
    }

    public void RefreshBulletNum()
    {
        reloadManager.Reset();
        Reload();
    }

    /// <summary>Changes a magazine that is not yet empty.</summary>
    public void PlayReloadMovie()
    {
        var isBusy = !inControl || reloadManager.isReloading || unitThis.stateManager[UnitStates.Hurting];
        if (isBusy || reloadType != ReloadType.ChangeMagazine || reloadManager.isFull)
            return;

        // Firing ends before the reload is triggered. CheckReload starts the reload at once here;
        // it also runs when the graph enters UnloadMagazine.
        StopFire();
        SetTrigger(EquipParameterName.Reload);
        CheckReload();
    }

    public void CheckReload()
    {
        if (reloadType == ReloadType.None)
            return;

        reloadManager.MisfireReload();
        Announce(UnitEquipEvent.BULLET_USE_UP);
    }

    public override void SetEnabled(bool value, bool resetToIdle = true)
    {
        // Has to be read before the base call, which changes the enabled state.
        var wakes = value && !IsActiveAndEnabled;
        base.SetEnabled(value, resetToIdle);
        // Waking the weapon or resetting it to idle breaks off a reload. Enabling one that is
        // already enabled, with resetToIdle false, lets the reload run on.
        if (value && (wakes || resetToIdle) && reloadManager.isReloading)
            reloadManager.StopReload();

        if (wakes)
            PublishBulletNum();
    }

    protected override void OnStep()
    {
        if (IsActiveAndEnabled)
        {
            // KeepPace measures shots against this clock, so time spent disabled does not count as
            // lateness.
            shootingTime += BattleTime.GetDeltaTime();
            reloadManager.Update();
        }

        UpdateSkills();
    }

    protected override void OnEnterState(EquipStates entered)
    {
        UpdateAnimationTimeScale(entered);
        if (entered is EquipStates.ShootWindUp or EquipStates.ShootFire)
            reloadManager.StopAutoReload();

        // ShootWindUp passes both checks, so its automatic reload is stopped and started anew.
        // ShootFire only stops it, and UnloadMagazine does neither.
        if (entered is not (EquipStates.ShootFire or EquipStates.UnloadMagazine))
            reloadManager.StartAutoReload();

        // Shares advance through a burst and restart after it. With weights 1, 1 and 2 the bullets
        // get 0.25, 0.25 and 0.5, and the first after a ShootRecover gets 0.25 again.
        if (entered is not (EquipStates.ShootFire or EquipStates.ShootIdle))
            powerRatioIndex = 0;

        if (entered == EquipStates.Idle)
            PositionLocked = null;

        switch (entered)
        {
            case EquipStates.ShootWindUp when equip.equipInfo.AccumulatingTime > 0:
            case EquipStates.ShootCharge:
                eventDispatcher.DispatchEvent(UnitEquipEvent.START_ACCUMULATING);
                break;
            case EquipStates.ShootFire:
                // Must follow UpdateAnimationTimeScale above, since it reads that scale and may
                // replace it for this one shot.
                KeepPace();
                unitThis.eventDispatcher.DispatchEvent(UnitEvent.ENTER_SHOOT_STATE, this);
                if (isBag)
                    eventDispatcher.DispatchEvent(UnitEvent.BAGSHUTDOWN);

                break;
            case EquipStates.UnloadMagazine:
                CheckReload();
                break;
            // A back mount refills at every rest, other weapons only when empty, so a half-used
            // magazine stays half used.
            case EquipStates.Idle when isBag || BulletNumber == 0:
                Reload();
                break;
        }
    }

    protected override void OnExitState(EquipStates left)
    {
        // Computing the scale again drops the correction that KeepPace may have made for the shot.
        UpdateAnimationTimeScale(left);
        if (left == EquipStates.ShootCharge)
            eventDispatcher.DispatchEvent(UnitEquipEvent.END_ACCUMULATING);
        else if (left == EquipStates.ShootFire)
            unitThis.eventDispatcher.DispatchEvent(UnitEvent.EXIT_SHOOT_STATE, this);
        else if (left == EquipStates.LoadMagazine)
            eventDispatcher.DispatchEvent(UnitEvent.RELOAD_OVER);
    }

    /// <summary>
    /// Attack speed hastens wind-up, shot and recovery, while cooldown hastens the reload: a
    /// cooldownRatio of 0.2 gives speed / 0.8, which is 1.25 times as fast.
    /// </summary>
    private void UpdateAnimationTimeScale(EquipStates current)
    {
        var speed = GetTimeScaleByEquipState(current);
        var hastened = current switch
        {
            EquipStates.ShootWindUp or EquipStates.ShootFire or EquipStates.ShootRecover =>
                speed * unitThis.propertys.battleProperty.AttackSpeedRatio,
            EquipStates.Misfire or EquipStates.UnloadMagazine or EquipStates.LoadMagazine => speed / (1 - cooldownRatio),
            _ => speed,
        };
        // A cooldownRatio of 1 divides by zero and a larger one turns the speed negative; both
        // fall back to 1.
        equip.AnimationTimeScale = hastened > 0 && float.IsFinite(hastened) ? hastened : 1;
    }

    private void PublishBulletNum()
    {
        if (!Battle.HasInstance)
            return;

        // The graph gets the new count before listeners do, so whatever they trigger already meets
        // the right number.
        SetInt(EquipParameterName.BulletNum, BulletNumber);
        eventDispatcher.DispatchEvent(UnitEquipEvent.BULLET_NUM_CHANGE, BulletNumber, MaxBulletNumber);
        unitThis.eventDispatcher.DispatchEvent(UnitEquipEvent.BULLET_NUM_CHANGE, BulletNumber, MaxBulletNumber);
    }

    private void Announce(EventName name)
    {
        // Listeners of the piece hear it before those of the unit.
        eventDispatcher.DispatchEvent(name);
        unitThis.eventDispatcher.DispatchEvent(name);
    }
}
