namespace Tideward.Media;

/// <summary>What a playing voice tells the mouth views. The name is "CV_" and the voice set of the speaker.</summary>
public static class LipSync
{
    static LipSync() => World.Resetting += () =>
    {
        lipSyncShowEvent = null;
        lipSyncFrameEvent = null;
    };

    /// <param name="level">0 is closed.</param>
    /// <param name="face">-1 for none.</param>
    /// <param name="actor">-1 for none.</param>
    public delegate void FrameHandler(string name, int level, int face, int actor);

    /// <summary>A voice begins or ends.</summary>
    public static event Action<string, bool>? lipSyncShowEvent;

    public static event FrameHandler? lipSyncFrameEvent;

    public static void Show(string name, bool shown) => lipSyncShowEvent?.Invoke(name, shown);

    public static void Frame(string name, int level, int face, int actor) => lipSyncFrameEvent?.Invoke(name, level, face, actor);
}
