using Raylib_cs;

namespace Tideward.Engine.Controls;

/// <summary>Feeds what the window's keyboard, mouse and first gamepad did since the last poll.</summary>
internal sealed class Devices
{
    private readonly List<Key> held = [];
    private readonly MouseTripwire button = new();
    private Vector2 pointer;
    private bool pointerHeld;
    private (Vector2 Left, Vector2 Right) sticks;
    private int padButtons;

    public void Read()
    {
        ReadKeys();
        ReadMouse();
        ReadGamepad();
    }

    // An absent pad reads as one at rest, so unplugging it lets go of everything.
    private void ReadGamepad()
    {
        bool present = Raylib.IsGamepadAvailable(0);
        for (var key = Key.PadUp; key <= Key.PadR2; key++)
        {
            var index = key - Key.PadUp;
            var down = present && Raylib.IsGamepadButtonDown(0, GamepadButton.LeftFaceUp + index);
            if (down == ((padButtons & 1 << index) != 0))
                continue;
            padButtons ^= 1 << index;
            Input.Enqueue(new(down ? InputKind.KeyDown : InputKind.KeyUp, key));
        }

        var now = present ? (Stick(GamepadAxis.LeftX), Stick(GamepadAxis.RightX)) : default;
        if (now != sticks)
        {
            sticks = now;
            InputFeed.MoveSticks(sticks.Left, sticks.Right);
        }
    }

    private static Vector2 Stick(GamepadAxis x) =>
        new(Raylib.GetGamepadAxisMovement(0, x), -Raylib.GetGamepadAxisMovement(0, x + 1));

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

    private void ReadMouse()
    {
        var fromTop = Raylib.GetMousePosition() * Screen.Height / Math.Max(1, Raylib.GetScreenHeight());
        var position = fromTop with { Y = Screen.Height - fromTop.Y };
        if (position != pointer)
        {
            pointer = position;
            InputFeed.MovePointer(position);
        }

        var (wentUp, down) = button.Read();
        if (!pointerHeld && (down || wentUp))
            InputFeed.PressPointer();
        if (!down && (pointerHeld || wentUp))
            InputFeed.ReleasePointer();

        pointerHeld = down;
        if (Raylib.GetMouseWheelMoveV().Y is not 0 and var notches)
            InputFeed.Scroll(notches);
    }
}
