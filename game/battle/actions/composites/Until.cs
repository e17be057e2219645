namespace Tideward.Battles.ActionTree;

/// <summary>Repeats its first child until that ends in a given way, and then finishes without an outcome.</summary>
public abstract class UntilAction : ParentAction
{
    public override bool canExecute => status != Awaited;

    protected abstract ActionStatus Awaited { get; }

    public override void OnChildExecuted(ActionStatus childStatus) => status = childStatus;

    public override void OnEnd() => status = ActionStatus.Inactive;
}

/// <summary>Repeats its first child until it fails.</summary>
public sealed class UntilFailure : UntilAction
{
    protected override ActionStatus Awaited => ActionStatus.Failure;

    public override string ToString() => "直至失败";
}

/// <summary>Repeats its first child until it succeeds.</summary>
public sealed class UntilSuccess : UntilAction
{
    protected override ActionStatus Awaited => ActionStatus.Success;

    public override string ToString() => "直至成功";
}
