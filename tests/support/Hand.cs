namespace Tideward.Tests.Support;

/// <summary>Works the pointer as a player does, a frame for each move.</summary>
public static class Hand
{
    private const float FrameTime = 1 / 60f;

    public static void MoveTo(Vector2 point)
    {
        InputFeed.MovePointer(point);
        World.Step(FrameTime);
    }

    /// <summary>Whoever sees that something has come by itself looks at it before she presses.</summary>
    public static void Press(Node node)
    {
        while (HitTest.Top(CenterOf(node)) is Lull || node.GetAbove<Control>() is { Readiness: < 1 })
            World.Step(FrameTime);
        Press(CenterOf(node));
    }

    public static void Press(Vector2 point)
    {
        InputFeed.MovePointer(point);
        InputFeed.PressPointer();
        World.Step(FrameTime);
    }

    public static void Release()
    {
        InputFeed.ReleasePointer();
        World.Step(FrameTime);
    }

    public static void Tap(Node node)
    {
        Press(node);
        Release();
    }

    /// <summary>Leaves the pointer down at the end of the way.</summary>
    public static void Drag(Vector2 from, Vector2 by, int frames = 10)
    {
        Press(from);
        for (var frame = 1; frame <= frames; frame++)
            MoveTo(from + by * frame / frames);
    }

    public static Vector2 CenterOf(Node node) => node.Get<Box>()!.ScreenRect.Center;
}
