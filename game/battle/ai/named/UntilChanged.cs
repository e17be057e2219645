namespace Tideward.Battles.AI;

/// <summary>Repeats its child until the answer differs from the one with which this task last ended.</summary>
public sealed class UntilChanged : DecoratorTask
{
    private TreeStatus oldStatus = TreeStatus.Inactive;
    private bool hasChanged;

    protected override bool MayRunChild => !hasChanged;

    protected override TreeStatus OnChildFinished(TreeStatus status)
    {
        hasChanged = status != oldStatus;
        oldStatus = status;
        return TreeStatus.Success;
    }

    protected override void OnEnd() => hasChanged = false;
}
