namespace Tideward.Features.Harbour;

/// <summary>The house walks after the sea: one leg steps at a time, and the land passes as fast as the feet stay behind.</summary>
public sealed class HouseWalk : Component
{
    private const float Stride = 40, Height = 14;
    private const float SecondsAStep = 1.2f;

    /// <summary>How much smaller than the land the house is seen.</summary>
    private const float Scale = 0.87f;

    [Part("House/far")] private HouseLeg[] far = [];
    [Part("House/near")] private HouseLeg[] near = [];
    [Part("Vista")] private Vista vista = null!;

    private float steps;

    /// <summary>It stands still while its lamps are out or its stores are empty.</summary>
    public bool IsWalking { get; set; }

    private int Legs => far.Length + near.Length;

    protected override void OnStep()
    {
        vista.Drift = IsWalking ? Scale * Stride / (SecondsAStep * (Legs - 1)) : 0;
        if (!IsWalking)
            return;
        steps = (steps + Clock.RealDelta / SecondsAStep) % Legs;
        for (var leg = 0; leg < near.Length; leg++)
            near[leg].Stand(FootAt((steps + 2 * leg) % Legs));
        for (var leg = 0; leg < far.Length; leg++)
            far[leg].Stand(FootAt((steps + 2 * leg + near.Length) % Legs));
    }

    /// <summary>In the first of its steps a foot swings forward; in the others it stands, and stays behind.</summary>
    private Vector2 FootAt(float step) => step < 1
        ? new(Stride * (Ease.InOutQuad.At(step) - 0.5f), Height * MathF.Sin(MathF.PI * step))
        : new(Stride * (0.5f - (step - 1) / (Legs - 1)), 0);
}
