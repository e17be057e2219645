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
        var tiles = (int)MathF.Ceiling((to.X - from.X) / TileLength);
        for (var tile = 0; tile < tiles; tile++)
        {
            Vector2 start = At(tile), end = At(tile + 1);
            if (start.X < rect.X || end.X > rect.XMax)
                continue;
            var way = (end - start).Normalized() * Thickness / 2;
            var (across, uv) = (new Vector2(-way.Y, way.X), Sprite!.Uv);
            mesh.AddPolygon(
            [
                new(start + across, Color, new Vector2(uv.X, uv.YMax)),
                new(end + across, Color, uv.Max),
                new(end - across, Color, new Vector2(uv.XMax, uv.Y)),
                new(start - across, Color, uv.Min),
            ]);
        }

        Vector2 At(int tile)
        {
            var share = (float)tile / tiles;
            return Vector2.Lerp(from, to, share) - Vector2.UnitY * (4 * Sag * (to.X - from.X) * share * (1 - share));
        }
    }
}
