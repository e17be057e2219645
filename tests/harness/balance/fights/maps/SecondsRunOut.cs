using Tideward.Map;

namespace Tideward.Harness.Balance.Fights.Maps;

/// <summary>The figure at a post says how long she has to stand there, or to hold out.</summary>
internal sealed class SecondsRunOut : MapPromise
{
    /// <summary>Two frames at four times the pace.</summary>
    private const float Nearly = 0.15f;

    private readonly Dictionary<NavTrigger_StrongHoldBase, (bool IsHeld, float? Left)> seen = [];

    public override string Words => "the seconds at a post run out as it changes hands";

    public override void Look()
    {
        foreach (var trigger in Map.navTriggers)
        {
            if (trigger is not NavTrigger_StrongHoldBase post)
                continue;
            if (seen.TryGetValue(post, out var before) && before.IsHeld != post.Occupied && before.Left is { } left)
                Note(left <= Nearly, post.Occupied ? "taken" : "lost", $"{post.triggerName} at {left:0.0}");
            seen[post] = (post.Occupied, post.Sign.SecondsLeft);
        }
    }
}
