namespace Tideward.Engine.Graphics;

/// <summary>
/// Draws the running cameras in order, once a frame. Without a window they still raise their hooks, so that code that waits for a
/// picture goes on, but no drawer is asked for its quads.
/// </summary>
public static class Rendering
{
    private const int CalmFrames = 3;

    private static readonly List<Camera> ordered = [];
    private static int lastLack;
    private static bool started;

    /// <summary>Sorts and batches without a window too, for tests and measurements of drawing.</summary>
    public static bool ListsWhenHeadless { get; set; }

    /// <summary>
    /// Does everything for a frame but the drawing itself: what is left is the work of the game, as beside a real graphics card.
    /// </summary>
    public static bool LeavesOutDrawing { get; set; }

    /// <summary>
    /// How many covers hide the whole window. What is drawn behind them may lack the pictures that are still on their way to the
    /// card, so that no frame waits for one.
    /// </summary>
    public static int Covers { get; set; }

    /// <summary>Set by the host for a frame that the window does not show.</summary>
    internal static bool SkipsFrame { get; set; }

    /// <summary>Set by the host while it takes a photo, which waits for whatever is missing.</summary>
    internal static bool TakesPhoto { get; set; }

    /// <summary>This frame is shown in the window, so it leaves out a missing picture instead of waiting for it.</summary>
    internal static bool IsWatched => !SkipsFrame && !TakesPhoto;

    /// <summary>
    /// Ends when a cover may go: what is behind it has been drawn, and nothing is missing any more. A page goes on building
    /// itself for some frames, and each can ask for more pictures. Pictures that are only preloaded for later pages do not count.
    /// </summary>
    public static IEnumerator<Wait> Settle()
    {
        for (var start = Clock.Frame; Gpu.IsReady && Clock.Frame - Math.Max(start, lastLack) <= CalmFrames;)
            yield return Wait.Frame;
    }

    /// <summary>A frame had to leave this picture out.</summary>
    internal static void Lack(Texture picture)
    {
        lastLack = Clock.Frame;
        picture.Hurry();
    }

    internal static void Start()
    {
        if (!started)
        {
            started = true;
            World.Hook(FramePhase.Draw, DrawFrame);
            World.Resetting += () => ListsWhenHeadless = false;
        }
    }

    internal static void DrawFrame()
    {
        if (SkipsFrame && !PictureGrab.AnyAwaited)
            return;

        OrderCameras();
        if (Gpu.IsReady && ordered.Find(static camera => camera.Target is null) is not { Clears: true })
        {
            Batcher.Shared.Begin(null, Matrix4x4.Identity);
            Batcher.Shared.Clear(Color.Black);
        }

        foreach (var camera in ordered)
        {
            if (camera.IsRunning)
                camera.Draw();
        }

        ordered.Clear();
    }

    // By insertion, which keeps cameras of equal order in the order they were switched on.
    private static void OrderCameras()
    {
        foreach (var camera in Camera.Running)
        {
            var place = ordered.Count;
            while (place > 0 && ordered[place - 1].Order > camera.Order)
                place--;

            ordered.Insert(place, camera);
        }
    }
}
