namespace Tideward.UI;

/// <summary>A round cut from a sprite. As it comes, it frames the face of a pilot's bust.</summary>
public sealed class RoundImage : Image
{
    private const int Corners = 40;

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
        Span<UIVertex> rim = stackalloc UIVertex[Corners];
        for (var i = 0; i < Corners; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / Corners);
            var outwards = new Vector2(sin, cos);
            rim[i] = new UIVertex(rect.Center + outwards * rect.Size / 2, Color, uv.Min + uv.Size * (focus + outwards * reach));
        }
        mesh.AddPolygon(rim);
    }
}
