namespace Tideward.Engine.UI;

/// <summary>
/// For how long the player could see something, and press it: no veil hid the screen, and it took presses. Whoever shows it counts each
/// frame.
/// </summary>
public sealed class TimeInSight
{
    private float seconds;

    public bool IsFull => seconds >= PressTimes.FullSight;

    public bool IsLong => seconds >= PressTimes.LongSight;

    public void Count()
    {
        if (Pointer.Enabled && Lull.Veils == 0)
            seconds += Clock.RealDelta;
    }
}
