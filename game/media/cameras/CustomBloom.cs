namespace Tideward.Media;

/// <summary>Lets light spill from what the camera beside it sees on the layer "Glowing", and from nothing else.</summary>
public sealed class CustomBloom : Component
{
    public static readonly int GlowingLayer = Layers.Named("Glowing");

    /// <summary>How many times smaller than the picture the light is drawn, and how far it spreads.</summary>
    private const int Shrink = 4, BlurRounds = 3;

    private static readonly Material Light = Material.Default.Copy();

    [Part(".")] private Camera ownCamera = null!;
    private Camera mask = null!;

    static CustomBloom()
    {
        Light.Blend = Blend.Additive;
        World.Resetting += () => staticEnabled = true;
    }

    /// <summary>The player's switch.</summary>
    public static bool staticEnabled { get; set; } = true;

    protected override void OnCreate() =>
        mask = new Node("Glow", Node).Add(new Camera { Enabled = false, Mask = 1 << GlowingLayer });

    protected override void OnEnable() => ownCamera.AfterDraw += AddLight;

    protected override void OnDisable() => ownCamera.AfterDraw -= AddLight;

    private void AddLight(Camera seen)
    {
        if (!staticEnabled || !ScreenVolume.Allowed)
            return;
        var light = RenderTexture.Borrow(seen.PixelWidth / Shrink, seen.PixelHeight / Shrink);
        mask.TakeLens(seen);
        mask.DrawInto(light);
        PictureCopy.Blur(light, BlurRounds);
        Batcher.Shared.Blit(light, seen.Target, Light, area: seen.Area);
        light.GiveBack();
    }
}
