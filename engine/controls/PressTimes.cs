namespace Tideward.Engine.Controls;

/// <summary>
/// The spans of time that decide whether a press counts, and for what, in seconds of real time. A player who clicks on and on
/// must get on, and yet never answer, pay or lead over what she has not read.
/// </summary>
public static class PressTimes
{
    /// <summary>
    /// A pause ends a row of presses. What follows it is meant for what she sees; what follows sooner may still be meant for what
    /// was there as the row began.
    /// </summary>
    public const float Pause = 0.5f;

    /// <summary>The second press on one spot is a part of a double click, and does nothing new. Shorter than a pause.</summary>
    public const float DoubleClick = 0.4f;

    /// <summary>A quick hand has let go again by then. Only who takes longer for a click may also take longer for a double click.</summary>
    public const float QuickClick = 0.15f;

    /// <summary>
    /// The same of a slow hand. Only what would close a window that has opened under the pointer waits so long: nobody has read it yet.
    /// </summary>
    public const float SlowDoubleClick = 0.9f;

    /// <summary>A page hears no key before she has seen it.</summary>
    public const float Glimpse = 1 / 3f;

    /// <summary>
    /// In full sight for so long, what has come by itself takes the presses of who never pauses, except for answers and payments.
    /// </summary>
    public const float FullSight = 1;

    /// <summary>In full sight for so long, even an answer of a story takes such a press. All other answers wait for a pause.</summary>
    public const float LongSight = 2;

    /// <summary>
    /// Who has pressed nothing since waits so long for what her last press brings. After that, it comes by itself.
    /// </summary>
    public const float Waiting = 2;
}
