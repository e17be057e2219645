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

    /// <summary>How full it is after this time: it fills, runs back, and begins again.</summary>
    public static float AmountAfter(float seconds, float speed) => 1 - MathF.Abs(1 - seconds * speed / FillSeconds % 2);

    protected override void OnStep()
    {
        if (Speed == 0)
            return;
        time += Clock.Delta;
        FillAmount = AmountAfter(time, Speed);
    }
}
