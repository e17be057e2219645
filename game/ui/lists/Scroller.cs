namespace Tideward.UI;

/// <summary>Keeps only the contents of a grid's slots near the view active; the slots stay, so the grid keeps its size.</summary>
public sealed class Scroller : Component
{
    private const float Interval = 0.1f;

    public Grid glg = null!;
    public int maxRow = 10;

    private float sortedAt = float.NegativeInfinity;
    private (float Y, int PerRow)? sortedFor;

    public void Sort()
    {
        sortedAt = Clock.RealTime;
        sortedFor = (glg.Box.At.Y, glg.PerRow);
        var firstRow = Math.Max(0, (int)(glg.Box.At.Y / (glg.Cell.Y + glg.Gap)));
        var first = firstRow * glg.PerRow;
        var last = (firstRow + maxRow + maxRow % 2) * glg.PerRow;
        for (var slot = 0; slot < glg.Node.Children.Count; slot++)
        {
            if (glg.Node.Children[slot].Children is [var item, ..])
                item.Active = slot >= first && slot <= last;
        }
    }

    protected override void OnStep()
    {
        if (sortedFor != (glg.Box.At.Y, glg.PerRow) && Clock.RealTime - sortedAt >= Interval)
            Sort();
    }
}
