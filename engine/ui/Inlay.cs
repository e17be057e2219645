namespace Tideward.Engine.UI;

/// <summary>
/// Makes the figures, sprites and particles at and below its node part of the canvas: they are drawn at this place
/// of the tree, by their order among themselves, and are clipped and faded like the elements around them.
/// </summary>
public sealed class Inlay : Element
{
    private readonly List<Drawer> drawers = [];
    private int gatheredAt = -1;

    internal void Gather()
    {
        if (gatheredAt == Node.TreeVersion)
            return;
        LetGo();
        gatheredAt = Node.TreeVersion;
        Node.CollectBelow(drawers);
        drawers.RemoveAll(static drawer => drawer is Canvas);
        foreach (var drawer in drawers)
            drawer.IsInlaid = true;
    }

    internal void Draw(Batcher batcher, float alpha)
    {
        drawers.Sort(static (a, b) => (a.Order, a.Serial).CompareTo((b.Order, b.Serial)));
        batcher.Opacity = alpha;
        try
        {
            foreach (var drawer in drawers)
            {
                if (drawer.IsRunning)
                    drawer.Draw(batcher);
            }
        }
        finally
        {
            batcher.Opacity = 1;
        }
    }

    protected override void OnDisable() => LetGo();

    private void LetGo()
    {
        foreach (var drawer in drawers)
            drawer.IsInlaid = false;
        drawers.Clear();
        gatheredAt = -1;
    }
}
