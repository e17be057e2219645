namespace Tideward.Engine.Controls;

/// <summary>Keys, typed text, pointer and wheel, sampled once a frame. Positions are pixels from the bottom left.</summary>
public static partial class Input
{
    [Flags]
    private enum Change : byte
    {
        None = 0,
        Down = 1,
        Up = 2,
        Repeat = 4,
    }

    private const int KeyCount = (int)Key.PadR2 + 1;

    /// <summary>How far a stick must move to count. One that rests never quite stands still.</summary>
    internal const float MeantTilt = 0.5f;

    /// <summary>Pixels that a mouse may be nudged on the desk while the player holds a gamepad.</summary>
    private const float Nudge = 8;

    private static readonly Queue<InputEvent> pending = new();
    private static readonly bool[] held = new bool[KeyCount];
    private static readonly Change[] changes = new Change[KeyCount];
    private static readonly float[] pressedAt = new float[KeyCount];
    private static Touch touch;
    private static char struckLetter;

    /// <summary>The gamepad's button that holds the pointer down, if it isn't the mouse.</summary>
    private static Key pointerButton;

    /// <summary>Where the mouse is, and where it lay when the gamepad was last used.</summary>
    private static Vector2? mouse, mouseAtRest;

    static Input()
    {
        World.Hook(FramePhase.Input, Sample);
        World.Resetting += Reset;
    }

    public static Vector2 Pointer { get; private set; }
    public static bool PointerHeld { get; private set; }
    public static bool PointerWentDown { get; private set; }
    public static bool PointerWentUp { get; private set; }

    /// <summary>Notches turned in this frame. It stands in for a pinch: positive is away from the player and zooms in.</summary>
    public static float Wheel { get; private set; }

    /// <summary>The gamepad's sticks, from -1 to 1 with y up.</summary>
    public static Vector2 LeftStick { get; private set; }

    public static Vector2 RightStick { get; private set; }

    /// <summary>Whether a key or the pointer went down in this frame.</summary>
    public static bool AnyWentDown { get; private set; }

    /// <summary>Whether the player last used the gamepad, and neither keyboard nor mouse.</summary>
    public static bool IsOnGamepad { get; private set; }

    /// <summary>Whether the gamepad that the player was using has gone, and she has touched nothing else since.</summary>
    public static bool HasLostGamepad { get; private set; }

    /// <summary>Whether the last press came from the keyboard or the gamepad, and not from the mouse.</summary>
    public static bool LastPressWasKey { get; private set; }

    /// <summary>The fingers on the screen. One that was lifted is still listed in its last frame.</summary>
    public static ReadOnlySpan<Touch> Touches => PointerHeld || PointerWentUp ? new(in touch) : default;

    public static bool IsHeld(Key key) => held[(int)key];

    /// <summary>Whether the player has a finger on anything that presses something by itself.</summary>
    public static bool IsAnythingHeld => PointerHeld || IsAnyHeldSince(Clock.RealTime);

    /// <summary>-1 or 1 while one of two opposite keys is held, and 0 for neither. Of both, the one that went down last counts.</summary>
    public static int Axis(Key negative, Key positive) => (IsHeld(negative), IsHeld(positive)) switch
    {
        (false, false) => 0,
        (true, true) => pressedAt[(int)positive] >= pressedAt[(int)negative] ? 1 : -1,
        (_, var isPositive) => isPositive ? 1 : -1,
    };

    public static bool WentDown(Key key) => (changes[(int)key] & Change.Down) != 0;

    public static bool WentUp(Key key) => (changes[(int)key] & Change.Up) != 0;

    /// <summary>Whether the key that bears the small letter on the player's own keyboard went down, as for Ctrl+V.</summary>
    public static bool WentDown(char letter) => struckLetter == letter;

    /// <summary>
    /// Whether any key that is down now was down at that moment of <see cref="Clock.RealTime"/>. Shift and its like press nothing, and
    /// the desktop may keep their release to itself.
    /// </summary>
    public static bool IsAnyHeldSince(float moment)
    {
        for (var key = 0; key < KeyCount; key++)
        {
            if (held[key] && pressedAt[key] <= moment && !IsModifier(key))
                return true;
        }

        return false;
    }

    /// <summary>True when the key goes down and each time the keyboard repeats it, as text editing wants it.</summary>
    public static bool WasStruck(Key key) => (changes[(int)key] & (Change.Down | Change.Repeat)) != 0;

    internal static void Enqueue(InputEvent happening) => pending.Enqueue(happening);

    private static void Sample()
    {
        ForgetFrame();
        var before = Pointer;
        while (pending.TryPeek(out var next) && FitsThisFrame(next))
            Apply(pending.Dequeue());

        var delta = PointerWentDown ? Vector2.Zero : Pointer - before;
        var phase = PointerWentDown ? TouchPhase.Began
            : PointerWentUp ? TouchPhase.Ended
            : delta == Vector2.Zero ? TouchPhase.Stationary
            : TouchPhase.Moved;
        touch = new Touch(0, phase, Pointer, delta);
    }

    // The pointer rests for the frame of a press or release, so that both are seen where they happened.
    private static bool FitsThisFrame(InputEvent next) => next.Kind switch
    {
        InputKind.KeyDown or InputKind.KeyUp => (changes[(int)next.Key] & (Change.Down | Change.Up)) == 0,
        InputKind.PointerDown or InputKind.PointerUp or InputKind.PointerMove => !PointerWentDown && !PointerWentUp,
        _ => true,
    };

    private static void Apply(InputEvent happening)
    {
        NoteDevice(happening);
        var key = (int)happening.Key;
        switch (happening.Kind)
        {
            case InputKind.KeyDown or InputKind.KeyRepeat when !held[key] && IsForeign(happening.Key):
                break;
            case InputKind.KeyDown when !held[key]:
                held[key] = LastPressWasKey = true;
                pressedAt[key] = Clock.RealTime;
                changes[key] |= Change.Down;
                struckLetter = happening.Letter;
                AnyWentDown = true;
                break;
            case InputKind.KeyRepeat when held[key]:
                changes[key] |= Change.Repeat;
                break;
            case InputKind.KeyUp when held[key]:
                held[key] = false;
                changes[key] |= Change.Up;
                break;
            case InputKind.Text:
                TypedText += happening.Text;
                break;
            case InputKind.Word:
                (UnfinishedWord, CaretInWord) = (happening.Text, (int)happening.Value.X);
                break;
            case InputKind.PointerMove when happening.Key >= Key.PadUp || !IsOnGamepad:
                Pointer = happening.Value;
                break;
            case InputKind.PointerDown when !PointerHeld:
                pointerButton = happening.Key;
                LastPressWasKey = happening.Key >= Key.PadUp;
                Pointer = LastPressWasKey ? Pointer : mouse ?? Pointer;
                PointerHeld = true;
                PointerWentDown = true;
                AnyWentDown = true;
                break;
            case InputKind.PointerUp when PointerHeld:
                PointerHeld = false;
                PointerWentUp = true;
                break;
            case InputKind.LeftStick:
                LeftStick = happening.Value;
                break;
            case InputKind.RightStick:
                RightStick = happening.Value;
                break;
            case InputKind.Wheel:
                Wheel += happening.Value.Y;
                break;
        }
    }

    private static void NoteDevice(InputEvent happening)
    {
        var isPad = happening.Key >= Key.PadUp;
        if (happening.Kind == InputKind.PointerMove && !isPad)
        {
            mouse = happening.Value;
            mouseAtRest ??= mouse;
        }

        // What is drawn or dragged with one of the two stays with it, if she brushes the other.
        var isMouseDown = PointerHeld && pointerButton < Key.PadUp;
        var wasOnGamepad = IsOnGamepad;
        IsOnGamepad = !isMouseDown && happening.Kind switch
        {
            InputKind.PointerMove when !isPad =>
                IsOnGamepad && (IsHeld(Key.PadA) || Vector2.Distance(happening.Value, mouseAtRest!.Value) <= Nudge),
            InputKind.KeyDown or InputKind.PointerMove or InputKind.PointerDown => isPad,
            InputKind.LeftStick or InputKind.RightStick => IsOnGamepad || happening.Value.Length() > MeantTilt,
            _ => IsOnGamepad,
        };
        HasLostGamepad = happening.Kind switch
        {
            InputKind.GamepadLoss => IsOnGamepad,
            InputKind.KeyDown or InputKind.PointerDown => false,
            InputKind.LeftStick or InputKind.RightStick => HasLostGamepad && happening.Value.Length() <= MeantTilt,
            _ => HasLostGamepad,
        };

        // A stick that drifts leads the pointer in each frame, and must not make a slow mouse begin anew.
        if ((isPad && happening.Kind != InputKind.PointerMove) || (IsOnGamepad && !wasOnGamepad))
            mouseAtRest = mouse;
    }

    private static void ForgetFrame()
    {
        Array.Clear(changes);
        PointerWentDown = false;
        PointerWentUp = false;
        AnyWentDown = false;
        Wheel = 0;
        TypedText = "";
        struckLetter = default;
    }

    private static void Reset()
    {
        ForgetFrame();
        pending.Clear();
        Array.Clear(held);
        PointerHeld = IsOnGamepad = HasLostGamepad = LastPressWasKey = TakesText = false;
        (UnfinishedWord, CaretInWord) = ("", 0);
        mouse = mouseAtRest = null;
        Pointer = LeftStick = RightStick = Vector2.Zero;
    }
}
