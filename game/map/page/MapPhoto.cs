/*
 * Draws a small picture of the current map as two meshes. Show takes the plan from the running
 * NavController, loads the ground tiles and hands the walked way and the meetings to the
 * MapPhotoWay part. Build then lays out tiles and walls, while the way's own Build adds strips and
 * dots. Both work from what Show has stored, so Show has to come first; without a plan the map
 * draws nothing.
 */
namespace Tideward.Map;

/// <summary>A map in small, with the way that was walked on it and the places of its battles.</summary>
public sealed class MapPhoto : Graphic
{
    /// <summary>At this small size, a tile would take on the colours of its neighbours in the atlas.</summary>
    private const float UvMargin = 0.08f;

    private static readonly Color Walls = Color.FromHex(0x8C7B6B);

    private readonly Sprite[] tiles = new Sprite[16];
    private MapPlan? plan;

    [Part] private MapPhotoWay way = null!;

    /// <summary>
    /// The mesh takes one texture, so all sixteen tiles must lie in the atlas of tile 0. It is null
    /// until Show has loaded them.
    /// </summary>
    protected override Texture? MainTexture => tiles[0]?.Texture;

    public void Show()
    {
        var checker = NavController.instance?.prefabChecker;
        plan = checker?.Plan;
        // The number in the name is the sum of the land bits in Build, in two digits: 5 loads the
        // tile that ends in _05.
        for (var corners = 0; checker is not null && corners < tiles.Length; corners++)
            tiles[corners] = Game.Load<Sprite>($"tile_{checker.ground}_{corners:00}")!;
        way.Show(plan, NavController.navSceneData?.walkedWay ?? [], NavController.navSceneData?.meetings ?? []);
        MarkDirty();
    }

    protected override void Build(UIMesh mesh, Rect rect)
    {
        if (plan is null)
            return;
        var cell = new Vector2(rect.Width / plan.Width, rect.Height / plan.Height);
        for (var row = 0; row < plan.Height; row++)
        {
            for (var column = 0; column < plan.Width; column++)
            {
                // A tile depends on the four plan places around it, with one bit for each that
                // isn't Edge. If only the two of this row are land, 4 + 8 gives tile 12; all four
                // give 15.
                var land = Land(column - 1, row - 1, 1) | Land(column, row - 1, 2)
                    | Land(column, row, 4) | Land(column - 1, row, 8);
                // Row 0 lies at the YMax edge: with 10 rows in a height of 100 it starts at YMax -
                // 10, the last at YMax - 100.
                var corner = new Vector2(rect.X + column * cell.X, rect.YMax - (row + 1) * cell.Y);
                var uv = tiles[land].Uv;
                uv = Rect.Between(uv.Min + uv.Size * UvMargin, uv.Max - uv.Size * UvMargin);
                mesh.AddQuad(new Rect(corner.X, corner.Y, cell.X, cell.Y), uv, Color);
            }
        }

        foreach (var (area, sign) in plan.Obstructions())
        {
            if (sign != MapPlan.Wall)
                continue;
            // One unit of an area counts as one cell here, measured from the corner of the plan's
            // own area.
            var at = rect.Min + (area.Min - plan.Area.Min) * cell;
            // A texture area of size 0, in the middle of the tile with land on all sides, gives
            // the wall one flat colour.
            mesh.AddQuad(new Rect(at.X, at.Y, area.Width * cell.X, area.Height * cell.Y),
                new Rect(tiles[15].Uv.Center.X, tiles[15].Uv.Center.Y, 0, 0), Walls);
        }

        int Land(int column, int row, int bit) => plan[(column, row)] != MapPlan.Edge ? bit : 0;
    }
}

/// <summary>The way on a <see cref="MapPhoto"/>.</summary>
public sealed class MapPhotoWay : Graphic
{
    private const float Width = 3, DotRadius = 7;
    private const int DotSides = 14;

    private static readonly Color Ink = Color.FromHex(0x1A2138), Red = Color.FromHex(0xFF5B45), Gold = Color.FromHex(0xFFC145);

    private Vector2[] points = [], dots = [];

    /// <param name="walked">Pairs of x and z, as the map's save has them.</param>
    public void Show(MapPlan? plan, List<float> walked, List<float> meetings)
    {
        if (plan is null)
            return;
        points = Shares(walked);
        dots = Shares(meetings);
        MarkDirty();

        // Turns each pair into a share of the plan's area, so that Build can fit it to any rect:
        // in an area of 20 by 10 from (0, 0), the pair 5, 5 becomes (0.25, 0.5). The lists need an
        // even count, as a single number at the end has no pair[1] and throws.
        Vector2[] Shares(List<float> pairs) =>
            [.. pairs.Chunk(2).Select(pair => (new Vector2(pair[0], pair[1]) - plan.Area.Min) / plan.Area.Size)];
    }

    protected override void Build(UIMesh mesh, Rect rect)
    {
        for (var i = 1; i < points.Length; i++)
        {
            Vector2 from = rect.Min + points[i - 1] * rect.Size, to = rect.Min + points[i] * rect.Size;
            // Half the width, then turned by a quarter: a leg along x has (1.5, 0), then (0, 1.5),
            // which makes a strip 3 high.
            var side = (to - from).Normalized() * Width / 2;
            side = new Vector2(-side.Y, side.X);
            if (side != Vector2.Zero)
                mesh.AddPolygon([Point(from - side, Red), Point(to - side, Red), Point(to + side, Red), Point(from + side, Red)]);
        }

        foreach (var dot in dots)
        {
            // The gold disc comes second and is 2 smaller, which leaves a rim of ink.
            AddDisc(mesh, rect.Min + dot * rect.Size, DotRadius, Ink);
            AddDisc(mesh, rect.Min + dot * rect.Size, DotRadius - 2, Gold);
        }
    }

    private static UIVertex Point(Vector2 at, Color color) => new(at, color, default);

    private static void AddDisc(UIMesh mesh, Vector2 middle, float radius, Color color)
    {
        var rim = new UIVertex[DotSides];
        for (var i = 0; i < DotSides; i++)
        {
            // The corners are about 25.7 degrees apart. The loop stops before DotSides, whose
            // corner would repeat the first.
            var (sine, cosine) = MathF.SinCos(MathF.Tau * i / DotSides);
            rim[i] = Point(middle + new Vector2(cosine, sine) * radius, color);
        }

        mesh.AddPolygon(rim);
    }
}
