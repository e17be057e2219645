/*
 * Checks when a button clicks and when it must not: after a slip, a refusal or a double click,
 * while it rests or is locked, by key, and at the end of a count down. A test builds a small view
 * from a text layout with Show, drives it by Hand, InputFeed or Press, and lets time pass with
 * Seconds or Frames. Callbacks write words into the list heard, so comparing it with the expected
 * words checks the order and number of events too. Listen wires a button that way, and tests of
 * other controls wire their own callbacks.
 */
namespace Tideward.Tests.UI;

public class ButtonTests : KitTest
{
    /// <summary>
    /// xUnit makes a new instance for each test case, so the list starts empty in every row of a
    /// theory.
    /// </summary>
    private readonly List<string> heard = [];

    [Fact]
    public void Press_that_slid_off_never_clicks()
    {
        var button = Listen("Button");
        Hand.Press(button.Node);
        Hand.MoveTo(Vector2.Zero);
        // Coming back does not revive the press: its release brings neither "up" nor "click", and
        // the second "down" belongs to the fresh tap.
        Hand.MoveTo(Hand.CenterOf(button.Node));
        Hand.Release();
        Hand.Tap(button.Node);
        // Raised right after the tap's own click, this must add nothing, so the expected list ends
        // with one "click".
        button.RaiseClicked();
        Assert.Equal(["down", "exit", "down", "up", "click"], heard);
    }

    [Fact]
    public void Refused_click_is_judged_again()
    {
        var button = Listen("Button");
        // A LockFunction that returns false holds back the click only; "down" and "up" are still
        // heard.
        button.LockFunction = () => false;
        Hand.Tap(button.Node);
        button.LockFunction = null;
        // The lock is gone but the static switch is off, so the click is refused for another
        // reason. A refusal must not be remembered: once the switch is on again, the same call
        // clicks.
        Button.globalEnable = false;
        button.RaiseClicked();
        Assert.Equal(["down", "up"], heard);

        Button.globalEnable = true;
        button.RaiseClicked();
        Assert.Contains("click", heard);
    }

    [Fact]
    public void A_double_click_pays_once()
    {
        var button = Listen("Button");
        button.Price = Payment.Goods;
        Hand.Tap(button.Node);
        Hand.Tap(button.Node);
        Hand.Tap(button.Node);
        Assert.Single(heard, "click");

        // Half a second after the last tap the button takes a click again, so the guard holds back
        // quick repeats and not later purchases.
        Seconds(0.5f);
        Hand.Tap(button.Node);
        Assert.Equal(2, heard.Count(what => what == "click"));
    }

    [Fact]
    public void A_double_click_switches_once()
    {
        var button = Listen("Button");
        // No Price is set here: a button with OnSwitch is guarded against the second tap as well.
        button.OnSwitch = _ => heard.Add("switch");
        DoubleClick(button.Node);
        Assert.Single(heard, "switch");

        var check = Show<Toggle>("View : CheckBox");
        // If both taps counted, the box would end as it began. On after the first pair and off
        // after the second shows that each pair flips it once.
        DoubleClick(check.Node);
        Assert.True(check.IsOn);
        DoubleClick(check.Node);
        Assert.False(check.IsOn);

        static void DoubleClick(Node switched)
        {
            // Keeps this pair apart from the one before, whose last tap would otherwise swallow
            // the first tap of this one.
            Seconds(0.5f);
            Hand.Tap(switched);
            Hand.Tap(switched);
        }
    }

    /// <summary>Clicks as far apart as in the slowest double click of Windows, and quick ones.</summary>
    [Theory]
    [InlineData(0.4f, 2)]
    [InlineData(0.25f, 3)]
    public void Further_clicks_on_one_spot_pay_for_nothing_that_has_come_under_the_pointer(float between, int more)
    {
        var offer = Listen("Button");
        Hand.Tap(offer.Node);
        offer.Node.Active = false;
        // Forgets the offer's own click, so that any "click" from here on comes from the bill.
        heard.Clear();
        var bill = Listen("Button");
        bill.Price = Payment.Goods;
        for (var click = 0; click < more; click++)
        {
            // The taps that are refused prolong the wait. In the first row the last one comes 0.8
            // s after the offer was clicked, longer than the 0.5 s that is enough after a double
            // click, and still pays for nothing because the tap before it was only 0.4 s ago.
            Seconds(between);
            Hand.Tap(bill.Node);
        }

        Assert.DoesNotContain("click", heard);
        Seconds(0.7f);
        Hand.Tap(bill.Node);
        Assert.Contains("click", heard);
    }

    [Fact]
    public void A_key_presses_no_button_that_is_switched_off()
    {
        var button = Listen("Button");
        button.Interactable = false;
        button.Press();
        Assert.Empty(heard);

        button.Interactable = true;
        // A press by key brings the click alone, without the "down" and "up" of a pointer.
        button.Press();
        Assert.Equal(["click"], heard);
    }

    [Theory]
    [InlineData("ButtonSlow", 0.7f)]
    [InlineData("ReturnButton", 1)]
    public void Guarded_button_rests_in_real_time_also_after_it_was_hidden(string kind, float rest)
    {
        var button = Listen(kind);
        // Game time stands still, so a rest that was counted in it would never end.
        Clock.Scale = 0;
        button.Node.Active = false;
        button.Node.Active = true;
        // Each pair is the wait before a tap and the clicks heard in all after it. With a rest of
        // 0.7 the taps fall at 0, 0.5, 0.7 and 0.8 s: the first and third count. The refused tap
        // at 0.5 s must not start the rest anew, or the third would be refused too.
        foreach (var (wait, clicks) in new[] { (0, 1), (rest - 0.2f, 1), (0.2f, 2), (0.1f, 2) })
        {
            Seconds(wait);
            Hand.Tap(button.Node);
            Assert.Equal(clicks, heard.Count(what => what == "click"));
        }
    }

    [Fact]
    public void Lock_silences_the_button_and_gives_its_sound_back()
    {
        var guard = Show<ButtonLock>("View : ButtonPlain\n  +ButtonLock btnTypeStr=nothing\n  padlock : Padlock");
        var (button, padlock) = (guard.Node.Get<Button>()!, guard.Node.Find("padlock")!);
        Assert.False(guard.CheckOpen());
        Assert.Equal((false, 0, true), (button.Interactable, button.buttonSound, padlock.Active));

        // CheckOpen is not called again: once the tables are there, the lock has to open by itself
        // within the next frames.
        TestContent.LoadTables();
        Frames();
        Assert.Equal((true, Button.ClickSound, false), (button.Interactable, button.buttonSound, padlock.Active));
    }

    /// <summary>By hand and by key. A grey button that says why it is has no tone of its own.</summary>
    [Theory]
    [InlineData("UI_Click", "opens")]
    [InlineData("UI_Click", "explains")]
    [InlineData("UI_Click", "asks")]
    [InlineData("UI_Locked", "refuses")]
    [InlineData("UI_Locked", "refuses", Payment.None, true)]
    [InlineData("UI_Error", "refuses", Payment.Goods)]
    [InlineData("UI_Error", "offers money")]
    [InlineData("UI_Locked", "is locked")]
    public void A_press_sounds_once_and_as_what_comes_of_it(
        string tone, string answer, Payment price = Payment.None, bool isGrey = false)
    {
        TestContent.LoadTables();
        var button = Show<Button>("View : ButtonPlain\n  +Button\n  +GreyButton");
        button.Price = price;
        Action press = answer switch
        {
            "explains" => static () => UGUITools.Tell("。", refusal: PressSound.None),
            "asks" => static () => UGUITools.Ask("。", static () => { }),
            "refuses" => static () => UGUITools.Tell("。"),
            "offers money" => static () => UGUITools.Ask("。", static () => { }, refusal: InterfaceSound.Error),
            _ => static () => { }
            ,
        };
        // For "opens" and "is locked" the action does nothing, so their tone comes from the button
        // and not from a window.
        button.Node.Get<GreyButton>()!.Offer(press, !isGrey);
        if (answer == "is locked")
        {
            DatasManager.Get<OpenFunctionData>((int)ButtonOpenType.Shop)!.OpenCondition = 0;
            Assert.False(DataTools.ShowButtonLockAlert(button, ButtonOpenType.Shop));
        }

        Hand.Tap(button.Node);
        Assert.Equal([tone], Heard());
        // Silence, a closed alert and a second's pause let the press by key be heard by itself.
        Game.instance.criManager.StopAll();
        OLUIPage.DestoryPage<GeneralAlertPage>();
        Seconds(1);
        button.Price = Payment.None;
        button.Press();
        // The price was taken away before the key press, so the row with Payment.Goods changes
        // from UI_Error to UI_Locked. "offers money" never had a price and keeps UI_Error, which
        // its own question asks for.
        Assert.Equal([price == Payment.None ? tone : "UI_Locked"], Heard());

        // A window that opens has a sound of its own.
        static IEnumerable<string> Heard() => Game.instance.criManager.Node.GetAllBelow<SoundSource>()
            .Where(source => source.Status == SoundStatus.Playing).Select(source => source.CueName).Where(cue => cue != "UI_PageIn");
    }

    [Theory]
    [InlineData(0.1f, "")]
    [InlineData(1, "show hide")]
    public void Tip_shows_once_while_held_long_enough(float held, string expected)
    {
        // The delay of 0.3 s lies between the two rows: 0.1 s shows nothing and so has nothing to
        // hide, while 1 s shows the tip once and hides it.
        var button = Show<TipsButton>("View : ButtonPlain\n  +TipsButton longPressDelay=0.3");
        button.showAction = _ => heard.Add("show");
        button.displayAction = _ => heard.Add("hide");
        Hand.Press(button.Node);
        Seconds(held);
        Hand.Release();
        Assert.Equal(expected, string.Join(' ', heard));
    }

    [Fact]
    public void Count_down_presses_its_button_once_unless_a_key_cancels_it()
    {
        var count = Show<CountDown>("View : ButtonPlain\n  Count : ButtonCountDown\n    +CountDown time=30 button=@View");
        count.button!.OnClick = _ => heard.Add("click");
        Assert.Equal("29 秒", count.text.Text);
        Seconds(32);
        Assert.Equal(["click"], heard);

        count.Restart();
        InputFeed.Tap(Key.Space);
        Frames();
        // Switching the count off and on must not start it again after a key has cancelled it.
        count.Enabled = false;
        count.Enabled = true;
        Seconds(32);
        Assert.Equal(["click"], heard);
        Assert.Empty(ScreenQuery.Texts());
    }

    [Fact]
    public void A_count_down_stands_while_the_player_is_away()
    {
        var count = Show<CountDown>("View : ButtonPlain\n  Count : ButtonCountDown\n    +CountDown time=30 button=@View");
        count.button!.OnClick = _ => heard.Add("click");
        App.HasFocus = false;
        // Longer than the whole count, yet it still shows 29 afterwards. Of the time that follows,
        // 28 s are too few and 32 s are enough.
        Seconds(32);
        Assert.Equal("29 秒", count.text.Text);
        App.HasFocus = true;
        Seconds(28);
        Assert.Empty(heard);
        Seconds(4);
        Assert.Equal(["click"], heard);
    }

    /// <summary>As after an exam, whose rewards can be tapped to read what they are.</summary>
    [Fact]
    public void A_count_down_stands_while_a_window_of_the_game_lies_over_it()
    {
        var count = Show<CountDown>(
            "View : ButtonPlain\n  +BaseUI\n  Count : ButtonCountDown\n    +CountDown time=30 anyKeyEnable=false button=@View");
        count.button!.OnClick = _ => heard.Add("click");
        // The alert lies over the count for 32 s, which must not be counted; the 30 s run only
        // after it is answered.
        UGUITools.Tell("。");
        Seconds(32);
        Assert.Empty(heard);
        AnswerAlert("確定");
        Seconds(28);
        Assert.Empty(heard);
        Seconds(4);
        Assert.Equal(["click"], heard);
    }

    [Fact]
    public void Another_window_that_comes_in_front_of_a_press_ends_it_without_a_click()
    {
        var button = Listen("Button");
        Hand.Press(button.Node);
        App.HasFocus = false;
        Hand.Release();
        // Unlike a press that slid off, this one ends with a single "up" and no "exit".
        Assert.Equal(["down", "up"], heard);
    }

    private Button Listen(string kind)
    {
        // The kind is the component put on a plain button, and has to be a Button or derived from
        // it.
        var button = Show<Button>($"View : ButtonPlain\n  +{kind}");
        button.OnClick = _ => heard.Add("click");
        button.OnClickDown = _ => heard.Add("down");
        button.OnClickUp = _ => heard.Add("up");
        button.OnClickExit = _ => heard.Add("exit");
        return button;
    }
}
