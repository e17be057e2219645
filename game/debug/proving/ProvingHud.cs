/*
 * Rewrites the proving ground's clock, kill count and shot count on each late step.
 */
namespace Tideward.Debugging;

/// <summary>The counters in front of the proving ground.</summary>
public sealed class ProvingHud : Component
{
    [Part] private readonly Label time = null!;
    [Part] private readonly Label kills = null!;
    [Part] private readonly Label shots = null!;

    public ProvingGround Ground { get; set; } = null!;

    protected override void OnLateStep()
    {
        var seconds = (int)Clock.Time;
        // Minutes go into the hundreds: 754 s is 12 min 34 s, so 1234 shows as 12:34. Minutes wrap
        // at 100.
        time.SetNumber(seconds / 60 % 100 * 100 + seconds % 60, "00':'00");
        kills.SetNumber(Ground.Kills, "'×'0");
        shots.SetNumber(Ground.Shots.Count, "'PROVING GROUND · '0' SHOTS'");
    }
}
