namespace Tideward.UI;

/// <summary>Gives its box a fixed shape within, or round, the area of its anchors.</summary>
public sealed class RectScaler : Element
{
    public bool reserveAnchor = true;
    public Vector2 targetResolution = new(16, 9);
    public Scaling screenMatchMode = Scaling.MatchWidth;

    /// <summary>Blends matching the width, at 0, into matching the height, at 1.</summary>
    public float matchWidthOrHeight;

    /// <summary>Where it sits in the area along each axis: -1 at the start, 0 in the middle, 1 at the end.</summary>
    public Vector2 positionScale;

    /// <summary>A sibling that gets the strip left free.</summary>
    public Box? avoider;

    private Vector2? sizedFor;

    public void ReSize()
    {
        if (!reserveAnchor)
            Box.Dock = Dock.Fill;
        Box.Pivot = new Vector2(0.5f);
        Box.SetOffsets(Vector2.Zero, Vector2.Zero);
        var area = Box.Rect.Size;
        var fit = area / targetResolution;
        var size = targetResolution * screenMatchMode switch
        {
            Scaling.Expand => MathF.Max(fit.X, fit.Y),
            Scaling.Shrink => MathF.Min(fit.X, fit.Y),
            Scaling.MatchWidth => float.Lerp(fit.X, fit.Y, Maths.Clamp01(matchWidthOrHeight)),
            _ => fit.Y,
        };
        Box.Size = size - area;
        Box.At = Box.Size * positionScale * -0.5f;

        var side = Vector2.Abs(positionScale);
        if (avoider is null || avoider.Node.Parent != Node.Parent || side.X == 1 == (side.Y == 1))
            return;
        avoider.AnchorMin = Box.AnchorMin;
        avoider.AnchorMax = Box.AnchorMax;
        avoider.Pivot = Box.Pivot;
        avoider.Size = -size * side;
        avoider.At = avoider.Size * positionScale * 0.5f;
    }

    // Not only at the start: layouts place the parent later, and a window can change its shape.
    protected override void OnLateStep()
    {
        var room = Node.Parent?.GetAbove<Box>()?.Rect.Size;
        if (room == sizedFor)
            return;
        sizedFor = room;
        ReSize();
    }
}

/// <summary>Keeps its box, a child of a perspective camera, at the distance where it fills the view's width.</summary>
public sealed class RectTransformScaler : Element
{
    public float width;
    public Camera camera = null!;

    public void ReSize()
    {
        var view = camera.Frustum;
        Node.LocalPosition = Vector3.UnitZ * view.Near * width / (view.Right - view.Left);
        Box.Size = new Vector2(width, width / camera.Aspect);
    }

    protected override void OnStep() => ReSize();
}
