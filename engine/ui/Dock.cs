namespace Tideward.Engine.UI;

/// <summary>Where a box is fastened to its parent: at one of nine points, along an edge, or all round.</summary>
public enum Dock
{
    TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight,
    TopEdge, Across, BottomEdge,
    LeftEdge, Upright, RightEdge,
    Fill,
}

internal static class Docking
{
    public static (Vector2 Min, Vector2 Max) Anchors(this Dock dock) => dock switch
    {
        Dock.TopEdge => (new(0, 1), new(1, 1)),
        Dock.Across => (new(0, 0.5f), new(1, 0.5f)),
        Dock.BottomEdge => (new(0, 0), new(1, 0)),
        Dock.LeftEdge => (new(0, 0), new(0, 1)),
        Dock.Upright => (new(0.5f, 0), new(0.5f, 1)),
        Dock.RightEdge => (new(1, 0), new(1, 1)),
        Dock.Fill => (Vector2.Zero, Vector2.One),
        _ => (((Align)dock).Shares(), ((Align)dock).Shares()),
    };
}
