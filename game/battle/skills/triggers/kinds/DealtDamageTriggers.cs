namespace Tideward.Battles.Skills;

/// <summary>Fires on a hit that its owner deals, when the hit comes from the source that the row asks for.</summary>
public abstract class DealtDamageTrigger(EventName<UnitEvent> eventName, string? recordedAs = null)
    : ListeningTrigger<UnitEvent>(eventName)
{
    protected override void Hear(UnitEvent hit)
    {
        if (!CompareSourceType(hit.hurtData?.DamageData?.sourceData))
            return;
        Record(hit);
        CallOnTrigger();
    }

    protected virtual void Record(UnitEvent hit) =>
        TriggerInfo.RecordHit(recordedAs ?? EventName, hit, hit.triggerUnit, hit.unit);
}

/// <summary>The owner has hurt an enemy.</summary>
public sealed class HurtEnemyTrigger() : DealtDamageTrigger(UnitEvent.HURT_ENEMY);

/// <summary>The owner is about to hurt an enemy: the effect can still change the hit.</summary>
public sealed class ToHurtEnemyTrigger() : DealtDamageTrigger(UnitEvent.TO_HURT_ENEMY);

/// <summary>The owner has landed a critical hit.</summary>
public sealed class CriticalTrigger() : DealtDamageTrigger(UnitEvent.CRITICAL);

/// <summary>The owner has hit a friend.</summary>
public sealed class HitAllyTrigger() : DealtDamageTrigger(UnitEvent.HIT_ALLY, UnitEvent.TO_HURT_ENEMY);

/// <summary>One of the owner's summons has hurt an enemy.</summary>
public sealed class SummerHurtEnemyTrigger() : DealtDamageTrigger(UnitEvent.SUMMOR_HURT_ENEMY)
{
    public override string ToString() => DataTools.GetLanguageString(10013772);

    protected override void Record(UnitEvent hit) => TriggerInfo.RecordHit(EventName, hit);
}

/// <summary>The owner has brought a unit down.</summary>
public sealed class KillEnemyTrigger() : DealtDamageTrigger(UnitEvent.KILL_UNIT)
{
    protected override void Record(UnitEvent hit)
    {
        TriggerInfo.Record(EventName, hit.triggerUnit);
        TriggerInfo.attackUnit = hit.triggerUnit?.Entity;
        TriggerInfo.deadUnit = hit.unit?.Entity;
    }
}
