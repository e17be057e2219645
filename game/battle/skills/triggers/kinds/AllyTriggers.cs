namespace Tideward.Battles.Skills;

/// <summary>Hears an event of the owner and of each ally who is there at the start. Summons are not watched.</summary>
public abstract class AllyTrigger<TEvent>(EventName<TEvent> eventName) : OpeningTrigger
{
    private readonly List<BaseUnit> allyUnits = [];

    protected abstract void Hear(TEvent news);

    protected override void Open()
    {
        StopWatching();
        UnitFilterCache.MoveInto(allyUnits, Battle.instance.unitManager.unitFilter.GetAllyUnits(Unit.DefaultCamp));
        allyUnits.RemoveAll(ally => ally.Summoner is not null);
        foreach (var ally in allyUnits)
            ally.eventDispatcher.AddListener(eventName, Hear);
    }

    protected override void OnDestroy() => StopWatching();

    protected void StopWatching()
    {
        foreach (var ally in allyUnits)
            ally.eventDispatcher.RemoveListener(eventName, Hear);
        allyUnits.Clear();
    }
}

/// <summary>An ally was attacked.</summary>
public sealed class AllyGetAttackTrigger() : AllyTrigger<UnitEvent>(UnitEvent.GET_ATTACK)
{
    protected override void OnDisable()
    {
        base.OnDisable();
        StopWatching();
    }

    protected override void Hear(UnitEvent hit)
    {
        if (!CompareSourceType(hit.hurtData?.DamageData?.sourceData))
            return;
        TriggerInfo.RecordHit(UnitEvent.GET_ATTACK, hit);
        CallOnTrigger();
    }
}

/// <summary>An ally has lost a buff. Once it watches, this one also fires while it is switched off.</summary>
public sealed class AllyBuffEndTrigger() : AllyTrigger<IBuff>(UnitEvent.REMOVE_BUFF)
{
    protected override void Hear(IBuff buff)
    {
        TriggerInfo.RecordBuff(UnitEvent.REMOVE_BUFF, buff);
        CallOnTrigger();
    }
}
