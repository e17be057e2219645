namespace Tideward.Features.Waterline;

/// <summary>A ring on the water, which widens and fades, again and again.</summary>
public sealed class WaterRing : Component
{
    /// <summary>How long one takes, and after which part of that this one begins.</summary>
    public float seconds = 5, delay;

    [Part(".")] private Image ring = null!;

    protected override void OnStep()
    {
        var share = (Clock.RealTimeWithin(seconds) / seconds + delay) % 1;
        ring.Box.Swell = share;
        ring.Alpha = 1 - share;
    }
}
