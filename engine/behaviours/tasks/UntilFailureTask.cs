namespace Tideward.Engine.Behaviours;

/// <summary>Runs its child again until it fails, and then succeeds.</summary>
public sealed class UntilFailureTask : DecoratorTask
{
    protected override bool MayRunChild => Runs == 0 || Child.Status != TreeStatus.Failure;

    protected override TreeStatus OnChildFinished(TreeStatus status) => TreeStatus.Success;
}
