namespace Tideward.Engine.Behaviours;

/// <summary>
/// One line of a behaviour tree. A tree names it by its class and fills its public fields and properties;
/// every runner has tasks of its own, so they may keep state.
/// </summary>
public abstract class TreeTask
{
    /// <summary>Running from its start to its end, then what it last answered.</summary>
    public TreeStatus Status { get; private set; }

    public TreeRunner Runner => Instance.Runner;

    /// <summary>The node that runs the tree.</summary>
    public Node Node => Runner.Node;

    internal TreeInstance Instance { get; set; } = null!;

    internal TreeTask[] Children { get; set; } = [];

    /// <summary>Whether its conditions are tested again while a later sibling runs.</summary>
    internal virtual bool AbortsLaterSiblings => false;

    /// <summary>Once for each loaded tree, before its first start: the place to find components.</summary>
    protected virtual void OnWake() { }

    /// <summary>Each time the tree enters the task, just before its tick.</summary>
    protected virtual void OnStart() { }

    protected abstract TreeStatus OnTick();

    /// <summary>After every start: when the task finished, was aborted, or its tree was stopped or changed.</summary>
    protected virtual void OnEnd() { }

    /// <summary>When the tree is paused or resumed while this task runs.</summary>
    protected virtual void OnPause(bool paused) { }

    /// <summary>What the task would answer now, found by testing conditions only.</summary>
    /// <param name="wasReached">Whether its parent got as far as this task the last time.</param>
    internal virtual TreeStatus Retest(bool wasReached) => wasReached ? Status : TreeStatus.Running;

    internal virtual void Enter() => OnStart();

    internal void Wake()
    {
        OnWake();
        foreach (var child in Children)
            child.Wake();
    }

    internal TreeStatus Tick()
    {
        // Once a task has paused or stopped its own tree, the rest of the tick unwinds and keeps its place.
        if (Instance.IsInterrupted)
            return TreeStatus.Running;
        if (Status != TreeStatus.Running)
        {
            Status = TreeStatus.Running;
            Enter();
        }

        var answer = OnTick();
        if (answer == TreeStatus.Inactive)
            answer = TreeStatus.Success;
        if (answer != TreeStatus.Running)
            End(answer);
        return answer;
    }

    internal void Cancel() => End(TreeStatus.Inactive);

    internal void Pause(bool paused)
    {
        if (Status != TreeStatus.Running)
            return;
        OnPause(paused);
        foreach (var child in Children)
            child.Pause(paused);
    }

    private void End(TreeStatus answer)
    {
        if (Status != TreeStatus.Running)
            return;
        Status = answer;
        foreach (var child in Children)
            child.Cancel();
        try
        {
            OnEnd();
        }
        catch (Exception error)
        {
            Instance.Report(error);
        }
    }
}
