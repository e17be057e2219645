namespace Tideward.Battles.Effects;

/// <summary>
/// Gives an effect at the feet the look of the ground that it is on. Without one it keeps its own: that of sand.
/// </summary>
public sealed class GroundAnswer : Component
{
    /// <summary>What it shows in place of its dust where the ground is wet.</summary>
    public FrameList splash;

    [Part(".", Optional = true)] private Flipbook? dust = null;
    [Part(".", Optional = true)] private Particles? grains = null;
    private FrameList dry;
    private Color sand, sandGrains;

    protected override void OnCreate()
    {
        dry = dust?.Frames ?? default;
        sand = dust?.Color ?? default;
        sandGrains = grains?.Color ?? default;
    }

    protected override void OnEnable()
    {
        var ground = Underfoot.Here;
        dust?.Frames = ground is { isWet: true } ? splash : dry;
        dust?.Color = ground?.color ?? sand;
        grains?.Color = ground?.color.WithAlpha(sandGrains.A) ?? sandGrains;
    }
}
