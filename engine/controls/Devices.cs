/*
 * Translates SDL's window events into calls of InputFeed, which queues them for Input. Hear takes
 * the events one by one and passes on to Gamepads what it has no case for, while Follow compares
 * the focus with that of its last call. Both share hadFocus and focusedAt, by which a click that
 * merely brings the window to the front is kept from the game. The constructor starts SDL's
 * gamepad subsystem, and Dispose ends it.
 */
using SDL;
using static SDL.SDL_EventType;
using static SDL.SDL_Scancode;
using static SDL.SDL3;

namespace Tideward.Engine.Controls;

/// <summary>
/// Feeds <see cref="Input"/> with what keyboard, mouse and gamepads do in the window. The game asks that in each frame.
/// </summary>
internal sealed unsafe class Devices : IDisposable
{
    /// <summary>The click that fetches the window from behind another one comes so soon after the focus at most.</summary>
    private const ulong FetchingNanoseconds = SDL_NS_PER_SECOND / 10;

    private readonly Window window;
    private readonly InputMethod inputMethod;
    private readonly Gamepads gamepads = new();
    /// <summary>
    /// The focus as Follow last saw it, not as it is now. A click that is heard before Follow has
    /// noticed the focus thus presses nothing.
    /// </summary>
    private bool hadFocus;
    /// <summary>
    /// In nanoseconds of SDL's own clock, which also stamps the events, so the two can be compared.
    /// </summary>
    private ulong focusedAt;

    public Devices(Window window)
    {
        this.window = window;
        inputMethod = new InputMethod(window);
        SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD);
    }

    public void Dispose() => SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD);

    public void Follow()
    {
        // Releases that happen in another window are never heard here, so keys, sticks and pointer
        // are let go at once. The pointer needs its own call, as LetGo only covers keys and
        // sticks. Input ignores the release of what isn't held.
        if (hadFocus && !App.HasFocus)
        {
            InputFeed.LetGo();
            InputFeed.ReleasePointer();
        }
        else if (!hadFocus && App.HasFocus)
            focusedAt = SDL_GetTicksNS();
        hadFocus = App.HasFocus;
        inputMethod.Follow();
    }

    public void Hear(in SDL_Event happening)
    {
        switch (happening.Type)
        {
            // A key that KeyAt doesn't know fails the condition and ends up in the default case,
            // where Gamepads ignores it.
            case SDL_EVENT_KEY_DOWN when KeyAt(happening.key.scancode) is { } key:
                if (happening.key.repeat)
                    InputFeed.Repeat(key);
                else
                    InputFeed.Press(key, LetterOf(happening.key.key));
                break;
            case SDL_EVENT_KEY_UP when KeyAt(happening.key.scancode) is { } key:
                // The modifiers after "is" form one pattern, so TakesText is required for each of
                // them. SDL_ResetKeyboard then makes SDL send a release for every key it still
                // believes to be down.
                InputFeed.Release(key);

                // An input method that had the letter of Ctrl+V may keep the letter's release to itself, if Ctrl goes up first.
                if (Input.TakesText && key is Key.LeftControl or Key.RightControl or Key.LeftAlt or Key.RightAlt
                    or Key.LeftSuper or Key.RightSuper)
                    SDL_ResetKeyboard();
                break;
            case SDL_EVENT_TEXT_INPUT or SDL_EVENT_TEXT_EDITING:
                inputMethod.Hear(happening);
                break;
            case SDL_EVENT_MOUSE_MOTION:
                InputFeed.MovePointer(PixelAt(happening.motion.x, happening.motion.y));
                break;
            case SDL_EVENT_MOUSE_BUTTON_DOWN when happening.button.Button == SDLButton.SDL_BUTTON_LEFT:
                // The move is queued before the press, so that the press lands where the button
                // went down even if no motion was reported.
                InputFeed.MovePointer(PixelAt(happening.button.x, happening.button.y));
                // With the focus noticed at 5.00 s, a press at 5.06 s is dropped and one at 5.15 s
                // counts. The release below needs no such check, since Input ignores it if the
                // pointer isn't held.
                if (hadFocus && happening.button.timestamp > focusedAt + FetchingNanoseconds)
                    InputFeed.PressPointer();
                break;
            case SDL_EVENT_MOUSE_BUTTON_UP when happening.button.Button == SDLButton.SDL_BUTTON_LEFT:
                InputFeed.MovePointer(PixelAt(happening.button.x, happening.button.y));
                InputFeed.ReleasePointer();
                break;
            case SDL_EVENT_MOUSE_WHEEL:
                InputFeed.Scroll(happening.wheel.y);
                break;
            default:
                gamepads.Hear(happening);
                break;
        }
    }

    private Vector2 PixelAt(float x, float y)
    {
        // SDL counts in window units from the top left, and Input in pixels from the bottom left.
        // With a density of 2 and a screen 1440 pixels high, (100, 50) becomes (200, 100) and then
        // (200, 1340).
        var fromTop = new Vector2(x, y) * SDL_GetWindowPixelDensity(window.Handle);
        return fromTop with { Y = Screen.Height - fromTop.Y };
    }

    /// <summary>
    /// SDL's codes for keys without a character, such as the arrows, lie far above char.MaxValue
    /// and give the null character; the code of V is simply 'v'.
    /// </summary>
    private static char LetterOf(SDL_Keycode sign) => (uint)sign <= char.MaxValue ? (char)sign : default;

    /// <summary>
    /// Goes by the key's place, whatever letter the player's layout has there. The ranges need Key
    /// to list letters, digits 1 to 9 and function keys in SDL's order: C is 2 after A in both.
    /// Zero stands apart because SDL puts it after 9.
    /// </summary>
    private static Key? KeyAt(SDL_Scancode place) => place switch
    {
        >= SDL_SCANCODE_A and <= SDL_SCANCODE_Z => Key.A + (place - SDL_SCANCODE_A),
        >= SDL_SCANCODE_1 and <= SDL_SCANCODE_9 => Key.Digit1 + (place - SDL_SCANCODE_1),
        >= SDL_SCANCODE_F1 and <= SDL_SCANCODE_F12 => Key.F1 + (place - SDL_SCANCODE_F1),
        SDL_SCANCODE_0 => Key.Digit0,
        SDL_SCANCODE_SPACE => Key.Space,
        SDL_SCANCODE_APOSTROPHE => Key.Quote,
        SDL_SCANCODE_COMMA => Key.Comma,
        SDL_SCANCODE_MINUS => Key.Minus,
        SDL_SCANCODE_PERIOD => Key.Period,
        SDL_SCANCODE_SLASH => Key.Slash,
        SDL_SCANCODE_SEMICOLON => Key.Semicolon,
        SDL_SCANCODE_EQUALS => Key.Equals,
        SDL_SCANCODE_LEFTBRACKET => Key.LeftBracket,
        SDL_SCANCODE_BACKSLASH => Key.Backslash,
        SDL_SCANCODE_RIGHTBRACKET => Key.RightBracket,
        SDL_SCANCODE_GRAVE => Key.Backquote,
        SDL_SCANCODE_ESCAPE => Key.Escape,
        SDL_SCANCODE_RETURN => Key.Enter,
        SDL_SCANCODE_TAB => Key.Tab,
        SDL_SCANCODE_BACKSPACE => Key.Backspace,
        SDL_SCANCODE_INSERT => Key.Insert,
        SDL_SCANCODE_DELETE => Key.Delete,
        SDL_SCANCODE_RIGHT => Key.Right,
        SDL_SCANCODE_LEFT => Key.Left,
        SDL_SCANCODE_DOWN => Key.Down,
        SDL_SCANCODE_UP => Key.Up,
        SDL_SCANCODE_PAGEUP => Key.PageUp,
        SDL_SCANCODE_PAGEDOWN => Key.PageDown,
        SDL_SCANCODE_HOME => Key.Home,
        SDL_SCANCODE_END => Key.End,
        SDL_SCANCODE_KP_ENTER => Key.KeypadEnter,
        SDL_SCANCODE_LSHIFT => Key.LeftShift,
        SDL_SCANCODE_LCTRL => Key.LeftControl,
        SDL_SCANCODE_LALT => Key.LeftAlt,
        SDL_SCANCODE_LGUI => Key.LeftSuper,
        SDL_SCANCODE_RSHIFT => Key.RightShift,
        SDL_SCANCODE_RCTRL => Key.RightControl,
        SDL_SCANCODE_RALT => Key.RightAlt,
        SDL_SCANCODE_RGUI => Key.RightSuper,
        _ => null,
    };
}
