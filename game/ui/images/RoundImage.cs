namespace Tideward.UI;

/// <summary>A round piece of a sprite. By default it frames the face of a pilot's bust.</summary>
public sealed class RoundImage : Image
{
    private const int Corners = 40;

    /// <summary>The edge fades over this width; a bare polygon would show its pixels.</summary>
    private const float Feather = 0.9f;

    /// <summary>The middle of the cut, in shares of the sprite from its bottom left.</summary>
    public Vector2 focus = new(0.51f, 0.62f);

    /// <summary>The width of the cut, as a share of the sprite's.</summary>
    public float span = 0.6f;

    public float Zoom { get; set => Change(ref field, value); } = 1;

    protected override void Build(UIMesh mesh, Rect rect)
    {
        if (Sprite is not { Uv: var uv, Size: var size })
            return;
        var reach = new Vector2(1, size.X / size.Y) * span / 2 / Zoom;
        UIVertex VertexAt(Vector2 way, Color color) =>
            new(rect.Center + way * rect.Size / 2, color, uv.Min + uv.Size * (focus + way * reach));

        var halfFeather = Feather / MathF.Max(rect.Width, Feather);
        mesh.Add(VertexAt(Vector2.Zero, Color));
        for (var i = 0; i < Corners; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / Corners);
            mesh.Add(VertexAt(new Vector2(sin, cos) * (1 - halfFeather), Color));
            mesh.Add(VertexAt(new Vector2(sin, cos) * (1 + halfFeather), Color with { A = 0 }));

            var (inner, next) = (1 + 2 * i, 1 + 2 * ((i + 1) % Corners));
            mesh.AddTriangle(0, inner, next);
            mesh.AddTriangle(inner, inner + 1, next + 1);
            mesh.AddTriangle(inner, next + 1, next);
        }
    }
}
