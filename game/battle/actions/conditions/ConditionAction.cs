namespace Tideward.Battles.ActionTree;

/// <summary>
/// A leaf that asks something and succeeds for a yes, so that a Sequence goes on, or a Selector tries its next child.
/// </summary>
public abstract class ConditionAction : UnitAction
{
    protected abstract bool Holds { get; }

    public sealed override void OnStart() => status = Holds ? ActionStatus.Success : ActionStatus.Failure;
}

/// <summary>What a condition makes of a fact.</summary>
public enum DynamicContitionResult
{
    ContinueWhenTrue,
    FailWhenTrue,
}

/// <summary>Asks about the unit that the tree runs for, or about the opposite.</summary>
public abstract class UnitFactCondition : ConditionAction
{
    public DynamicContitionResult resultWhenBreaked;

    protected abstract bool Fact { get; }

    protected sealed override bool Holds => Fact == (resultWhenBreaked == DynamicContitionResult.ContinueWhenTrue);
}
