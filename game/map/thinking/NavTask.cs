namespace Tideward.Map;

/// <summary>A task in the tree of a piece on a map.</summary>
public abstract class NavTask : TreeTask
{
    public NavAI NavAI { get; private set; } = null!;

    protected static NavController Map => NavController.instance!;

    protected override void OnWake() => NavAI = Node.Get<NavAI>()!;
}

/// <summary>A question of a piece on a map.</summary>
public abstract class NavConditional : ConditionTask
{
    public NavAI NavAI { get; private set; } = null!;

    protected static NavController Map => NavController.instance!;

    protected override void OnWake() => NavAI = Node.Get<NavAI>()!;
}
