/*
 * Exercises small components inside a minimal view each: the backdrop that undoes its page's
 * margins, the state behaviour that stops a machine, the per-node store of a view, and the tip
 * button with its icon. Layout and state changes need time, so frames or seconds pass between a
 * change and its check. The screen margins are static and apply to whichever view is laid out
 * next.
 */
namespace Tideward.Tests.UI;

/// <summary>The small bases and helpers that views are put together from.</summary>
public sealed class ViewPartTests : KitTest
{
    [Fact]
    public void A_backdrop_reaches_the_edges_that_its_page_keeps_clear_of()
    {
        var backdrop = Show<UIRectLayoutInverse>("""
            View dock=Fill
              +UIRectLayout
              Backdrop dock=Fill
                +UIRectLayoutInverse
            """).Box;
        var page = backdrop.Node.Parent!.Get<Box>()!;
        var whole = page.Width;
        // Going back to 0 after 48 shows that the widening is undone as well. With 48 the backdrop
        // is 96 wider than the page, one margin for each side.
        foreach (var notch in new[] { 48, 0 })
        {
            StrangeScreenConfig.BorderOffseX = notch;
            Frames(4);
            Assert.Equal((whole, whole + 2 * notch), (page.Width, backdrop.Width));
        }

        StrangeScreenConfig.SetResolutionYAdd(1);
        Frames(4);
        // An argument of 1 adds the whole RESOLUTION_ADD_MAX_VALUE to the backdrop's height,
        // compared with the page.
        Assert.Equal(page.Height + StrangeScreenConfig.RESOLUTION_ADD_MAX_VALUE, backdrop.Height);
        // The addition is static, so it is taken back for the views that come after.
        StrangeScreenConfig.SetResolutionYAdd(0);
    }

    [Fact]
    public void Without_a_notch_a_box_stays_as_it_was_laid_out()
    {
        var box = Show<UIRectLayoutInverse>("View inset=10,20,30,40\n  +UIRectLayoutInverse").Box;
        // The inset is read as left, top, right, bottom. Left and bottom become the lower offset
        // (10, 40); right and top become the upper one, negated, (-30, -20).
        Assert.Equal((new Vector2(10, 40), new Vector2(-30, -20)), (box.LowerOffset, box.UpperOffset));
    }

    [Theory]
    [InlineData("true", false)]
    [InlineData("false", true)]
    public void A_view_stops_its_machine_after_a_state_that_asks_for_it(string endStop, bool runsOn)
    {
        Assets.Add("test.graph", $"""
            Arrival
              state Coming length=0.5
                +UIAnimationStateMachineBehaviou endStop={endStop}
                to Resting after=1
              state Resting
            """);
        var view = new Node("View").Add<RestingView>();
        var machine = view.Node.Add<StateMachine>();
        machine.Graph = Assets.Load<StateGraph>("Arrival");
        // The state lasts 0.5 seconds. The first look at 0.4 falls inside it, the second at 0.6
        // after its end.
        Seconds(0.4f);
        Assert.True(machine.Enabled);
        Seconds(0.2f);
        Assert.Equal(runsOn, machine.Enabled);
    }

    [Fact]
    public void A_view_keeps_the_first_value_given_for_each_node()
    {
        var view = Show<BaseAdvanceUI>("View\n  +BaseAdvanceUI\n  Cell");
        var cell = view.Node.Find("Cell")!;
        Assert.Equal("first", view.GetAdvUIData(cell, "first"));
        // The second value is ignored, because the node already has one. The next call uses
        // another node and so keeps its own value.
        Assert.Equal("first", view.GetAdvUIData(cell, "second"));
        Assert.Equal("other", view.GetAdvUIData(view.Node, "other"));
    }

    [Fact]
    public void A_tip_button_is_tapped_and_its_icon_hides_like_any_panel()
    {
        var tip = Show<CleverTips>("View size=80\n  +Image\n  +CleverTips buttonSound=0\n  Mark\n    +BaseTipsIcon");
        var icon = tip.Node.Require<BaseTipsIcon>("Mark");
        tip.OnClick = _ => icon.SetActive(false);
        Hand.Tap(tip.Node);
        // The hiding is waited for, not expected in the frame of the tap.
        Until(() => !icon.Node.Active);
    }

    /// <summary>
    /// Gives the state behaviour a view to call. Stopping disables the machine, which is what the
    /// test observes.
    /// </summary>
    private sealed class RestingView : Component, UIAnimationStateMachineInterface
    {
        public void StopAnimator() => Node.Get<StateMachine>()!.Enabled = false;

        public void StartAnimator() => Node.Get<StateMachine>()!.Enabled = true;
    }
}
