namespace Tideward.Features.Pilots;

/// <summary>
/// Keeps a flag on its rope while the list is scrolled, and lets it sway, each out of step with its neighbours.
/// </summary>
public sealed class HangingFlag : Component
{
    private const float SwayDegrees = 1;
    private const float SwaySeconds = 4.2f;
    private const float StepBetweenFlags = 0.9f;

    public SignalRope? rope;

    [Part(".")] private Box place = null!;
    [Part] private Box cloth = null!;

    private float top;

    protected override void OnCreate() => top = cloth.At.Y;

    protected override void OnLateStep()
    {
        if (rope.IsAlive())
            cloth.At = cloth.At with { Y = top - rope.SagAt(place.ScreenRect.Center.X) };
        var phase = Clock.RealTimeWithin(SwaySeconds) * MathF.Tau / SwaySeconds - place.At.X / place.Size.X * StepBetweenFlags;
        cloth.Node.LocalAngles = Vector3.UnitZ * MathF.Sin(phase) * SwayDegrees;
    }
}
