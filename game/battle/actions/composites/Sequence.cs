/*
 * Every result advances the index, even a failure, which then makes canExecute false, as does
 * running out of children.
 */
namespace Tideward.Battles.ActionTree;

/// <summary>Runs its children in order until one fails.</summary>
public sealed class Sequence : ParentAction
{
    private bool failed;

    public override bool canExecute => !failed && currentChildIndex < childActions.Count;

    public override void OnChildExecuted(ActionStatus childStatus)
    {
        currentChildIndex++;
        failed = childStatus == ActionStatus.Failure;
    }

    /// <summary>
    /// Left set, it would keep canExecute false.
    /// </summary>
    public override void OnEnd() => failed = false;

    public override string ToString() => "顺序失败结束";
}
