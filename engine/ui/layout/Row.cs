/*
 * Children get their sizes in Resize before Measure adds up the widths, and Arrange then starts at
 * the left edge of the content, which the base class has already aligned.
 */
namespace Tideward.Engine.UI;

/// <summary>Lines its children up from left to right.</summary>
public class Row : Layout
{
    /// <summary>Children take the row's height.</summary>
    public bool Stretch { get; set; }

    /// <summary>Children share the row's width equally.</summary>
    public bool Share { get; set; }

    /// <summary>
    /// Gaps lie only between children: a width of 320 with a gap of 10 gives three of them 330 / 3
    /// - 10 = 100 each.
    /// </summary>
    protected override void Resize(Box item, int count) =>
        item.Size = new Vector2(Share ? (Room.Width + Gap) / count - Gap : item.Size.X, Stretch ? Room.Height : item.Size.Y);

    protected override Vector2 Measure(List<Box> boxes)
    {
        var size = new Vector2(Gap * Math.Max(0, boxes.Count - 1), 0);
        foreach (var box in boxes)
            size = new Vector2(size.X + box.Size.X, MathF.Max(size.Y, box.Size.Y));
        return size;
    }

    protected override void Arrange(List<Box> boxes, Rect content)
    {
        var left = content.Min.X;
        foreach (var box in boxes)
        {
            // A vertical share of 1 lines up the tops, 0 the bottoms.
            Put(box, new Vector2(left, content.Max.Y - (content.Height - box.Size.Y) * (1 - Align.Shares().Y)));
            left += box.Size.X + Gap;
        }
    }
}
