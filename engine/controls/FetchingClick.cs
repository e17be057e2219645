namespace Tideward.Engine.Controls;

/// <summary>
/// Tells the click that only fetches the window from behind another one. It presses nothing, whatever happens to lie under it.
/// </summary>
internal sealed class FetchingClick
{
    /// <summary>The focus comes before the press, or just after it.</summary>
    private const double FocusSeconds = 0.1;

    private double focusedSince;
    private bool hadFocus;
    private bool wasDown;
    private bool fetches;

    /// <returns>Whether the button that is down means nothing to the game.</returns>
    public bool Takes(bool isDown, bool hasFocus, double now)
    {
        // Counted from when the focus was noticed: a slow frame can bring it together with the press.
        if (hasFocus && !hadFocus)
            focusedSince = now;
        if (isDown && !wasDown)
            fetches = !hasFocus || now - focusedSince < FocusSeconds;
        (wasDown, hadFocus) = (isDown, hasFocus);
        return fetches && isDown;
    }
}
