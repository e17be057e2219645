namespace Tideward.Engine.Controls;

// Text, and the keys that the player strikes for her desktop or her input method. The game never hears of those.
public static partial class Input
{
    /// <summary>
    /// Switching windows by Alt and Tab can swallow the release of Alt. Such a key would spoil every Enter to come, so it only counts
    /// for a moment.
    /// </summary>
    private const float CombinationSeconds = 2;

    /// <summary>The characters typed in this frame.</summary>
    public static string TypedText { get; private set; } = "";

    /// <summary>Whether keys write text now. The field that has the focus says so.</summary>
    public static bool TakesText { get; internal set; }

    /// <summary>
    /// What the player has begun to write by an input method, which still has the keys for it. Under X11, fcitx5 usually
    /// keeps it to itself: the word then shows in a window of its own, and a click elsewhere loses it.
    /// </summary>
    public static string UnfinishedWord { get; private set; } = "";

    /// <summary>Before which character of that word the method writes on.</summary>
    internal static int CaretInWord { get; private set; }

    /// <summary>Whether the method must forget that word, since it has been written as it stood.</summary>
    internal static bool IsWordTaken { get; set; }

    /// <summary>The caret of the field that takes text. An input method opens its window there.</summary>
    internal static Rect Caret { get; set; }

    /// <summary>Whether the key went down a moment ago and is held, as for Ctrl+V.</summary>
    public static bool IsCombining(Key modifier) =>
        held[(int)modifier] && Clock.RealTime - pressedAt[(int)modifier] < CombinationSeconds;

    /// <summary>Ends the unfinished word. It is written as it stands, since the player has turned to something else.</summary>
    internal static string TakeWord()
    {
        var word = UnfinishedWord;
        IsWordTaken |= word.Length > 0;
        (UnfinishedWord, CaretInWord) = ("", 0);
        return word;
    }

    private static bool IsModifier(int key) => key is >= (int)Key.LeftShift and <= (int)Key.RightSuper;

    /// <summary>Whether a stroke of the key means something to somebody else.</summary>
    private static bool IsForeign(Key key)
    {
        if (IsCombining(Key.LeftControl) || IsCombining(Key.RightControl) || IsCombining(Key.LeftAlt)
            || IsCombining(Key.RightAlt) || IsCombining(Key.LeftSuper) || IsCombining(Key.RightSuper))
            return key is Key.Enter or Key.KeypadEnter or Key.Space or Key.Escape or Key.Tab;

        // A Mac also tells us of the keys that the method takes.
        return TakesText && (key == Key.Space || (UnfinishedWord.Length > 0 && key < Key.PadUp));
    }
}
