namespace Tideward.Engine.Hosting;

/// <summary>
/// Whether the player has locked her screen. X11 leaves the focus to the window behind the lock; but whoever locks the screen
/// grabs the keyboard. So do the keys for volume and light, for a moment. Other desktops take the focus away by themselves.
/// </summary>
internal sealed class ScreenLock
{
    private const int FocusIn = 9, FocusOut = 10, Grab = 1;

    private static readonly TimeSpan LongestKey = TimeSpan.FromSeconds(1);

    private TimeSpan? grabbedAt;

    public bool IsOn(TimeSpan now) => now - grabbedAt > LongestKey;

    /// <param name="type">What happened, by X11's number.</param>
    /// <param name="mode">Why the focus came or went.</param>
    public void Hear(int type, int mode, TimeSpan now)
    {
        if (type is FocusIn or FocusOut)
            grabbedAt = type == FocusOut && mode == Grab ? now : null;
    }
}
