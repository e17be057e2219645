namespace Tideward.Map;

/// <summary>Jumps in time with others of its kind, or a little late. The player finds the odd one by watching.</summary>
public sealed class Hop : Component
{
    private const float AirSeconds = 0.35f, Height = 0.35f;

    /// <summary>Seconds from one jump to the next, and how late it is.</summary>
    public float period = 3, late;

    private Vector3 ground;

    protected override void OnCreate() => ground = Node.LocalPosition;

    // In real time, since the map's own time stands still before the start, when there is the most leisure to watch.
    protected override void OnStep()
    {
        var phase = Maths.Repeat(Clock.TimeWithin(period) - late, period) / AirSeconds;
        Node.LocalPosition = ground + Vector3.UnitZ * (phase < 1 ? Height * 4 * phase * (1 - phase) : 0);
    }
}
