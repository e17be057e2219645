namespace Tideward.Battles.ActionTree;

/// <summary>Runs its first child again and again, at most once a tick, and then succeeds.</summary>
public class Repeater : ParentAction
{
    public int count = 1;
    public bool repeatForever;
    public bool endOnFailure = true;

    private int executionNumber;
    private bool failed;

    public override bool canExecute => (repeatForever || executionNumber < count) && !(endOnFailure && failed);

    public override void OnChildExecuted(ActionStatus childStatus)
    {
        executionNumber++;
        failed = childStatus == ActionStatus.Failure;
    }

    public override void OnEnd()
    {
        status = canExecute ? ActionStatus.Running : ActionStatus.Success;
        executionNumber = 0;
        failed = false;
    }

    public override string ToString() => "循环执行";
}
