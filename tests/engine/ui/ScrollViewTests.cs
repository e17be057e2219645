/*
 * Drives a scroll view with a simulated hand and wheel, then checks where its content lies and
 * whether the button on that content was clicked. The constructor spawns a view 200 high over
 * content 1200 high, so Offset.Y runs from 0 at the top to 1000 at the end, while Position.Y falls
 * from 1 to 0. Time passes only where a test asks for it, so a release straight after a drag
 * flings and one after a wait does not.
 */
namespace Tideward.Engine.Tests.UI;

public class ScrollViewTests : ViewTest
{
    private static readonly Vector2 Middle = new(568, 320);

    private readonly ScrollView view;
    private int clicks;

    public ScrollViewTests()
    {
        view = Show("""
            View size=200
              +ScrollView content=@Content
              +Mask
              Content dock=TopEdge height=1200
                +Image
                +PushButton
                Line dock=TopEdge height=40 at=0,-600
              Bar dock=RightEdge width=10
                +Image
                +ScrollBar handle=@Handle
                Handle
                  +Image
            """).Get<ScrollView>()!;
        Part<PushButton>("Content").Clicked += () => clicks++;
        // With game time stopped, the glides and springs below pass only if the view moves
        // regardless of it.
        Clock.Scale = 0;
    }

    [Theory]
    [InlineData(4, 0, 1)]
    [InlineData(90, 90, 0)]
    public void Shaky_tap_clicks_and_drag_scrolls(float travel, float offset, int expectedClicks)
    {
        Hand.Drag(Middle, new Vector2(0, travel), frames: 2);
        // Holding still lets the speed die away, so that the release adds no glide to the expected
        // 90.
        Seconds(0.5f);
        Hand.Release();
        Seconds(1);
        Assert.Equal(offset, view.Offset.Y, 0.5f);
        Assert.Equal(expectedClicks, clicks);
    }

    /// <summary>Hands tremble by as many pixels more as the window has.</summary>
    [Theory]
    [InlineData(360, 7, 0, 1)]
    [InlineData(1080, 20, 0, 1)]
    [InlineData(1080, 24, 24, 0)]
    public void A_hand_that_trembles_clicks_and_a_drag_holds_what_was_pressed(
        int height, float travel, float offset, int expectedClicks)
    {
        Screen.Resize(height * 16 / 9, height);
        Frames();
        // Middle suits only the window's first size, so the centre is asked for after the resize
        // has been laid out.
        Hand.Drag(Hand.CenterOf(view.Node), new Vector2(0, travel), frames: 24);

        // Without a leap.
        Assert.InRange(view.Offset.Y, 0, 12);
        Seconds(0.2f);
        // Offsets are in canvas units and the hand moves in pixels, hence the factor.
        Assert.Equal(offset, view.Offset.Y * view.Node.Get<Box>()!.Canvas!.PixelsPerUnit, 0.5f);
        Hand.Release();
        Assert.Equal(expectedClicks, clicks);
    }

    [Theory]
    [InlineData(0, 460)]
    [InlineData(500, 500)]
    [InlineData(1000, 580)]
    public void It_scrolls_no_further_than_it_takes_to_show_a_part_whole(float from, float to)
    {
        view.ScrollTo(new Vector2(0, from));
        // The line spans 600 to 640, or 580 to 660 with its margin. From 0 its lower edge decides,
        // 660 - 200 = 460; from 1000 its upper one, 580; at 500 it already shows whole.
        view.ScrollTo(Part<Box>("Line"), margin: 20);
        Assert.Equal(to, view.Offset.Y, 0.001f);
    }

    [Fact]
    public void Fling_glides_on_and_comes_to_rest()
    {
        Hand.Drag(Middle, new Vector2(0, 100));
        Hand.Release();
        Seconds(3);
        // The hand accounts for 100 of this; the end at 1000 is far off, so the glide must have
        // died down by itself.
        Assert.InRange(view.Offset.Y, 200, 500);
        Assert.Equal(Vector2.Zero, view.Velocity);
    }

    /// <summary>A press becomes a drag only some way off, and what makes up for that is quicker than the hand.</summary>
    [Fact]
    public void A_slow_nudge_is_no_fling()
    {
        Hand.Drag(Middle, new Vector2(0, 20), frames: 20);
        Hand.Release();
        Seconds(3);
        Assert.InRange(view.Offset.Y, 20, 45);
    }

    [Fact]
    public void Press_catches_a_fling()
    {
        Hand.Drag(Middle, new Vector2(0, 100));
        Hand.Release();
        Hand.Press(Middle);
        Seconds(1);
        Assert.InRange(view.Offset.Y, 100, 130);

        // She has stopped the list, and not pressed what happened to lie there.
        Hand.Release();
        Assert.Equal(0, clicks);
        Hand.Press(Middle);
        Hand.Release();
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Pull_past_the_end_resists_and_springs_back()
    {
        Hand.Drag(Middle, new Vector2(0, -200));
        // Past the end the content follows by at most half of the hand's 200.
        Assert.InRange(view.Offset.Y, -100, -20);
        Hand.Release();
        Seconds(1);
        Assert.Equal(1, view.Position.Y, 0.001f);
    }

    [Fact]
    public void Wheel_and_bar_stop_at_the_ends()
    {
        // Starts at the top's value, so the 0 below can only come from the event.
        var reported = Vector2.One;
        view.Scrolled += position => reported = position;
        Hand.MoveTo(Middle);
        InputFeed.Scroll(-50);
        Seconds(1);
        Assert.Equal(0, reported.Y, 0.001f);

        Hand.Drag(Hand.CenterOf(Part("Handle")), new Vector2(0, 400));
        Assert.Equal(1, reported.Y, 0.001f);

        view.RemoveListeners();
        Hand.MoveTo(Middle);
        InputFeed.Scroll(-50);
        Seconds(1);
        // The view is at the end again, at 0, while the removed listener still holds the 1 from
        // before.
        Assert.Equal(1, reported.Y - view.Position.Y, 0.001f);
    }
}
