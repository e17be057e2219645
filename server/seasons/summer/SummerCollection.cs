namespace Tideward.Server;

/// <summary>Notes the pieces that the player finds during the summer, and the outfits that she buys.</summary>
[CountsDeeds]
internal static class SummerCollection
{
    public static void Count(Player player, Deed deed, int amount, int what)
    {
        if (deed == Deed.GoodsBought && DatasManager.TryGet1<ShopData>(what) is { ItemID: var item }
            && DatasManager.Gets<BikiniBigSaleData>().Any(row => row.GirlSkin == item))
        {
            Note(player, item);
        }
    }

    /// <summary>Whatever waits for the player. With the last find, the prize for all of them does too.</summary>
    public static List<Goods> Reached(Player player)
    {
        var record = player.Only<ProtoWidgetExchange>();
        List<Goods> reached = [];
        foreach (var row in DatasManager.Gets<WidgetChangeData>())
        {
            if (SummerFinds.StateOf(record, row) != RewardGetState.Completed)
                continue;
            record.GetAwardInfo.Add(row.ID);
            reached.AddRange(Goods.In(row.Award));
        }

        var outfits = DatasManager.Gets<BikiniBigSaleData>().Where(row => SummerFinds.StateOf(record, row) == RewardGetState.Completed);
        return [.. reached, .. outfits.SelectMany(row => Goods.In(row.ReturnItem))];
    }

    /// <summary>A piece has come into the player's bag, wherever from.</summary>
    public static void Find(Player player, int piece)
    {
        if (DatasManager.Gets<WidgetChangeData>().Any(row => row.Widget.Contains(piece)))
            Note(player, piece);
    }

    private static void Note(Player player, int id)
    {
        if (!Season.IsRunning(player, SummerSeason.FirstStop))
            return;
        var found = player.Only<ProtoWidgetExchange>().ExchangeInfo;
        found[id] = found.GetValueOrDefault(id) + 1;
    }
}
