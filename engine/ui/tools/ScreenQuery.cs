namespace Tideward.Engine.UI;

/// <summary>What a player would see on the screen, for tours, tests and the gamepad. It needs no window.</summary>
public static class ScreenQuery
{
    private const float Faint = 0.02f;

    /// <summary>The grid of points at which a text or control is tested for another one that covers it.</summary>
    private const int Columns = 7, Rows = 3;

    /// <summary>Pixels that a box may lie past the window's edge through rounding.</summary>
    private const float Tolerance = 1;

    /// <summary>Every graphic of which some part shows, though perhaps behind another.</summary>
    public static IEnumerable<Graphic> Graphics() =>
        All<Graphic>().Where(graphic => graphic is { IsRunning: true, Hidden: false } && IsVisible(graphic.Box));

    /// <summary>The texts on the screen, without mark-up.</summary>
    public static IEnumerable<string> Texts() => Labels().Select(label => label.PlainText);

    /// <summary>
    /// The visible boxes with that name, front-most first. Earlier steps of a path name any ancestors, in order.
    /// </summary>
    public static IEnumerable<Box> Find(string path) =>
        All<Box>().Reverse().Where(box => Matches(box.Node, path.Split('/')) && IsVisible(box));

    /// <summary>The controls on the screen, of which some may be switched off or covered: see <see cref="Obstacle"/>.</summary>
    public static IEnumerable<Box> Controls() => All<Control>().Select(control => control.Box).Where(IsVisible);

    /// <summary>The lists on the screen that have more to show than fits, and can be scrolled by the wheel.</summary>
    public static IEnumerable<ScrollView> Lists() => All<ScrollView>().Where(list => list.Range != Vector2.Zero
        && IsVisible(list.Viewport) && HitTest.Top(VisibleRect(list.Viewport).Center)?.Node.IsWithin(list.Node) == true);

    /// <summary>Whether the window shows some part of it, though perhaps behind another.</summary>
    public static bool IsVisible(Box box)
    {
        var alpha = Ancestry(box.Node).Select(node => node.Get<Group>()).OfType<Group>().Where(group => group.Enabled)
            .Aggregate(1f, (all, group) => all * group.Alpha);
        return box.Node.ActiveInTree && box.Canvas is { IsShown: true } && alpha > Faint && !VisibleRect(box).IsEmpty;
    }

    /// <summary>The part of the box that the window and the masks above it leave, in pixels.</summary>
    public static Rect VisibleRect(Box box) => Masked(box).Intersect(new Rect(0, 0, Screen.Width, Screen.Height));

    /// <summary>Why a tap on the middle of the box would not reach it; null when it would.</summary>
    /// <param name="afterLull">Once a <see cref="Lull"/> that lies over it has gone.</param>
    public static string? Obstacle(Box box, bool afterLull = false)
    {
        if (!IsVisible(box))
            return "it is off screen";
        if (box.Node.GetAbove<Control>() is { Answers: false } or { Enabled: false })
            return "it is switched off";
        if (!afterLull && box.Node.GetAbove<Control>() is { Readiness: < 1 })
            return "it waits until the player pauses";
        if (Top(VisibleRect(box).Center, afterLull) is not { } hit)
            return "nothing there takes the pointer";
        if (!hit.IsWithin(box.Node) && !box.Node.IsWithin(hit))
            return $"it is covered by {hit.Path}";
        if (Pointer.IsStray(VisibleRect(box).Center, hit))
            return "the press would count as part of the last click";
        return Pointer.Enabled ? null : "input is locked";
    }

    /// <summary>
    /// Whether a tap on any part of the box would reach it, as on a blind around a window, or will do so after a <see cref="Lull"/>.
    /// </summary>
    public static bool IsInReach(Box box) => Obstacle(box) is null
        || (Pointer.Enabled && IsVisible(box)
            && Points(VisibleRect(box)).Any(point => Top(point, afterLull: true)?.IsWithin(box.Node) == true));

    /// <summary>The texts and controls that reach past the window, and the texts that had to be shortened.</summary>
    public static IEnumerable<Node> CutOff()
    {
        var window = new Rect(-Tolerance, -Tolerance, Screen.Width + 2 * Tolerance, Screen.Height + 2 * Tolerance);
        return Graphics()
            .Where(graphic => graphic is Label || graphic.Node.Get<Control>() is not null)
            .Where(graphic => graphic is Label { IsCut: true }
                || !window.Contains(Masked(graphic.Box).Min) || !window.Contains(Masked(graphic.Box).Max))
            .Select(graphic => graphic.Node);
    }

    /// <summary>
    /// The texts and controls below a node of which another control there takes a part, and which one it is. What is covered whole is
    /// meant to be, and so is a small control on a large one. The rows of a list can be scrolled away from under a button.
    /// </summary>
    public static IEnumerable<(Node Node, Node By)> Overlapped(Node page)
    {
        foreach (var (node, rect) in Controls().Select(box => (box.Node, VisibleRect(box)))
            .Concat(Labels().Select(label => (label.Node, VisibleText(label)))).Where(each => each.Node.IsWithin(page)))
        {
            var covers = Points(rect).Select(point => Cover(point, node, page)).ToList();
            var by = covers.Select(cover => cover?.GetAbove<Control>()).OfType<Control>()
                .FirstOrDefault(control => node.Get<Label>() is not null || VisibleRect(control.Box) is var on && rect.Intersect(on) != on);
            if (by is not null && covers.Contains(null))
                yield return (node, by.Node);
        }
    }

    private static Node? Top(Vector2 point, bool afterLull)
    {
        if (HitTest.Top(point) is var top && (top is not Lull || !afterLull))
            return top?.Node;
        List<Graphic> hits = [];
        HitTest.All(point, hits);
        return hits.Find(hit => hit is not Lull)?.Node;
    }

    private static IEnumerable<Vector2> Points(Rect rect) =>
        from row in Enumerable.Range(0, Rows)
        from column in Enumerable.Range(0, Columns)
        select rect.Min + rect.Size * new Vector2((column + 0.5f) / Columns, (row + 0.5f) / Rows);

    /// <summary>What a tap on the point would reach in front of the node.</summary>
    private static Node? Cover(Vector2 point, Node node, Node page) =>
        HitTest.Top(point)?.Node is { } other && other.IsWithin(page) && !IsPartOf(other, node) && IsInFrontOf(other, node)
        && (node.GetAbove<ScrollView>() is not { } list || other.IsWithin(list.Node))
            ? other
            : null;

    /// <summary>Whether they belong together, such as a key, its caption and a mark on it.</summary>
    private static bool IsPartOf(Node one, Node other) =>
        one.IsWithin(other) || other.IsWithin(one.GetAbove<Control>()?.Node ?? one);

    /// <summary>Where the letters are; the box of a text is often wider.</summary>
    private static Rect VisibleText(Label label)
    {
        List<Rect> lines = [];
        label.GetRects(0, int.MaxValue, lines);
        if (lines.Count == 0)
            return default;
        var (box, screen) = (label.Box.Rect, label.Box.ScreenRect);
        var (min, max) = (lines.Aggregate(lines[0].Min, (least, line) => Vector2.Min(least, line.Min)),
            lines.Aggregate(lines[0].Max, (most, line) => Vector2.Max(most, line.Max)));
        return Rect.Between(OnScreen(min), OnScreen(max)).Intersect(VisibleRect(label.Box));

        Vector2 OnScreen(Vector2 local) => screen.Min + (local - box.Min) / box.Size * screen.Size;
    }

    private static bool IsInFrontOf(Node one, Node other)
    {
        var (path, otherPath) = (Ancestry(one).Reverse().ToList(), Ancestry(other).Reverse().ToList());
        var fork = path.Zip(otherPath).TakeWhile(step => step.First == step.Second).Count();
        return path[fork].SiblingIndex > otherPath[fork].SiblingIndex;
    }

    /// <summary>From back to front.</summary>
    private static IEnumerable<T> All<T>() where T : class =>
        Enumerable.Reverse(Canvas.FrontToBack().ToArray()).Where(canvas => canvas.IsShown && canvas.Root == canvas)
            .SelectMany(canvas => canvas.Node.GetAllBelow<T>());

    private static IEnumerable<Label> Labels() =>
        Graphics().OfType<Label>().Where(label => label.Alpha > Faint && label.LetterCount > 0);

    private static Rect Masked(Box box) =>
        Ancestry(box.Node.Parent).Select(node => node.Get<Mask>()).OfType<Mask>().Where(mask => mask.Enabled)
            .Aggregate(box.ScreenRect, (rect, mask) => rect.Intersect(mask.Box.ScreenRect));

    private static IEnumerable<Node> Ancestry(Node? node)
    {
        for (; node is not null; node = node.Parent)
            yield return node;
    }

    private static bool Matches(Node node, string[] steps) =>
        node.Name == steps[^1] && (steps.Length == 1 || Ancestry(node.Parent).Any(above => Matches(above, steps[..^1])));
}
