namespace Tideward.Engine.Graphics;

/// <summary>
/// Makes the drawers on and below its node take one place among all others; their own layers and orders count only
/// among themselves. Of groups within each other the outermost holds.
/// </summary>
public sealed class SortingGroup : Component
{
    private static readonly Dictionary<Node, SortingGroup> Live = [];

    public SortingLayer SortingLayer { get; set; }

    /// <summary>Higher is drawn later.</summary>
    public int Order { get; set; }

    internal long Serial { get; } = DrawList.NextSerial();

    internal static SortingGroup? Around(Node node)
    {
        SortingGroup? outermost = null;
        for (var above = node; above is not null && Live.Count > 0; above = above.Parent)
            outermost = Live.GetValueOrDefault(above) ?? outermost;
        return outermost;
    }

    protected override void OnEnable() => Live[Node] = this;

    protected override void OnDisable() => Live.Remove(Node);
}
