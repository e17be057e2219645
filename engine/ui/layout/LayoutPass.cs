namespace Tideward.Engine.UI;

/// <summary>Something that knows how large it would like its box to be.</summary>
public interface IMeasured
{
    float PreferredWidth { get; }

    /// <summary>At the width that the box has now.</summary>
    float PreferredHeight { get; }
}

/// <summary>Places the boxes of a tree from the top down.</summary>
internal static class LayoutPass
{
    public static void Run(Node node, Rect parent)
    {
        // One look at each component, and no look-ups: every open page is walked through in every frame.
        var (box, fitter, layout, inlay) = (default(Box), default(Fitter), default(Layout), default(Inlay));
        foreach (var component in node.Components)
        {
            if (component.IsRemoved)
                continue;
            switch (component)
            {
                case Box found: box ??= found; break;
                case Inlay found: inlay ??= found; break;
                case Fitter found: fitter ??= found; break;
                case Layout found: layout ??= found; break;
            }
        }

        var rect = parent;
        if (box is not null)
        {
            fitter?.Apply();
            box.PlaceIn(parent);
            rect = box.RectIn(parent);
            if (layout is { Enabled: true })
                layout.Refresh();
            if (inlay is { IsRunning: true })
                inlay.Gather();
        }

        foreach (var child in node.ChildSpan)
        {
            if (child.Active)
                Run(child, rect);
        }
    }
}
