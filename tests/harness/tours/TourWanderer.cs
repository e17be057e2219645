using System.Diagnostics.CodeAnalysis;

namespace Tideward.Harness.Tours;

/// <summary>Somebody who goes her own way through the game, and can tell her last steps when something is wrong.</summary>
/// <param name="play">Plays a step of the tour, and returns why it failed, or null.</param>
internal abstract class TourWanderer(Func<string, string?> play)
{
    protected const float TouchSeconds = 0.05f;
    private const int Remembered = 60;

    private readonly Queue<string> trail = [];

    /// <summary>How often she has tapped each control, by its path.</summary>
    protected Dictionary<string, int> Taps { get; } = [];

    /// <summary>The names of all that she has seen.</summary>
    protected SortedSet<string> Pages { get; } = [];

    /// <summary>Seconds of play.</summary>
    protected float Passed { get; private set; }

    /// <summary>How long she holds a key.</summary>
    protected virtual float StrokeSeconds => TouchSeconds;

    protected virtual void Pass(float seconds)
    {
        if (play(FormattableString.Invariant($"seconds {seconds}")) is { } failure)
            Fail(failure);
        Passed += seconds;
        Pages.UnionWith(OLUIPage.allPages.Where(page => page.isActive()).Select(page => page.name));
    }

    protected void Strike(Key key)
    {
        Note(key.ToString());
        InputFeed.Press(key);
        Pass(StrokeSeconds);
        InputFeed.Release(key);
        Pass(TouchSeconds);
    }

    protected void Tap(Vector2 spot, float seconds = TouchSeconds)
    {
        InputFeed.MovePointer(spot);
        InputFeed.PressPointer();
        Pass(seconds);
        InputFeed.ReleasePointer();
        Pass(TouchSeconds);
    }

    protected void Step(string step)
    {
        Note(step);
        if (play(step) is { } failure)
            Fail(failure);
    }

    protected void Note(string action)
    {
        if (trail.Count == Remembered)
            trail.Dequeue();
        trail.Enqueue($"{Passed:0.0} {action}");
    }

    [DoesNotReturn]
    protected void Fail(string failure) => throw new TourFailure($"{failure}\nafter\n  {string.Join("\n  ", trail)}\n");
}
