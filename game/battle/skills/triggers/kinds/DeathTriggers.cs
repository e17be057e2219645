namespace Tideward.Battles.Skills;

/// <summary>The owner has died. No other trigger fires for the dead.</summary>
public sealed class DieTrigger() : ListeningTrigger<UnitEvent>(UnitEvent.DIE)
{
    protected override void Hear(UnitEvent death)
    {
        TriggerInfo.Record(EventName, death.triggerUnit);
        TriggerInfo.deadUnit = TriggerInfo.triggerUnit;
        CallOnTrigger(isPassDead: true);
    }
}

/// <summary>Fires on a death anywhere on the battlefield.</summary>
public abstract class OtherDeathTrigger() : ListeningTrigger<BattleEvent>(BattleEvent.UNIT_DIE)
{
    protected override IEventDispatcher Source => Battle.instance.unitManager.eventDispatcher;

    protected abstract bool Counts(BaseUnit dead);

    protected override void Hear(BattleEvent death)
    {
        if (death.triggerUnit is not { } dead || !Counts(dead))
            return;
        TriggerInfo.Record(EventName, dead);
        TriggerInfo.deadUnit = dead.Entity;
        CallOnTrigger();
    }
}

/// <summary>A unit of the owner's camp has died. Summons do not count.</summary>
public sealed class AllyDeadTrigger : OtherDeathTrigger
{
    protected override bool Counts(BaseUnit dead) => dead.camp == Unit.DefaultCamp && dead.Summoner is null;
}

/// <summary>A unit of another side has died. Whom the owner protects is none.</summary>
public sealed class EnemyUnitDieTrigger : OtherDeathTrigger
{
    protected override bool Counts(BaseUnit dead) => !Unit.IsAlly(dead.camp);
}

/// <summary>A pilot has fallen. No row names this kind; it is built in code.</summary>
public sealed class CampUnitNumerChangeTrigger : OtherDeathTrigger
{
    public override string ToString() => "指定阵营单位数量变化触发";

    protected override bool Counts(BaseUnit dead) => dead is PlayerUnit;
}
