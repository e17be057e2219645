namespace Tideward.Battles.Units;

/// <summary>
/// What most events of a unit carry. It is pooled: a listener may write its answer into it, but must not keep it.
/// Raise one with <see cref="BaseUnit.Raise"/>, or with <c>using var raised = UnitEvent.Take(name, unit)</c>
/// and <see cref="Send"/>.
/// </summary>
public sealed partial class UnitEvent : GameEvent, IDisposable
{
    public HurtData? hurtData;
    public int HPBefore;

    /// <summary>The amount healed; of a dying unit, the life that a listener lets it keep.</summary>
    public int HP;

    public int hurtValue;
    public int attackValue;

    /// <summary>The life was set outright, not changed by an amount.</summary>
    public bool reset;

    /// <summary>The other unit: attacker, target, killer, patient or healer.</summary>
    public BaseUnit? unit;

    /// <summary>A listener clears it to keep a dying unit alive.</summary>
    public bool isDead = true;

    /// <summary>The one that has changed; <see cref="GameEvent.Bool"/> is its new value.</summary>
    public UnitStates state;

    public int skillID;
    public int skillSpecialEffectID;
    public TriggerInfo? triggerInfo;

    /// <summary>The unit that the event is about, on whose dispatcher it is raised.</summary>
    public BaseUnit? triggerUnit { get; set; }

    public static UnitEvent Take(EventName<UnitEvent> type, BaseUnit unit) =>
        BattleInstancePool.Spawn<UnitEvent>().Init(type, unit);

    public UnitEvent Init(string type, BaseUnit unit, object? payload = null)
    {
        Init(type);
        (triggerUnit, Object) = (unit, payload);
        return this;
    }

    public void Send() => triggerUnit!.eventDispatcher.DispatchEvent(new(Type!), this);

    public override void Reset()
    {
        base.Reset();
        HPBefore = HP = hurtValue = attackValue = skillID = skillSpecialEffectID = 0;
        triggerUnit = unit = null;
        hurtData = null;
        triggerInfo = null;
        state = default;
        reset = false;
        isDead = true;
    }

    public void Dispose() => BattleInstancePool.Despawn(this);
}
