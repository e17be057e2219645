using Tideward.Engine.Platform;

namespace Tideward.Engine.Tests.Controls;

public class InputTests : WorldTest
{
    private readonly Gamepads gamepads = new();

    [Fact]
    public void A_tap_between_two_frames_is_seen_as_a_press_and_then_a_release()
    {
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
        InputFeed.Repeat(Key.Backspace);
        InputFeed.Type("逐");
        InputFeed.Type("潮");
        InputFeed.Scroll(1);
        InputFeed.Scroll(2);

        Frames();
        Assert.Equal(("逐潮", 3f, true), (Input.TypedText, Input.Wheel, Input.WasStruck(Key.Backspace)));
        Assert.False(Input.WentDown(Key.Backspace));
        Frames();
        Assert.Equal(("", 0f, false), (Input.TypedText, Input.Wheel, Input.WasStruck(Key.Backspace)));
    }

    [Theory]
    [InlineData(Key.LeftControl, Key.Space, false)]
    [InlineData(Key.RightAlt, Key.Enter, false)]
    [InlineData(Key.LeftSuper, Key.Escape, false)]
    [InlineData(Key.LeftShift, Key.Enter, true)]
    [InlineData(Key.LeftControl, Key.W, true)]
    public void What_is_struck_together_with_a_key_of_the_desktop_presses_nothing(Key modifier, Key key, bool isHeard)
    {
        InputFeed.Press(modifier);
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
        Assert.False(Input.IsAnythingHeld);
        InputFeed.Press(key);
        Frames();
        Assert.True(Input.WentDown(key));
    }

    [Fact]
    public void A_gamepad_that_goes_takes_the_player_along_until_she_touches_something()
    {
        Pads(new PadState(0), null);
        Pads(new PadState(1), null);
        Assert.True(Input.IsOnGamepad && Input.IsHeld(Key.PadUp) && App.IsPlayerHere);
        Pads(null, null);
        Assert.False(Input.IsHeld(Key.PadUp) || App.IsPlayerHere);
        Pads(new PadState(0), null);
        Assert.False(App.IsPlayerHere);
        Pads(new PadState(2), null);
        Assert.True(App.IsPlayerHere);

        InputFeed.Tap(Key.W);
        Pads(null, null);
        Assert.True(App.IsPlayerHere);
    }

    [Fact]
    public void The_gamepad_that_moved_last_counts()
    {
        var pedal = new PadState(0, Left: -Vector2.UnitY);
        Pads(pedal, new PadState(0));
        Pads(pedal, new PadState(0, Right: Vector2.UnitX * 0.3f));
        Assert.Equal(-Vector2.UnitY, Input.LeftStick);
        Pads(pedal, new PadState(0, Right: Vector2.UnitX * 0.6f));
        Assert.Equal((Vector2.Zero, Vector2.UnitX * 0.6f), (Input.LeftStick, Input.RightStick));
        Pads(pedal with { Buttons = 1 }, new PadState(0, Right: Vector2.UnitX * 0.6f));
        Assert.True(Input.IsHeld(Key.PadUp));
    }

    [Fact]
    public void Behind_another_window_a_gamepad_presses_nothing_and_what_is_held_on_return_must_come_up_first()
    {
        Pads(new PadState(1, Left: Vector2.UnitX), null);
        Assert.True(Input.IsHeld(Key.PadUp));
        Pads(new PadState(1, Left: Vector2.UnitX), null, hasFocus: false);
        Assert.Equal((false, Vector2.Zero), (Input.IsHeld(Key.PadUp), Input.LeftStick));
        Pads(new PadState(2), null, hasFocus: false);
        Pads(new PadState(2), null);
        Assert.False(Input.IsHeld(Key.PadRight));
        Pads(new PadState(0), null);
        Pads(new PadState(2), null);
        Assert.True(Input.IsHeld(Key.PadRight));
    }

    [Fact]
    public void The_click_that_fetches_the_window_presses_nothing()
    {
        var click = new FetchingClick();
        (bool IsDown, bool HasFocus, double At, bool IsTaken)[] polls =
        [
            (false, true, 0, false), (true, true, 1, false), (true, false, 2, false), (false, false, 3, false),
            (true, false, 4, true), (true, true, 5, true), (false, true, 6, false), (true, true, 7, false), (false, true, 8, false),
            (false, false, 9, false), (true, true, 10, true), (false, true, 11, false), (true, true, 12, false),
            (false, false, 13, false), (false, true, 14, false), (true, true, 14.05, true), (false, true, 15, false),
        ];
        foreach (var poll in polls)
            Assert.Equal(poll, poll with { IsTaken = click.Takes(poll.IsDown, poll.HasFocus, poll.At) });
    }

    private void Pads(PadState? first, PadState? second, bool hasFocus = true)
    {
        gamepads.Feed([first, second, null, null], hasFocus);
        Frames(2);
    }
}
