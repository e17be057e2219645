namespace Tideward.Battles.ActionTree;

/// <summary>Starts all its children and ends with the first one that finishes.</summary>
public sealed class ParallelSelector : ParentAction
{
    private bool finished;

    public override bool CanRunParallelChildren => true;

    public override bool canExecute => !finished;

    public override void OnChildExecuted(ActionStatus childStatus) => finished = true;

    public override void OnEnd() => finished = false;

    public override string ToString() => "并行至一个子级结束";
}

/// <summary>Starts all its children and ends when all have finished or one has failed.</summary>
public sealed class ParallelSuccess : ParentAction
{
    private int finished;
    private bool failed;

    public override bool CanRunParallelChildren => true;

    public override bool canExecute => !failed && finished < childActions.Count;

    public override void OnChildExecuted(ActionStatus childStatus)
    {
        finished++;
        failed = childStatus == ActionStatus.Failure;
    }

    public override void OnEnd()
    {
        finished = 0;
        failed = false;
    }

    public override string ToString() => "并行至全部子级结束";
}
