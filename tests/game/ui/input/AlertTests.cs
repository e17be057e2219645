/*
 * Opens alerts and works them by key and by mouse, with the timing that decides whether a stroke
 * or click counts. The callbacks of the alerts write to Diary, so its contents tell which answers
 * were given and in what order. Alerts asked for together wait in a queue, and Settle lets the
 * current one come to rest before the next input.
 */
namespace Tideward.Tests.UI;

public sealed class AlertTests : PageTest
{
    [Fact]
    public void The_hole_of_an_alert_stays_over_what_it_shows()
    {
        var door = ShowButton();
        door.Get<Box>()!.At = new(-350, 200);
        UGUITools.ShowGeneralAlter("here", hole: door.Get<Box>());
        Seconds(1);
        // The window changes after the alert is open, so the hole has to follow the button to its
        // new place. An obstacle of null means that nothing lies over the button, and otherwise
        // the text serves as the failure message.
        Screen.Resize(1600, 700);
        Frames(2);
        var obstacle = ScreenQuery.Obstacle(door.Get<Box>()!);
        Assert.True(obstacle is null, obstacle);
    }

    [Theory]
    [InlineData(Key.Enter)]
    [InlineData(Key.PadA)]
    public void Enter_puts_a_message_away_but_answers_no_question_by_which_something_could_be_lost(Key key)
    {
        UGUITools.Tell("message", () => Diary.Add("fine"));
        // This one has a way to cancel too, but is marked harmless, which lets the key accept it.
        // The next one lacks that mark and must survive the third stroke.
        UGUITools.ShowGeneralAlter("way", cancel: "", okEvent: _ => Diary.Add("there"), isHarmless: true);
        UGUITools.ShowGeneralAlter("question", cancel: "", okEvent: _ => Diary.Add("yes"), cancelEvent: _ => Diary.Add("no"));
        for (var strokes = 0; strokes < 3; strokes++)
        {
            Settle();
            InputFeed.Tap(key);
        }

        Settle();
        Assert.Equal(["fine", "there"], Diary);
        Assert.Contains("question", ScreenQuery.Texts());
    }

    /// <summary>
    /// A double click may take as long as that, if its clicks are as slow. Who is quick has seen enough, and puts the window away.
    /// </summary>
    [Fact]
    public void A_slow_double_click_does_not_close_what_it_has_opened_and_a_later_click_does()
    {
        var door = ShowButton();
        door.Get<Button>()!.OnClick = _ => UGUITools.Tell("not open yet");
        // Measured before the button is moved, in pixels. The button then goes to that spot, with
        // the 200 pixels divided by PixelsPerUnit to get canvas units.
        var beside = Hand.CenterOf(door) + new Vector2(0, 200);
        door.Get<Box>()!.At += new Vector2(0, 200 / door.Get<Box>()!.Canvas!.PixelsPerUnit);
        // Hold, pause, and whether the window must survive the second click. With holds of 0.2 a
        // pause of 0.85 still belongs to a double click and 1 does not; with holds of 0.1 the
        // limit already lies between 0.3 and 0.5.
        foreach (var (hold, seconds, staysOpen) in
            new[] { (0.2f, 0.5f, true), (0.2f, 0.85f, true), (0.2f, 1, false), (0.1f, 0.3f, true), (0.1f, 0.5f, false) })
        {
            Settle();
            Click(hold);
            Seconds(seconds);
            Click(hold);
            Seconds(0.5f);
            Assert.Equal(staysOpen, IsShown<GeneralAlertPage>());
            OLUIPage.ClosePage<GeneralAlertPage>();
        }

        void Click(float hold)
        {
            Hand.Press(beside);
            Seconds(hold);
            Hand.Release();
        }
    }

    /// <summary>Three clicks a second open a question, and go on where its answer comes to lie.</summary>
    [Theory]
    [InlineData(false, "Btn01")]
    [InlineData(false, "Btn02")]
    [InlineData(true, "btn_ok")]
    public void Clicks_that_go_on_answer_no_question(bool isGuests, string answer)
    {
        Ask();
        Settle();
        // The question is opened once only to learn where its answer lies, and closed again. All
        // later clicks go to that spot.
        var spot = Hand.CenterOf(OLUIPage.GetLastPage()!.gameObject!.FindDeep(answer)!);
        OLUIPage.ClosePage(OLUIPage.GetLastPage());
        Settle();

        Assets.Add("door.view", "Door dock=Fill\n  +Catcher\n  +Button");
        Assets.Load<Template>("Door")!.Spawn(OLUIRoot.Create().normalRoot).GetBelow<Button>()!.OnClick = _ => Ask();
        Frames(2);
        // The first click opens the question through the door, and the other five land on its
        // answer. They follow each other too closely to count, so nothing is noted.
        for (var click = 0; click < 6; click++)
            Click();
        Assert.Empty(Diary);
        // This pause ends the run of clicks. The next click answers, which opens a new question at
        // the same spot, and the five after it are ignored again: exactly one entry.
        Seconds(0.6f);
        for (var click = 0; click < 6; click++)
            Click();
        Assert.Equal(["answered"], Diary);
        Assert.Contains("question", ScreenQuery.Texts());

        void Click()
        {
            Hand.Press(spot);
            Hand.Release();
            Seconds(0.3f);
        }

        void Ask()
        {
            if (isGuests)
                UGUITools.ShowVestaAlert("question", "yes", "no", AskAgain);
            else
                UGUITools.ShowGeneralAlter("question", cancel: "", okEvent: _ => AskAgain(), cancelEvent: _ => AskAgain());
        }

        // Both answers lead here, so it does not matter which button a case clicks. Asking again
        // puts a fresh question under the clicks that follow.
        void AskAgain()
        {
            Diary.Add("answered");
            Ask();
        }
    }

    [Theory]
    [InlineData(Key.Escape)]
    [InlineData(Key.PadB)]
    public void Queued_alerts_show_one_by_one_and_the_back_key_takes_the_way_out_of_each(Key key)
    {
        UGUITools.ShowGeneralAlter("first", cancel: "", okEvent: _ => Diary.Add("yes"), cancelEvent: _ => Diary.Add("no"));
        UGUITools.Tell("second", () => Diary.Add("fine"));
        foreach (var message in new[] { "first", "second" })
        {
            Settle();
            Assert.Contains(message, ScreenQuery.Texts());
            InputFeed.Tap(key);
        }

        Settle();
        // The question is left through its cancel callback. The plain message has only its one
        // callback, and the back key runs that.
        Assert.Equal(["no", "fine"], Diary);
        Assert.Null(OLUIPage.GetLastPage());
    }
}
