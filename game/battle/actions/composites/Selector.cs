/*
 * Each finished child advances the index, and canExecute turns false after a success or once the
 * index passes the last child.
 */
namespace Tideward.Battles.ActionTree;

/// <summary>Runs its children in order until one succeeds.</summary>
public sealed class Selector : ParentAction
{
    private bool succeeded;

    public override bool canExecute => !succeeded && currentChildIndex < childActions.Count;

    public override void OnChildExecuted(ActionStatus childStatus)
    {
        currentChildIndex++;
        succeeded = childStatus == ActionStatus.Success;
    }

    /// <summary>
    /// A success left set would block the next run.
    /// </summary>
    public override void OnEnd() => succeeded = false;

    public override string ToString() => "顺序成功结束";
}
