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
        var rect = parent;
        if (node.Get<Box>() is { } box)
        {
            Fitter.Apply(node);
            box.PlaceIn(parent);
            rect = box.RectIn(parent);
            if (node.Get<Layout>() is { Enabled: true } layout)
                layout.Refresh();
            if (node.Get<Inlay>() is { IsRunning: true } inlay)
                inlay.Gather();
        }

        foreach (var child in node.ChildSpan)
        {
            if (child.Active)
                Run(child, rect);
        }
    }
}
