namespace Tideward.Engine.Behaviours;

/// <summary>One runner's copy of a tree: its tasks, its variables, and who listens for its events.</summary>
internal sealed class TreeInstance(BehaviourTree tree, TreeRunner runner)
{
    public TreeRunner Runner => runner;

    public TreeTask Root { get; set; } = null!;

    public Dictionary<string, Shared> Variables { get; } = [];

    public Dictionary<string, Action<object?>?> Listeners { get; } = [];

    public int Ticks { get; set; }

    public bool IsAwake { get; set; }

    /// <summary>Set when the tree is paused, stopped or changed from inside its own tick.</summary>
    public bool IsInterrupted { get; set; }

    public void Report(Exception error) => Log.Exception(error, $"{tree} on {runner.Node}");
}
