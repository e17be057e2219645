using Raylib_cs;

namespace Tideward.Engine.Controls;

/// <summary>
/// Notices a click that began and ended between two polls, as a tap on a touchpad does, or any click during a slow frame.
/// The library keeps only a button's last state, but it keeps it twice, as the mouse's and as a finger's, and counts
/// either as "down". So we put the finger down ourselves: only a real release lifts it.
/// </summary>
internal sealed class MouseTripwire
{
    // The library's numbers for these automation events. Their parameter, left at 0, is the left button.
    private const uint FingerUp = 14;
    private const uint FingerDown = 15;

    private bool isSet;

    private static bool IsDown => Raylib.IsMouseButtonDown(MouseButton.Left);

    /// <summary>Whether the left button has gone up since the last call, and whether it is down now.</summary>
    public (bool WentUp, bool IsDown) Read()
    {
        var wentUp = isSet && !IsDown;
        Raylib.PlayAutomationEvent(new AutomationEvent { Type = FingerUp });
        var isDown = IsDown;
        Raylib.PlayAutomationEvent(new AutomationEvent { Type = FingerDown });
        isSet = IsDown;
        return (wentUp, isDown);
    }
}
