namespace Tideward.Harness.Tours;

/// <summary>A player's thumb on the cross of her gamepad, which leaps from control to control.</summary>
internal sealed class TourPad(TourClock clock, TourHand hand)
{
    private const float Patience = 5, LookSeconds = 0.1f;

    private static readonly (string Key, Vector2 Way)[] Ways =
    [
        (nameof(Key.PadLeft), -Vector2.UnitX), (nameof(Key.PadRight), Vector2.UnitX),
        (nameof(Key.PadUp), Vector2.UnitY), (nameof(Key.PadDown), -Vector2.UnitY),
    ];

    /// <summary>Leaps to an element, in as few strokes as it takes.</summary>
    public void LeapTo(string name) => LeapTo(() => ScreenQuery.Find(name).FirstOrDefault()?.Node);

    public void LeapTo(Func<Node?> element)
    {
        string[]? strokes = null;
        clock.Await(() => (strokes = StrokesTo(element())) is null ? "the cross leads nowhere near it" : null, Patience);
        foreach (var stroke in strokes!)
        {
            hand.StrikeInTurn(stroke, 0);
            clock.Pass(LookSeconds);
        }
    }

    /// <summary>An element is reached with the control that it has or lies in.</summary>
    private static string[]? StrokesTo(Node? element) => element is { } goal
        ? Roads().FirstOrDefault(road => road.Box.Node.IsWithin(goal) || goal.IsWithin(road.Box.Node)).Strokes
        : null;

    /// <summary>Every control that the cross leads to, nearest first, with the strokes that it takes.</summary>
    private static IEnumerable<(Box Box, string[] Strokes)> Roads()
    {
        HashSet<Box> seen = [];
        Queue<(Box? Box, string[] Strokes)> open = new([(null, [])]);
        while (open.TryDequeue(out var from))
        {
            foreach (var (key, way) in Ways)
            {
                if (PadHand.After(from.Box, way) is not { } next || !seen.Add(next))
                    continue;
                string[] strokes = [.. from.Strokes, key];
                yield return (next, strokes);
                open.Enqueue((next, strokes));
            }
        }
    }
}
