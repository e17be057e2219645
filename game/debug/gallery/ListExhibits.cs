/*
 * Builds the gallery's samples of scrolling lists and fills them with made-up rows. Plain lists
 * get one copy of a template per entry through Populate, which counts from 1, while LoopList and
 * the looper reuse cells and call back to have them filled. ShowGoods and AddRows are the shared
 * fillers: the first puts an item into a cell, the second adds numbered log entries to the
 * sample's scroll view.
 */
namespace Tideward.Debugging;

/// <summary>The lists of the gallery.</summary>
internal static class ListExhibits
{
    public static Exhibit[] All =>
    [
        Exhibit.Of<ScrollView>("A list, a grid and a row, moved by wheel, drag and fling.", (missions, show) =>
        {
            show.Populate(missions.Content.Node, "Cell", 40, (cell, number) =>
            {
                cell.Require<Label>("Title").Text = $"委託 {number}";
                cell.Require<Label>("Detail").Text = "貨櫃蟹坐在鐵門前，蛋餅要涼了。";
                cell.Get<Button>()!.OnSwitch = button => button.Selected = !button.Selected;
            });
            show.Populate(show.Part<ScrollView>("Items").Content.Node, "ItemFrame", 60, ShowGoods);
            show.Populate(show.Part<ScrollView>("Pilots").Content.Node, "ItemFrame", 12, ShowGoods);
        }),
        Exhibit.Of<LoopList>("2,000 items in only as many cells as are in view.", (list, show) =>
        {
            var items = Enumerable.Range(1, 2000).ToArray();
            // Set before the data, so that it is ready for any cell the assignment fills. The cast
            // holds because the items handed over are ints.
            list.DataChangeCallback = (cell, item) => ShowGoods(cell, (int)item);
            list.data = items;
            show.Watch(() => $"cells: {list.cells.Count}");
            show.Offer("Appear", () => list.PlayCellShowAnim(speed: 60));
            show.Offer("ToLast", () => list.TweenToData(items[^1]));
            show.Offer("Resort", () =>
            {
                // The old places must be noted before the array is reordered, or the cells would
                // have nothing to move from. The numbers are unique, so each serves as its own
                // key.
                list.CacheOldIndex(item => item);
                // Reverses the first twelve in place: item 1 goes from index 0 to 11, and item 13
                // stays. The next press turns them back. The array is the same object, so it is
                // assigned again to make the list take up the new order.
                items.AsSpan(0, 12).Reverse();
                list.data = items;
                list.PlayCellMoveAnim(null, 0.25f);
            });
        }),
        new("Looper", "A ranking of a hundred, whose rows are filled by their number.", show =>
            new HorizontalOrVerticalLayoutGroupLooper<Box>(show.Part<ScrollView>("Ranks"), show.Part<Box>("Rank").Node)
                .Init(100, (index, row) => row.Node.GetBelow<Label>()!.Text = $"第 {index + 1} 名")),
        Exhibit.Of<ScrollRectPage>("Rests on whole pages, turned by buttons, drags and the wheel."),
        Exhibit.Of<ScrollBanner>("Its picture slides as it scrolls past.", (banner, show) =>
            show.Watch(() => $"raised by {banner.content.At.Y:0}")),
        Exhibit.Of<ScrollViewAnima>("Rows appear as they are scrolled in.", (rows, show) =>
        {
            AddRows(show, 20);
            // Comes after the rows are added, so that they are among the children it finds.
            rows.RefreshChildren();
        }),
        Exhibit.Of<Scroller>("Only the slots near the view have their contents active.", (scroller, show) =>
        {
            show.Populate(scroller.glg.Node, "SampleSlot", 200, ShowGoods);
            show.Watch(() => $"active: {scroller.Node.GetAllBelow<ItemFrame>().Length}");
        }),
        Exhibit.Of<RectMask2DFade>("A mask with soft edges.", (_, show) => AddRows(show, 20)),
        new("CellAnim", "AnimatorUtils shows the rows of any list one after another.", show =>
        {
            var list = AddRows(show, 7);
            show.Offer("Play", () => AnimatorUtils.PlayCellAnim(list, inv: 0.1f));
        }),
    ];

    private static void ShowGoods(Node cell, int number)
    {
        var goods = DatasManager.Gets<ItemData>();
        // The remainder wraps numbers past the end of the table: with 25 goods, number 27 shows
        // index 2. An empty table would throw on the division. The ShowGoods called here belongs
        // to the frame, so this is no recursion.
        cell.GetBelow<ItemFrame>()!.ShowGoods(goods[number % goods.Length].ID, number);
    }

    private static Node AddRows(Showcase show, int count)
    {
        // Takes the first scroll view found below the sample and returns its content node, which
        // the CellAnim entry needs for its animation.
        var list = show.Node.GetBelow<ScrollView>()!.Content.Node;
        show.Populate(list, "SampleRow", count, (row, number) => row.GetBelow<Label>()!.Text = $"第 {number} 則航海日誌");
        return list;
    }
}
