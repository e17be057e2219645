namespace Tideward.UI;

/// <summary>Where the cross of a gamepad leads: to the nearest control that way which can be seen, and does something.</summary>
public static class PadRoads
{
    /// <summary>A pixel aside counts as so many ahead.</summary>
    private const float Aside = 2;

    /// <summary>The same for its middle, so that a button leads to the next one of its kind and not to the row around that.</summary>
    private const float Askew = 0.1f;

    /// <summary>The share of the window from which on a control lies behind the others, to turn a leaf or close a page.</summary>
    private const float LargestShare = 0.4f;

    /// <summary>A list is at its end if less of it is hidden, in units.</summary>
    private const float Rest = 2;

    /// <summary>What a lesson says. It lets a tap through to what nobody sees behind it.</summary>
    public static Box? Words { get; set; }

    /// <param name="from">A pixel of the window.</param>
    /// <param name="left">The control there.</param>
    /// <param name="way">Of length 1.</param>
    /// <param name="inside">If this lies in a list that has more to show that way, no road leads out of it.</param>
    public static Box? Next(Vector2 from, Box? left, Vector2 way, Node? inside)
    {
        var list = ListFor(inside, way);
        var leaving = left is null ? default : ScreenQuery.VisibleRect(left);
        return ScreenQuery.Controls()
            .Concat(ScreenQuery.Graphics().Where(IsWayOn).Select(graphic => graphic.Box))
            .Where(box => box != left && (list is null || box.Node.IsWithin(list.Content.Node)))
            .Select(box => (Box: box, Distance: Distance(from, leaving, way, ScreenQuery.VisibleRect(box))))
            .Where(each => each.Distance < float.PositiveInfinity)
            .OrderBy(each => each.Distance)
            .Select(each => each.Box)
            .FirstOrDefault(box => !IsBehindWords(box) && ScreenQuery.Obstacle(box, afterLull: true) is null);
    }

    /// <summary>Scrolls the list there that has more to show that way; without one, the largest in sight. False if there is none.</summary>
    public static bool Scroll(Node? inside, Vector2 way)
    {
        var list = ListFor(inside, way) ?? ScreenQuery.Lists().Select(list => list.Viewport)
            .OrderByDescending(view => view.Rect.Width * view.Rect.Height)
            .Select(view => ListFor(HitTest.Top(ScreenQuery.VisibleRect(view).Center)?.Node, way))
            .OfType<ScrollView>().FirstOrDefault();
        list?.GlideBy(way * new Vector2(1, -1));
        return list is not null;
    }

    /// <summary>Lets the lists around a control show it whole, and a part of what comes after it.</summary>
    public static void Reveal(Box control)
    {
        foreach (var list in Lists(control.Node))
        {
            var row = control;
            while (row.Node.Parent is { } above && above != list.Content.Node && IsRow(above.Get<Box>(), list))
                row = above.Get<Box>()!;
            var room = list.Viewport.Rect.Size - row.Rect.Size;
            var axis = list.Vertical ? 1 : 0;
            list.GlideTo(row, Math.Clamp(room[axis] / 2, 0, row.Rect.Size[axis]));
        }
    }

    /// <summary>Those in which it lies, the innermost first. Their scroll bars lie beside them.</summary>
    private static IEnumerable<ScrollView> Lists(Node? part)
    {
        for (var list = part?.GetAbove<ScrollView>(); list is not null; list = list.Node.Parent?.GetAbove<ScrollView>())
        {
            if (part == list.Node || part!.IsWithin(list.Content.Node))
                yield return list;
        }
    }

    /// <summary>The one that a wheel would turn there, if it has more to show that way.</summary>
    private static ScrollView? ListFor(Node? inside, Vector2 way)
    {
        var axis = way.Y != 0 ? 1 : 0;
        if (Lists(inside).FirstOrDefault(list => axis == 1 ? list.Vertical : list.Horizontal) is not { } list)
            return null;
        var isOnward = axis == 1 ? way.Y < 0 : way.X > 0;
        return (isOnward ? list.Range - list.Offset : list.Offset)[axis] > Rest ? list : null;
    }

    /// <summary>One without a size only holds things that lie anywhere in the list.</summary>
    private static bool IsRow(Box? part, ScrollView list) => part is { Rect.IsEmpty: false }
        && part.Rect.Width <= list.Viewport.Rect.Width && part.Rect.Height <= list.Viewport.Rect.Height;

    /// <summary>Some that are no controls take a click, too.</summary>
    private static bool IsWayOn(Graphic graphic) => graphic is DragScroll { IsDoor: true } || (graphic is HrefText text && ShowsLink(text));

    /// <summary>One that is scrolled out of its list lies behind whatever stands there.</summary>
    private static bool ShowsLink(HrefText text) =>
        text.LinkPlace is { } link && ScreenQuery.VisibleRect(text.Box).Contains(link);

    private static bool IsBehindWords(Box control)
    {
        if (!Words.IsAlive() || !ScreenQuery.IsVisible(Words))
            return false;
        var (whole, hidden) = (ScreenQuery.VisibleRect(control), ScreenQuery.VisibleRect(control).Intersect(Words.ScreenRect));
        return !hidden.IsEmpty && 2 * hidden.Width * hidden.Height > whole.Width * whole.Height;
    }

    private static float Distance(Vector2 from, Rect leaving, Vector2 way, Rect control)
    {
        var middle = control.Center - from;
        var ahead = Vector2.Dot(middle, way);
        var nearest = Vector2.Clamp(from, control.Min, control.Max) - from;
        var aside = (nearest - way * Vector2.Dot(nearest, way)).Length();
        var isBackground = control.Width * control.Height > LargestShare * Screen.Width * Screen.Height;
        return ahead < LeastAhead(leaving, way, control) || isBackground
            ? float.PositiveInfinity
            : ahead + Aside * aside + Askew * (middle - way * ahead).Length();
    }

    /// <summary>
    /// A letter lies no further down than its own button, nor the next letter's picture further right, if only by some pixels. What lies
    /// on the control that she leaves can be anywhere on it.
    /// </summary>
    private static float LeastAhead(Rect leaving, Vector2 way, Rect control) => leaving.Intersect(control) == control
        ? 1
        : MathF.Max(1, Vector2.Dot(Vector2.Min(leaving.Size, control.Size), Vector2.Abs(way)) / 2);
}
