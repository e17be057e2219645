namespace Tideward.Engine.Controls;

/// <summary>
/// The way into <see cref="Input"/>, for the window, tests and tours alike. What is fed shows from the next frame on;
/// a press and its release never fall into the same frame, so the quickest tap is still seen.
/// </summary>
public static class InputFeed
{
    /// <param name="letter">The small letter that the player's own keyboard has there.</param>
    public static void Press(Key key, char letter = default) => Input.Enqueue(new(InputKind.KeyDown, key, Letter: letter));

    /// <summary>The keyboard's own repetition of a key that is being held.</summary>
    public static void Repeat(Key key) => Input.Enqueue(new(InputKind.KeyRepeat, key));

    public static void Release(Key key) => Input.Enqueue(new(InputKind.KeyUp, key));

    public static void Tap(Key key)
    {
        Press(key);
        Release(key);
    }

    public static void Type(string text) => Input.Enqueue(new(InputKind.Text, Text: text));

    /// <summary>What an input method shows of a word that isn't finished; empty once it is, or given up.</summary>
    /// <param name="caret">Before which of its characters the player writes on.</param>
    public static void Compose(string word, int caret) => Input.Enqueue(new(InputKind.Word, Value: new(caret, 0), Text: word));

    /// <param name="position">In pixels from the bottom left.</param>
    /// <param name="by">The button of the gamepad that leads the pointer in place of the mouse.</param>
    public static void MovePointer(Vector2 position, Key by = default) =>
        Input.Enqueue(new(InputKind.PointerMove, by, position));

    /// <inheritdoc cref="MovePointer"/>
    public static void PressPointer(Key by = default) => Input.Enqueue(new(InputKind.PointerDown, by));

    public static void ReleasePointer() => Input.Enqueue(new(InputKind.PointerUp));

    public static void Tap(Vector2 position)
    {
        MovePointer(position);
        PressPointer();
        ReleasePointer();
    }

    public static void MoveSticks(Vector2 left, Vector2 right)
    {
        Input.Enqueue(new(InputKind.LeftStick, Value: left));
        Input.Enqueue(new(InputKind.RightStick, Value: right));
    }

    /// <summary>
    /// The player has turned to another window, or holds no gamepad any more, and nobody will tell what she lets go meanwhile.
    /// </summary>
    /// <param name="first">From that key on. The gamepad's are the last.</param>
    public static void LetGo(Key first = Key.Space)
    {
        for (var key = first; key <= Key.PadR2; key++)
            Release(key);
        MoveSticks(Vector2.Zero, Vector2.Zero);
    }

    /// <summary>The gamepad has gone: it fell asleep, ran empty or was unplugged.</summary>
    public static void LoseGamepad() => Input.Enqueue(new(InputKind.GamepadLoss, Key.PadUp));

    /// <summary>Turns the wheel; positive notches are away from the player.</summary>
    public static void Scroll(float notches) => Input.Enqueue(new(InputKind.Wheel, Value: new(0, notches)));
}

internal enum InputKind
{
    KeyDown,
    KeyRepeat,
    KeyUp,
    Text,
    Word,
    PointerMove,
    PointerDown,
    PointerUp,
    Wheel,
    LeftStick,
    RightStick,
    GamepadLoss,
}

internal readonly record struct InputEvent(
    InputKind Kind, Key Key = default, Vector2 Value = default, string Text = "", char Letter = default);
