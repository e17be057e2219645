/*
 * Drives a list that shows up to 2000 items with a handful of cells. The constructor spawns a view
 * of 300 by 250 with cells of 100 in three columns, and its callback notes the item in the cell's
 * UIData and counts the fills. The tests then scroll, resize, animate or swap the data, let time
 * pass, and compare the cells with those notes.
 */
namespace Tideward.Tests.UI;

public class LoopListTests : GameTest
{
    private readonly LoopList list;
    private readonly ScrollView view;
    private int fills;

    public LoopListTests()
    {
        Assets.Add("list.view", """
            TestList size=300,250
              +ScrollView content=@list
              list dock=TopLeft
                +LoopList cell=@Cell axis=Vertical columnCount=3
                Cell size=100
            """);
        view = Assets.Load<Template>("TestList")!.Spawn<ScrollView>(OLUIRoot.Create().normalRoot);
        list = view.Node.GetBelow<LoopList>()!;
        list.DataChangeCallback = (cell, item) =>
        {
            UIData.GetUIData(cell).data = item;
            fills++;
        };
        Show(2000);
    }

    [Fact]
    public void Every_cell_shows_its_own_item_in_its_own_place_whatever_the_list_goes_through()
    {
        for (var round = 0; round < 300; round++)
        {
            // Short data comes up too, so the offset may lie past the new end; with 0 items the
            // inner loop checks nothing.
            if (round % 7 == 0)
                Show(Rng.Pick([0, 1, 10, 50, 2000]));
            var jump = new Vector2(0, Rng.Range(-1f, 1f) * Rng.Pick([150, 9000]));
            view.Offset = Vector2.Clamp(view.Offset + jump, Vector2.Zero, view.Range);
            Frames();

            // Index of the first item in the top line: scrolled by 250, 2 * 3 = 6, so items 6 to
            // 14 are checked.
            var first = (int)(list.Box.At.Y / 100) * 3;
            for (var index = first; index < Math.Min(first + 9, list.data!.Count); index++)
            {
                var cell = list.GetCell(index)!;
                Assert.Equal((index, list.GetCellPosition(index)), (UIData.GetUIData(cell).data, cell.Get<Box>()!.At));
            }
        }

        // Bounds the nodes after 300 rounds: cells must be reused, not added with each jump.
        Assert.InRange(list.Node.Children.Count, 1, 13);
    }

    [Fact]
    public void Scrolling_by_a_line_fills_that_line_only()
    {
        fills = 0;
        // Four lines are filled at the start; one line down, only items 12 to 14 are new.
        view.Offset = new Vector2(0, 100);
        Frames();
        Assert.Equal(3, fills);
    }

    [Fact]
    public void A_line_takes_as_many_cells_as_fit_also_after_the_view_has_grown()
    {
        // With 0 the list works out the columns from its width: 300 gives 3, so item 3 starts the
        // second line; 420 gives 4, so it ends the first.
        list.columnCount = 0;
        Frames();
        Assert.Equal((12, new Vector2(0, -100)), (list.cells.Count, list.GetCellPosition(3)));
        view.Box.Width = 420;
        Frames();
        Assert.Equal((16, new Vector2(300, 0)), (list.cells.Count, list.GetCell(3)!.Get<Box>()!.At));
    }

    [Fact]
    public void Cells_appear_one_by_one_after_the_delay()
    {
        list.PlayCellShowAnim(speed: 10, delay: 0.2f);
        Seconds(0.15f);
        Assert.Empty(list.cells);
        // Now 0.25 s past the delay; at ten cells a second, three have had their turn.
        Seconds(0.3f);
        Assert.Equal(3, list.cells.Count);
        Seconds(1.5f);
        Assert.Equal((12, false), (list.cells.Count, list.GetAnimPlaying()));
    }

    [Fact]
    public void Cells_slide_to_their_new_places_and_give_the_input_back_in_a_paused_game()
    {
        Clock.Scale = 0;
        List<object?> fresh = [];
        // Must run before the data changes, as the slide starts from the remembered places. Item 2
        // goes from index 2 to 0, while -7 has no old place and is handed to the callback as new.
        list.CacheOldIndex(item => item);
        list.data = new[] { 2, 1, -7 };
        list.PlayCellMoveAnim(cell => fresh.Add(UIData.GetUIData(cell).data), 0.25f);
        var moved = list.GetCellByData(2)!.Get<Box>()!;
        Assert.Equal((list.GetCellPosition(2), false), (moved.At, Pointer.Enabled));

        Seconds(0.4f);
        Assert.Equal((list.GetCellPosition(0), true), (moved.At, Pointer.Enabled));
        Assert.Equal([-7], fresh);
        list.Clear();
        Assert.Empty(list.GetCellsData());
    }

    private void Show(int count)
    {
        list.data = Enumerable.Range(0, count).ToArray();
        Frames();
    }
}
