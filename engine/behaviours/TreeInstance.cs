namespace Tideward.Engine.Behaviours;

/// <summary>One runner's copy of a tree: its tasks, its variables, and the listeners for its events.</summary>
internal sealed class TreeInstance(BehaviourTree tree, TreeRunner runner)
{
    private string? lastReported;

    public TreeRunner Runner => runner;

    public TreeTask Root { get; set; } = null!;

    public Dictionary<string, Shared> Variables { get; } = [];

    public Dictionary<string, Action<object?>?> Listeners { get; } = [];

    public int Ticks { get; set; }

    public bool IsAwake { get; set; }

    /// <summary>Set when the tree is paused, stopped or changed from inside its own tick.</summary>
    public bool IsInterrupted { get; set; }

    /// <summary>A task that throws on every tick is logged once.</summary>
    public void Report(Exception error)
    {
        if (error.Message != lastReported)
            Log.Exception(error, $"{tree} on {runner.Node}");
        lastReported = error.Message;
    }
}
