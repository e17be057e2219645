using System.Diagnostics.CodeAnalysis;
using Tideward.Map;

namespace Tideward.Harness.Tours;

/// <summary>Somebody who goes her own way through the game, and can tell her last steps when something is wrong.</summary>
/// <param name="play">Plays a step of the tour, and returns why it failed, or null.</param>
internal abstract class TourWanderer(Func<string, string?> play)
{
    protected const float TouchSeconds = 0.05f;
    private const int Remembered = 60;

    /// <summary>A boss may just be announced when she goes, and then the pause page opens.</summary>
    private const float HoldSeconds = 5;

    /// <summary>A fight that comes while she is away runs until its pause page is there.</summary>
    private const float Slack = 0.5f;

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

    /// <summary>She turns to another window, at any moment. Whatever would cost her a fight or a star stands meanwhile.</summary>
    protected void LookElsewhere(int seconds, bool minimises)
    {
        Step(minimises ? "away minimised" : "away");
        Pass(HoldSeconds);
        var before = Clocks();
        Pass(seconds);
        foreach (var (clock, time) in Clocks())
        {
            if (before.TryGetValue(clock, out var then) && time > then + Slack)
                Fail($"while she was away, {clock.GetType().Name} went on for {time - then:0.0} s");
        }

        Step("back");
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

    /// <summary>The seconds that have passed of a fight, of a map, and of what begins by itself when they are over.</summary>
    private static Dictionary<Component, float> Clocks()
    {
        var clocks = World.Roots.SelectMany(root => root.GetAllBelow<CountDown>()).Where(count => !count.cancel)
            .ToDictionary(Component (count) => count, count => count.time - count.timer);
        if (NavController.instance is { } map)
            clocks[map] = map.navTime;
        if (Game.battle is { levelController: { } level })
            clocks[level] = level.GameTime;
        return clocks;
    }

    [DoesNotReturn]
    protected void Fail(string failure) => throw new TourFailure($"{failure}\nafter\n  {string.Join("\n  ", trail)}\n");
}
