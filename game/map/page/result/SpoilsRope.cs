namespace Tideward.Map;

/// <summary>The route as a rope. It sags from the number of one battle to that of the next, and runs on to both edges.</summary>
public sealed class SpoilsRope : Graphic
{
    /// <summary>For each unit of its length.</summary>
    private const float Sag = 0.035f;

    private const float Thickness = 16, TileLength = 24, NumberRadius = 20;

    private readonly List<Box> numbers = [];
    private readonly List<Vector2> knots = [];

    public Sprite? Sprite { get; set; }

    protected override Texture? MainTexture => Sprite?.Texture;

    /// <param name="along">The discs that it leads past, from the left.</param>
    public void Hang(IEnumerable<Box> along)
    {
        numbers.Clear();
        numbers.AddRange(along);
        knots.Clear();
        knots.AddRange(numbers.Select(_ => Vector2.Zero));
        MarkDirty();
    }

    // The cards are laid out after this frame's steps, and dragged sideways.
    protected override void OnLateStep()
    {
        for (var i = 0; i < numbers.Count; i++)
        {
            var place = Box.ScreenToLocal(numbers[i].ScreenRect.Center);
            if (place == knots[i])
                continue;
            knots[i] = place;
            MarkDirty();
        }
    }

    protected override void Build(UIMesh mesh, Rect rect)
    {
        if (knots.Count == 0 || Sprite is null)
            return;
        var side = Vector2.UnitX * NumberRadius;
        var from = new Vector2(rect.X, knots[0].Y);
        foreach (var knot in knots)
        {
            Span(mesh, rect, from, knot - side);
            from = knot + side;
        }

        Span(mesh, rect, from, new Vector2(rect.XMax, from.Y));
    }

    private void Span(UIMesh mesh, Rect rect, Vector2 from, Vector2 to)
    {
        var tiles = MathF.Ceiling((to.X - from.X) / TileLength);
        for (var tile = 0; tile < tiles; tile++)
        {
            // What is dragged beyond an edge ends there, in the midst of a tile.
            var start = MathF.Max(tile, ShareAt(rect.X) * tiles);
            var end = MathF.Min(tile + 1, ShareAt(rect.XMax) * tiles);
            if (start < end)
                mesh.AddPolygon([At(tile, start, 1), At(tile, end, 1), At(tile, end, -1), At(tile, start, -1)]);
        }

        float ShareAt(float x) => (x - from.X) / (to.X - from.X);

        // The edges of two tiles meet, as both stand square to the rope there.
        UIVertex At(int tile, float place, int side)
        {
            var (share, way, uv) = (place / tiles, to - from, Sprite!.Uv);
            var sag = 4 * Sag * way.X;
            var middle = from + way * share - Vector2.UnitY * (sag * share * (1 - share));
            var heading = (way - Vector2.UnitY * (sag * (1 - 2 * share))).Normalized();
            return new(
                middle + new Vector2(-heading.Y, heading.X) * (side * Thickness / 2),
                Color,
                new Vector2(uv.X + uv.Width * (place - tile), side > 0 ? uv.YMax : uv.Y));
        }
    }
}
