namespace Tideward.Features.Pilots;

/// <summary>A rope that sags between the sides of its box. It hangs from the box's upper corners.</summary>
public sealed class SignalRope : Graphic
{
    private const int Pieces = 48;
    private const float Feather = 1;

    public float sag = 22, thickness = 4.6f, rim = 2.2f;
    public Color edge = Color.Black;

    /// <summary>How far it hangs below the corners at this place of the screen.</summary>
    public float SagAt(float screenX) =>
        SagAtShare((Box.ScreenToLocal(new Vector2(screenX, 0)).X - Box.Rect.Min.X) / Box.Rect.Width);

    /// <summary>The same at this share of the way from the left.</summary>
    public float SagAtShare(float share) => 4 * sag * share * (1 - share);

    protected override void Build(UIMesh mesh, Rect rect)
    {
        Add(mesh, rect, thickness / 2 + rim, edge);
        Add(mesh, rect, thickness / 2, Color);
    }

    private void Add(UIMesh mesh, Rect rect, float half, Color color)
    {
        ReadOnlySpan<(float Y, Color Color)> lines =
            [(half + Feather, color with { A = 0 }), (half, color), (-half, color), (-half - Feather, color with { A = 0 })];
        var first = 0;
        for (var piece = 0; piece <= Pieces; piece++)
        {
            var share = (float)piece / Pieces;
            var at = new Vector2(rect.Min.X + share * rect.Width, rect.Max.Y - SagAtShare(share));
            for (var line = 0; line < lines.Length; line++)
            {
                var vertex = mesh.Add(new UIVertex(at + Vector2.UnitY * lines[line].Y, lines[line].Color, default));
                if (piece == 0 && line == 0)
                    first = vertex;
            }

            for (var line = 0; piece > 0 && line < lines.Length - 1; line++)
            {
                var here = first + piece * lines.Length + line;
                var before = here - lines.Length;
                mesh.AddTriangle(before, here, here + 1);
                mesh.AddTriangle(before, here + 1, before + 1);
            }
        }
    }
}
