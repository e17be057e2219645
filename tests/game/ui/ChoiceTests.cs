/*
 * Checks the controls that let a player choose, such as tab rows, tab bars, check boxes and a
 * number chooser, and the floating words that tell her something. Views are built from text
 * layouts and worked by taps or direct calls. Where a control reports choices, its action adds the
 * index to the list chosen, so a missing or repeated report shows up there. The tests of floating
 * words let time pass and look at what can still be read.
 */
namespace Tideward.Tests.UI;

public class ChoiceTests : KitTest
{
    private readonly List<int> chosen = [];

    [Fact]
    public void Tab_row_grows_shrinks_and_reports_each_choice()
    {
        var row = Show<ToggleGroupHandler>("View : TabBar");
        row.action = chosen.Add;
        // The automatic choice is reported like a tap, which gives the leading 1 in the expected
        // list.
        row.Register(["a", "b", "c"], autoSelect: 1);
        Frames();
        Assert.Equal(["Toggle0", "Toggle1", "Toggle2"], row.Node.Children.Select(child => child.Name));
        Assert.Equal((1, -1), (row.CurrentIndex, row.PreviousIndex));

        Hand.Tap(row.toggles[2].Node);
        // A tap on the tab that is already chosen reports nothing, so 2 appears once.
        Hand.Tap(row.toggles[2].Node);
        // Of these three calls two are reported, both as 0: an index outside the row never reaches
        // the action.
        row.Click(-3);
        row.Click(3);
        row.Click(0);
        Assert.Equal([1, 2, 0, 0], chosen);

        // The row shrinks from three tabs to two. A label is shown only up to its slash, and -1
        // leaves every tab off.
        row.RegisterButton(["x/ignored", "y"], autoSelect: -1);
        Frames();
        Assert.Equal(["x", "y"], ScreenQuery.Texts());
        Assert.DoesNotContain(row.toggles, toggle => toggle.IsOn);
    }

    [Fact]
    public void Shown_tabs_get_their_end_caps()
    {
        var row = Show<ToggleGroupHandler>("View : TabBar\n  +ToggleGroupHandler first=ui_cell middle=ui_field last=ui_round");
        row.Register(["a", "b", "c"], autoSelect: -1);
        // The offset is taken from the ids, so 2 and 3 stand for tabs 0 and 1, and "c" is hidden.
        // End caps follow what is shown: "b" was in the middle and now gets the last sprite.
        row.Active([2, 3], localClickIndex: 1, startOffset: 2);
        Assert.Equal(["ui_cell", "ui_round"], row.Node.GetAllBelow<Image>().Select(image => image.Sprite!.Name));
        Assert.Equal(1, row.CurrentIndex);
    }

    [Fact]
    public void Tab_bar_calls_its_action_for_a_new_tab_or_when_forced()
    {
        var bar = Show<ToggleTools>("""
            View
              +ToggleTools btn_typelist=[@A @B]
              A : ButtonPlain dock=Left
              B : ButtonPlain dock=Right
            """);
        bar.SetAction(tab => chosen.Add(bar.btn_typelist.IndexOf(tab)));
        // Select moves the bar without calling the action, so neither this nor the tap on tab 0
        // puts a 0 into the list.
        bar.Select(0);
        foreach (var index in new[] { 0, 1, 1 })
            Hand.Tap(bar.btn_typelist[index].Node);
        // Setting the index forces a call even for the current tab, which gives the second 1; -1
        // calls nothing.
        bar.CurrentIndex = 1;
        bar.CurrentIndex = -1;
        Assert.Equal([1, 1], chosen);
        Assert.All(bar.btn_typelist, tab => Assert.True(tab.Enabled));
    }

    [Fact]
    public void Toggle_joins_the_group_above_and_shows_its_outline()
    {
        var group = Show<CheckGroup>("""
            View
              +CheckGroup
              A : CheckBox dock=Left
                +Toggle isOn=true
                Outline active=false
              B : CheckBox dock=Right
            """);
        var outline = group.Node.Find("A/Outline")!;
        Assert.True(outline.Active);
        // A and B are never tied together by hand. That B switches A off shows that both have
        // found the group above them.
        Hand.Tap(group.Node.Find("B")!);
        Assert.False(outline.Active);
    }

    [Theory]
    [InlineData("addBtn addBtn", 1, 999, "3")]
    [InlineData("reduceBtn", 1, 999, "1")]
    [InlineData("maxBtn addBtn", 1, 999, "999")]
    [InlineData("minBtn", 9, 5, "5")]
    public void Number_chooser_stays_in_its_range(string presses, int min, int max, string shown)
    {
        // The chooser starts at its minimum, so two taps on addBtn lead from 1 to 3. In the last
        // row the minimum of 9 lies above the maximum of 5, and the maximum wins.
        var chooser = Show<NumberChooserView>($"View : NumberChooser\n  +NumberChooserView numberMin={min} numberMax={max}");
        foreach (var name in presses.Split(' '))
            Hand.Tap(chooser.Node.Find(name)!);
        Assert.Equal(shown, chooser.numberTx.Text);
    }

    [Fact]
    public void Floating_words_start_over_and_fade_in_a_paused_game()
    {
        var words = Show<ShowFloatWords>("View : FloatWords");
        Clock.Scale = 0;
        words.ShowWords("first", Color.White, WordType.上升, 1);
        Seconds(0.5f);
        words.ShowWords("second", Color.White, WordType.普通, 1);
        Seconds(0.5f);
        Assert.Equal(["second"], ScreenQuery.Texts());
        // The first words were rising when the second replaced them, so the label must be put back
        // to its starting place.
        Assert.Equal(Vector2.Zero, words.lbl_text.Box.At);
        Seconds(2);
        Assert.Empty(ScreenQuery.Texts());
    }

    [Theory]
    [InlineData("門關了", 1.2f, 1.8f)]
    [InlineData("門要有人踩著才會開：至少 2 支小隊，現在 1 支。", 3, 5)]
    public void Floating_words_stand_until_they_can_be_read(string text, float longEnough, float over)
    {
        var words = Show<ShowFloatWords>("View : FloatWords");
        // Both rows pass the same last argument, so the longer stay can only come from the longer
        // text.
        words.ShowWords(text, Color.White, WordType.普通, 1);
        Seconds(longEnough);
        Assert.Equal(1, words.Node.Get<Group>()!.Alpha);
        Seconds(over - longEnough);
        Assert.Empty(ScreenQuery.Texts());
    }

    [Fact]
    public void What_is_said_in_one_moment_is_read_together()
    {
        var words = Show<ShowFloatWords>("View : FloatWords");
        string[] said = ["倉庫滿了", "吃過午餐", "吃過午餐"];
        Array.ForEach(said, text => words.ShowWords(text, Color.White, WordType.普通, 1));
        // Words said within one frame are joined line by line, and a repeated one is kept once.
        // After a frame, new words replace them.
        Assert.Equal("倉庫滿了\n吃過午餐", words.lbl_text.Text);
        Frames();
        words.ShowWords("開船", Color.White, WordType.普通, 1);
        Assert.Equal("開船", words.lbl_text.Text);
    }
}
