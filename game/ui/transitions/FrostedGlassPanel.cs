namespace Tideward.UI;

/// <summary>Shows what lies behind its layer, blurred; it is clear while the player has the frosted glass switched off.</summary>
public sealed class FrostedGlassPanel : RawImage
{
    public FrostedGlassPanel() => Hittable = false;

    public void RefreshBackground()
    {
        Texture = Box.Canvas?.ViewCamera?.Node.Get<CameraBlurGrab>()?.Picture;
        Hidden = Texture is null;
        var area = Box.ScreenRect;
        Uv = Rect.Between(area.Min / Screen.Size, area.Max / Screen.Size);
    }

    protected override void OnLateStep() => RefreshBackground();
}
