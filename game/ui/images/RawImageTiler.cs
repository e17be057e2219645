namespace Tideward.UI;

/// <summary>Repeats the texture of the raw image beside it at a fixed scale, whatever the size of the box.</summary>
public class RawImageTiler : Element
{
    /// <summary>Units for a pixel of the texture.</summary>
    public Vector2 scale = Vector2.One;

    /// <summary>The point of the box, as shares of it, that keeps its place in the texture.</summary>
    public Vector2 lockPoint;

    [Part(".")] private RawImage rawImage = null!;

    private Vector2? tiledFor;

    protected virtual Vector2 Density => Vector2.One / scale;

    public void Resizer() => Resize(Vector2.Zero);

    public void ResizerWithLockPoint() => Resize(lockPoint);

    protected override void OnLateStep()
    {
        if (tiledFor != Box.Rect.Size)
            ResizerWithLockPoint();
    }

    private void Resize(Vector2 fixedPoint)
    {
        if (rawImage.Texture is not { } texture)
            return;
        tiledFor = Box.Rect.Size;
        var size = Box.Rect.Size * Density / new Vector2(texture.Width, texture.Height);
        var corner = rawImage.Uv.Min - (size - rawImage.Uv.Size) * fixedPoint;
        rawImage.Uv = Rect.Between(corner, corner + size);
    }
}

/// <summary>The same in every frame. Its scale counts repeats, and the texture lies turned by half a turn.</summary>
public sealed class TileRawImage : RawImageTiler
{
    protected override Vector2 Density => -scale;

    protected override void OnLateStep() => Resizer();
}
