namespace Tideward.UI;

/// <summary>
/// A camera that draws one layer into a texture for an effect of another camera, with that camera's lens.
/// The texture exists only while an effect <typeparamref name="T"/> runs beside that camera.
/// </summary>
public abstract class LayerCamera<T> : Component
    where T : Component
{
    public Camera? targetCamera;

    [Part(".")] protected Camera m_Camera = null!;

    protected RenderTexture? texture { get; private set; }

    private (int Width, int Height) TextureSize => (Screen.Width >> GetDownSample(), Screen.Height >> GetDownSample());

    /// <summary>Each step halves the texture along both axes.</summary>
    protected virtual int GetDownSample() => 0;

    protected virtual RenderFormat GetRTFormat() => RenderFormat.Full;

    protected virtual void SetCameraParams() { }

    protected virtual void SetLayerTexture(RenderTexture? layer) { }

    protected virtual void CreateRT()
    {
        texture ??= RenderTexture.Borrow(TextureSize.Width, TextureSize.Height, GetRTFormat());
        Show(texture);
    }

    protected virtual void DestoryRT()
    {
        texture?.GiveBack();
        texture = null;
        Show(null);
    }

    protected override void OnEnable() => m_Camera.Enabled = false;

    protected override void OnDisable() => DestoryRT();

    protected override void OnStep()
    {
        if (targetCamera is not { IsRunning: true, ShowsEffects: true } || targetCamera.Node.Get<T>() is not { IsRunning: true })
        {
            if (texture is not null)
                DestoryRT();
            return;
        }

        m_Camera.TakeLens(targetCamera);
        SetCameraParams();
        if (texture is not null && (texture.Width, texture.Height) != TextureSize)
            DestoryRT();
        if (texture is null)
            CreateRT();
    }

    private void Show(RenderTexture? layer)
    {
        m_Camera.Target = layer;
        m_Camera.Enabled = layer is not null;
        SetLayerTexture(layer);
    }
}
