namespace Tideward.Engine.UI;

/// <summary>Sets its children in rows of equal cells.</summary>
public class Grid : Layout
{
    public Vector2 Cell { get; set; } = new(76);

    /// <summary>Cells in a row; 0 takes as many as fit.</summary>
    public int Columns { get; set; }

    /// <summary>The cells of a row as it is laid out now.</summary>
    public int PerRow => Columns > 0 ? Columns : Math.Max(1, (int)((Room.Width + Gap + 0.01f) / Pitch.X));

    private Vector2 Pitch => Cell + new Vector2(Gap);

    protected override void Resize(Box item, int count) => item.Size = Cell;

    protected override Vector2 Measure(List<Box> boxes)
    {
        var cells = new Vector2(Math.Min(PerRow, boxes.Count), (boxes.Count + PerRow - 1) / PerRow);
        return Vector2.Max(Vector2.Zero, cells * Pitch - new Vector2(Gap));
    }

    protected override void Arrange(List<Box> boxes, Rect content)
    {
        var perRow = PerRow;
        for (var i = 0; i < boxes.Count; i++)
            Put(boxes[i], new Vector2(content.Min.X + i % perRow * Pitch.X, content.Max.Y - i / perRow * Pitch.Y));
    }
}
