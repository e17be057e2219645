namespace Tideward.Features.Collaboration;

/// <summary>What the rooms of the guest harbour give away.</summary>
internal static class GuestAwards
{
    /// <summary>Asks for an award, and shows it unless it was refused.</summary>
    /// <param name="redraw">Shows behind it that it has been taken.</param>
    public static IEnumerator<Wait> Take(Func<HttpManager.Operation> ask, Action redraw)
    {
        var taken = ask();
        yield return taken;
        if (!taken.IsSuccess())
            yield break;
        redraw();
        OLUIPage.ShowPage<VestaAwardAlertPage>();
    }

    /// <summary>Puts it into the cells that a view has for it. Spare cells are hidden, and what has no cell is left out.</summary>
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
