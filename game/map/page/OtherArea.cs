namespace Tideward.Map;

/// <summary>The other area of a map as it is at this moment, on the button that leads there.</summary>
public sealed class OtherArea : Component
{
    /// <summary>Texture pixels for each unit of the page, so that the picture is sharp in a larger window too.</summary>
    private const float Sharpness = 2;

    private NavCameraController view = null!;
    private RenderTexture? texture;

    [Part("Picture")] private RawImage picture = null!;

    public void Attach(NavCameraController shown) => view = shown;

    protected override void OnStep()
    {
        if (!view.IsAlive())
            return;
        if (view.OtherLens.Target is null)
            Open(picture.Box.Rect.Size * Sharpness);
        var area = view.Area.Other;
        view.OtherLens.HalfHeight = MathF.Max(area.Height, area.Width / view.OtherLens.Aspect) / 2;
        view.OtherLens.Node.Position = new Vector3(area.Center.X, view.Node.Position.Y, area.Center.Y);
    }

    private void Open(Vector2 size)
    {
        texture ??= new RenderTexture((int)size.X, (int)size.Y);
        picture.Texture = view.OtherLens.Target = texture;
        view.OtherLens.Node.Active = true;
    }

    protected override void OnDestroy() => texture?.Unload();
}
