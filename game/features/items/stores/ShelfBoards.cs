namespace Tideward.Features.Items;

/// <summary>Puts a board below each line of a list, and empty boards where the list ends. Lies behind the list.</summary>
public sealed class ShelfBoards : Component
{
    public LoopList list = null!;

    [Part(".")] private Box box = null!;

    private float Pitch => list.cell!.Get<Box>()!.Size.Y + list.spacing.Y;

    /// <summary>A line more than the window shows, moved by less than a line.</summary>
    protected override void OnLateStep()
    {
        var view = Node.Parent!.Get<Box>()!.Rect.Size;
        box.Size = box.Size with { Y = (MathF.Ceiling(view.Y / Pitch) + 2) * Pitch };
        box.At = box.At with { Y = list.Box.At.Y % Pitch + Pitch - list.edge.Y };
    }
}
