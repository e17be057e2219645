namespace Tideward.Engine.Behaviours;

/// <summary>Runs its child a number of times, whatever it answers, and succeeds.</summary>
public sealed class RepeatTask : DecoratorTask
{
    /// <summary>0 repeats for ever.</summary>
    public Shared<int> Count { get; set; } = 0;

    protected override bool MayRunChild => Count.Value <= 0 || Runs < Count.Value;

    protected override TreeStatus OnChildFinished(TreeStatus status) => TreeStatus.Success;
}
