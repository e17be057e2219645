namespace Tideward.Battles.Units;

/// <summary>
/// The power that actions spend and recover. A pilot's active skill keeps a power of its own, which this feeds from her hits and
/// hurts. Gains and costs are announced first, and a listener that leaves 0 cancels them.
/// </summary>
public sealed class PowerManager : BaseUnitController
{
    private const float Regen = 500;
    private const float GainPerHurt = 200;

    /// <summary>Seconds after spending during which nothing is gained.</summary>
    private const float DelayRegenTime = 1;

    public float maxPower = 10000;
    public float power = 10000;
    public float powerGetOnKillEnemy;

    private float spentAt = float.NegativeInfinity;
    private float recoveryTime;

    public float powerRatio => power / maxPower;

    private static BattleConfigData.PowerConfigData Config => Battle.configData.powerConfig;

    public void Reset()
    {
        power = 0;
        DoAdd(1);
    }

    public void Add(float value)
    {
        if (Battle.Time - spentAt >= DelayRegenTime)
            DoAdd(value);
    }

    public void DoAdd(float value)
    {
        if (power < maxPower && unit.Raise(UnitEvent.TO_GET_POWER, value) is not 0 and var amount)
        {
            power = Math.Clamp(power + amount, 0, maxPower);
            unit.Raise(UnitEvent.POWER_GET, amount);
        }

        unit.Raise(UnitEvent.POWER_CHANGE, power);
    }

    /// <summary>False when there is not that much. A listener can waive the cost, but not lower it.</summary>
    public bool Spend(float value)
    {
        if (power < value)
            return false;
        if (unit.Raise(UnitEvent.TO_SPEND_POWER, value) is var reported && reported == 0)
            return true;

        power -= value;
        spentAt = Battle.Time;
        unit.Raise(UnitEvent.POWER_SPENT, reported);
        unit.Raise(UnitEvent.POWER_CHANGE, power);
        return true;
    }

    protected override void OnCreate()
    {
        unit.eventDispatcher.AddListener(UnitEvent.TO_HURT_ENEMY, GainForHit);
        unit.eventDispatcher.AddListener(UnitEvent.GET_HURT, GainForHurt);
        unit.eventDispatcher.AddListener(UnitEvent.KILL_UNIT, _ => Add(powerGetOnKillEnemy));
    }

    protected override void OnStep()
    {
        if (unit is not PlayerUnit { isDead: false, propertys: { IsReady: true, battleProperty: var own } })
            return;
        if (power < maxPower)
            Add((Regen * (1 + own.extraPowerRegenRatio) + own.extraPowerRegenPerSecond) * Clock.Delta);

        recoveryTime += unit.BattleTime.GetDeltaTime();
        if (recoveryTime <= Battle.configData.powerRegenInterval)
            return;
        recoveryTime = 0;
        if (own.GetProperty("能量自我恢复") is > 0 and var share && unit.skillManager.ActiveSkill is { } skill)
            skill.GetPower(share * skill.Info.PowerNeed);
    }

    private void GainForHit(UnitEvent hit)
    {
        var isFirstOfShot = hit.hurtData is { DamageEffect.isBulletFirstHit: true, SourceData.sourceType: SourceType.Weapon };
        if (unit is not PlayerUnit || !isFirstOfShot)
            return;
        var share = unit.equipManager.weapon?.equipInfo.powerRatio ?? 0;
        unit.skillManager.ActiveSkill?.GetPower(Config.increasePerHit * share);
    }

    private void GainForHurt(UnitEvent hurt)
    {
        if (unit is PlayerUnit)
            unit.skillManager.ActiveSkill?.GetPower(100f * hurt.hurtValue / unit.HPData.MaxHP * Config.increasePerHurt);
        else
            Add(GainPerHurt);
    }
}
