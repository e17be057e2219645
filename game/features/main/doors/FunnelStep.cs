namespace Tideward.Features.Main;

/// <summary>
/// A step of a new player's road. It is taken at one step of that lesson, the first unless told, or when the last step reported
/// lies in the range.
/// </summary>
public sealed record FunnelStep(string Name, int? Guide = null, int? From = null, int? To = null, int Step = 1)
{
    static FunnelStep() => World.Resetting += () => Shown = null;

    /// <summary>The step of a lesson that points at something now. The tutorial tells.</summary>
    public static (int Guide, int Step)? Shown { get; set; }

    /// <summary>Whether later steps are measured from it.</summary>
    public bool Counts { get; init; } = true;

    public void Report()
    {
        var last = LocalUserStorage.korFunnelID;
        if ((Guide is { } lesson && Shown == (lesson, Step)) || (last >= From && last <= To))
            ZEVavaDor.SendFunnel(Name, Counts);
    }
}
