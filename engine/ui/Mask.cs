namespace Tideward.Engine.UI;

/// <summary>Cuts what its node's descendants draw to its box, and keeps the pointer from what is cut away.</summary>
public sealed class Mask : Element
{
    /// <summary>How far the opening reaches past the box, so that rims and shadows at the edge survive.</summary>
    public Vector2 Margin { get; set; }

    internal Rect Opening(Rect rect) => Rect.Between(rect.Min - Margin, rect.Max + Margin);
}
