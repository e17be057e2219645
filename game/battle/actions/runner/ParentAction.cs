namespace Tideward.Battles.ActionTree;

/// <summary>
/// A node with children. The runner steps through them; the node says which is next and when it has had enough.
/// </summary>
public abstract class ParentAction : GameAction
{
    public List<GameAction> childActions = [];

    protected internal int currentChildIndex;

    public virtual bool canExecute => true;

    public virtual bool CanRunParallelChildren => false;

    public void AddChild(GameAction child) => childActions.Add(child);

    public T? GetChild<T>() where T : GameAction => GetAction<T>(this);

    public override void OnStart()
    {
        currentChildIndex = 0;
        status = ActionStatus.Running;
    }

    /// <summary>Called before the child ends, while it still holds its outcome.</summary>
    public virtual void OnChildExecuted(ActionStatus childStatus) { }

    public override void ExcuteFunc(string? methodName, params object?[] arguments) =>
        childActions.ForEach(child => child.ExcuteFunc(methodName, arguments));

    internal void OverrideStatus(ActionStatus childStatus) => status = canExecute ? ActionStatus.Running : childStatus;
}

/// <summary>The fixed root above a runner's tree: the run lasts as long as its one child.</summary>
public sealed class EntryAction : ParentAction
{
    public override bool canExecute => status == ActionStatus.Running;

    public override void OnChildExecuted(ActionStatus childStatus) => status = childStatus;

    public override void OnEnd() => owner.Completed();
}
