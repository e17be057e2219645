namespace Tideward.Features.Summer;

/// <summary>
/// The ring round the ball: strength runs up it and back again, and the gold part is the moment to press. Both bars of a serve are
/// such rings; the first is shorter.
/// </summary>
public sealed class PowerRing : Component
{
    /// <summary>Seconds from empty to full, at speed 1.</summary>
    private const float FillSeconds = 1.2f;

    /// <summary>The gold part, in shares of the ring.</summary>
    public float amount1 = 0.7f, amount2 = 0.85f;

    [Part] private Arc fill = null!;
    [Part] private Arc window = null!;

    private float time;

    /// <summary>How fast the strength runs; 0 holds it where it is.</summary>
    public float Speed { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float FillAmount
    {
        get;
        private set => fill.To = field = value;
    }

    /// <summary>Both ends count.</summary>
    public bool IsInWindow => FillAmount >= amount1 && FillAmount <= amount2;

    public void Begin(float speed)
    {
        (time, Speed) = (0, speed);
        FillAmount = 0;
        (window.From, window.To) = (amount1, amount2);
        Node.Active = true;
    }

    /// <summary>Runs on by itself, or for tests by hand.</summary>
    public void Advance(float seconds)
    {
        time += seconds * Speed / FillSeconds;
        FillAmount = 1 - MathF.Abs(1 - time % 2);
    }

    protected override void OnStep() => Advance(Clock.Delta);
}
