using System.Diagnostics;
using Raylib_cs;

namespace Tideward.Engine.Controls;

/// <summary>Feeds what the window's keyboard, mouse and gamepads did since the last poll.</summary>
internal sealed class Devices
{
    /// <summary>What an input method takes at most to hand over a word.</summary>
    private const double WordSeconds = 0.1;

    private readonly List<Key> held = [];
    private readonly MouseTripwire button = new();
    private readonly FetchingClick fetchingClick = new();
    private readonly Stopwatch watch = Stopwatch.StartNew();
    private readonly Gamepads gamepads = new();
    private readonly PadState?[] pads = new PadState?[Gamepads.Most];
    private Vector2 pointer;
    private bool pointerHeld;

    /// <summary>When the button went up that had gone down while a field took text.</summary>
    private double? letGoAt;

    private bool hasTakenText;

    public void Read(bool hasFocus)
    {
        ReadKeys();
        ReadMouse(hasFocus);
        ReadGamepads(hasFocus);
    }

    private void ReadKeys()
    {
        for (var code = Raylib.GetKeyPressed(); code != 0; code = Raylib.GetKeyPressed())
        {
            if (Enum.IsDefined((Key)code))
            {
                InputFeed.Press((Key)code);
                held.Add((Key)code);
            }
        }

        for (var i = held.Count - 1; i >= 0; i--)
        {
            if (!Raylib.IsKeyDown((KeyboardKey)held[i]))
            {
                InputFeed.Release(held[i]);
                held.RemoveAt(i);
            }
            else if (Raylib.IsKeyPressedRepeat((KeyboardKey)held[i]))
            {
                InputFeed.Repeat(held[i]);
            }
        }

        for (var character = Raylib.GetCharPressed(); character != 0; character = Raylib.GetCharPressed())
            InputFeed.Type(char.ConvertFromUtf32(character));
    }

    private void ReadMouse(bool hasFocus)
    {
        var fromTop = Raylib.GetMousePosition() * Screen.Height / Math.Max(1, Raylib.GetScreenHeight());
        var position = fromTop with { Y = Screen.Height - fromTop.Y };
        if (position != pointer)
        {
            pointer = position;
            InputFeed.MovePointer(position);
        }

        var (wentUp, down) = button.Read();
        if (fetchingClick.Takes(down || wentUp, hasFocus, watch.Elapsed.TotalSeconds))
            (wentUp, down) = (false, false);
        if (!pointerHeld && (down || wentUp))
        {
            hasTakenText = Input.TakesText;
            InputFeed.PressPointer();
        }

        var isUp = !down && (pointerHeld || wentUp);
        Input.AwaitsWord = isUp && AwaitsWord();
        if (isUp && !Input.AwaitsWord)
            InputFeed.ReleasePointer();

        pointerHeld = down || Input.AwaitsWord;
        if (Raylib.GetMouseWheelMoveV().Y is not 0 and var notches)
            InputFeed.Scroll(notches);
    }

    /// <summary>
    /// On Linux the method hands over the word that the player has not finished once she has clicked elsewhere. A button that sends what
    /// she has written must not be pressed before.
    /// </summary>
    private bool AwaitsWord()
    {
        letGoAt ??= hasTakenText && OperatingSystem.IsLinux() ? watch.Elapsed.TotalSeconds : double.NegativeInfinity;
        if (watch.Elapsed.TotalSeconds < letGoAt + WordSeconds)
            return true;
        letGoAt = null;
        return false;
    }

    private void ReadGamepads(bool hasFocus)
    {
        for (var pad = 0; pad < pads.Length; pad++)
            pads[pad] = Raylib.IsGamepadAvailable(pad) ? StateOf(pad) : null;
        gamepads.Feed(pads, hasFocus);
    }

    private static PadState StateOf(int pad)
    {
        var buttons = 0;
        for (var index = 0; index <= Key.PadR2 - Key.PadUp; index++)
            buttons |= Raylib.IsGamepadButtonDown(pad, GamepadButton.LeftFaceUp + index) ? 1 << index : 0;
        return new(buttons, Stick(pad, GamepadAxis.LeftX), Stick(pad, GamepadAxis.RightX));
    }

    private static Vector2 Stick(int pad, GamepadAxis x) =>
        new(Raylib.GetGamepadAxisMovement(pad, x), -Raylib.GetGamepadAxisMovement(pad, x + 1));
}
