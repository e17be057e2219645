namespace Tideward.UI;

/// <summary>A frame whose taller picture slides as the frame scrolls past, so that all of it is seen on the way.</summary>
public sealed class ScrollBanner : Element
{
    public Box? parentMask;
    public Box content = null!;

    private Vector2 basePosition;

    protected override void OnStart() => basePosition = content.At;

    protected override void OnStep()
    {
        if (parentMask?.ScreenRect is not { IsEmpty: false } mask)
            return;
        var way = (mask.YMax - Box.ScreenRect.Y) / mask.Height;
        content.At = basePosition + new Vector2(0, (content.Height - Box.Height) * way);
    }
}
