namespace Tideward.Battles.Skills;

/// <summary>Fires on a hit that is aimed at its owner.</summary>
public abstract class TakenDamageTrigger(EventName<UnitEvent> eventName, string? recordedAs = null)
    : ListeningTrigger<UnitEvent>(eventName)
{
    protected override void Hear(UnitEvent hit)
    {
        TriggerInfo.RecordHit(recordedAs ?? EventName, hit, hit.unit, hit.triggerUnit);
        CallOnTrigger();
    }
}

/// <summary>The owner was attacked.</summary>
public sealed class GetAttackTrigger() : TakenDamageTrigger(UnitEvent.GET_ATTACK);

/// <summary>The owner was hurt.</summary>
public sealed class GetHurtTrigger() : TakenDamageTrigger(UnitEvent.GET_HURT, UnitEvent.GET_ATTACK);

/// <summary>The owner took a critical hit.</summary>
public sealed class GetCriticalTrigger() : TakenDamageTrigger(UnitEvent.BE_CRITICAL);

/// <summary>The owner dodged.</summary>
public sealed class DodgeTrigger() : TakenDamageTrigger(UnitEvent.DODGE);

/// <summary>The owner is about to take a hit that would bring it down.</summary>
public sealed class GetDeadlyAttackTrigger() : TakenDamageTrigger(UnitEvent.TO_GET_HURT, UnitEvent.GET_ATTACK)
{
    protected override void Hear(UnitEvent hit)
    {
        var life = Unit.HPData.HP;
        foreach (var shield in Unit.HPData.shields)
            life += shield.PowerAgainstHit;
        if (hit.hurtValue >= life)
            base.Hear(hit);
    }
}
