/*
 * Measure sums the children's heights and keeps the greatest width, while Arrange walks down from
 * the content's top edge.
 */
namespace Tideward.Engine.UI;

/// <summary>Stacks its children from the top down.</summary>
public class Column : Layout
{
    /// <summary>Children take the column's width.</summary>
    public bool Stretch { get; set; }

    protected override void Resize(Box item, int count) => item.Size = item.Size with { X = Stretch ? Room.Width : item.Size.X };

    protected override Vector2 Measure(List<Box> boxes)
    {
        // Gaps lie only between children: three with a gap of 10 start at 20, and an empty list at
        // 0, not -10.
        var size = new Vector2(0, Gap * Math.Max(0, boxes.Count - 1));
        foreach (var box in boxes)
            size = new Vector2(MathF.Max(size.X, box.Size.X), size.Y + box.Size.Y);
        return size;
    }

    protected override void Arrange(List<Box> boxes, Rect content)
    {
        var top = content.Max.Y;
        foreach (var box in boxes)
        {
            Put(box, new Vector2(content.Min.X + (content.Width - box.Size.X) * Align.Shares().X, top));
            // Y grows upward, so the next child's top is lower.
            top -= box.Size.Y + Gap;
        }
    }
}
