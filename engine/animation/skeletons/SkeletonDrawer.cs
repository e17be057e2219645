namespace Tideward.Engine.Animation;

/// <summary>
/// Draws the <see cref="Animation.Skeleton"/> beside it. Its colours travel in the vertices, so a flash costs no draw.
/// </summary>
public sealed class SkeletonDrawer : Drawer
{
    /// <summary>Shown in place of a figure whose rig could not be loaded.</summary>
    private static readonly Color StandIn = new(1, 0, 1);

    private Skeleton? skeleton;

    /// <summary>Multiplies the picture, as the skeleton's own tint does.</summary>
    public Color Color { get; set; } = Color.White;

    /// <summary>Added to the picture; its alpha is its strength.</summary>
    public Color AddedColor { get; set; }

    /// <summary>Moves the picture in the world and leaves the bones where they are.</summary>
    public Vector3 Offset { get; set; }

    public override Bounds Bounds
    {
        get
        {
            Bounds? all = null;
            foreach (var slot in Slots)
            {
                if (slot.Attachment is { Sprite: not null })
                    all = all?.Including(slot.Bounds) ?? slot.Bounds;
            }

            return all ?? base.Bounds;
        }
    }

    internal AfterImages? AfterImages { get; set; }

    private ReadOnlySpan<Slot> Slots => skeleton is null ? [] : skeleton.Slots;

    protected internal override void Draw(Batcher batcher)
    {
        if (skeleton?.Rig is null)
        {
            batcher.Use(null);
            batcher.Quad(Node.Position - Vector3.UnitX, 2 * Vector3.UnitX, 3 * Vector3.UnitY, new Rect(0, 0, 1, 1), StandIn);
            return;
        }

        AfterImages?.Draw(batcher, Material);
        var color = Color * skeleton.Tint;
        if (color.A <= 0)
            return;

        Rgba tint = color;
        Rgba added = AddedColor;
        foreach (var slot in Slots)
        {
            if (slot.Place() is { } piece)
            {
                batcher.Use(piece.Sprite.Texture, Material, Values);
                var own = slot.Alpha < 1 ? color.WithAlpha(color.A * slot.Alpha) : tint;
                batcher.Quad(piece.Corner + Offset, piece.Across, piece.Up, piece.Sprite.Uv, own, added);
            }
        }
    }

    protected override void OnCreate() => skeleton = Node.Get<Skeleton>();
}
