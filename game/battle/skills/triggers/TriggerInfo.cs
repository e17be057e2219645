namespace Tideward.Battles.Skills;

/// <summary>
/// A trigger's latest event. The trigger, its conditions and its effects share one record, which each event rewrites;
/// a field that an event has nothing to say about keeps its value.
/// </summary>
public sealed class TriggerInfo
{
    public ITrigger? trigger;

    /// <summary>Who raised the event.</summary>
    public IEntity? triggerUnit;

    /// <summary>Who owns the skill.</summary>
    public IEntity? caster;

    public IEntity? deadUnit, attackUnit, beatedUnit, beTreatedUnit;

    /// <summary>Set only while an effect goes through its targets.</summary>
    public IEntity? targetUnit;

    public int damage;
    public IBuff? buff;
    public Skill? skill;
    public HitFacts? lastHit;
    public string? eventType;
    public UnitEvent? unitEvent;

    public IEntity? GetTarget(bool isCaster) =>
        isCaster ? caster : targetUnit ?? beatedUnit ?? beTreatedUnit ?? triggerUnit ?? caster;

    /// <summary>Takes over the event of another record, but keeps its own caster.</summary>
    internal void TakeOver(TriggerInfo led)
    {
        triggerUnit = led.triggerUnit;
        buff = led.buff;
        attackUnit = led.attackUnit;
        beatedUnit = led.beatedUnit;
        beTreatedUnit = led.beTreatedUnit;
        deadUnit = led.deadUnit;
        damage = led.damage;
        lastHit = led.lastHit;
    }

    internal void Record(string type, BaseUnit? raiser)
    {
        eventType = type;
        triggerUnit = raiser?.Entity;
    }

    internal void RecordBuff(string type, IBuff changed) => (eventType, buff) = (type, changed);

    internal void RecordHit(string type, UnitEvent hit) =>
        RecordHit(type, hit, hit.hurtData?.Attacker, hit.hurtData?.BeAttackedUnit);

    internal void RecordHit(string type, UnitEvent hit, BaseUnit? attacker, BaseUnit? victim)
    {
        Record(type, hit.triggerUnit);
        attackUnit = attacker?.Entity;
        beatedUnit = victim?.Entity;
        damage = hit.hurtValue;
        lastHit = hit.hurtData is { DamageEffect: var effect } hurt
            ? new(hurt.SourceData, effect?.bulletGroupIndex, effect?.isBackAttack, effect?.hittedUnitsNum)
            : null;
    }
}

/// <summary>What conditions ask about a hit, whose own records go back to the pool. A mere touch has only a source.</summary>
public readonly record struct HitFacts(SourceData? SourceData, int? bulletGroupIndex, bool? isBackAttack, int? hittedUnitsNum);
