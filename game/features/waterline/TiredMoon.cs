namespace Tideward.Features.Waterline;

/// <summary>The moon, which blinks slowly. Once it may go home, it sleeps and smiles.</summary>
public sealed class TiredMoon : Component
{
    private const float BlinkEvery = 6, BlinkSeconds = 0.5f;

    [Part] private Node open = null!, shut = null!, asleep = null!;

    public bool IsAsleep { get; set; }

    protected override void OnStep()
    {
        var blinks = Clock.RealTimeWithin(BlinkEvery) < BlinkSeconds;
        open.Active = !IsAsleep && !blinks;
        shut.Active = !IsAsleep && blinks;
        asleep.Active = IsAsleep;
    }
}
