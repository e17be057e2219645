namespace Tideward.Engine.Platform;

/// <summary>Collects garbage at moments that the game chooses, so that the runtime seldom has to pause a frame for much of it.</summary>
public static class Garbage
{
    /// <summary>
    /// Whether somebody watches the frames. Where only results count, the runtime collects when it likes, which takes far less work.
    /// </summary>
    public static bool IsWatched { get; set; } = true;

    /// <summary>What was allocated lately. The pause grows with how much of it lives.</summary>
    public static void CollectYoung()
    {
        if (IsWatched)
            GC.Collect(0);
    }

    /// <summary>The whole heap, beside the frames that follow.</summary>
    public static void CollectAll()
    {
        if (IsWatched)
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }
}
