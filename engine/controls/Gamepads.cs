namespace Tideward.Engine.Controls;

/// <summary>What a gamepad reads at one moment. The lowest bit of its buttons is <see cref="Key.PadUp"/>.</summary>
internal readonly record struct PadState(int Buttons, Vector2 Left = default, Vector2 Right = default);

/// <summary>
/// Feeds the gamepad that the player holds: the one that moved last, as a wheel or a flight stick may be plugged in, too. While another
/// window has the focus, it plays another game.
/// </summary>
internal sealed class Gamepads
{
    public const int Most = 4;

    /// <summary>No stick rests quite still.</summary>
    private const float MeantTilt = 0.5f;

    private readonly PadState?[] noted = new PadState?[Most];
    private int chosen;

    /// <summary>Buttons that were down as the focus came. Each counts again once it has been up.</summary>
    private int stale;

    private PadState fed;

    /// <param name="pads">Null where none is connected.</param>
    public void Feed(ReadOnlySpan<PadState?> pads, bool hasFocus)
    {
        var wasThere = noted[chosen] is not null;
        var isGone = wasThere && pads[chosen] is null;
        for (var pad = 0; pad < Most; pad++)
        {
            if (Note(pad, pads[pad]) && hasFocus)
                chosen = pad;
        }

        // An absent pad reads as one at rest, so unplugging it lets go of everything.
        var now = hasFocus ? pads[chosen] ?? default : default;
        stale = hasFocus ? stale & now.Buttons : ~0;
        Feed(now with { Buttons = now.Buttons & ~stale });
        if (isGone)
            InputFeed.LoseGamepad();
    }

    /// <returns>Whether the player has moved it.</returns>
    private bool Note(int pad, PadState? now)
    {
        var before = noted[pad] ?? default;
        var isTilted = now is { } state
            && (Vector2.Distance(state.Left, before.Left) > MeantTilt || Vector2.Distance(state.Right, before.Right) > MeantTilt);

        // A slow tilt adds up, so the sticks are compared with where they last were when they had moved.
        noted[pad] = isTilted || now is null ? now : before with { Buttons = now.Value.Buttons };
        return isTilted || (now?.Buttons & ~before.Buttons) is not (null or 0);
    }

    private void Feed(PadState now)
    {
        for (var key = Key.PadUp; key <= Key.PadR2; key++)
        {
            var button = 1 << key - Key.PadUp;
            if ((now.Buttons & button & ~fed.Buttons) != 0)
                InputFeed.Press(key);
            else if ((fed.Buttons & button & ~now.Buttons) != 0)
                InputFeed.Release(key);
        }

        if ((now.Left, now.Right) != (fed.Left, fed.Right))
            InputFeed.MoveSticks(now.Left, now.Right);
        fed = now;
    }
}
