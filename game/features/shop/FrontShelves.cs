namespace Tideward.Features.Shop;

/// <summary>The planks on the front of the shop. They run from side to side, and a larger window has room for more goods.</summary>
public sealed class FrontShelves : Component
{
    /// <summary>What a good needs for itself.</summary>
    private static readonly Vector2 Least = new(290, 216);

    [Part(".")] private Grid grid = null!;
    [Part(".")] private SuiPianShopItemCell[] cells = [];

    private int goods;
    private Vector2 arranged;

    /// <param name="offers">The most important first: those for which there is no room are left out.</param>
    /// <param name="bought">Runs after a purchase.</param>
    public void Show(IEnumerable<ShopData> offers, Action bought)
    {
        goods = 0;
        foreach (var (good, cell) in offers.Zip(cells))
        {
            cell.Refresh(good, bought);
            goods++;
        }

        Arrange();
    }

    protected override void OnStep()
    {
        if (grid.Box.Rect.Size != arranged)
            Arrange();
    }

    /// <summary>No plank is half empty.</summary>
    private void Arrange()
    {
        arranged = grid.Box.Rect.Size;
        var perRow = Math.Clamp((int)(arranged.X / Least.X), 1, Math.Max(1, goods));
        var rows = Math.Clamp((int)(arranged.Y / Least.Y), 1, Math.Max(1, goods / perRow));
        grid.Columns = perRow;
        grid.Cell = Least with { X = arranged.X / perRow };
        foreach (var (place, cell) in cells.Index())
            cell.Node.Active = place < Math.Min(goods, perRow * rows);
    }
}
