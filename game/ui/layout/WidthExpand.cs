namespace Tideward.UI;

/// <summary>Sizes a box after the box of its content.</summary>
public sealed class WidthExpand : Component
{
    public Box target = null!, rect = null!;

    /// <summary>The width of content that needs no growing.</summary>
    public float x;

    public anchorType type;

    public enum anchorType
    {
        left,
        right,
        leftTop,
        normalExpand,
    }

    public void Expand()
    {
        target.LayOut();
        var growth = MathF.Max(0, target.Width - x);
        if (type == anchorType.normalExpand)
            rect.Size = target.Rect.Size;
        else if (type == anchorType.leftTop)
            rect.SetOffsets(rect.LowerOffset with { Y = -target.Height }, new Vector2(growth, 0));
        else if (type == anchorType.left)
            rect.SetOffsets(rect.LowerOffset, rect.UpperOffset with { X = growth });
        else
            rect.SetOffsets(rect.LowerOffset with { X = -growth }, rect.UpperOffset);
    }

    protected override void OnEnable() => Expand();

    // In a new view the content may start after this component.
    protected override void OnStart() => Expand();
}
