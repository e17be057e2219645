namespace Tideward.Engine.Behaviours;

/// <summary>A task with one child, which it may run again (once a tick at most) and whose answer it may change.</summary>
public abstract class DecoratorTask : TreeTask
{
    /// <summary>How often the child has finished since this task started.</summary>
    protected int Runs { get; private set; }

    /// <summary>Asked before the child's first run, where "no" is a failure, and after each run.</summary>
    protected virtual bool MayRunChild => Runs == 0;

    internal TreeTask Child => Children[0];

    /// <summary>Returns what this task answers if it runs its child no more.</summary>
    protected virtual TreeStatus OnChildFinished(TreeStatus status) => status;

    protected sealed override TreeStatus OnTick()
    {
        if (Child.Status != TreeStatus.Running && !MayRunChild)
            return TreeStatus.Failure;
        var status = Child.Tick();
        if (status == TreeStatus.Running)
            return status;

        Runs++;
        var answer = OnChildFinished(status);
        return MayRunChild ? TreeStatus.Running : answer;
    }

    internal override void Enter()
    {
        Runs = 0;
        base.Enter();
    }
}
