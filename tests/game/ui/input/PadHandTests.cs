/*
 * Drives the interface by gamepad keys and sticks and checks which box the hand points at and what
 * gets pressed. Each test opens a question or registers a page as text, waits until it is shown
 * and at rest, then sends strokes with fixed pauses and reads PadHand.Target, the hand's nodes, or
 * the collected answers. The pauses matter, because a press is accepted or ignored by how soon it
 * follows another one.
 */
namespace Tideward.Tests.UI;

/// <summary>The way of a gamepad to what a mouse would tap.</summary>
public sealed class PadHandTests : GameTest
{
    /// <summary>
    /// Filled by the callbacks of Ask, in the order in which questions are answered.
    /// </summary>
    private readonly List<string> answers = [];

    [Fact]
    public void A_question_shows_its_answer_first_and_is_given_it_by_a_stroke_that_waits_for_that()
    {
        Ask();
        // The first stroke only brings the hand onto the answer. The others come 0.3 seconds
        // apart, and even after 1.8 seconds of this none is taken, so the wait has to start anew
        // with every hasty stroke.
        for (var hasty = 0; hasty < 6; hasty++)
            Strike(Key.PadA);
        Assert.Empty(answers);
        // Together with the pause inside Strike this makes 0.8 seconds of rest, after which one
        // stroke is enough.
        Seconds(0.5f);
        Strike(Key.PadA);
        Assert.Equal(["yes"], answers);
    }

    [Fact]
    public void The_cross_leaps_to_the_other_answer()
    {
        Ask();
        Strike(Key.PadA);
        // After a move of the cross, the next A counts without the longer wait that a repeated A
        // needs.
        Strike(Key.PadLeft);
        Strike(Key.PadA);
        Assert.Equal(["no"], answers);
    }

    /// <summary>But not where that is scrolled out of its list, and lies behind the tabs.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(50, false)]
    public void The_cross_leaps_to_what_a_text_links_to(int scrolled, bool isSeen)
    {
        // The list shows 60 units, and the line is as high. Moved up by 50, its lowest 10 units
        // are still in view, but the link stands in the first row of the text and is out of sight.
        Assets.Add("link.view", $"""
            Chat
              List size=400,60 at=0,150
                +Mask
                Line size=400,60 at=0,{scrolled}
                  +HrefText text="小滿 <a href=item>小麥</a> 一起吃\n好" align=TopLeft
              Door : ButtonPlain at=0,-100
            """);
        var chat = Assets.Load<Template>("Chat")!.Spawn(OLUIRoot.Create().normalRoot);
        var heard = "";
        var line = chat.GetBelow<HrefText>()!;
        line.onHrefClick += link => heard = link;
        Frames(2);
        // Asks for the next box upwards from the door without sending any key.
        Assert.Equal(isSeen, line.Box == PadHand.After(chat.Find("Door")!.Get<Box>()!, Vector2.UnitY));
        if (!isSeen)
            return;
        // The link covers only part of the line's box, so the tap goes to the link's own place and
        // not to the middle of the box.
        InputFeed.Tap(line.LinkPlace!.Value);
        Frames(3);
        Assert.Equal("item", heard);
    }

    /// <summary>What she had pointed at is shown again before it is pressed.</summary>
    [Fact]
    public void A_mouse_that_is_nudged_changes_nothing_and_one_that_moves_takes_the_pointer_back()
    {
        Ask();
        InputFeed.MovePointer(new(20));
        Strike(Key.PadA);
        Strike(Key.PadLeft);
        // A move of 5 in each direction counts as a nudge and leaves the frame on the button. The
        // 15 more that follow below are a real move and take the frame away.
        InputFeed.MovePointer(new(25));
        Frames(2);
        Assert.Single(ScreenQuery.Find("padHand/frame"));

        InputFeed.MovePointer(new(40));
        Frames(2);
        Assert.Empty(ScreenQuery.Find("padHand/frame"));
        Strike(Key.PadA);
        // This press only brought the frame back. The one after it gives "no", the answer chosen
        // with the cross before the mouse moved, so the choice was remembered.
        Assert.Empty(answers);
        Strike(Key.PadA);
        Assert.Equal(["no"], answers);
    }

    /// <summary>It stood there from a fight, or was only brushed.</summary>
    [Fact]
    public void A_stick_that_was_tilted_before_the_page_came_calls_no_hand_and_over_nothing_A_goes_on()
    {
        InputFeed.MoveSticks(Vector2.UnitX, Vector2.Zero);
        Ask(cancel: null);
        Seconds(0.5f);
        Assert.Empty(ScreenQuery.Find("padHand/spot"));

        // The stick has to come back to rest first; only a tilt that starts with the page already
        // open calls the hand.
        InputFeed.MoveSticks(Vector2.Zero, Vector2.Zero);
        Frames(2);
        InputFeed.MoveSticks(Vector2.UnitY, Vector2.Zero);
        // A short tilt, enough to show the spot but not to carry it far, so it lies over no
        // button.
        Seconds(0.05f);
        InputFeed.MoveSticks(Vector2.Zero, Vector2.Zero);
        Frames(2);
        Assert.Single(ScreenQuery.Find("padHand/spot"));
        // With cancel null there is a single answer, and A over an empty place takes it at the
        // first stroke.
        Strike(Key.PadA);
        Assert.Equal(["yes"], answers);
    }

    /// <summary>It gave an order to the squad, or paused the fight, as the page came.</summary>
    [Fact]
    public void A_cross_that_was_pressed_before_the_page_came_calls_no_hand_until_it_has_rested()
    {
        InputFeed.Press(Key.PadDown);
        Ask();
        Seconds(0.5f);
        Assert.Empty(ScreenQuery.Find("padHand/frame"));

        InputFeed.Release(Key.PadDown);
        Frames(2);
        // The key was let go first, so this is a new push and the hand appears.
        Strike(Key.PadDown);
        Assert.Single(ScreenQuery.Find("padHand/frame"));
    }

    [Fact]
    public void A_slider_is_taken_where_it_stands_and_the_only_list_is_scrolled_from_anywhere()
    {
        Assets.Add("pad.view", """
            PadPage : Page
              volume : Slider dock=Top at=0,-60 size=300,40
              list : ScrollArea dock=LeftEdge width=200
            """);
        OLUIPage.ShowPage<Desk>();
        Until(IsShown<Desk>);
        Seconds(0.4f);
        var (slider, list) = (World.Find("volume")!.Get<Slider>()!, World.Find("list")!.GetBelow<ScrollView>()!);
        // The handle stands at the very end, away from the middle of the slider. If A pressed the
        // middle like a mouse, the value would drop and the check below would fail.
        slider.Value = slider.Max;
        // Made much higher than its window, as otherwise there would be nothing to scroll.
        list.Content.Height = 3000;
        Frames(2);
        Strike(Key.PadUp);
        Strike(Key.PadA);
        Assert.Equal(slider.Max, slider.Value);

        // It is the second stick that scrolls. The hand is on the slider at this time, and the
        // list moves all the same.
        InputFeed.MoveSticks(Vector2.Zero, -Vector2.UnitY);
        Seconds(0.5f);
        Assert.InRange(list.Offset.Y, 50, 3000);
    }

    /// <summary>By the side there is a way out at any time.</summary>
    [Fact]
    public void A_long_list_brings_its_next_row_with_each_push_and_the_button_below_after_the_last_one()
    {
        // Rows of 70 with gaps of 10 make about 3200 units, while the frame shows 250. So nearly
        // every push has to scroll the next row into reach before the hand can go there.
        const int rows = 40;
        Assets.Add("rows.view", """
            PadPage : Page
              Frame dock=Center at=0,60 size=300,250
                +ScrollView content=@list
                +Mask
                list dock=TopLeft
                  +LoopList cell=@Row axis=Vertical spacing=0,10
                  Row : ButtonPlain size=300,70
              Side : ButtonPlain dock=Center at=400,60
              Below : ButtonPlain dock=Center at=0,-200
            """);
        OLUIPage.ShowPage<Desk>();
        Until(IsShown<Desk>);
        var list = World.Find("list")!.Get<LoopList>()!;
        list.data = Enumerable.Range(0, rows).ToArray();
        Seconds(0.4f);
        Strike(Key.PadUp);
        // The hand may first land on any visible row, so it climbs to row 0 before the counting
        // starts.
        while (Row() > 0)
            Strike(Key.PadUp);
        for (var row = 0; row < rows; row++)
        {
            Assert.Equal(row, Row());
            Strike(Key.PadDown);
        }

        Assert.Equal("Below", PadHand.Target?.Node.Name);
        // From the button below, the first push must return to the last row, not to one that
        // merely lies near. The way up then passes each row once.
        for (var row = rows - 1; row > 0; row--)
        {
            Strike(Key.PadUp);
            Assert.Equal(row, Row());
        }

        // Tried in the middle of nowhere special, after the long way: a push to the side leaves
        // the list at once, without going to its end.
        Strike(Key.PadRight);
        Assert.Equal("Side", PadHand.Target?.Node.Name);

        // Asks the list for the index, since a cell's node alone does not tell which entry it
        // shows.
        int Row() => list.GetCellIndex(PadHand.Target?.Node);
    }

    /// <summary>As lamps along a street, whose place has no size of its own.</summary>
    [Fact]
    public void What_stands_anywhere_in_a_list_is_shown_where_it_stands()
    {
        // The lamps hang on a node of size 0, so their places must be taken from their own boxes.
        // The window shows 400 of 1400 units, which leaves an offset of at most 1000.
        Assets.Add("street.view", """
            PadPage : Page
              Street dock=Center size=400,200
                +ScrollView content=@content horizontal=true vertical=false
                +Mask
                content dock=LeftEdge width=1400
                  lamps dock=Left size=0
                    Lamp1 : ButtonPlain at=100,0 size=60,60
                    Lamp2 : ButtonPlain at=400,0 size=60,60
                    Lamp3 : ButtonPlain at=700,0 size=60,60
                    Lamp4 : ButtonPlain at=1000,0 size=60,60
                    Lamp5 : ButtonPlain at=1300,0 size=60,60
            """);
        OLUIPage.ShowPage<Desk>();
        Until(IsShown<Desk>);
        Seconds(0.4f);
        Strike(Key.PadLeft);
        // More pushes than there are lamps. Those left over at the end must neither move the hand
        // off the last lamp nor scroll back.
        for (var pushes = 0; pushes < 20; pushes++)
        {
            Strike(Key.PadRight);
            Seconds(0.4f);
        }

        Assert.Equal("Lamp5", PadHand.Target?.Node.Name);
        // The last lamp covers 1270 to 1330. Any offset that this tolerance allows, from 940 to
        // 1060, has it inside the window.
        Assert.Equal(1000, World.Find("Street")!.Get<ScrollView>()!.Offset.X, 60f);
    }

    /// <summary>There is nothing to press in it any more, but something to read.</summary>
    [Fact]
    public void The_cross_scrolls_on_through_rows_without_a_button()
    {
        Assets.Add("words.view", """
            PadPage : Page
              list : ScrollArea dock=Center at=0,60 size=300,250
                Viewport/Content height=1200
                  First : ButtonPlain dock=Top size=200,40
              Below : ButtonPlain dock=Center at=0,-200
            """);
        OLUIPage.ShowPage<Desk>();
        Until(IsShown<Desk>);
        Seconds(0.4f);
        var list = World.Find("list")!.GetBelow<ScrollView>()!;
        Strike(Key.PadUp);
        Assert.Equal("First", PadHand.Target?.Node.Name);
        // Bounded, so that a hand that never gets to the button fails the test instead of running
        // on without end.
        for (var pushes = 0; pushes < 20 && PadHand.Target?.Node.Name != "Below"; pushes++)
            Strike(Key.PadDown);
        // The hand may leave only when the list stands at the end of its range. Reaching the
        // button with text still unread below would show as a smaller offset.
        Assert.Equal(("Below", list.Range.Y), (PadHand.Target?.Node.Name, MathF.Round(list.Offset.Y)));
    }

    /// <summary>
    /// Two pushes after A on what a lesson has shown, at most. Who goes on is on her own way, also past what it still shows.
    /// </summary>
    [Theory]
    [InlineData(0, "Last")]
    [InlineData(1, "Last")]
    [InlineData(2, "Third")]
    public void After_A_on_what_a_lesson_shows_a_push_leads_to_what_it_shows_next(int earlyPushes, string reached)
    {
        Assets.Add("row.view", """
            PadPage : Page
              First : ButtonPlain dock=Center at=-400,0 size=90,40
              Second : ButtonPlain dock=Center at=-300,0 size=90,40
              Between : ButtonPlain dock=Center at=-200,0 size=90,40
              Third : ButtonPlain dock=Center at=-100,0 size=90,40
              Last : ButtonPlain dock=Center at=300,0 size=90,40
            """);
        OLUIPage.ShowPage<Desk>();
        Until(IsShown<Desk>);
        Seconds(0.4f);
        // The hand's first target is the lesson's goal, so the A that follows is pressed on what
        // the lesson shows.
        PadLesson.Goal = World.Find("First");
        Strike(Key.PadUp);
        Assert.Equal("First", PadHand.Target?.Node.Name);
        Strike(Key.PadA);
        for (var push = 0; push < earlyPushes; push++)
            Strike(Key.PadRight);
        // Without a new goal the pushes go from neighbour to neighbour: none stays on First, one
        // gives Second, two give Between.
        Assert.Equal(new[] { "First", "Second", "Between" }[earlyPushes], PadHand.Target?.Node.Name);

        PadLesson.Goal = World.Find("Last");
        // With no or one push before it, this push is still within the two that follow the lesson,
        // and it jumps over the buttons between to Last. As the third one it goes only to the
        // neighbour, Third.
        Strike(Key.PadRight);
        Assert.Equal(reached, PadHand.Target?.Node.Name);
        // The goal is static and would steer the hand in other tests.
        PadLesson.Goal = null;
    }

    /// <summary>Up, then right as well for a moment. Who goes on to the right means it.</summary>
    [Theory]
    [InlineData(Key.PadRight, "First")]
    [InlineData(Key.PadUp, "Corner")]
    public void A_thumb_that_rolls_onto_the_next_arm_of_the_cross_has_pushed_once(Key leftFirst, string reached)
    {
        Assets.Add("cross.view", """
            PadPage : Page
              First : ButtonPlain dock=Center at=0,100 size=90,40
              Second : ButtonPlain dock=Center at=0,200 size=90,40
              Corner : ButtonPlain dock=Center at=200,100 size=90,40
              Far : ButtonPlain dock=Center at=400,200 size=90,40
            """);
        OLUIPage.ShowPage<Desk>();
        Until(IsShown<Desk>);
        Seconds(0.4f);
        Key[] thumb = [Key.PadUp, Key.PadRight];
        // The second arm goes down while the first is still held, which is what a rolling thumb
        // does.
        foreach (var arm in thumb)
        {
            InputFeed.Press(arm);
            Seconds(0.05f);
        }

        // False sorts before true, so the arm given by the case is released first. If that is
        // right, its touch was an accident and the hand stays on First. If it is up, right is held
        // on alone and leads to Corner.
        foreach (var arm in thumb.OrderBy(arm => arm != leftFirst))
        {
            InputFeed.Release(arm);
            Seconds(0.05f);
        }

        Assert.Equal(reached, PadHand.Target?.Node.Name);
    }

    /// <summary>Whoever reads one letter after the other goes on from the last one.</summary>
    [Fact]
    public void Back_from_a_window_the_hand_lies_where_it_was()
    {
        Assets.Add("desk.view", """
            PadPage : Page
              First : ButtonPlain dock=Center at=0,100
              Last : ButtonPlain dock=Center at=0,250
            PadWindow : Popup
            """);
        OLUIPage.ShowPage<Desk>();
        Until(IsShown<Desk>);
        Seconds(0.4f);
        Strike(Key.PadUp);
        // The second push moves on to Last. Coming back to First would mean that the hand had
        // started anew instead of remembering its place.
        Strike(Key.PadUp);
        OLUIPage.ShowPage<Window>();
        Until(IsShown<Window>);
        Seconds(0.4f);
        // The window has no button, so the hand has nothing to point at while it is open.
        Assert.Null(PadHand.Target);
        // The key reaches Window.StepBack, which closes the window and uncovers the page.
        Strike(Key.PadB);
        Seconds(0.4f);
        Assert.Equal("Last", PadHand.Target?.Node.Name);
    }

    /// <summary>Letters lie a little askew, and each has a picture and a button of its own.</summary>
    [Fact]
    public void The_cross_stays_in_a_row_to_the_side_and_leads_from_one_button_down_to_the_next()
    {
        // The second letter is shifted by 3 units, and the Take buttons stand 3 above and 3 below
        // the middle. Such small offsets must not pull the hand out of its row or past the button
        // underneath.
        Assets.Add("letters.view", """
            PadPage : Page
              First : ButtonPlain dock=Center at=0,60 size=600,80
                Picture : ButtonPlain dock=Left at=10,0 size=50,50
                Take : ButtonPlain dock=Right at=-20,3 size=120,40
              Second : ButtonPlain dock=Center at=3,-40 size=600,80
                Picture : ButtonPlain dock=Left at=10,0 size=50,50
                Take : ButtonPlain dock=Right at=-20,-3 size=120,40
            """);
        OLUIPage.ShowPage<Desk>();
        Until(IsShown<Desk>);
        Seconds(0.4f);
        InputFeed.MovePointer(Vector2.Zero, Key.PadA);
        Frames(2);
        // Starts on the picture of the first letter, whichever button the hand would have chosen
        // by itself.
        PadHand.PointAt(World.Find("First/Picture")!.Get<Box>()!);
        List<string> road = [];
        foreach (var push in new[] { Key.PadRight, Key.PadRight, Key.PadDown, Key.PadLeft })
        {
            Strike(push);
            // The parent's name is needed, because Picture and Take exist in both letters.
            road.Add($"{PadHand.Target?.Node.Parent?.Name}/{PadHand.Target?.Node.Name}");
        }

        // The letter is a button too, so it is a stop between its picture and its Take. Down goes
        // from Take to Take, and left from there to the second letter itself.
        Assert.Equal(["PadPage/First", "First/Take", "Second/Take", "PadPage/Second"], road);
    }

    [Fact]
    public void The_cross_passes_over_what_a_lesson_hides_and_over_bars_that_scroll_nothing()
    {
        // The list lies between Near and Far but has nothing to scroll. Words covers Near, yet
        // cannot be hit, so at first it does not stand in the way.
        Assets.Add("hidden.view", """
            PadPage : Page
              Near : ButtonPlain dock=Center at=0,100
              list : ScrollArea dock=Center at=0,180 size=300,60
              Far : ButtonPlain dock=Center at=0,250
              Words dock=Center at=0,100 size=400,60
                +Image hittable=false
            """);
        OLUIPage.ShowPage<Desk>();
        Until(IsShown<Desk>);
        Seconds(0.4f);
        Strike(Key.PadUp);
        Assert.Equal("Near", PadHand.Target?.Node.Name);
        Strike(Key.PadUp);
        Assert.Equal("Far", PadHand.Target?.Node.Name);
        Assert.Equal("Near", PadHand.After(PadHand.Target, -Vector2.UnitY)?.Node.Name);
        // The same picture now counts as the words of a lesson, and what lies under it is no
        // longer offered. Nothing else is below Far, so the answer changes from Near to null.
        PadRoads.Words = World.Find("Words")!.Get<Box>();
        Assert.Null(PadHand.After(PadHand.Target, -Vector2.UnitY));
    }

    /// <summary>
    /// Opens a question and waits until it can be worked. An empty cancel text still gives a second
    /// answer, while null leaves only "yes".
    /// </summary>
    private void Ask(string? cancel = "")
    {
        UGUITools.ShowGeneralAlter("?", cancel: cancel, okEvent: _ => answers.Add("yes"), cancelEvent: _ => answers.Add("no"));
        Until(IsShown<GeneralAlertPage>, seconds: 5);
        Seconds(0.4f);
    }

    /// <summary>
    /// The pause belongs to the stroke: two strokes in a row are always at least 0.3 seconds apart,
    /// and the tests of hasty presses count on that.
    /// </summary>
    private static void Strike(Key key)
    {
        InputFeed.Tap(key);
        Seconds(0.3f);
    }

    /// <summary>
    /// Shows whatever view a test has registered under the name PadPage, so one page class serves
    /// many layouts. The view has to be added before the page is shown.
    /// </summary>
    private sealed class Desk : OLUIPage
    {
        public Desk()
            : base(UIType.Normal, UIMode.HideOther, UICollider.None) => uiPath = "PadPage";
    }

    private sealed class Window : OLUIPage
    {
        public Window()
            : base(UIType.PopUp, UIMode.DoNothing, UICollider.None) => uiPath = "PadWindow";

        /// <summary>
        /// The back key ends here, and closing only this page leaves the Desk beneath it open.
        /// </summary>
        public override void StepBack() => ClosePage(this);
    }
}
