namespace Tideward.Engine.Platform;

/// <summary>The running program as its host sees it: what the game asks of the main loop, and what the loop reports.</summary>
public static class App
{
    public static event Action? WentToBackground;
    public static event Action? Returned;
    public static event Action? LowMemory;

    /// <summary>Time has passed of which the <see cref="Clock"/> knows nothing, as when the computer has slept.</summary>
    public static event Action? LostTime;

    public static event Action? Quitting;

    public static int TargetFrameRate { get; set; } = 60;

    /// <summary>The window covers its screen, without a frame. A key of the player's desktop sets it as well.</summary>
    public static bool FullScreen { get; set; }

    /// <summary>Where the window lay as the host ended, for the next start. Null for one whose size was ordered, and without one.</summary>
    public static WindowPlace? LastPlace { get; internal set; }

    /// <summary>A size for the window, which the host gives it once, before the next frame. That ends the full screen.</summary>
    public static (int Width, int Height)? WantedSize { get; set; }

    /// <summary>Whether the window still has the size that the game has wanted last, as far as its screen has room for that.</summary>
    public static bool HasWantedSize { get; internal set; } = true;

    /// <summary>
    /// A frame waits for whatever threads read for it, however long that takes, so that a script sees the same on each run.
    /// </summary>
    public static bool IsRepeatable { get; set; }

    /// <summary>The display does not go dark although no key is pressed.</summary>
    public static bool KeepsDisplayOn { get; set; }

    public static bool InBackground { get; private set; }

    /// <summary>Whether the player's keys go to this window.</summary>
    public static bool HasFocus { get; set; } = true;

    /// <summary>Whether the player can see and steer the game. Without her nothing that costs her time or a fight goes on.</summary>
    public static bool IsPlayerHere => IsClosing || (HasFocus && !InBackground && !Input.HasLostGamepad);

    /// <summary>The seconds of this frame, for what has to wait until she has seen it; 0 while she is away.</summary>
    public static float SeenDelta => IsPlayerHere ? Clock.RealDelta : 0;

    /// <summary>She has closed the game, and it only goes on for the <see cref="Unfinished"/>. Nobody answers any more.</summary>
    public static bool IsClosing { get; internal set; }

    /// <summary>
    /// Whoever has something of the player's that must still reach the server. A game that is closed goes on for them, unseen, for a
    /// few seconds.
    /// </summary>
    public static HashSet<object> Unfinished { get; } = [];

    /// <summary>The host ends its loop after the frame in which this was set.</summary>
    public static bool QuitRequested { get; private set; }

    /// <summary>Why the game cannot go on. The host's loop ends with it, so that whoever runs it can tell the player.</summary>
    public static Exception? Failure { get; private set; }

    public static void Quit() => QuitRequested = true;

    public static void Fail(Exception failure)
    {
        Failure = failure;
        Quit();
    }

    public static void SendToBackground()
    {
        if (InBackground)
            return;
        InBackground = true;
        Log.Guard(WentToBackground);
    }

    public static void BringBack()
    {
        if (!InBackground)
            return;
        InBackground = false;
        Log.Guard(Returned);
    }

    /// <summary>Whether the machine's memory has run short, and not recovered yet.</summary>
    public static bool IsMemoryShort { get; internal set; }

    public static void ReportLowMemory() => Log.Guard(LowMemory);

    public static void ReportLostTime() => Log.Guard(LostTime);

    /// <summary>The host's last call, after its loop has ended.</summary>
    public static void Shutdown()
    {
        Log.Guard(Quitting);
        Unfinished.Clear();
        IsClosing = false;
        LastPlace = null;
        QuitRequested = false;
        Failure = null;
        InBackground = false;
        HasFocus = true;
        IsRepeatable = false;
    }
}
