namespace Tideward.Features.Recruiting;

/// <summary>
/// Covers its box except for a round opening in the middle of its node. A ring has to hide the edge of the opening.
/// </summary>
public sealed class SonarShade : Graphic
{
    private const int Corners = 72;

    public float Radius { get; set => Change(ref field, value); } = 200;

    protected override void Build(UIMesh mesh, Rect rect)
    {
        // Beyond every corner of the box, so that one row of wedges fills it.
        var far = rect.Size.Length();
        for (var i = 0; i <= Corners; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / Corners);
            var way = new Vector2(cos, sin);
            mesh.Add(new(way * Radius, Color, default));
            mesh.Add(new(way * far, Color, default));
            if (i == 0)
                continue;
            mesh.AddTriangle(2 * i - 2, 2 * i - 1, 2 * i + 1);
            mesh.AddTriangle(2 * i - 2, 2 * i + 1, 2 * i);
        }
    }
}
