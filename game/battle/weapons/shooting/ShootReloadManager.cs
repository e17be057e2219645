namespace Tideward.Battles.Weapons;

/// <summary>Refills a weapon, by a change of magazine or bullet by bullet, and tells the HUD and the AI how far it is.</summary>
public sealed class ShootReloadManager(BaseShootFSM fsm)
{
    /// <summary>A pilot who fights by herself reloads between fights when less than this share is left.</summary>
    private const float TopUpBelow = 0.5f;

    private bool isMagazineIn;
    private bool isAutoReloading;
    private bool wasOutBattle = true;
    private float totalMisfireLength;
    private float reloadTime;
    private float currentTotalTime;

    /// <summary>The share of the next bullet that has come back.</summary>
    private float increaseTime;

    public event Action? OnStartReload, OnEndReload;

    public bool isReloading { get; private set; }

    public bool isFull => fsm.BulletNumber >= fsm.MaxBulletNumber;
    public float bulletRatio => fsm.MaxBulletNumber > 0 ? (float)fsm.BulletNumber / fsm.MaxBulletNumber : 0;
    public float countDownTime => isReloading ? currentTotalTime - reloadTime : 0;

    /// <summary>1 when a reload starts, 0 when its time is up.</summary>
    public float reloadingRatio => isReloading ? countDownTime / currentTotalTime : 0;

    /// <summary>Drops a reload in progress, and works out how long the next will take.</summary>
    public void Reset()
    {
        var unload = fsm.equip.GetAnimationLength("unloading") / fsm.GetTimeScaleByEquipState(EquipStates.UnloadMagazine);
        var load = fsm.equip.GetAnimationLength("reloading") / fsm.GetTimeScaleByEquipState(EquipStates.LoadMagazine);
        var misfire = fsm.GetStateLength(EquipStates.Misfire) / fsm.GetTimeScaleByEquipState(EquipStates.Misfire);
        var total = (misfire + unload + load) * (1 - fsm.cooldownRatio);
        if (total > 0)
            totalMisfireLength = total;

        isReloading = false;
    }

    public void StartAutoReload() => isAutoReloading = true;

    public void StopAutoReload()
    {
        isAutoReloading = false;
        increaseTime = 0;
    }

    public void MisfireReload()
    {
        if (isReloading)
            return;

        Reset();
        if (totalMisfireLength > 0)
        {
            isReloading = true;
            isMagazineIn = false;
            reloadTime = 0;
            currentTotalTime = totalMisfireLength;
            OnStartReload?.Invoke();
            ChangeMagazine();
            return;
        }

        fsm.Reload();
        StopReload();
    }

    /// <summary>Ends the reload without refilling.</summary>
    public void StopReload()
    {
        isReloading = false;
        fsm.ResetTrigger(EquipParameterName.Reload);
        OnEndReload?.Invoke();
    }

    public void Update()
    {
        if (isReloading)
            ChangeMagazine();
        if (Battle.IsTimePaused)
            return;

        var delta = fsm.BattleTime.GetDeltaTime(true);
        if (isReloading)
            reloadTime += delta;
        else if (isAutoReloading && fsm.reloadType == ReloadType.AutoRecover && !isFull && totalMisfireLength > 0)
            Recover(delta);

        var isOutBattle = Battle.IsOutBattle;
        if (isOutBattle && !wasOutBattle && bulletRatio < TopUpBelow && fsm.unitThis is PlayerUnit { IsAutobot: true })
            fsm.PlayReloadMovie();

        wasOutBattle = isOutBattle;
    }

    private void Recover(float delta)
    {
        increaseTime += delta * fsm.MaxBulletNumber / totalMisfireLength;
        if (increaseTime < 1)
            return;

        increaseTime -= 1;
        fsm.IncreaseBulletNum();
    }

    private void ChangeMagazine()
    {
        if (!isMagazineIn && fsm.state == EquipStates.LoadMagazine)
        {
            isMagazineIn = true;
            fsm.Reload();
        }

        if (isMagazineIn && !fsm.IsInReloadAnim)
            StopReload();
    }
}
