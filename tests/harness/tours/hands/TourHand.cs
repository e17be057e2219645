using Tideward.Map;

namespace Tideward.Harness.Tours;

/// <summary>What a player's hands do in a tour. Like a player, they wait a moment for an element to come within reach.</summary>
internal sealed class TourHand(TourClock clock)
{
    /// <summary>Longer than the warning of a boss, during which the game takes no input.</summary>
    private const float Patience = 5;
    private const float LookAroundSeconds = 0.2f;
    private const float TouchSeconds = 0.1f;
    private const float ZoomNotches = 5, ZoomSeconds = 0.5f;

    /// <summary>A player who skips a story also skips the film before it, confirms that, and closes its card.</summary>
    private static readonly string[] PastFilm = ["baomu/close", "GeneralAlert/Btn01", "MovieView/skip"];

    /// <summary>Scripted hands that fight the player's battles, in place of the automatic fight.</summary>
    public Hands? Fighter { get; set; }

    public void Hold(string name, float seconds)
    {
        Press(name);
        clock.Pass(seconds);
        Release();
    }

    /// <summary>
    /// Taps the first of them that is within reach, and waits a moment before it looks again. Says whether there was any.
    /// </summary>
    public bool TapAny(string[] names)
    {
        if (names.Contains("skipBtn") && ScreenQuery.Find("MovieView").Any())
            names = [.. names, .. PastFilm];
        var found = Array.Find(names, name => Reachable(name) is not null);
        if (found is not null)
            Hold(found, 0);
        clock.Pass(LookAroundSeconds);
        return found is not null;
    }

    /// <summary>Taps an element that is within reach, or holds it, and takes a moment to see what came of it.</summary>
    public void Touch(Node element, float seconds = TouchSeconds)
    {
        if (element.Get<Box>() is not { } box || ScreenQuery.Obstacle(box) is not null)
            return;
        InputFeed.MovePointer(ScreenQuery.VisibleRect(box).Center);
        InputFeed.PressPointer();
        clock.Pass(seconds);
        Release();
        clock.Pass(LookAroundSeconds);
    }

    /// <summary>The way is in units of the reference screen, y up.</summary>
    public void Drag(string name, Vector2 way, float seconds)
    {
        Pull(name, way, seconds);
        Release();
    }

    /// <summary>A drag that is not let go.</summary>
    public void Pull(string name, Vector2 way, float seconds)
    {
        var pixels = way * Press(name).Canvas!.PixelsPerUnit;
        Move(Input.Pointer + pixels, seconds);
    }

    /// <summary>From one node of the scene to another, both of which have to be in view; a tap when both are the same.</summary>
    public void Lead(string from, string to, float seconds)
    {
        Sight(to);
        InputFeed.MovePointer(Sight(from));
        InputFeed.PressPointer();
        clock.Frame();
        if (to != from)
            Move(Sight(to), seconds);
        Release();
    }

    public void Wheel(string name, float notches)
    {
        Reach(name);
        InputFeed.Scroll(notches);
        clock.Frame();
    }

    /// <summary>Strikes a key once the game takes input, and the page in front hears it if it is one of its own.</summary>
    public void StrikeInTurn(string name, float seconds)
    {
        clock.Await(() => IsHeard() ? null : "the key would not be heard", Patience);
        Strike(name, seconds);

        bool IsHeard() => name switch
        {
            nameof(Key.Enter) or nameof(Key.Space) or nameof(Key.PadA) => OLUIPage.TakesStrokes,
            nameof(Key.Escape) or nameof(Key.PadB) => OLUIPage.AnswersKeys,
            _ => Pointer.Enabled,
        };
    }

    /// <summary>What has come by itself, and what strokes have led to, waits for a hand that rests.</summary>
    public void StrikeIfHeard(string name, float seconds)
    {
        if (OLUIPage.IsRowFromBefore || (OLUIPage.GetLastPage() is { IsIdle: true, gameObject: { } view } && Lull.IsOver(view)))
            clock.Pass(seconds);
        else
            Strike(name, seconds);
    }

    public void Strike(string name, float seconds)
    {
        if (!Enum.TryParse<Key>(name, ignoreCase: true, out var key) || !Enum.IsDefined(key))
            throw new TourFailure("there is no such key");
        InputFeed.Press(key);
        clock.Frame();
        clock.Pass(seconds);
        InputFeed.Release(key);
        clock.Frame();
    }

    /// <summary>Perhaps while a button is held.</summary>
    public void TiltSticks(Vector2 left, Vector2 right, float seconds, string? button = null)
    {
        InputFeed.MoveSticks(left, right);
        if (button is null)
            clock.Pass(seconds);
        else
            StrikeInTurn(button, seconds);
        InputFeed.MoveSticks(Vector2.Zero, Vector2.Zero);
        clock.Frame();
    }

    public void Type(string text)
    {
        InputFeed.Type(text);
        clock.Frame();
    }

    public Box Press(string name)
    {
        var box = Reach(name);
        InputFeed.PressPointer();
        clock.Frame();
        return box;
    }

    public void Release()
    {
        InputFeed.ReleasePointer();
        clock.Frame();
    }

    private void Move(Vector2 goal, float seconds)
    {
        var start = Input.Pointer;
        var frames = Math.Max(1, (int)(seconds / TourClock.FrameSeconds));
        for (var frame = 1; frame <= frames; frame++)
        {
            InputFeed.MovePointer(Vector2.Lerp(start, goal, (float)frame / frames));
            clock.Frame();
        }
    }

    /// <summary>Where the camera shows a node of the scene: the middle of its hit shape, if it has one.</summary>
    private Vector2 Sight(string name)
    {
        var sight = Vector2.Zero;
        clock.Await(Hindrance, Patience);
        return sight;

        string? Hindrance()
        {
            if (World.Find(name) is not { } node || Game.mainCamera is not { } camera)
                return "the scene has no such node";
            sight = camera.WorldToScreen(node.GetBelow<HitShape>()?.Bounds.Center ?? MapPin.MiddleOf(node)).XY();
            if (sight != Vector2.Clamp(sight, Vector2.Zero, Screen.Size))
            {
                ZoomOut();
                return "it is off screen";
            }

            if (HitTest.Top(sight)?.Node.GetAbove<Control>() is { } control)
                return $"it is covered by {control.Node.Path}";
            return Pointer.Enabled ? null : "input is locked";
        }
    }

    /// <summary>A stage map may show only where the last fight was, or the other of its two areas.</summary>
    private void ZoomOut()
    {
        if (NavController.instance is null)
            return;
        InputFeed.MovePointer(Screen.Size / 2);
        InputFeed.Scroll(-ZoomNotches);
        clock.Pass(ZoomSeconds);
    }

    private Box Reach(string name)
    {
        clock.Await(() => Reachable(name) is not null ? null : Excuse(name), Patience);
        var box = Reachable(name)!;
        InputFeed.MovePointer(ScreenQuery.VisibleRect(box).Center);
        return box;
    }

    private static Box? Reachable(string name) =>
        ScreenQuery.Find(name).FirstOrDefault(box => ScreenQuery.Obstacle(box) is null);

    private static string? Excuse(string name) =>
        ScreenQuery.Find(name).FirstOrDefault() is { } box ? ScreenQuery.Obstacle(box) : "nothing of that name is shown";
}
