namespace Tideward.Features.Collaboration;

/// <summary>Awards in the cells that a view has for them. Spare cells are hidden, and what has no cell is left out.</summary>
internal static class GuestAwards
{
    public static void Fill(BackPackCell[] cells, int[,] award, bool isTaken = false)
    {
        var goods = Goods.In(award).ToList();
        foreach (var (place, cell) in cells.Index())
        {
            cell.Node.Active = place < goods.Count;
            if (cell.Node.Active)
                cell.ShowDropItem(goods[place].Id, goods[place].Count, taken: isTaken);
        }
    }
}
