/*
 * Plays through single widgets and the award page with simulated taps, drags and keys, and checks
 * what they show or report. Most tests write a view as text, hand it to Spawn, act on the widget
 * by hand or by method, and let time pass until animations and scrolling have settled. Page data
 * and callbacks are set on static members before a page is shown, because the page picks them up
 * from there.
 */
namespace Tideward.Tests.UI;

public class WidgetBehaviourTests : GameTest
{
    [Fact]
    public void An_award_with_a_description_takes_two_showings_and_is_not_shown_a_third_time()
    {
        TestContent.LoadTables();
        var closed = 0;
        UICommonData.awardDesc = "幹得好";
        AwardAlertPage.closeBack = () => closed++;
        // The second award has a count of 0. Only "×30" may appear among the counts below, so no
        // "×0" is shown for it.
        DataCenter.Data.protoView = [new() { Id = 1001, Num = 30 }, new() { Id = 1003, Num = 0 }];
        OLUIPage.ShowPage<AwardAlertPage>();
        Seconds(1);
        Assert.Contains("幹得好", ScreenQuery.Texts());

        InputFeed.Tap(Key.Escape);
        Seconds(1);
        Assert.Equal(["×30"], ScreenQuery.Texts().Where(text => text.StartsWith('×')));
        // The first Escape only leads from the description to the goods. The callback belongs to
        // the end of the second showing.
        Assert.Equal(0, closed);

        InputFeed.Tap(Key.Escape);
        Seconds(1);
        Assert.Equal(1, closed);
        // The page uses up the list, so the same awards are not waiting for a further showing.
        Assert.Empty(DataCenter.Data.protoView);
    }

    [Theory]
    [InlineData(-25, "x")]
    [InlineData(0, "other")]
    [InlineData(25, "y")]
    public void A_click_reports_the_link_under_it(float x, string expected)
    {
        // Three characters of size 20 are centred, about 60 units in all: the first link lies
        // around -20, the plain character around 0, and the second link around 20. So -25 and 25
        // fall on links and 0 between them.
        var text = Spawn<HrefText>("size=200,40\n  +HrefText size=20 align=Center text=\"<a href=x>甲</a>和<a href=y>乙</a>\"");
        var heard = "";
        text.onHrefClick += link => heard = link;
        text.onOtherClick += _ => heard = "other";
        Hand.Press(Hand.CenterOf(text.Node) + new Vector2(x, 0));
        Hand.Release();
        Assert.Equal(expected, heard);
    }

    [Fact]
    public void A_link_whose_address_stands_in_quotes_opens_all_the_same()
    {
        var (opened, launcher) = ("", Browser.Launcher);
        // Takes the place of the real browser and notes the address. It is put back before the
        // assertion, so that a failure does not leave it in the static field.
        Browser.Launcher = address =>
        {
            opened = address.AbsoluteUri;
            return true;
        };
        var text = Spawn<HrefText>("size=200,40\n  +HrefText size=20 align=Center\n  +HrefManage");
        // Set from code because the address has quotes of its own, which would clash with those
        // around an attribute in the view text.
        text.text = "<a href=\"https://example.com/\">甲</a>";
        Frames();
        Hand.Tap(text.Node);
        Browser.Launcher = launcher;
        Assert.Equal("https://example.com/", opened);
    }

    [Theory]
    [InlineData(0, 1000, "+1000")]
    [InlineData(500, 20, "+20")]
    [InlineData(-5, 0, "+0")]
    public void A_counting_number_always_arrives(float from, float to, string expected)
    {
        var counter = Spawn<TextNumAnimation>("size=200,40\n  +Label\n  +TextNumAnimation");
        // The cases count up from zero, down to a smaller number, and up from below zero. Each
        // must end on the exact target, with the prefix and no rounding left over.
        counter.SetNum(from, to, counter.Node.Get<Label>()!, "+");
        Seconds(1.5f);
        Assert.Equal(expected, counter.endTxt.Text);
    }

    [Theory]
    [InlineData(3, -120, 1)]
    [InlineData(3, 120, 0)]
    [InlineData(1, -120, 0)]
    public void A_paged_view_comes_to_rest_on_a_page(int pages, float drag, int expected)
    {
        var paged = Spawn<ScrollRectPage>(
            $"size=300,100\n  +Catcher\n  +ScrollRectPage content=@c horizontal=true vertical=false\n"
            + $"  c dock=LeftEdge width={pages * 300}"
            + string.Concat(Enumerable.Repeat("\n    page", pages)));
        // A page is 300 wide, so 120 is less than half of it and still turns the page. Dragging
        // back from the first page, or on from the only one, returns to page 0.
        Hand.Drag(Hand.CenterOf(paged.Node), new Vector2(drag, 0));
        Hand.Release();
        Seconds(2);
        Assert.Equal(expected, paged.curPage);
        Assert.Equal(expected * 300, paged.Offset.X, 0.5f);
    }

    /// <summary>Only what the hand did is thrown on, and nothing at the chart's end.</summary>
    [Theory]
    [InlineData(0, -20, 0, 40)]
    [InlineData(500, -20, 500, 500)]
    [InlineData(-500, 20, -500, -500)]
    public void A_chart_that_is_nudged_slowly_stays_where_it_was_pushed(float from, float by, float least, float most)
    {
        var chart = Spawn<ChartCamera>(
            "dock=Fill\n  +Catcher\n  +ChartCamera\n  drag size=0\n    Obj size=1000,400");
        // The glide takes one second, and two are waited, so no movement of its own is left when
        // the drag begins.
        chart.GlideTo(new(from, 0), 1);
        Seconds(2);
        var middle = Screen.Size / 2;
        // Spread over 12 frames to be slow. The 20 pixels may move the chart by up to 40, but at
        // either end, 500 from the middle of a content 1000 wide, it must not move at all.
        Hand.Drag(middle, new Vector2(by, 0), frames: 12);
        Hand.Release();
        Assert.InRange(chart.Point.X, least, most);
    }

    [Fact]
    public void A_floating_panel_gives_way_to_the_marker_by_the_shortest_move()
    {
        var keeper = Spawn<UIAutoLocation>("""
            size=1000,600
              +UIAutoLocation gap=20 clampRectTransform=@area flowRectTransform=@panel colliderRectTransform=@marker
              area size=1000,600
              panel size=200,100 at=10,20
              marker size=50
            """);
        // The panel approaches its place over repeated calls, hence the small tolerance below.
        for (var frame = 0; frame < 60; frame++)
            keeper.Recaculate();
        // Half the marker (25) and half the panel (50) make 75, and 85 leaves 10 between them.
        // Moving up from 20 costs 65, while down would cost 105 and sideways more still, so X
        // stays at 10.
        Assert.True(Vector2.Distance(new Vector2(10, 85), keeper.FlowRectTransform.At) < 0.1f);
    }

    [Fact]
    public void The_hole_in_a_shade_lets_the_pointer_through()
    {
        var button = Spawn<Button>("dock=TopLeft size=80\n  +Catcher\n  +Button buttonSound=0");
        var clicks = 0;
        button.OnClick = _ => clicks++;
        UGUITools.ShowGeneralAlter("look", ok: null, hole: button.Box);
        Seconds(1);
        Hand.Tap(button.Node);
        Assert.Equal(1, clicks);
        // Away from the hole the shade itself takes the pointer, which shows that the tap above
        // went through the hole and not through a shade that lets everything pass.
        Assert.IsType<UIPolygon>(HitTest.Top(new Vector2(20, 20)));
    }

    [Fact]
    public void A_drag_on_the_scene_is_no_click_and_a_drag_on_the_interface_is_no_drag()
    {
        var panel = Spawn<Image>("size=100\n  +Image");
        var (moved, clicks) = (Vector2.Zero, 0);
        var tools = new DragTools { onDragMove = (from, to) => moved += to - from, onClick = _ => clicks++ };
        Game.OnUpdate += tools.Update;
        Hand.Drag(new Vector2(50, 50), new Vector2(100, 0));
        Hand.Release();
        // The moves add up to the whole way of the hand, and letting go after a drag does not
        // count as a click.
        Assert.Equal((new Vector2(100, 0), 0), (moved, clicks));

        Hand.Drag(Hand.CenterOf(panel.Node), new Vector2(200, 0));
        Hand.Release();
        // This drag began on the panel, so the sum stays at 100 instead of growing to 300.
        Assert.Equal(new Vector2(100, 0), moved);
    }

    /// <summary>
    /// Registers the text under a fixed template name, so the view string starts with the root's
    /// own attributes and not with a name. The frame afterwards lets the layout run before the
    /// widget is measured.
    /// </summary>
    private static T Spawn<T>(string view)
        where T : Component
    {
        Assets.Add("widget.view", "TestWidget " + view);
        var widget = Assets.Load<Template>("TestWidget")!.Spawn<T>(OLUIRoot.Create().normalRoot);
        Frames();
        return widget;
    }
}
