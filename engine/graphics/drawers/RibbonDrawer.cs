namespace Tideward.Engine.Graphics;

/// <summary>What lines and trails share: a band through points that always faces the camera.</summary>
public abstract class RibbonDrawer : Drawer
{
    // A sharp bend would otherwise throw its corner far out.
    private const float LongestCorner = 2;

    /// <summary>Laid along the band from its first point. Without one the band shows the material's texture.</summary>
    public Sprite? Sprite { get; set; }

    /// <summary>The length after which the picture starts again; 0 stretches it over the whole band.</summary>
    public float TileLength { get; set; }

    /// <summary>Moves tiles along the band, in tiles.</summary>
    public float TileOffset { get; set; }

    public float Width { get; set; } = 0.1f;

    /// <summary>The width at the last point as a share of <see cref="Width"/>.</summary>
    public float Taper { get; set; } = 1;

    public Color StartColor { get; set; } = Color.White;
    public Color EndColor { get; set; } = Color.White;

    /// <summary>Takes the place of the two colours. It is read at the points and blended between them.</summary>
    public Gradient? Gradient { get; set; }

    public override Bounds Bounds
    {
        get
        {
            var points = WorldPoints();
            var bounds = new Bounds(points.IsEmpty ? Node.Position : points[0], Vector3.Zero);
            foreach (var point in points)
                bounds = bounds.Including(point);

            return bounds with { Size = bounds.Size + new Vector3(Width) };
        }
    }

    protected internal override void Draw(Batcher batcher)
    {
        var points = WorldPoints();
        var length = 0f;
        for (var i = 1; i < points.Length; i++)
            length += Vector3.Distance(points[i - 1], points[i]);

        if (length <= 0)
            return;

        batcher.Use(Sprite?.Texture, Material, Values);
        var view = batcher.Camera?.Node.Forward ?? Vector3.UnitZ;
        var travelled = 0f;
        var before = RibAt(points, 0, view, travelled, length);
        for (var i = 1; i < points.Length; i++)
        {
            travelled += Vector3.Distance(points[i - 1], points[i]);
            var rib = RibAt(points, i, view, travelled, length);
            DrawStretch(batcher, before, rib);
            before = rib;
        }
    }

    /// <summary>The points of the band in world space, valid until the next call.</summary>
    protected abstract ReadOnlySpan<Vector3> WorldPoints();

    private Rib RibAt(ReadOnlySpan<Vector3> points, int index, Vector3 view, float travelled, float length)
    {
        var last = points.Length - 1;
        var closed = last > 1 && points[0] == points[last];
        var previous = points[index > 0 ? index - 1 : closed ? last - 1 : 0];
        var next = points[index < last ? index + 1 : closed ? 1 : last];
        var sideBefore = Vector3.Cross(view, points[index] - previous).Normalized();
        var sideAfter = Vector3.Cross(view, next - points[index]).Normalized();
        var side = (sideBefore + sideAfter).Normalized();
        var corner = 1 / MathF.Max(1 / LongestCorner, MathF.Max(Vector3.Dot(side, sideBefore), Vector3.Dot(side, sideAfter)));

        var share = travelled / length;
        return new Rib(
            points[index],
            side * (corner * Width * float.Lerp(1, Taper, share) / 2),
            Gradient?.At(share) ?? Color.Lerp(StartColor, EndColor, share),
            TileLength > 0 ? travelled / TileLength - TileOffset : share);
    }

    // Cut where a tile ends, since a sprite in an atlas cannot repeat by itself.
    private void DrawStretch(Batcher batcher, Rib from, Rib to)
    {
        var uv = Sprite?.Uv ?? new Rect(0, 0, 1, 1);
        var start = from;
        for (var tile = MathF.Floor(from.Tiles); tile < to.Tiles; tile++)
        {
            var end = tile + 1 < to.Tiles ? from.Towards(to, (tile + 1 - from.Tiles) / (to.Tiles - from.Tiles)) : to;
            var startU = uv.X + uv.Width * (start.Tiles - tile);
            var endU = uv.X + uv.Width * (end.Tiles - tile);
            var quad = batcher.Quads(1);
            quad[0] = new Vertex(start.Middle - start.Side, new(startU, uv.Y), start.Color);
            quad[1] = new Vertex(start.Middle + start.Side, new(startU, uv.Y + uv.Height), start.Color);
            quad[2] = new Vertex(end.Middle + end.Side, new(endU, uv.Y + uv.Height), end.Color);
            quad[3] = new Vertex(end.Middle - end.Side, new(endU, uv.Y), end.Color);
            start = end;
        }
    }

    /// <summary>A cut across the band.</summary>
    private readonly record struct Rib(Vector3 Middle, Vector3 Side, Color Color, float Tiles)
    {
        public Rib Towards(Rib next, float share) => new(
            Vector3.Lerp(Middle, next.Middle, share),
            Vector3.Lerp(Side, next.Side, share),
            Color.Lerp(Color, next.Color, share),
            float.Lerp(Tiles, next.Tiles, share));
    }
}
