namespace Tideward.Engine.Tests.Controls;

public class InputTests : WorldTest
{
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
}
