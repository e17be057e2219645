namespace Tideward.Media;

/// <summary>
/// Draws what bends the picture of another camera: all that lies on the layer "Distortion". Its red shifts what is seen there
/// sideways, its green up or down, and a middle grey leaves it.
/// </summary>
public sealed class DistortionCamera : LayerCamera<ScreenDistortion>
{
    protected override int GetDownSample() => 1;

    protected override void SetCameraParams() => (m_Camera.Clears, m_Camera.Background) = (true, new Color(0.5f, 0.5f, 0.5f));

    protected override void SetLayerTexture(RenderTexture? layer) => targetCamera?.Node.Get<ScreenDistortion>()?.Offsets = layer;
}

/// <summary>Bends the picture of the camera beside it as its <see cref="DistortionCamera"/> says.</summary>
public sealed class ScreenDistortion : Component
{
    private static readonly ShaderName OffsetPicture = "_Offsets", Strength = "_Strength";

    /// <summary>The longest shift, in shares of the picture.</summary>
    public float strength = 0.05f;

    [Part(".")] private Camera ownCamera = null!;

    internal RenderTexture? Offsets { get; set; }

    protected override void OnEnable() => ownCamera.AfterDraw += Bend;

    protected override void OnDisable() => ownCamera.AfterDraw -= Bend;

    private void Bend(Camera seen)
    {
        if (Offsets is null || !LocalStorage.Shows(LocalStorage.warp))
            return;
        var picture = RenderTexture.Borrow(seen.PixelWidth, seen.PixelHeight);
        seen.CopyPicture(picture);
        var bent = Assets.Load<Material>("BentPicture")!;
        bent.Values.Set(OffsetPicture, Offsets);
        bent.Values.Set(Strength, strength);
        Batcher.Shared.Blit(picture, seen.Target, bent);
        picture.GiveBack();
    }
}
