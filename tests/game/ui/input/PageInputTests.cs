/*
 * Opens pages under a player who is still clicking, striking or holding keys, and checks, mostly
 * from the diary, when the page begins to answer. The cases separate pages that open by
 * themselves, pages that her own click has brought, and pages behind a transition. Input goes
 * through Hand or InputFeed and time passes by Seconds, Frames or Until, so the lengths of those
 * waits are part of what is tested. Road, Pier and Sign each lead on to a further page, which
 * shows how far a row of strokes gets.
 */
namespace Tideward.Tests.UI;

/// <summary>Which clicks and keys a page takes for an answer, and from when on.</summary>
public sealed class PageInputTests : PageTest
{
    /// <summary>She may still be hammering for what was there before.</summary>
    [Fact]
    public void A_page_hears_no_key_before_she_has_seen_it_and_let_go()
    {
        // W goes down before the page opens and stays down over the first Enter, which therefore
        // must not count. After the release the same Enter has to.
        var held = Key.W;
        InputFeed.Press(held);
        using (Deed.Begin())
            Open<Quay>();
        InputFeed.Tap(Key.Enter);
        Seconds(0.1f);
        Assert.DoesNotContain("Quay.StepOn", Diary);

        InputFeed.Release(held);
        InputFeed.Tap(Key.Enter);
        Seconds(0.1f);
        Assert.Contains("Quay.StepOn", Diary);

        Seconds(0.5f);
        using (Deed.Begin())
            OLUIPage.ShowPage<Dock>();
        // Both are awaited, since a key struck while the pointer is disabled would say nothing
        // about the page itself.
        Until(() => Pointer.Enabled && OLUIPage.GetUIPage<Dock>() is { isActived: true });
        // Nothing is held this time, so only the newness of the page can stop this Enter. The next
        // one comes 0.3 + 0.1 = 0.4 seconds later and is taken.
        InputFeed.Tap(Key.Enter);
        Seconds(0.3f);
        Assert.DoesNotContain("Dock.StepOn", Diary);
        Seconds(0.1f);
        InputFeed.Tap(Key.Enter);
        Seconds(0.1f);
        Assert.Contains("Dock.StepOn", Diary);
    }

    /// <summary>
    /// She may still be busy with what was there before, and yet no page may seem dead to who goes on clicking. What costs
    /// something, or has to be read first, waits for her.
    /// </summary>
    [Theory]
    [InlineData(3, false, Payment.None)]
    [InlineData(5, false, Payment.None)]
    [InlineData(3, true, Payment.None)]
    [InlineData(4, true, Payment.None)]
    [InlineData(5, false, Payment.Goods)]
    [InlineData(3, false, Payment.Salt)]
    public void A_page_that_opens_by_itself_takes_clicks_after_a_second_and_answers_once_she_pauses(
        int clicksPerSecond, bool isAnswer, Payment price)
    {
        var button = ShowButton();
        (button.Get<Button>()!.IsAnswer, button.Get<Button>()!.Price) = (isAnswer, price);
        // Two rows give a plain button without a price; the other four are an answer or cost
        // something, and have to wait for a pause.
        var waits = isAnswer || price != Payment.None;
        Frames(1);
        // A button that waits is drawn translucent, and one frame must be enough to show it.
        Assert.Equal(waits, button.Get<Image>()!.Tint.A < 1);
        // At 3 clicks a second the limit is 2.7, which makes 3 clicks; at 5 a second it is 4.5,
        // which makes 5. None may count yet, whatever the button is.
        ClickFor(seconds: 0.9f);
        Assert.DoesNotContain("click", Diary);
        ClickFor(seconds: 1);
        Assert.Equal(!waits, Diary.Contains("click"));

        // Without this, a click that a plain button took in the row above would satisfy the last
        // assertion.
        Diary.Clear();
        Seconds(0.55f);
        Assert.Equal(1, button.Get<Image>()!.Tint.A);
        Click();
        Assert.Contains("click", Diary);

        void ClickFor(float seconds)
        {
            for (var clicks = 0; clicks < seconds * clicksPerSecond; clicks++)
            {
                Click();
                // Press and release are reckoned at 2/60 of a second and taken off the pause, so
                // that the rate holds: at 5 a second, 0.2 becomes about 0.167.
                Seconds(1f / clicksPerSecond - 2 / 60f);
            }
        }

        void Click()
        {
            Hand.Press(Hand.CenterOf(button));
            Hand.Release();
        }
    }

    /// <summary>She fires by A, gives an order on a map, or wants to pause.</summary>
    [Theory]
    [InlineData(Key.Enter)]
    [InlineData(Key.Space)]
    [InlineData(Key.PadA)]
    [InlineData(Key.Escape)]
    [InlineData(Key.PadB)]
    public void Nor_does_it_take_a_key_before_she_pauses_or_has_seen_it_for_a_second(Key key)
    {
        Open<Quay>();
        OLUIPage.ShowPage<Dock>();
        Until(() => Pointer.Enabled && OLUIPage.GetUIPage<Dock>() is { isActived: true });
        // Three strokes with 0.3 seconds after each end at 0.9, just short of the second. The next
        // three go past it without a longer pause, and one of them must get through.
        for (var strokes = 0; strokes < 3; strokes++)
            Strike();
        Assert.False(HasAnswered());
        for (var strokes = 0; strokes < 3; strokes++)
            Strike();
        Assert.True(HasAnswered());

        // Not all of these keys step on; some may close the page or open another above it, so a
        // changed top page counts as an answer too.
        static bool HasAnswered() => Diary.Contains("Dock.StepOn") || OLUIPage.GetTopPage() is not Dock;

        void Strike()
        {
            InputFeed.Tap(key);
            Seconds(0.3f);
        }
    }

    /// <summary>Each stroke would lead on from a page that she has not read.</summary>
    [Fact]
    public void A_row_of_strokes_ends_with_the_page_on_which_it_began()
    {
        Open<Road>();
        Seconds(1);
        // The first stroke leads from Road to Dock, and the other nine fall on Dock, 0.3 seconds
        // apart, without effect.
        for (var strokes = 0; strokes < 10; strokes++)
            Strike();
        Assert.Equal(1, Diary.Count(line => line == "Road.StepOn"));
        Assert.DoesNotContain("Dock.StepOn", Diary);

        // Together with the 0.3 seconds after the last stroke this makes a pause of 0.5, which
        // ends the row.
        Seconds(0.2f);
        Strike();
        Assert.Contains("Dock.StepOn", Diary);

        static void Strike()
        {
            InputFeed.Tap(Key.Enter);
            Seconds(0.3f);
        }
    }

    /// <summary>Who strikes on and on sees the title, and what she has won, for a second, and not for ever.</summary>
    [Theory]
    [InlineData(3, Key.Enter)]
    [InlineData(5, Key.Space)]
    [InlineData(4, Key.PadA)]
    public void A_row_of_strokes_gets_on_where_a_page_only_tells_something(int strokesPerSecond, Key key)
    {
        Open<Pier>();
        Seconds(1);
        // The first stroke leads from Pier to Sign. Sign holds back the rest of this second, but
        // gives way to the same row during the next.
        StrikeFor(seconds: 1);
        Assert.Contains("Pier.StepOn", Diary);
        Assert.DoesNotContain("Sign.StepOn", Diary);
        StrikeFor(seconds: 1);
        Assert.Contains("Sign.StepOn", Diary);
        // Dock comes after Sign and has to withstand the whole row, however long it lasts.
        StrikeFor(seconds: 3);
        Assert.DoesNotContain("Dock.StepOn", Diary);

        void StrikeFor(float seconds)
        {
            for (var strokes = 0; strokes < seconds * strokesPerSecond; strokes++)
            {
                InputFeed.Tap(key);
                Seconds(1f / strokesPerSecond);
            }
        }
    }

    [Fact]
    public void What_she_merely_holds_keeps_a_page_from_taking_clicks_for_a_second()
    {
        // J is down before the page opens and is never released, so the later click must count in
        // spite of it.
        InputFeed.Press(Key.J);
        var button = ShowButton();
        Click();
        Assert.DoesNotContain("click", Diary);
        Seconds(1.5f);
        Click();
        Assert.Contains("click", Diary);

        void Click()
        {
            Hand.Press(Hand.CenterOf(button));
            Hand.Release();
        }
    }

    /// <summary>The way may lead by a server that takes its time.</summary>
    [Fact]
    public void A_page_that_she_has_opened_by_a_click_takes_the_next_one_at_once()
    {
        var door = ShowButton();
        Seconds(1);
        // The new handler replaces the old one, so a click in the diary can only come from the
        // page that opens next.
        door.Get<Button>()!.OnClick = _ => Game.instance.Run(GoIn());
        Hand.Tap(door);
        Seconds(2);
        Until(() => Pointer.Enabled);
        Hand.Press(Hand.CenterOf(ScreenQuery.Find("Door").First().Node));
        Hand.Release();
        Assert.Contains("click", Diary);

        static IEnumerator<Wait> GoIn()
        {
            // The lock is released before the page is shown, so its two seconds stand for the
            // server's delay alone.
            using (OLUIRoot.LockInput())
                yield return Wait.RealSeconds(2);
            OLUIPage.ShowPage<Dock>(callback: Listen);
        }
    }

    /// <summary>As after a story, which has begun long before, and fades once she has read its last line.</summary>
    [Fact]
    public void A_page_that_has_waited_for_her_click_takes_the_next_one_at_once()
    {
        var door = ShowButton();
        var (isRead, isOpen) = (false, false);
        door.Get<Button>()!.OnClick = _ => isRead = true;
        // The story starts three seconds before the click and merely waits for it. The page is
        // thus opened by something older than the click, about 0.3 + 1 seconds after it.
        Game.instance.Run(Tell());
        Seconds(3);
        Hand.Tap(door);
        Until(() => isOpen && Pointer.Enabled);
        Hand.Press(Hand.CenterOf(ScreenQuery.Find("Door").First().Node));
        Hand.Release();
        Assert.Contains("click", Diary);

        IEnumerator<Wait> Tell()
        {
            yield return Wait.For(Game.instance.Run(Read()));
            Tween.Over(1, _ => { }).InRealTime().OnComplete(() => OLUIPage.ShowPage<Dock>(callback: () =>
            {
                Listen();
                // Set only when the page is there, since an enabled pointer alone could still
                // belong to the page before.
                isOpen = true;
            }));
        }

        IEnumerator<Wait> Read()
        {
            yield return Wait.Until(() => isRead);
            yield return Wait.RealSeconds(0.3f);
        }
    }

    [Fact]
    public void On_a_page_that_opens_by_itself_the_cross_of_a_gamepad_leads_on_at_once()
    {
        var door = ShowButton().Get<Box>()!;
        Assert.NotNull(ScreenQuery.Obstacle(door));
        // The button is still barred to clicks, yet the first push of the cross, with nothing
        // chosen before, must already find it.
        Assert.Same(door, PadHand.After(null, Vector2.UnitY));
    }

    /// <summary>As after a scene that leads back to the chart. Within one, presses go on through it.</summary>
    [Fact]
    public void Nobody_presses_through_the_black_what_is_not_to_be_seen_yet()
    {
        var button = ShowButton();
        // Lets the delay of a newly opened page run out, so that only the transition can hold back
        // the first press.
        Seconds(1);
        Game.instance.CreateTransition(() => { });
        Seconds(1.2f);
        Press();
        Assert.DoesNotContain("click", Diary);
        Assert.DoesNotContain("Quay.StepOn", Diary);
        Seconds(1.5f);
        Press();
        Assert.Contains("click", Diary);
        Assert.Contains("Quay.StepOn", Diary);

        void Press()
        {
            InputFeed.Tap(Hand.CenterOf(button));
            InputFeed.Tap(Key.Space);
            Seconds(0.1f);
        }
    }

    [Fact]
    public void Whatever_opens_takes_the_keyboard_from_the_field_below()
    {
        Assets.Add("form.view", "Form : Field size=200,40");
        var field = Assets.Load<Template>("Form")!.Spawn(OLUIRoot.Create().normalRoot).GetBelow<TextField>()!;
        field.Submitted += _ => Diary.Add("signed");
        Frames(2);
        Hand.Tap(field.Node);
        Assert.True(field.IsFocused);
        UGUITools.Ask("question", () => { });
        Settle();
        // Enter must neither submit the field below, which would write to the diary, nor do away
        // with the question, which has only just come.
        InputFeed.Tap(Key.Enter);
        Settle();
        Assert.Empty(Diary);
        Assert.Contains("question", ScreenQuery.Texts());
        InputFeed.Tap(Key.Escape);
        Settle();

        // The opposite case: a page whose own field asks for the focus does get the keyboard when
        // it opens.
        Assets.Add("pages.view", "TestView : Page\n  Name : Field size=200,40\n    +TextField takesFocus=true");
        Open<Quay>();
        Assert.True(TextField.IsTyping);
    }

    private sealed class Road : Quay
    {
        public override void StepOn()
        {
            base.StepOn();
            ShowPage<Dock>();
        }
    }

    private sealed class Pier : Quay
    {
        public override void StepOn()
        {
            base.StepOn();
            ShowPage<Sign>();
        }
    }

    private sealed class Sign : Quay
    {
        /// <summary>
        /// This lets a row of strokes pass after a while, where Road's successor would hold it up
        /// until she pauses.
        /// </summary>
        protected override bool OnlyTells => true;

        public override void StepOn()
        {
            base.StepOn();
            ShowPage<Dock>();
        }
    }
}
