/*
 * Drives Devices at a real window and reads the outcome from the static Input. Most tests build an
 * SDL event by hand and pass it straight to Devices through Hear. The test with X11Voice sends its
 * strokes from outside SDL, so Listen has to fetch them from SDL's queue. Both ways end in Frames,
 * because Input shows a change only once a frame has passed. After a change of focus or a taken
 * word, Follow lets Devices catch up.
 */
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL_EventType;
using static SDL.SDL3;

namespace Tideward.Engine.Tests.Controls;

/// <summary>Keyboard and mouse at a window, with other windows and an input method around it.</summary>
public sealed unsafe class DevicesTests : WorldTest
{
    /// <summary>
    /// In milliseconds, as SDL_WaitEventTimeout takes them.
    /// </summary>
    private const int LongestAnswer = 5000;

    private readonly Window window = new("test", 640, 360, waitsForDisplay: false, isExact: true, place: null);
    private readonly Devices devices;

    public DevicesTests()
    {
        devices = new Devices(window);
        devices.Follow();
        // Opening the window leaves events in the queue, which are used up here so that they do
        // not disturb a test.
        Listen();
    }

    public override void Dispose()
    {
        // Devices was built on the window and goes before it.
        devices.Dispose();
        window.Dispose();
        base.Dispose();
    }

    [WindowFact]
    public void What_she_holds_as_another_window_comes_in_front_is_let_go()
    {
        Key(SDL_Scancode.SDL_SCANCODE_W);
        // Dated one second ahead, so that it is not taken for the click that fetched the window.
        Click(SDL_NS_PER_SECOND);
        Assert.True(Input.IsHeld(Engine.Controls.Key.W) && Input.PointerHeld);
        // No release is sent: losing the focus alone must let go of both.
        Turn(isHere: false);
        Assert.False(Input.IsHeld(Engine.Controls.Key.W) || Input.PointerHeld);
    }

    [WindowFact]
    public void The_click_that_fetches_the_window_presses_nothing_in_it()
    {
        Turn(isHere: false);
        Click(0);
        Assert.False(Input.PointerHeld);
        Turn(isHere: true);
        // 50 milliseconds after the focus came the click is still swallowed; at 250 it counts.
        Click(SDL_NS_PER_SECOND / 20);
        Assert.False(Input.PointerHeld);
        Click(SDL_NS_PER_SECOND / 4);
        Assert.True(Input.PointerHeld);
    }

    [WindowFact]
    public void A_key_counts_by_its_place_and_its_letter_by_her_own_keyboard()
    {
        // The place says Period and the letter says V, as on a keyboard with another layout. Each
        // must be found under its own name.
        Key(SDL_Scancode.SDL_SCANCODE_PERIOD, SDL_Keycode.SDLK_V);
        Assert.True(Input.WentDown(Engine.Controls.Key.Period) && Input.WentDown('v'));
        Frames();
        Assert.False(Input.WentDown('v'));
    }

    /// <summary>An input method that has heard Ctrl+V keeps the release of V to itself.</summary>
    [WindowFact(onX11: true)]
    public void No_letter_stays_held_in_a_field_once_the_key_beside_it_is_up()
    {
        // These are key codes of X11, not SDL scancodes.
        const int a = 38, v = 55, leftControl = 37, rightControl = 105, leftAlt = 64;
        using var keyboard = new X11Voice(window.Handle);

        // A window beside this one that takes the focus would let go of all keys.
        SDL_HideWindow(window.Handle);
        Listen();
        foreach (var (beside, letter, isWriting) in new[]
        {
            (leftControl, a, true), (leftControl, v, true), (rightControl, v, true), (leftAlt, a, true), (leftControl, a, false),
        })
        {
            Input.TakesText = isWriting;
            Strike(X11Voice.KeyPress, beside);
            Strike(X11Voice.KeyPress, letter);
            Assert.True(Input.IsAnythingHeld);
            Strike(X11Voice.KeyRelease, beside);
            // The letter's own release is never sent. In a text field the release of the key
            // beside it must free the letter too; elsewhere the letter stays held, which is why
            // that case comes last.
            Listen();
            Assert.Equal(!isWriting, Input.IsAnythingHeld);
        }

        void Strike(int type, int key)
        {
            keyboard.Tell(type, key: key);
            Listen(type == X11Voice.KeyPress ? SDL_EVENT_KEY_DOWN : SDL_EVENT_KEY_UP);
        }
    }

    [WindowFact]
    public void A_word_that_the_field_has_taken_as_it_stood_is_not_written_again()
    {
        Input.TakesText = true;
        Write(SDL_EVENT_TEXT_EDITING, "ㄋㄧ");
        Assert.Equal("ㄋㄧ", Input.TakeWord());
        devices.Follow();
        // The input method hands over the word that TakeWord has already given to the field, so it
        // must not be typed a second time.
        Write(SDL_EVENT_TEXT_INPUT, "ㄋㄧ");
        Assert.Equal("", Input.TypedText);

        // After this pause, text from the input method has to come through again.
        Thread.Sleep(150);
        devices.Follow();
        Write(SDL_EVENT_TEXT_INPUT, "好");
        Assert.Equal("好", Input.TypedText);
    }

    private void Turn(bool isHere)
    {
        App.HasFocus = isHere;
        devices.Follow();
        Frames(2);
    }

    private void Key(SDL_Scancode place, SDL_Keycode letter = default) =>
        Hear(new() { key = new() { type = SDL_EVENT_KEY_DOWN, scancode = place, key = letter } });

    /// <param name="delay">Since now.</param>
    private void Click(ulong delay) => Hear(new()
    {
        button = new()
        {
            type = SDL_EVENT_MOUSE_BUTTON_DOWN,
            button = (byte)SDLButton.SDL_BUTTON_LEFT,
            timestamp = SDL_GetTicksNS() + delay,
        },
    });

    private void Write(SDL_EventType type, string text)
    {
        // The event carries a bare pointer, so the memory must last until Hear has returned, and
        // is freed by hand after that.
        var bytes = (byte*)Marshal.StringToCoTaskMemUTF8(text);
        Hear(type == SDL_EVENT_TEXT_INPUT
            ? new() { text = new() { type = type, text = bytes } }
            : new() { edit = new() { type = type, text = bytes } });
        Marshal.FreeCoTaskMem((nint)bytes);
    }

    private void Hear(SDL_Event happening)
    {
        devices.Hear(happening);
        Frames();
    }

    /// <summary>Hears all that has been told, up to that one at least.</summary>
    private void Listen(SDL_EventType awaited = default)
    {
        SDL_Event happening;
        // With nothing awaited this polls until the queue is empty. Otherwise it blocks for each
        // event until the awaited type has come, and then empties the queue. A timeout ends the
        // loop without an exception, so the caller's assertion has to notice it.
        for (var isHeard = awaited == default;
            isHeard ? SDL_PollEvent(&happening) : SDL_WaitEventTimeout(&happening, LongestAnswer);
            isHeard |= happening.Type == awaited)
        {
            devices.Hear(happening);
        }

        Frames(2);
    }
}
