namespace Tideward.Features.Recruiting;

/// <summary>A cable that sags across its box, and what hangs from it on its way from left to right.</summary>
public sealed class CableRide : Graphic
{
    private const int Pieces = 28;
    private const float Feather = 0.8f;

    /// <summary>How far the middle hangs.</summary>
    public float sag = 16;

    public float thickness = 4;

    /// <summary>The colour of the way that lies behind.</summary>
    public Color passed = Color.White;

    [Part] private Box load = null!;

    /// <summary>From 0 to 1.</summary>
    public float Progress
    {
        get;
        set
        {
            value = Math.Clamp(value, 0, 1);
            load.At = PointAt(Box.Rect, value) - Box.Rect.Center;
            Change(ref field, value);
        }
    }

    protected override void Build(UIMesh mesh, Rect rect)
    {
        ReadOnlySpan<float> edges = [thickness / 2 + Feather, thickness / 2, -thickness / 2, -thickness / 2 - Feather];
        for (var i = 0; i <= Pieces; i++)
        {
            var share = (float)i / Pieces;
            var color = share <= Progress ? passed : Color;
            for (var row = 0; row < edges.Length; row++)
                mesh.Add(
                    new(PointAt(rect, share) + Vector2.UnitY * edges[row], row is 0 or 3 ? color with { A = 0 } : color,
                        default));
            for (var row = 0; i > 0 && row < 3; row++)
            {
                var last = 4 * (i - 1) + row;
                mesh.AddTriangle(last, last + 4, last + 5);
                mesh.AddTriangle(last, last + 5, last + 1);
            }
        }
    }

    private Vector2 PointAt(Rect rect, float share) =>
        new(rect.X + rect.Width * share, rect.Center.Y - 4 * sag * share * (1 - share));
}
