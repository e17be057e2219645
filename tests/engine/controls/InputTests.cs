/*
 * Checks what Input reports for keys, mouse, text and gamepads, and which device has the say.
 * Keyboard and mouse are fed through InputFeed, gamepads through SDL events handed to Gamepads.
 * Nothing shows before Frames has run, so several InputFeed calls in a row fall into the same
 * frame and their order counts. The private Hear, in contrast, lets a frame pass after each
 * gamepad event. App and Input are static, and the tests read and set them directly.
 */
using SDL;
using static SDL.SDL_GamepadAxis;
using static SDL.SDL_GamepadButton;
using static SDL.SDL3;

namespace Tideward.Engine.Tests.Controls;

public class InputTests : WorldTest
{
    /// <summary>
    /// Invented numbers without a device behind them: Gamepads takes events from pads whose arrival
    /// it was never told of.
    /// </summary>
    private const SDL_JoystickID First = (SDL_JoystickID)1, Second = (SDL_JoystickID)2;

    private readonly Gamepads gamepads = new();

    [Fact]
    public void A_tap_between_two_frames_is_seen_as_a_press_and_then_a_release()
    {
        // Press and release both fall before the next frame. They are spread over two, since
        // otherwise the press would never be seen.
        InputFeed.Tap(Key.J);
        Assert.False(Input.IsHeld(Key.J));

        Frames();
        Assert.True(Input.WentDown(Key.J) && Input.IsHeld(Key.J) && Input.AnyWentDown);
        Frames();
        Assert.True(Input.WentUp(Key.J));
        Assert.False(Input.WentDown(Key.J) || Input.IsHeld(Key.J) || Input.AnyWentDown);
    }

    [Fact]
    public void The_mouse_is_finger_zero_from_press_to_release()
    {
        InputFeed.MovePointer(new(10, 20));
        InputFeed.PressPointer();
        InputFeed.MovePointer(new(15, 20));
        List<Touch> seen = [];
        // The press and the move come before the first frame but are reported one after the other:
        // Began at x 10, then Moved by 5. Frame 2 rests, the release before frame 3 gives Ended,
        // and frame 4 adds nothing, so five frames yield four touches.
        for (var frame = 0; frame < 5; frame++)
        {
            if (frame == 3)
                InputFeed.ReleasePointer();
            Frames();
            seen.AddRange(Input.Touches);
        }

        Touch[] expected =
        [
            new(0, TouchPhase.Began, new(10, 20), Vector2.Zero),
            new(0, TouchPhase.Moved, new(15, 20), new(5, 0)),
            new(0, TouchPhase.Stationary, new(15, 20), Vector2.Zero),
            new(0, TouchPhase.Ended, new(15, 20), Vector2.Zero),
        ];
        Assert.Equal(expected, seen);
    }

    [Fact]
    public void Text_wheel_and_repeats_last_one_frame()
    {
        InputFeed.Press(Key.Backspace);
        Frames();
        // The key is already down, so this strikes it again without counting as a new press.
        InputFeed.Repeat(Key.Backspace);
        InputFeed.Type("逐");
        InputFeed.Type("潮");
        InputFeed.Scroll(1);
        InputFeed.Scroll(2);

        Frames();
        // What comes within one frame adds up: both characters in their order, and 1 + 2 = 3 for
        // the wheel.
        Assert.Equal(("逐潮", 3f, true), (Input.TypedText, Input.Wheel, Input.WasStruck(Key.Backspace)));
        Assert.False(Input.WentDown(Key.Backspace));
        Frames();
        Assert.Equal(("", 0f, false), (Input.TypedText, Input.Wheel, Input.WasStruck(Key.Backspace)));
    }

    /// <summary>
    /// Both keys decide: Shift with Enter is heard, and so is Control with W, but not Control with
    /// Space.
    /// </summary>
    [Theory]
    [InlineData(Key.LeftControl, Key.Space, false)]
    [InlineData(Key.RightAlt, Key.Enter, false)]
    [InlineData(Key.LeftSuper, Key.Escape, false)]
    [InlineData(Key.LeftShift, Key.Enter, true)]
    [InlineData(Key.LeftControl, Key.W, true)]
    public void What_is_struck_together_with_a_key_of_the_desktop_presses_nothing(Key modifier, Key key, bool isHeard)
    {
        InputFeed.Press(modifier);
        // The modifier has been down for a while, so the rule cannot depend on both keys being
        // pressed at once.
        Frames(10);
        InputFeed.Press(key);
        Frames();
        Assert.Equal((isHeard, isHeard), (Input.WentDown(key), Input.IsHeld(key)));
        InputFeed.Repeat(key);
        Frames();
        Assert.Equal(isHeard, Input.WasStruck(key));
        InputFeed.Release(key);

        // The desktop has kept the release of the other to itself.
        Seconds(2);
        // The modifier was never released here, so it has to lapse by itself within the two
        // seconds. Otherwise the next stroke would still count as struck together with it.
        Assert.False(Input.IsAnythingHeld);
        InputFeed.Press(key);
        Frames();
        Assert.True(Input.WentDown(key));
    }

    /// <summary>She draws a way on a map, and her sleeve moves the mouse.</summary>
    [Fact]
    public void A_mouse_that_is_pushed_while_the_gamepad_presses_takes_nothing_over()
    {
        var goal = new Vector2(300);
        InputFeed.MovePointer(new(20));
        InputFeed.Press(Key.PadA);
        // Naming a pad key marks the move as the gamepad's. The next one names none, so it is the
        // mouse's, and is ignored while PadA is held.
        InputFeed.MovePointer(goal, Key.PadA);
        InputFeed.MovePointer(new(500));
        Frames();
        Assert.Equal((true, goal), (Input.IsOnGamepad, Input.Pointer));

        InputFeed.Release(Key.PadA);
        // Fed after the release, so it finds nothing pressed and may take over.
        InputFeed.MovePointer(new(600));
        Frames(2);
        Assert.Equal((false, new Vector2(600)), (Input.IsOnGamepad, Input.Pointer));
    }

    /// <summary>She draws a way by mouse, and bumps against what lies beside it.</summary>
    [Fact]
    public void A_gamepad_that_is_brushed_while_the_mouse_presses_takes_nothing_over()
    {
        InputFeed.MovePointer(new(20));
        InputFeed.PressPointer();
        InputFeed.MoveSticks(Vector2.UnitX, Vector2.Zero);
        InputFeed.Tap(Key.PadUp);
        Frames(3);
        Assert.False(Input.IsOnGamepad);

        InputFeed.ReleasePointer();
        // The same tap as before now switches, so it was the held mouse button that prevented it.
        InputFeed.Tap(Key.PadUp);
        Frames(2);
        Assert.True(Input.IsOnGamepad);
    }

    /// <summary>An old stick never quite rests, and leads the pointer away in each frame.</summary>
    [Fact]
    public void A_slow_mouse_takes_the_pointer_back_from_a_stick_that_drifts()
    {
        InputFeed.MovePointer(new(100));
        InputFeed.Tap(Key.PadX);
        Frames(2);
        Assert.True(Input.IsOnGamepad);
        // The stick drags the pointer to about 300 in each frame, while the mouse itself creeps
        // from 100 in steps of 2. Its motion has to be measured against its own last place, and
        // must suffice within ten frames, that is by 118.
        for (var frame = 0; frame < 10 && Input.IsOnGamepad; frame++)
        {
            InputFeed.MovePointer(new(300 + frame), Key.PadA);
            InputFeed.MovePointer(new(100 + 2 * frame));
            Frames();
        }

        Assert.False(Input.IsOnGamepad);
    }

    [Fact]
    public void A_gamepad_that_goes_takes_the_player_along_until_she_touches_something()
    {
        Button(First, SDL_GAMEPAD_BUTTON_DPAD_UP);
        // Only the pad in use matters: losing the second changes nothing.
        Unplug(Second);
        Assert.True(Input.IsOnGamepad && Input.IsHeld(Key.PadUp) && App.IsPlayerHere);
        Unplug(First);
        Assert.False(Input.IsHeld(Key.PadUp) || App.IsPlayerHere);
        Button(First, SDL_GAMEPAD_BUTTON_SOUTH);
        Assert.True(App.IsPlayerHere);

        // The keyboard is now the last thing she touched, so the loss of the pad no longer means
        // that she is gone.
        InputFeed.Tap(Key.W);
        Frames(2);
        Unplug(First);
        Assert.True(App.IsPlayerHere);
    }

    /// <summary>
    /// The same button, the west one, goes by X on one kind of pad and by Y on the other.
    /// </summary>
    [Theory]
    [InlineData(0, 0, Key.PadX)]
    [InlineData(0x057e, 0x2009, Key.PadY)]
    public unsafe void A_gamepad_that_is_plugged_in_is_heard_at_once_and_goes_by_its_letters(int maker, int model, Key west)
    {
        SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD);
        // SDL checks the version field against the size of the structure. The number of buttons is
        // an enum member used as a count, so the buttons before it exist.
        var kind = new SDL_VirtualJoystickDesc
        {
            version = (uint)sizeof(SDL_VirtualJoystickDesc),
            type = (ushort)SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD,
            vendor_id = (ushort)maker,
            product_id = (ushort)model,
            naxes = (ushort)SDL_GAMEPAD_AXIS_COUNT,
            nbuttons = (ushort)SDL_GAMEPAD_BUTTON_TOUCHPAD,
        };
        var plug = SDL_AttachVirtualJoystick(&kind);
        Listen();
        // SDL finds a joystick by its number only once it is opened, which Gamepads must have done
        // while hearing of its arrival.
        var pad = SDL_GetJoystickFromID(plug);
        SDL_SetJoystickVirtualButton(pad, (int)SDL_GAMEPAD_BUTTON_WEST, true);
        SDL_SetJoystickVirtualAxis(pad, (int)SDL_GAMEPAD_AXIS_LEFTY, short.MinValue);
        // The values set above become events only with this update.
        SDL_UpdateJoysticks();
        Listen();
        Assert.True(Input.IsHeld(west) && Input.LeftStick.Y >= 1);

        SDL_DetachVirtualJoystick(plug);
        Listen();
        Assert.True(Input.HasLostGamepad && !Input.IsHeld(west));
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD);

        void Listen()
        {
            SDL_Event happening;
            while (SDL_PollEvent(&happening))
                gamepads.Hear(happening);
            Frames(2);
        }
    }

    [Fact]
    public void The_gamepad_that_moved_last_counts()
    {
        Axis(First, SDL_GAMEPAD_AXIS_LEFTY, 1);
        Axis(Second, SDL_GAMEPAD_AXIS_RIGHTX, 0.3f);
        // SDL counts downwards as positive and Input upwards, so 1 becomes -1. The other pad's 0.3
        // is too little to take over.
        Assert.Equal(-Vector2.UnitY, Input.LeftStick);
        Axis(Second, SDL_GAMEPAD_AXIS_RIGHTX, 0.6f);
        // 0.6 is sent as 19660 of 32767, a little less than 0.6, hence the rounding.
        Assert.Equal((0, 0.6f), (Input.LeftStick.Length(), MathF.Round(Input.RightStick.X, 3)));
        // This stick is far out, but it has moved by only 0.1 and so does not win the lead back. A
        // button does so at once.
        Axis(First, SDL_GAMEPAD_AXIS_LEFTY, 0.9f);
        Assert.Equal(0, Input.LeftStick.Length());
        Button(First, SDL_GAMEPAD_BUTTON_DPAD_UP);
        Assert.True(Input.IsHeld(Key.PadUp));
        Button(Second, SDL_GAMEPAD_BUTTON_DPAD_LEFT);
        Assert.True(Input.IsHeld(Key.PadLeft) && !Input.IsHeld(Key.PadUp));
    }

    [Fact]
    public void A_trigger_is_a_button_that_a_trembling_finger_presses_once()
    {
        var strokes = 0;
        // 0.5 is the first stroke. The dip to 0.35 and back to 0.45 must not add one; 0.1 lets go,
        // and 1 is the second.
        foreach (var pull in new[] { 0.1f, 0.5f, 0.35f, 0.45f, 0.1f, 1 })
        {
            Axis(First, SDL_GAMEPAD_AXIS_RIGHT_TRIGGER, pull);
            strokes += Input.WentDown(Key.PadR2) ? 1 : 0;
        }

        Assert.Equal((2, true), (strokes, Input.IsHeld(Key.PadR2)));
    }

    [Fact]
    public void Behind_another_window_a_gamepad_presses_nothing()
    {
        App.HasFocus = false;
        Button(First, SDL_GAMEPAD_BUTTON_SOUTH);
        Axis(First, SDL_GAMEPAD_AXIS_LEFTX, 1);
        Axis(First, SDL_GAMEPAD_AXIS_RIGHT_TRIGGER, 1);
        Axis(First, SDL_GAMEPAD_AXIS_LEFTX, 0);
        // The button and the trigger were never released, so they are still down as the focus
        // returns, and must not turn up as pressed then.
        App.HasFocus = true;
        Axis(First, SDL_GAMEPAD_AXIS_LEFTY, 0.1f);
        Assert.False(Input.IsHeld(Key.PadA) || Input.IsHeld(Key.PadR2) || Input.LeftStick.X > 0);
    }

    private void Button(SDL_JoystickID pad, SDL_GamepadButton button) => Hear(new()
    {
        gbutton = new() { type = SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_DOWN, which = pad, button = (byte)button },
    });

    /// <summary>
    /// Takes -1 to 1 and scales it to SDL's 16-bit range.
    /// </summary>
    private void Axis(SDL_JoystickID pad, SDL_GamepadAxis axis, float value) => Hear(new()
    {
        gaxis = new()
        {
            type = SDL_EventType.SDL_EVENT_GAMEPAD_AXIS_MOTION,
            which = pad,
            axis = (byte)axis,
            value = (short)(value * short.MaxValue),
        },
    });

    private void Unplug(SDL_JoystickID pad) => Hear(new()
    {
        gdevice = new() { type = SDL_EventType.SDL_EVENT_GAMEPAD_REMOVED, which = pad },
    });

    private void Hear(SDL_Event happening)
    {
        gamepads.Hear(happening);
        Frames();
    }
}
