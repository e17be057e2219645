namespace Tideward.Battles.Skills;

/// <summary>Fires on each change of HP that leaves the owner's share as asked (comparison, share), and ends otherwise.</summary>
public sealed class HpRatioTrigger() : ListeningTrigger<UnitEvent>(UnitEvent.HP_CHANGE)
{
    private int compareType;
    private float lifeRatio;

    public override string ToString() => $"血量比例低于{lifeRatio}触发";

    protected override void OnInit(TriggerCreation creation)
    {
        compareType = (int)creation.conditionParams[0];
        lifeRatio = (float)creation.conditionParams[1];
    }

    protected override void Hear(UnitEvent change)
    {
        TriggerInfo.Record(EventName, change.triggerUnit);
        if (NumberCompare.IsTrue(compareType, Unit.HPData.HpRatio, lifeRatio))
            CallOnTrigger();
        else
            CallOnDisTrigger();
    }
}

/// <summary>Fires when the owner's HP falls through a share.</summary>
public sealed class HPRatioBelowTrigger() : ListeningTrigger<UnitEvent>(UnitEvent.HP_CHANGE)
{
    private float targetHPRatio;

    protected override void OnInit(TriggerCreation creation) => targetHPRatio = (float)creation.conditionParams[0];

    protected override void Hear(UnitEvent change)
    {
        TriggerInfo.RecordHit(EventName, change);
        if (Unit.HPData.HpRatio <= targetHPRatio && (float)change.HPBefore / Unit.HPData.MaxHP >= targetHPRatio)
            CallOnTrigger();
    }
}

/// <summary>The trigger's own skill has healed somebody.</summary>
public sealed class TreatTargetTrigger() : ListeningTrigger<UnitEvent>(UnitEvent.TREAT_UNIT)
{
    protected override void Hear(UnitEvent heal)
    {
        if (heal.skillID != TriggerCreation.skillID)
            return;
        TriggerInfo.Record(EventName, heal.triggerUnit);
        TriggerInfo.beTreatedUnit = heal.unit?.Entity;
        CallOnTrigger();
    }
}
