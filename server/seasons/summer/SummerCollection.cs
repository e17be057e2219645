namespace Tideward.Server;

/// <summary>Notes the pieces that she finds during the summer, and the outfits that she buys.</summary>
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

    /// <summary>A piece has come into her bag, wherever from.</summary>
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
