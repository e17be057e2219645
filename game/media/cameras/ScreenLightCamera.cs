namespace Tideward.Media;

/// <summary>
/// Draws the lamps of another camera's picture, which lie on the layer "ScreenLight", into a texture that any shader can read:
/// its red says how bright it is there.
/// </summary>
public sealed class ScreenLightCamera : LayerCamera<ScreenLight>
{
    private static readonly ShaderName ScreenLightTex = "_ScreenLightTex", IsLit = "ENABLE_SCREENLIGHT";

    protected override int GetDownSample() => 1;

    protected override RenderFormat GetRTFormat() => RenderFormat.OneChannel;

    protected override void SetCameraParams()
    {
        m_Camera.Clears = true;
        m_Camera.Background = new Color(targetCamera!.Node.Get<ScreenLight>()!.backgroundLight, 0, 0);
    }

    protected override void SetLayerTexture(RenderTexture? layer)
    {
        ShaderValues.Global.SetKeyword(IsLit, layer is not null);
        ShaderValues.Global.Set(ScreenLightTex, layer);
    }
}

/// <summary>Darkens what its camera has drawn where the lamps of a <see cref="ScreenLightCamera"/> don't reach.</summary>
public sealed class ScreenLight : Component
{
    /// <summary>How much is seen without a lamp, from 0 to 1.</summary>
    public float backgroundLight = 0.4f;

    [Part(".")] private Camera ownCamera = null!;

    protected override void OnEnable() => ownCamera.AfterDraw += Darken;

    protected override void OnDisable() => ownCamera.AfterDraw -= Darken;

    private static void Darken(Camera seen) =>
        Batcher.Shared.Blit(Texture.White, seen.Target, Assets.Load<Material>("LampLight"), area: seen.Area);
}
