/*
 * Plays a confirm box with gamepad keys. The first stroke of PadA only brings up a frame on an
 * answer, the next one presses it, and the cross moves the frame between answers. Ask opens the
 * box and its callbacks write to the answers list, which the tests read.
 */
namespace Tideward.Tests.UI;

/// <summary>The way of a gamepad to what a mouse would tap.</summary>
public sealed class PadHandTests : GameTest
{
    private readonly List<string> answers = [];

    [Fact]
    public void A_question_shows_its_answer_first_and_is_given_it_by_the_next_stroke()
    {
        Ask();
        Strike(Key.PadA);
        Assert.Empty(answers);
        Strike(Key.PadA);
        Assert.Equal(["yes"], answers);
    }

    [Fact]
    public void The_cross_leaps_to_the_other_answer()
    {
        Ask();
        Strike(Key.PadA);
        Strike(Key.PadLeft);
        Strike(Key.PadA);
        Assert.Equal(["no"], answers);
    }

    [Fact]
    public void A_mouse_that_moves_takes_the_pointer_back()
    {
        Ask();
        Strike(Key.PadA);
        InputFeed.MovePointer(Vector2.One);
        Frames(2);
        Assert.Empty(ScreenQuery.Find("padHand/frame"));
        // The mouse has put the frame away, so this stroke only shows it again and answers
        // nothing.
        Strike(Key.PadA);
        Assert.Empty(answers);
    }

    private void Ask()
    {
        UGUITools.ShowGeneralAlter("?", cancel: "", okEvent: _ => answers.Add("yes"), cancelEvent: _ => answers.Add("no"));
        Until(IsShown<GeneralAlertPage>, seconds: 5);
    }

    private static void Strike(Key key)
    {
        InputFeed.Tap(key);
        Seconds(0.3f);
    }
}
