namespace Tideward.Battles.Skills;

/// <summary>Fires on some news of a buff.</summary>
public abstract class BuffTrigger(EventName<IBuff> eventName) : ListeningTrigger<IBuff>(eventName)
{
    protected override void Hear(IBuff buff) => Fire(EventName, buff);

    protected void Fire(string type, IBuff buff)
    {
        TriggerInfo.RecordBuff(type, buff);
        CallOnTrigger();
    }
}

/// <summary>The owner was given a buff.</summary>
public sealed class UnitAddBuffTrigger() : BuffTrigger(UnitEvent.ADD_BUFF);

/// <summary>Another unit has healed the owner, or given it a good buff. What an aura lends is no good deed.</summary>
public sealed class GoodDeedTrigger() : BuffTrigger(UnitEvent.ADD_BUFF)
{
    protected override void Listen(bool on)
    {
        base.Listen(on);
        Listen(UnitEvent.BE_TREATED, HearHealing, on);
    }

    protected override void Hear(IBuff buff)
    {
        if (buff.Info is { IsPositive: true, IsHalo: false } gift && gift.Caster != Unit.Entity)
            base.Hear(buff);
    }

    private void HearHealing(UnitEvent healing)
    {
        if (healing.unit == Unit)
            return;
        TriggerInfo.Record(UnitEvent.BE_TREATED, Unit);
        CallOnTrigger();
    }
}

/// <summary>The owner has lost a buff. This one also fires while it is switched off.</summary>
public sealed class UnitBuffEndTrigger() : BuffTrigger(UnitEvent.REMOVE_BUFF)
{
    protected override void OnInit(TriggerCreation creation) => base.OnEnable();

    protected override void OnEnable() { }

    protected override void OnDisable() { }

    protected override void OnDestroy() => base.OnDisable();
}

/// <summary>Fires when the owner gains a buff or a stack, and ends when a loss leaves the conditions unmet.</summary>
public sealed class UnitBuffChangeTrigger() : BuffTrigger(UnitEvent.ADD_BUFF)
{
    protected override void Listen(bool on)
    {
        base.Listen(on);
        Listen(UnitEvent.BUFF_OVERlAY_NUM_CHANGE, HearStacks, on);
        Listen(UnitEvent.REMOVE_BUFF, HearLoss, on);
    }

    private void HearStacks(IBuff buff) => Fire(UnitEvent.BUFF_OVERlAY_NUM_CHANGE, buff);

    private void HearLoss(IBuff buff)
    {
        TriggerInfo.RecordBuff(UnitEvent.REMOVE_BUFF, buff);
        if (!CheckCondition())
            CallOnDisTrigger();
    }
}

/// <summary>Follows the number of live buffs that the owner has cast, on any target.</summary>
public sealed class UnitBuffNumChangeTrigger() : BuffTrigger(UnitEvent.BUFF_NUM_ADD)
{
    protected override void Listen(bool on)
    {
        base.Listen(on);
        Listen(UnitEvent.BUFF_NUM_LESS, HearLoss, on);
    }

    private void HearLoss(IBuff buff)
    {
        TriggerInfo.RecordBuff(UnitEvent.BUFF_NUM_LESS, buff);
        if (CheckCondition())
            CallOnTrigger();
        else
            CallOnDisTrigger();
    }
}
