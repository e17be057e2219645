/*
 * Keeps a panel beside a target on the map and draws the tail from the panel towards it. SetTarget
 * puts the panel in place at once; afterwards OnStep has Follow work out `tip` and `goal` anew,
 * glides the panel towards `goal`, and asks for a redraw. Both points are measured from the middle
 * of the page, so Build subtracts the panel's own place.
 */
namespace Tideward.Map;

/// <summary>
/// The tail of a panel that tells of something on the map. The panel stays beside it, and the tail points at it.
/// </summary>
public sealed class DeployPositionFollower : Graphic
{
    private const float Distance = 74, TailWidth = 26, TailEnd = 26, GlideRate = 12, Outline = 2;

    /// <summary>The room at each edge that the panels cover: left, bottom, right, top.</summary>
    private static readonly Vector4 Edges = new(24, 96, 24, 84);

    private static readonly Color Paper = Palette.Foam;

    private Node? targetTransform;
    private Vector2 goal, tip;

    private Box flowPanel => field ??= Node.Parent!.Get<Box>()!;

    /// <summary>Without a target, the panel lies in the middle.</summary>
    public void SetTarget(Node? target)
    {
        targetTransform = target;
        Hidden = target is null;
        if (target is null)
            return;
        Follow();
        flowPanel.At = goal;
    }

    protected override void OnCreate() => Hidden = true;

    protected override void OnStep()
    {
        if (!targetTransform.IsAlive())
            return;
        Follow();
        // The exponential makes the glide independent of the frame rate: a tenth of a second
        // covers about 70% of what is left.
        flowPanel.At = Vector2.Lerp(flowPanel.At, goal, 1 - MathF.Exp(-GlideRate * Clock.RealDelta));
        MarkDirty();
    }

    protected override void Build(UIMesh mesh, Rect rect)
    {
        var end = tip - flowPanel.At;
        var side = end.X < 0 ? rect.X + Outline : rect.XMax - Outline;
        var root = Math.Clamp(end.Y, rect.Y + 2 * TailWidth, rect.YMax - 3 * TailWidth);
        // Ink goes first; the paper tail, 6 narrower and rooted further in, covers it and leaves
        // an outline.
        AddTail(mesh, new Vector2(side, root), end, TailWidth, Palette.Ink);
        AddTail(mesh, new Vector2(side + (end.X < 0 ? Outline : -Outline), root), end, TailWidth - 3 * Outline, Paper);
    }

    private static void AddTail(UIMesh mesh, Vector2 root, Vector2 end, float width, Color color)
    {
        var way = end - root;
        if (way.Length() < TailEnd + width)
            return;
        var point = end - way.Normalized() * (TailEnd + (TailWidth - width) / 2);
        var half = new Vector2(0, width / 2);
        mesh.AddPolygon([new(root + half, color, default), new(root - half, color, default), new(point, color, default)]);
    }

    private void Follow()
    {
        if (NavController.instance?.navCameraController is not { } view || flowPanel.Node.Parent?.Get<Box>() is not { } page)
            return;
        tip = page.ScreenToLocal(view.Lens.WorldToScreen(MapPin.MiddleOf(targetTransform!)).XY()) - page.Rect.Center;
        var room = (page.Rect.Size - flowPanel.Size) / 2;
        var aside = flowPanel.Size.X / 2 + Distance;
        // The right side is preferred. With a page 1000 wide and a panel of 300, `aside` is 224
        // and the limit 326: a tip at 100 gives 324, but one at 110 would give 334, so the panel
        // goes left, to -114.
        var x = tip.X + (tip.X + aside > room.X - Edges.Z ? -aside : aside);
        // Math.Clamp throws if its limits cross, so the page must be at least 48 wider and 180
        // higher than the panel.
        goal = new Vector2(
            Math.Clamp(x, Edges.X - room.X, room.X - Edges.Z),
            Math.Clamp(tip.Y + Distance, Edges.Y - room.Y, room.Y - Edges.W));
    }
}
