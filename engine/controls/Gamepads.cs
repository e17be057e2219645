/*
 * Picks one gamepad out of all that are plugged in and feeds only its buttons, triggers and sticks
 * to Input. Hear sorts the events: a button press, a pulled trigger or a clear tilt makes its pad
 * the chosen one through Choose, if the window has the focus. Sticks and triggers are tracked per
 * pad in pads, even without the focus, so that a change can be told from a value that merely
 * persists. Lose clears up after a pad that was unplugged.
 */
using SDL;
using static SDL.SDL_EventType;
using static SDL.SDL_GamepadAxis;
using static SDL.SDL_GamepadButton;
using static SDL.SDL_GamepadButtonLabel;
using static SDL.SDL3;

namespace Tideward.Engine.Controls;

/// <summary>
/// Feeds the gamepad that the player holds: the one that moved last, as a wheel or a flight stick may be plugged in, too. While another
/// window has the focus, it plays another game.
/// </summary>
internal sealed unsafe class Gamepads
{
    /// <summary>How far a trigger counts as pressed, and how far it must come back.</summary>
    private const float PullsAt = 0.4f, RestsAt = 0.2f;

    private readonly Dictionary<SDL_JoystickID, Pad> pads = [];
    /// <summary>
    /// The default, 0, is no valid ID in SDL and means that no pad is chosen.
    /// </summary>
    private SDL_JoystickID chosen;

    public void Hear(in SDL_Event happening)
    {
        switch (happening.Type)
        {
            case SDL_EVENT_GAMEPAD_ADDED:
                // SDL sends buttons and axes only for an opened gamepad, and SDL_GetGamepadFromID
                // finds only those.
                SDL_OpenGamepad(happening.gdevice.which);
                break;
            case SDL_EVENT_GAMEPAD_REMOVED:
                Lose(happening.gdevice.which);
                break;
            case SDL_EVENT_GAMEPAD_BUTTON_DOWN when App.HasFocus && KeyOf(happening.gbutton) is { } key:
                // Must come before the press: Choose may queue a release of all gamepad keys,
                // which would otherwise end this press, too.
                Choose(happening.gbutton.which);
                InputFeed.Press(key);
                break;
            case SDL_EVENT_GAMEPAD_BUTTON_UP when happening.gbutton.which == chosen && KeyOf(happening.gbutton) is { } key:
                InputFeed.Release(key);
                break;
            case SDL_EVENT_GAMEPAD_AXIS_MOTION:
                Move(happening.gaxis.which, happening.gaxis.Axis, (float)happening.gaxis.value / short.MaxValue);
                break;
        }
    }

    private void Move(SDL_JoystickID which, SDL_GamepadAxis axis, float value)
    {
        if (!pads.TryGetValue(which, out var pad))
            pads[which] = pad = new Pad();
        switch (axis)
        {
            case SDL_GAMEPAD_AXIS_LEFTX:
                pad.Left.X = value;
                break;
            case SDL_GAMEPAD_AXIS_LEFTY:
                // SDL's sticks count downwards, but Input has y up.
                pad.Left.Y = -value;
                break;
            case SDL_GAMEPAD_AXIS_RIGHTX:
                pad.Right.X = value;
                break;
            case SDL_GAMEPAD_AXIS_RIGHTY:
                pad.Right.Y = -value;
                break;
            case SDL_GAMEPAD_AXIS_LEFT_TRIGGER:
                // Triggers return from here, as Pull does its own choosing and has to follow them
                // without the focus as well.
                Pull(which, Key.PadL2, value, ref pad.PullsLeft);
                return;
            case SDL_GAMEPAD_AXIS_RIGHT_TRIGGER:
                Pull(which, Key.PadR2, value, ref pad.PullsRight);
                return;
        }

        if (!App.HasFocus)
            return;

        // A slow tilt adds up, so the sticks are compared with where they last were when they had moved.
        if (Vector2.Distance(pad.Left, pad.NotedLeft) > Input.MeantTilt
            || Vector2.Distance(pad.Right, pad.NotedRight) > Input.MeantTilt)
        {
            (pad.NotedLeft, pad.NotedRight) = (pad.Left, pad.Right);
            // From rest, a tilt to 0.3 changes nothing. A further one to 0.6 is still measured
            // from 0, exceeds 0.5 and chooses the pad.
            Choose(which);
        }

        // Checked after the choice, so the tilt that chose the pad is fed as well, while the drift
        // of other pads is dropped.
        if (which == chosen)
            InputFeed.MoveSticks(pad.Left, pad.Right);
    }

    private void Pull(SDL_JoystickID which, Key trigger, float value, ref bool isPulled)
    {
        // Two thresholds keep a trembling finger from pressing again and again. Rising through 0.3
        // does nothing, 0.45 presses, falling back to 0.3 still holds, and 0.15 releases.
        if (isPulled == value > (isPulled ? RestsAt : PullsAt))
            return;
        isPulled = !isPulled;
        // A trigger pulled without the focus is still noted as pulled, so it must come back before
        // it can press anything.
        if (isPulled && App.HasFocus)
        {
            Choose(which);
            InputFeed.Press(trigger);
        }
        else if (which == chosen)
        {
            InputFeed.Release(trigger);
        }
    }

    private void Choose(SDL_JoystickID which)
    {
        if (which == chosen)
            return;
        // Later releases from the old pad are ignored, since it is no longer chosen. Whatever it
        // held would stay down without this.
        InputFeed.LetGo(Key.PadUp);
        chosen = which;
    }

    private void Lose(SDL_JoystickID which)
    {
        SDL_CloseGamepad(SDL_GetGamepadFromID(which));
        pads.Remove(which);
        if (which != chosen)
            return;
        chosen = default;
        // Queued before the loss, so the pad's keys are up and its sticks at zero by the time
        // Input reports it.
        InputFeed.LetGo(Key.PadUp);
        InputFeed.LoseGamepad();
    }

    /// <summary>The screen speaks of letters, and on some pads they have changed places. Those with other signs go by the place.</summary>
    private static Key? KeyOf(in SDL_GamepadButtonEvent button) =>
        SDL_GetGamepadButtonLabel(SDL_GetGamepadFromID(button.which), button.Button) switch
        {
            SDL_GAMEPAD_BUTTON_LABEL_A => Key.PadA,
            SDL_GAMEPAD_BUTTON_LABEL_B => Key.PadB,
            SDL_GAMEPAD_BUTTON_LABEL_X => Key.PadX,
            SDL_GAMEPAD_BUTTON_LABEL_Y => Key.PadY,
            _ => KeyAt(button.Button),
        };

    /// <summary>
    /// Used when the button bears none of the four letters, so the lower one of a pad with other
    /// signs is PadA. Null, as for the buttons not listed, means that the event neither presses
    /// anything nor chooses the pad.
    /// </summary>
    private static Key? KeyAt(SDL_GamepadButton place) => place switch
    {
        SDL_GAMEPAD_BUTTON_DPAD_UP => Key.PadUp,
        SDL_GAMEPAD_BUTTON_DPAD_RIGHT => Key.PadRight,
        SDL_GAMEPAD_BUTTON_DPAD_DOWN => Key.PadDown,
        SDL_GAMEPAD_BUTTON_DPAD_LEFT => Key.PadLeft,
        SDL_GAMEPAD_BUTTON_NORTH => Key.PadY,
        SDL_GAMEPAD_BUTTON_EAST => Key.PadB,
        SDL_GAMEPAD_BUTTON_SOUTH => Key.PadA,
        SDL_GAMEPAD_BUTTON_WEST => Key.PadX,
        SDL_GAMEPAD_BUTTON_LEFT_SHOULDER => Key.PadL1,
        SDL_GAMEPAD_BUTTON_RIGHT_SHOULDER => Key.PadR1,
        _ => null,
    };

    /// <summary>
    /// A class, so that Move changes the entry in the dictionary itself and can hand its fields to
    /// Pull by reference.
    /// </summary>
    private sealed class Pad
    {
        /// <summary>
        /// The noted positions only change when a stick has moved far enough to choose the pad, and
        /// then both at once.
        /// </summary>
        public Vector2 Left, Right, NotedLeft, NotedRight;
        public bool PullsLeft, PullsRight;
    }
}
