namespace Tideward.Harness.Tours;

/// <summary>Somebody who goes where chance leads her. When something fails, she can say by which steps she has come there.</summary>
/// <param name="play">Plays a step of the tour, and returns why it failed, or null.</param>
/// <param name="remembered">How many of her last steps she remembers.</param>
internal abstract class TourWanderer(Func<string, string?> play, int remembered)
{
    protected const float TouchSeconds = 0.05f;

    private readonly Queue<string> trail = [];
    private readonly HashSet<string> pages = [];

    /// <summary>How often she has tapped each control, by its path.</summary>
    protected Dictionary<string, int> Taps { get; } = [];

    protected float Passed { get; private set; }

    protected string Report => $"has tapped {Taps.Count} things, on {string.Join(", ", pages.Order())}.";

    protected static string View => $"[{Tour.OpenPages()}], which reads [{string.Join(" | ", ScreenQuery.Texts())}]";

    protected void Tap(Vector2 spot, float seconds = TouchSeconds)
    {
        InputFeed.MovePointer(spot);
        InputFeed.PressPointer();
        Pass(seconds);
        InputFeed.ReleasePointer();
        Pass(TouchSeconds);
    }

    protected void Strike(Key key, float seconds = TouchSeconds)
    {
        Note(key.ToString());
        InputFeed.Press(key);
        Pass(seconds);
        InputFeed.Release(key);
        Pass(TouchSeconds);
    }

    protected void Step(string step)
    {
        Note(step);
        if (play(step) is { } failure)
            Fail(failure);
    }

    protected virtual void Pass(float seconds)
    {
        if (play(FormattableString.Invariant($"seconds {seconds}")) is { } failure)
            Fail(failure);
        Passed += seconds;
        pages.UnionWith(OLUIPage.allPages.Where(page => page.isActive()).Select(page => page.name));
    }

    protected void Note(string action)
    {
        if (trail.Count == remembered)
            trail.Dequeue();
        trail.Enqueue($"{Passed:0.0} {action}");
    }

    protected void Fail(string failure) => throw new TourFailure($"{failure}\nafter\n  {string.Join("\n  ", trail)}\n");
}
