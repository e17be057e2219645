namespace Tideward.Engine.UI;

/// <summary>
/// Arranges the active children of its node. It acts when switched on and when a size, a setting or the set of
/// children changes, so in between they are free to be animated.
/// </summary>
public abstract class Layout : Element, IMeasured
{
    private readonly List<Box> items = [];
    private int? arranged;

    /// <summary>Left, top, right, bottom.</summary>
    public Vector4 Padding { get; set; }

    public float Gap { get; set; }

    public Align Align { get; set; } = Align.TopLeft;

    public float PreferredWidth => Measure(Gather()).X + Padding.X + Padding.Z;

    public float PreferredHeight => Measure(Gather()).Y + Padding.Y + Padding.W;

    /// <summary>The box without its padding.</summary>
    protected Rect Room
    {
        get
        {
            var box = Box.Rect;
            return Rect.Between(box.Min + new Vector2(Padding.X, Padding.W), box.Max - new Vector2(Padding.Z, Padding.Y));
        }
    }

    internal void Refresh()
    {
        var state = HashCode.Combine(Room, Gap, Align, Measure(Gather()));
        foreach (var item in items)
            state = HashCode.Combine(state, item, item.Size);
        if (arranged == state)
            return;

        arranged = state;
        var content = Measure(items);
        var corner = Room.Min + (Room.Size - content) * Align.Shares();
        Arrange(items, Rect.Between(corner, corner + content));
    }

    protected override void OnEnable() => arranged = null;

    /// <summary>Gives an item the size that the layout dictates, if any.</summary>
    protected abstract void Resize(Box item, int count);

    protected abstract Vector2 Measure(List<Box> boxes);

    protected abstract void Arrange(List<Box> boxes, Rect content);

    protected void Put(Box item, Vector2 topLeft)
    {
        var fromCorner = topLeft - new Vector2(Box.Rect.Min.X, Box.Rect.Max.Y);
        item.At = fromCorner + item.Size * new Vector2(item.Pivot.X, item.Pivot.Y - 1);
    }

    private List<Box> Gather()
    {
        items.Clear();
        foreach (var child in Node.ChildSpan)
        {
            if (child is { Active: true, IsGone: false } && child.Get<Box>() is { } box && child.Get<Loose>() is null)
                items.Add(box);
        }

        foreach (var item in items)
        {
            if (item.AnchorMin != Vector2.UnitY || item.AnchorMax != Vector2.UnitY)
            {
                item.AnchorMin = Vector2.UnitY;
                item.AnchorMax = Vector2.UnitY;
                arranged = null;
            }

            Resize(item, items.Count);
            item.Node.Get<Fitter>()?.Apply();
        }

        return items;
    }
}

/// <summary>Marks a child that its parent's layout leaves where it is.</summary>
public sealed class Loose : Component;
