namespace Tideward.Media;

/// <summary>
/// Turns the streaks of the screen volume beside it into a shock that spreads from its node. They fade as that leaves the screen,
/// and are gone one screen's width beyond the edge.
/// </summary>
public sealed class RadialBlur : Component
{
    /// <summary>The strength over the seconds since it appeared; without keys always full.</summary>
    public Curve curve = new();

    [Part(".")] private ScreenVolume volume = null!;

    private float time;

    protected override void OnEnable()
    {
        time = 0;
        volume.Weight = 0;
    }

    protected override void OnLateStep()
    {
        if (Camera.Main is not { } camera)
        {
            volume.Weight = 0;
            return;
        }

        time += Clock.Delta;
        volume.Centre = camera.WorldToViewport(Node.Position).XY();
        var nearness = Math.Clamp(1.5f - MathF.Abs(volume.Centre.X - 0.5f), 0, 1);
        volume.Weight = nearness * (curve.Keys.Count > 0 ? curve.At(time) : 1);
    }

    protected override void OnDisable() => volume.Weight = 0;
}
