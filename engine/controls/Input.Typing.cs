namespace Tideward.Engine.Controls;

// Keys that the player strikes for her desktop or her input method. The game never hears of them.
public static partial class Input
{
    /// <summary>
    /// Switching windows by Alt and Tab can swallow the release of Alt. Such a key would spoil every Enter to come, so it only counts
    /// for a moment.
    /// </summary>
    private const float CombinationSeconds = 2;

    /// <summary>
    /// Letters, digits and signs that have brought no text yet. Plain typing brings it at once; an input method holds it back until the
    /// word is done. On a Mac we are told of the keys that the method takes, Enter and Backspace among them.
    /// </summary>
    private static int composing;

    /// <summary>Whether keys write text now. The field that has the focus says so.</summary>
    public static bool TakesText
    {
        get;
        internal set
        {
            field = value;
            composing = 0;
        }
    }

    /// <summary>
    /// Whether the player has clicked elsewhere while a field took text, and the end of that click waits for her unfinished word.
    /// </summary>
    internal static bool AwaitsWord { get; set; }

    /// <summary>The foot of the caret in that field: an input method opens its window there.</summary>
    public static Vector2 Caret { get; internal set; }

    /// <summary>Whether the key went down a moment ago and is held, as for Ctrl+V.</summary>
    public static bool IsCombining(Key modifier) =>
        held[(int)modifier] && Clock.RealTime - pressedAt[(int)modifier] < CombinationSeconds;

    private static bool IsModifier(int key) => key is >= (int)Key.LeftShift and <= (int)Key.RightSuper;

    /// <summary>Whether a stroke of the key means something to somebody else. Each stroke must be asked about once.</summary>
    private static bool IsForeign(Key key)
    {
        if (IsCombining(Key.LeftControl) || IsCombining(Key.RightControl) || IsCombining(Key.LeftAlt)
            || IsCombining(Key.RightAlt) || IsCombining(Key.LeftSuper) || IsCombining(Key.RightSuper))
            return key is Key.Enter or Key.KeypadEnter or Key.Space or Key.Escape or Key.Tab;
        if (!TakesText)
            return false;

        var isComposing = composing > 0;
        switch (key)
        {
            case >= Key.Quote and <= Key.Backquote:
                composing++;
                return false;
            case Key.Space:
                return true;
            case Key.Enter or Key.KeypadEnter or Key.Escape:
                composing = 0;
                return isComposing;
            case Key.Backspace:
                composing = Math.Max(composing - 1, 0);
                return isComposing;
            case >= Key.Delete and <= Key.End:
                return isComposing;
            default:
                return false;
        }
    }
}
