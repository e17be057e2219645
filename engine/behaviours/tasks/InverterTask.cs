namespace Tideward.Engine.Behaviours;

/// <summary>Turns its child's success into a failure, and the other way round.</summary>
public sealed class InverterTask : DecoratorTask
{
    internal override bool AbortsLaterSiblings => Child.AbortsLaterSiblings;

    protected override TreeStatus OnChildFinished(TreeStatus status) => status switch
    {
        TreeStatus.Success => TreeStatus.Failure,
        TreeStatus.Failure => TreeStatus.Success,
        _ => status,
    };

    internal override TreeStatus Retest(bool wasReached) => OnChildFinished(Child.Retest(wasReached));
}
