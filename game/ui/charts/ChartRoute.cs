/*
 * Draws a curved band with dots on it through a list of stops, as one mesh with one texture. Show
 * copies the stops, and Build goes leg by leg, adding the band before the dots that lie on it.
 * Both get their places from PointAt, so they follow the same curve.
 */
namespace Tideward.UI;

/// <summary>The dotted way through the stops of a chart: in the signal colour as far as the fleet has come.</summary>
public sealed class ChartRoute : Graphic
{
    private const float BandWidth = 9;
    private const float DotSize = 6.5f;
    private const float DotSpacing = 13;

    private static readonly Color Band = Palette.Ink.WithAlpha(0.3f);
    private static readonly Color Behind = Palette.Coral;
    private static readonly Color Ahead = Color.FromHex(0x6B7590);

    [Stored] private Sprite dot = null!;

    private Vector2[] stops = [];
    private float travelled;

    /// <summary>The number of legs that lie behind; it may end in the middle of one.</summary>
    public float Travelled
    {
        get => travelled;
        set => Change(ref travelled, value);
    }

    protected override Texture? MainTexture => dot.Texture;

    public void Show(IEnumerable<Vector2> places)
    {
        stops = [.. places];
        MarkDirty();
    }

    protected override void Build(UIMesh mesh, Rect rect)
    {
        for (var leg = 0; leg < stops.Length - 1; leg++)
        {
            // Measured straight from stop to stop, so dots spread where the curve bends. Two equal
            // stops give 0 steps, and nothing divides by zero.
            var steps = MathF.Ceiling(Vector2.Distance(stops[leg], stops[leg + 1]) / DotSpacing);
            for (var step = 0; step < steps; step++)
            {
                var (from, to) = (step / steps, (step + 1) / steps);
                mesh.AddPolygon([Edge(leg, from, -1), Edge(leg, to, -1), Edge(leg, to, 1), Edge(leg, from, 1)]);
            }

            for (var step = 0; step < steps; step++)
            {
                var corner = PointAt(leg, step / steps) - new Vector2(DotSize / 2);
                // With travelled at 1.5 and ten steps in leg 1, its dots 0 to 4 are behind; dot 5,
                // at exactly 1.5, is ahead.
                var color = leg + step / steps < travelled ? Behind : Ahead;
                mesh.AddQuad(new Rect(corner.X, corner.Y, DotSize, DotSize), dot.Uv, color);
            }
        }
    }

    private UIVertex Edge(int leg, float share, int side)
    {
        // At the ends of a leg one sample lies just outside 0 to 1, where the polynomial still has
        // a value.
        var heading = (PointAt(leg, share + 0.01f) - PointAt(leg, share - 0.01f)).Normalized();
        return new(PointAt(leg, share) + new Vector2(-heading.Y, heading.X) * side * BandWidth / 2, Band, dot.Uv.Center);
    }

    /// <summary>On a Catmull-Rom spline, which passes through every stop.</summary>
    private Vector2 PointAt(int leg, float t)
    {
        // The first and last legs lack a neighbour, so their own end stop is used twice. t = 0
        // gives b, t = 1 gives c.
        var a = stops[Math.Max(leg - 1, 0)];
        var b = stops[leg];
        var c = stops[leg + 1];
        var d = stops[Math.Min(leg + 2, stops.Length - 1)];
        return b + (c - a + (2 * a - 5 * b + 4 * c - d + (3 * b - a - 3 * c + d) * t) * t) * t / 2;
    }
}
