/*
 * Drives the user interface as a hand, a wheel and a keyboard would, and checks who gets the
 * click, the notch or the letter. Hand and InputFeed put the input in, and frames carry it to the
 * controls. Clicks, submitted texts and switch changes are gathered in the clicks list, whose
 * order counts. The small components at the end serve as obstacles or record what reaches them.
 */
namespace Tideward.Engine.Tests.UI;

public class PointerTests : ViewTest
{
    /// <summary>
    /// All are centred, and later ones lie in front: Front reaches 30 from the middle, Frame 50 and
    /// Back 100. A tap in the middle therefore meets all three.
    /// </summary>
    private const string TwoButtons = """
        View
          Back size=200
            +Image
            +PushButton
          Frame size=100
            +Group
            Front size=60
              +Image
              +PushButton
        """;

    private readonly List<string> clicks = [];

    /// <summary>
    /// The last part names who must get the click. A group that cannot be hit lets the tap through
    /// to Back, while one that is not interactable swallows it.
    /// </summary>
    public static TheoryData<string, Action<Node>, string[]> Obstacles => new()
    {
        { "none", _ => { }, ["Front"] },
        { "group lets through", frame => frame.Get<Group>()!.Hittable = false, ["Back"] },
        { "group switched off", frame => frame.Get<Group>()!.Interactable = false, [] },
        { "filter", frame => frame.Children[0].Add<Hole>(), ["Back"] },
        { "mask", frame => frame.Add(new Mask { Margin = new Vector2(-50) }), ["Back"] },
        { "canvas behind", frame => frame.Add(new Canvas { Order = -1 }), ["Back"] },
        { "input off", _ => Pointer.Enabled = false, [] },
    };

    [Theory]
    [MemberData(nameof(Obstacles))]
    public void Tap_goes_to_the_front_most_that_takes_it(string obstacle, Action<Node> arrange, string[] expected)
    {
        ShowButtons();
        arrange(Part("Frame"));
        Hand.Tap(Part("Front"));
        Assert.Equal(expected, clicks);
        // The query for obstacles must agree with the real tap: it finds none only in the case
        // without one.
        Assert.Equal(obstacle == "none", ScreenQuery.Obstacle(Part<Box>("Front")) is null);
    }

    [Fact]
    public void Press_does_not_click_when_it_ends_elsewhere_or_input_is_locked_meanwhile()
    {
        ShowButtons();
        // 80 to the side is beyond Front but still on Back, so neither may click: one lost the
        // pointer, the other never had the press.
        Hand.Drag(Hand.CenterOf(Part("Front")), new Vector2(80, 0));
        Hand.Release();

        Hand.Press(Part("Front"));
        Pointer.Enabled = false;
        // The lock must last for a frame to cancel the press; switching input on again does not
        // revive it.
        Frames();
        Assert.False(Part<PushButton>("Front").IsPressed);
        Pointer.Enabled = true;
        Hand.Release();
        Assert.Empty(clicks);
    }

    [Fact]
    public void Whoever_slips_off_the_edge_of_a_button_has_clicked_it_unless_something_covers_it_meanwhile()
    {
        ShowButtons();
        var edge = Part<Box>("Front").ScreenRect;
        var inside = new Vector2(edge.XMax - 1, edge.Center.Y);
        // Starts one pixel inside and ends two outside, close enough to count as a slip of the
        // hand.
        Hand.Drag(inside, new Vector2(3, 0));
        Assert.True(Part<PushButton>("Front").IsPressed);
        Hand.Release();
        Assert.Equal(["Front"], clicks);

        Hand.Drag(inside, new Vector2(3, 0));
        Part("Back").MoveToFront();
        Hand.Release();
        Assert.Equal(["Front"], clicks);
    }

    [Fact]
    public void A_touchpad_turns_the_wheel_by_parts_that_add_up_to_notches()
    {
        Show("View size=200\n  +Image");
        var wheel = Part("View").Add<Turnstile>();
        Hand.MoveTo(Hand.CenterOf(Part("View")));
        foreach (var part in new[] { 0.5f, 0.25f, 0.25f, 0.75f, -0.5f, -0.5f, -2 })
        {
            InputFeed.Scroll(part);
            Frames();
        }

        // Parts add up until a whole notch is reached: 0.5 + 0.25 + 0.25 gives 1. Turning back
        // drops the remaining 0.75, so two halves make -1 at once; carried over, it would have
        // delayed that notch.
        Assert.Equal([0, 0, 1, 0, 0, -1, -2], wheel.Turns);
    }

    /// <summary>The first click may have opened something under the pointer.</summary>
    [Fact]
    public void A_double_click_counts_only_for_what_took_its_first_half()
    {
        ShowButtons();
        var (front, back) = (Part("Front"), Part("Back"));
        Hand.Tap(front);
        Hand.Tap(front);
        front.Active = false;
        // Same spot, shortly after, but another button: this counts as the second half of a double
        // click meant for Front and is dropped.
        Hand.Tap(back);
        Assert.Equal(["Front", "Front"], clicks);
        Assert.NotNull(ScreenQuery.Obstacle(back.Get<Box>()!));

        // After half a second the next tap stands for itself.
        Seconds(0.5f);
        Hand.Tap(back);
        front.Active = true;
        // Soon after the click on Back, but 20 away from it, so it is no double click and Front
        // may take it.
        Hand.Press(Hand.CenterOf(back) + new Vector2(0, 20));
        Hand.Release();
        Assert.Equal(["Front", "Front", "Back", "Front"], clicks);
    }

    /// <summary>As by the switch of the full screen: the hand rests, and yet it is somewhere else in the window.</summary>
    [Fact]
    public void Nor_does_the_second_half_hit_what_a_new_size_has_brought_under_the_pointer()
    {
        ShowButtons();
        Hand.Tap(Part("Front"));
        Screen.Resize(Screen.Width * 3 / 2, Screen.Height * 3 / 2);
        Frames();
        TapBeside();
        Assert.Equal(["Front"], clicks);

        Seconds(0.5f);
        TapBeside();
        Assert.Equal(["Front", "Back"], clicks);

        void TapBeside()
        {
            // 70 above the middle is beyond Front, even at one and a half times its size, and
            // still on Back.
            Hand.Press(Hand.CenterOf(Part("Back")) + new Vector2(0, 70));
            Hand.Release();
        }
    }

    [Fact]
    public void Group_keeps_exactly_one_on()
    {
        Show("""
            View
              +CheckGroup
              A dock=Left size=50
                +Image
                +CheckButton group=@View isOn=true
              B dock=Right size=50
                +Image
                +CheckButton group=@View
            """);
        // Listening begins after the view is built, so the initial state of A is not noted.
        foreach (var name in new[] { "A", "B" })
            Part<CheckButton>(name).Changed += on => clicks.Add($"{name} {on}");
        Hand.Tap(Part("B"));
        Hand.Tap(Part("B"));
        // The old one goes off before the new one comes on, and a second tap on the chosen one
        // changes nothing.
        Assert.Equal(["A False", "B True"], clicks);
    }

    [Fact]
    public void Slider_follows_the_pointer_past_its_ends()
    {
        var slider = Show("View size=200,40\n  +Catcher\n  +Slider max=10 wholeNumbers=true").Get<Slider>()!;
        // The middle is 5, and 42 of 200 units add 2.1, which is rounded to 7. The hand does not
        // let go, so the slider follows it even outside.
        Hand.Drag(Hand.CenterOf(slider.Node), new Vector2(42, 0));
        Assert.Equal(7, slider.Value);
        Hand.MoveTo(Vector2.Zero);
        Assert.Equal(0, slider.Value);
    }

    [Fact]
    public void Field_edits_at_the_caret_while_it_has_the_focus()
    {
        var field = Show("View size=200,40\n  +Image\n  +TextField label=@Text limit=4\n  Text\n    +Label").Get<TextField>()!;
        var changes = 0;
        field.Submitted += clicks.Add;
        field.Changed += typed =>
        {
            changes++;
            field.Text = typed;
        };
        // Typed before the field has the focus, and therefore lost.
        InputFeed.Type("lost");
        Frames();
        Hand.Tap(field.Node);
        // The line break is dropped and the limit cuts off the b. The second letter takes two
        // chars but counts as one, and one Backspace must remove it whole.
        InputFeed.Type("洋\n𠮷澪ab");
        Frames();
        // The whole input makes one change, and writing the text back from the handler must not
        // raise another.
        Assert.Equal(1, changes);
        foreach (var key in new[] { Key.Left, Key.Left, Key.Backspace, Key.Backspace, Key.Enter })
        {
            InputFeed.Tap(key);
            Frames(2);
        }

        Assert.Equal(["澪a"], clicks);
        Assert.False(TextField.IsTyping);
    }

    [Fact]
    public void Keys_belong_to_an_input_method_until_its_word_is_done()
    {
        var field = Show("View size=200,40\n  +Image\n  +TextField label=@Text\n  Text\n    +Label").Get<TextField>()!;
        field.Submitted += clicks.Add;
        Hand.Tap(field.Node);
        InputFeed.Type("甲");
        InputFeed.Compose("ㄏ", 1);
        Frames();
        // The unfinished word is shown in the label but is not yet part of the text.
        Assert.Equal(("甲", "甲ㄏ"), (field.Text, field.Label.Text));
        foreach (var key in new[] { Key.Backspace, Key.Left, Key.Escape, Key.Space, Key.Enter })
        {
            InputFeed.Tap(key);
            Frames();
            // Not only the field but the whole game must miss these keys: Enter picks a word here
            // and submits nothing.
            Assert.False(Input.WentDown(key));
        }

        InputFeed.Compose("", 0);
        InputFeed.Type("海");
        Frames();
        Assert.Equal(("甲海", "甲海"), (field.Text, field.Label.Text));
        InputFeed.Tap(Key.Enter);
        Frames();
        Assert.Equal(["甲海"], clicks);
    }

    [Theory]
    [InlineData(Key.V, 'v', "甲乙")]
    [InlineData(Key.Period, 'v', "甲乙")]
    [InlineData(Key.V, 'k', "甲")]
    public void Control_and_the_letter_V_paste_wherever_that_lies_on_the_keyboard(Key key, char letter, string expected)
    {
        var field = Show("View size=200,40\n  +Image\n  +TextField label=@Text\n  Text\n    +Label").Get<TextField>()!;
        Clipboard.Text = "乙";
        Hand.Tap(field.Node);
        InputFeed.Type("甲");
        InputFeed.Press(Key.LeftControl);
        Frames(2);
        InputFeed.Press(key, letter);
        Frames(2);
        Assert.Equal(expected, field.Text);
    }

    [Fact]
    public void A_click_elsewhere_writes_the_unfinished_word()
    {
        var field = Show("View size=200,40\n  +Image\n  +TextField label=@Text\n  Text\n    +Label").Get<TextField>()!;
        Hand.Tap(field.Node);
        InputFeed.Compose("海", 1);
        Frames();
        // The lower left corner lies outside the field, so the tap takes the focus away; the word
        // must go into the text before that.
        InputFeed.Tap(Vector2.Zero);
        Frames(2);
        Assert.Equal(("海", "海", false), (field.Text, field.Label.Text, field.IsFocused));
        Assert.Equal("", Input.UnfinishedWord);
    }

    [Fact]
    public void A_form_that_asks_nothing_else_keeps_the_keyboard()
    {
        var field = Show("View size=200,40\n  +Image\n  +TextField label=@Text takesFocus=true\n  Text\n    +Label").Get<TextField>()!;
        field.Submitted += clicks.Add;
        InputFeed.Compose("海", 1);
        Frames();
        // Unlike an ordinary field, this one stays focused after a tap elsewhere, and after Enter
        // too: the second round adds to the same text without another tap.
        InputFeed.Tap(Vector2.Zero);
        Frames(2);
        Assert.Equal(("海", ""), (field.Text, Input.UnfinishedWord));
        foreach (var typed in new[] { "", "港" })
        {
            InputFeed.Type(typed);
            InputFeed.Tap(Key.Enter);
            Frames(2);
        }

        Assert.Equal(["海", "海港"], clicks);
    }

    [Fact]
    public void Developer_panel_lies_over_everything_and_reports_a_click_once()
    {
        Show("View\n  +Image");
        var panel = new Node("Tool").Add<Counter>();
        Frames();
        Hand.Tap(ScreenQuery.Find("Line0").Single().Node);
        // The panel is asked anew in later frames; the button may answer yes only once for one
        // tap.
        Frames(3);
        Assert.Equal(1, panel.Count);

        panel.Enabled = false;
        Assert.Empty(ScreenQuery.Texts());
    }

    private void ShowButtons()
    {
        foreach (var button in Show(TwoButtons).GetAllBelow<PushButton>())
            button.Clicked += () => clicks.Add(button.Node.Name);
    }

    private sealed class Hole : Component, IHitFilter
    {
        /// <summary>
        /// Refuses the innermost 10 units, where Hand.Tap lands.
        /// </summary>
        public bool Accepts(Vector2 localPoint) => localPoint.Length() > 10;
    }

    private sealed class Counter : DevPanel
    {
        public int Count { get; private set; }

        protected override void OnPanel() => Count += Button("more") ? 1 : 0;
    }

    private sealed class Turnstile : Component, IWheelHandler
    {
        public List<int> Turns { get; } = [];

        /// <summary>
        /// Calls without a full notch are kept as zeros, so the list has an entry for every part
        /// that was scrolled.
        /// </summary>
        public void OnWheel(PointerEvent pointer) => Turns.Add(pointer.Notches);
    }
}
