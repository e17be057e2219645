namespace Tideward.Features.Garage;

/// <summary>
/// How many of a team fight at one distance, and their profession. It pulses for the distance of the chosen pilot.
/// </summary>
public sealed class DistanceMark : Component
{
    private const float Dimmest = 0.5f, PulseRate = 5;

    private static readonly Color Chosen = Palette.Buoy;
    private static readonly Color Taken = Color.FromHex(0x4A5A8C), Free = Color.FromHex(0x2A3A63);

    /// <summary>The profession whose sign is shown while no pilot fights at this distance.</summary>
    public ProfessionType usual;

    [Part] private Image disc = null!;
    [Part] private IconSwitcher profession = null!;
    [Part] private Label count = null!;

    private bool isPulsing;

    public void Show(GirlData[] pilots, int focused)
    {
        var shown = Array.Find(pilots, pilot => pilot.ID == focused);
        isPulsing = shown is not null;
        disc.Color = isPulsing ? Chosen : pilots.Length > 0 ? Taken : Free;
        count.Text = pilots.Length > 1 ? $"×{pilots.Length}" : "";
        profession.SelectIndex = (int)((shown ?? pilots.FirstOrDefault())?.ProfessionType ?? usual);
    }

    protected override void OnStep()
    {
        var pulse = 0.5f + 0.5f * MathF.Sin(PulseRate * Clock.RealTimeWithin(MathF.Tau / PulseRate));
        disc.Alpha = isPulsing ? Maths.Lerp(Dimmest, 1, pulse) : 1;
    }
}
