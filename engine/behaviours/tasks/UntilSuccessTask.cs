namespace Tideward.Engine.Behaviours;

/// <summary>Runs its child again until it succeeds.</summary>
public sealed class UntilSuccessTask : DecoratorTask
{
    protected override bool MayRunChild => Runs == 0 || Child.Status != TreeStatus.Success;
}
