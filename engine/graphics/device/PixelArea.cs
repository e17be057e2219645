namespace Tideward.Engine.Graphics;

/// <summary>A rectangle of whole pixels in a window or render texture, counted from the bottom left.</summary>
public readonly record struct PixelArea(int X, int Y, int Width, int Height)
{
    public float Aspect => (float)Width / Height;

    /// <summary>All of a render texture, or of the window when there is none.</summary>
    public static PixelArea Whole(RenderTexture? target) =>
        target is null ? new(0, 0, Screen.Width, Screen.Height) : new(0, 0, target.Width, target.Height);
}
