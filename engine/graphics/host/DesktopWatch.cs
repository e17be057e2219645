namespace Tideward.Engine.Graphics;

/// <summary>
/// Notices that the desktop has gone. Under Wayland some libraries then wait for an answer for ever, and the player could not start the
/// game again, since an invisible one would still have her save.
/// </summary>
internal sealed class DesktopWatch : IDisposable
{
    /// <summary>It looks several times, since a computer that sleeps takes time as well.</summary>
    private const int MostLooks = 5;

    private readonly Timer timer;
    private readonly Action lost;
    private volatile bool isAsked;
    private volatile int looks;

    /// <param name="lost">Called on another thread when an answer has taken longer than that.</param>
    public DesktopWatch(TimeSpan longestAnswer, Action lost)
    {
        this.lost = lost;
        timer = new Timer(_ => Look(), null, longestAnswer / MostLooks, longestAnswer / MostLooks);
    }

    /// <summary>Whether the desktop is being asked for something. It answers at once.</summary>
    public bool IsAsked
    {
        set => (looks, isAsked) = (0, value);
    }

    public void Dispose() => timer.Dispose();

    private void Look()
    {
        if (isAsked && ++looks == MostLooks)
            lost();
    }
}
