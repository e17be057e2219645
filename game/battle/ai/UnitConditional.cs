namespace Tideward.Battles.AI;

/// <summary>A question in a unit's own tree.</summary>
public abstract class UnitConditional : ConditionTask
{
    protected AIUnitAction unit { get; private set; } = null!;

    protected BaseUnit role => unit.unit;

    protected override void OnWake() => unit = Node.Get<AIUnitAction>()!;
}
