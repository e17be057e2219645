namespace Tideward.Harness.Tours;

/// <summary>A player's thumb on the cross of her gamepad, which leaps from control to control.</summary>
internal sealed class TourPad(TourClock clock, TourHand hand)
{
    private const float Patience = 5, LookSeconds = 0.1f;

    /// <summary>More than the longest list has rows.</summary>
    private const int MostStrokes = 400;

    private static readonly (string Key, Vector2 Way)[] Ways =
    [
        (nameof(Key.PadLeft), -Vector2.UnitX), (nameof(Key.PadRight), Vector2.UnitX),
        (nameof(Key.PadUp), Vector2.UnitY), (nameof(Key.PadDown), -Vector2.UnitY),
    ];

    /// <summary>Leaps to an element, in as few strokes as it takes.</summary>
    public void LeapTo(string name) => LeapTo(() => ScreenQuery.Find(name).FirstOrDefault()?.Node);

    /// <summary>A stroke can scroll a list, and so she looks after each.</summary>
    public void LeapTo(Func<Node?> element)
    {
        for (var strokes = 0; strokes == 0 || !IsAt(element()); strokes++)
        {
            string? stroke = null;
            clock.Await(() => (stroke = StrokeTo(element())) is null ? "the cross leads nowhere near it" : null, Patience);
            if (strokes > MostStrokes)
                throw new TourFailure("the cross never gets there");
            hand.StrikeInTurn(stroke!, 0);
            clock.Pass(LookSeconds);
        }
    }

    private static bool IsAt(Node? element) => element is { } goal && PadHand.Target is { } box && Belongs(box, goal);

    /// <summary>An element is reached with the control that it has or lies in.</summary>
    private static bool Belongs(Box box, Node goal) => box.Node.IsWithin(goal) || goal.IsWithin(box.Node);

    /// <summary>Round a long list, if there is such a way, or else through it.</summary>
    private static string? StrokeTo(Node? element) => element is { } goal
        ? Roads(scrolls: true).Concat(Roads(scrolls: false)).FirstOrDefault(road => Belongs(road.Box, goal)).First
        : null;

    /// <summary>Every control that the cross leads to, nearest first, with the first stroke on the way.</summary>
    private static IEnumerable<(Box Box, string First)> Roads(bool scrolls)
    {
        HashSet<Box> seen = [];
        Queue<(Box? Box, string? First)> open = new([(null, null)]);
        while (open.TryDequeue(out var from))
        {
            foreach (var (key, way) in Ways)
            {
                if (PadHand.After(from.Box, way, scrolls) is not { } next || !seen.Add(next))
                    continue;
                var first = from.First ?? key;
                yield return (next, first);
                open.Enqueue((next, first));
            }
        }
    }
}
