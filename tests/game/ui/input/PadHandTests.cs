namespace Tideward.Tests.UI;

/// <summary>The way of a gamepad to what a mouse would tap.</summary>
public sealed class PadHandTests : GameTest
{
    private readonly List<string> answers = [];

    [Fact]
    public void A_question_shows_its_answer_first_and_is_given_it_by_a_stroke_that_waits_for_that()
    {
        Ask();
        for (var hasty = 0; hasty < 6; hasty++)
            Strike(Key.PadA);
        Assert.Empty(answers);
        Seconds(0.5f);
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

    /// <summary>But not where that is scrolled out of its list, and lies behind the tabs.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(50, false)]
    public void The_cross_leaps_to_what_a_text_links_to(int scrolled, bool isSeen)
    {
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
        Assert.Equal(isSeen, line.Box == PadHand.After(chat.Find("Door")!.Get<Box>()!, Vector2.UnitY));
        if (!isSeen)
            return;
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
        InputFeed.MovePointer(new(25));
        Frames(2);
        Assert.Single(ScreenQuery.Find("padHand/frame"));

        InputFeed.MovePointer(new(40));
        Frames(2);
        Assert.Empty(ScreenQuery.Find("padHand/frame"));
        Strike(Key.PadA);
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

        InputFeed.MoveSticks(Vector2.Zero, Vector2.Zero);
        Frames(2);
        InputFeed.MoveSticks(Vector2.UnitY, Vector2.Zero);
        Seconds(0.05f);
        InputFeed.MoveSticks(Vector2.Zero, Vector2.Zero);
        Frames(2);
        Assert.Single(ScreenQuery.Find("padHand/spot"));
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
        slider.Value = slider.Max;
        list.Content.Height = 3000;
        Frames(2);
        Strike(Key.PadUp);
        Strike(Key.PadA);
        Assert.Equal(slider.Max, slider.Value);

        InputFeed.MoveSticks(Vector2.Zero, -Vector2.UnitY);
        Seconds(0.5f);
        Assert.InRange(list.Offset.Y, 50, 3000);
    }

    private void Ask(string? cancel = "")
    {
        UGUITools.ShowGeneralAlter("?", cancel: cancel, okEvent: _ => answers.Add("yes"), cancelEvent: _ => answers.Add("no"));
        Until(IsShown<GeneralAlertPage>, seconds: 5);
        Seconds(0.4f);
    }

    private static void Strike(Key key)
    {
        InputFeed.Tap(key);
        Seconds(0.3f);
    }

    private sealed class Desk : OLUIPage
    {
        public Desk()
            : base(UIType.Normal, UIMode.HideOther, UICollider.None) => uiPath = "PadPage";
    }
}
