/*
 * Looks up the node's AIUnitAction when the task wakes, so derived tasks can act through it;
 * OnTick succeeds at once unless overridden.
 */
namespace Tideward.Battles.AI;

/// <summary>An action in a unit's own tree.</summary>
public abstract class UnitTask : TreeTask
{
    protected AIUnitAction unit { get; private set; } = null!;

    protected BaseUnit role => unit.unit;

    protected static TreeStatus SucceedIf(bool done) => done ? TreeStatus.Success : TreeStatus.Running;

    protected override void OnWake() => unit = Node.Get<AIUnitAction>()!;

    protected override TreeStatus OnTick() => TreeStatus.Success;
}
