namespace Tideward.Engine.UI;

/// <summary>Cuts what its node's descendants draw to its box, and keeps the pointer from what is cut away.</summary>
public sealed class Mask : Element
{
    private static readonly ShaderName ClipRect = "_ClipRect", PixelsPerUnit = "_PixelsPerUnit";

    /// <summary>How far the opening reaches past the box, so that rims and shadows at the edge survive.</summary>
    public Vector2 Margin { get; set; }

    /// <summary>
    /// For the graphics below that have none of their own. Its shader is given the opening's corners in pixels as _ClipRect,
    /// and the canvas's _PixelsPerUnit.
    /// </summary>
    public Material? Material { get; set; }

    internal ShaderValues Values => field ??= new ShaderValues();

    internal Rect Opening(Rect rect) => Rect.Between(rect.Min - Margin, rect.Max + Margin);

    internal void TellShader(Rect opening, float pixelsPerUnit)
    {
        Values.Set(ClipRect, new Vector4(opening.X, opening.Y, opening.XMax, opening.YMax));
        Values.Set(PixelsPerUnit, pixelsPerUnit);
    }
}
