namespace Tideward.Battles.Units;

/// <summary>The armour that every hit passes on its way to a unit's life. It wears down and breaks.</summary>
public abstract class ArmorEnduranceManager : BaseUnitController
{
    private const int BreakEffectOrder = 5;

    public bool IsBreaked { get; private set; }
    public bool IsShowArmorBar { get; protected set; }
    public float CurrentEnduranceValue { get; private set; }
    public abstract float TotalEnduranceValue { get; }

    /// <summary>How far the recovery of a broken armour has come, from 0 to 1.</summary>
    public float CurrentTimeRateWhenBreaked { get; protected set; }

    /// <summary>Takes a hit of armour break <paramref name="value"/>, and returns the damage that gets through.</summary>
    public abstract float LoseArmorEndurance(float value, float damageValue);

    public void ArmorChange(float delta)
    {
        CurrentEnduranceValue = Math.Clamp(CurrentEnduranceValue + delta, 0, TotalEnduranceValue);
        unit.Raise(UnitEvent.ARMOR_CHANGE);
    }

    protected void Break()
    {
        IsBreaked = true;
        if (Battle.configData.enduranceData.armorBreakDisplayEffect is not { } burst)
            return;
        unit.equipManager.CreateEffectAtBone(
            new() { effect = { path = burst, extraSortingOrder = BreakEffectOrder }, boneName = UnitBone.BODY });
    }

    protected void Mend()
    {
        IsBreaked = false;
        CurrentTimeRateWhenBreaked = 0;
        ArmorChange(TotalEnduranceValue);
    }
}

/// <summary>A monster's armour absorbs nothing. It counts the armour break of hits, and stays broken for life.</summary>
public sealed class ArmorEnduranceManagerMonster : ArmorEnduranceManager
{
    public override float TotalEnduranceValue => 100;

    public override void OnUnitStart() => Mend();

    public override float LoseArmorEndurance(float value, float damageValue)
    {
        if (IsBreaked || unit.stateManager[UnitStates.SuperArmor])
            return damageValue;
        ArmorChange(-value);
        if (CurrentEnduranceValue == 0 && !unit.isDead)
            Break();
        return damageValue;
    }

    protected override void OnCreate() => unit.eventDispatcher.AddListener(UnitEvent.DIE, _ =>
    {
        if (IsBreaked)
            Mend();
    });
}

/// <summary>A pilot's armour absorbs damage and grows back after a pause. While it is broken she staggers more easily.</summary>
public sealed class ArmorEnduranceManagerPlayer : ArmorEnduranceManager
{
    private float totalEnduranceValue, recoveryTime, recoveryTimeOnBreak;
    private float secondsSinceHit;
    private float gradeLost;

    public override float TotalEnduranceValue => totalEnduranceValue * Own.enduranceMaxValueRatio;

    private static float ShieldRecoverRate => Battle.configData.enduranceData.armorEnduranceDataPlayer.shieldRecoverRate;

    private UnitProperty Own => unit.propertys.battleProperty;

    public void Init(float totalEndurance, float recovery, float recoveryOnBreak, bool showArmorBar)
    {
        totalEnduranceValue = totalEndurance;
        recoveryTime = recovery;
        recoveryTimeOnBreak = recoveryOnBreak;
        IsShowArmorBar = showArmorBar;
        Mend();
    }

    public override float LoseArmorEndurance(float value, float damageValue)
    {
        if (IsBreaked)
            return damageValue;
        var absorbed = MathF.Min(damageValue, CurrentEnduranceValue);
        ArmorChange(-absorbed);
        secondsSinceHit = 0;
        if (CurrentEnduranceValue <= 0 && !unit.isDead)
        {
            Own.extraArmorGrade -= gradeLost = Own.armorGradeDownWhenBreaked;
            Break();
        }

        return damageValue - absorbed;
    }

    protected override void OnStep()
    {
        if (recoveryTime <= 0)
            return;
        var delta = Battle.instance.time[unit.camp] * Clock.Delta;
        secondsSinceHit += delta;
        if (IsBreaked)
            RecoverFromBreak();
        else if (CurrentEnduranceValue < TotalEnduranceValue && secondsSinceHit >= recoveryTime * Own.enduranceRecoverTimeRatio)
            ArmorChange(ShieldRecoverRate * TotalEnduranceValue * delta);
    }

    private void RecoverFromBreak()
    {
        CurrentTimeRateWhenBreaked = secondsSinceHit / (recoveryTimeOnBreak * Own.enduranceRecoverTimeOnBreakRatio);
        if (CurrentTimeRateWhenBreaked < 1)
            return;
        Own.extraArmorGrade += gradeLost;
        Mend();
    }
}
