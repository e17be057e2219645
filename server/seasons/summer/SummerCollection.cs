namespace Tideward.Server;

/// <summary>Prizes for the pieces that she finds during the summer, and for its outfits.</summary>
[Operations]
[CountsDeeds]
internal static class SummerCollection
{
    public static void GetWidgetExchangeInfo(Player player) => player.Send(player.Only<ProtoWidgetExchange>());

    public static void GetWidgetExchangeAward(Player player, RequestOperation request)
    {
        var row = Refusal.UnlessRow<WidgetChangeData>(request.I32_1);
        var record = player.Only<ProtoWidgetExchange>();
        Refusal.If(SummerFinds.StateOf(record, row) != RewardGetState.Completed, ErrorCode.GetWidgetExchangeAwardFailed);
        record.GetAwardInfo.Add(row.ID);
        player.ReceiveAll(Goods.In(row.Award));
    }

    public static void GetBikiniBigSaleAward(Player player, RequestOperation request)
    {
        var row = Refusal.UnlessRow<BikiniBigSaleData>(request.I32_1);
        var record = player.Only<ProtoWidgetExchange>();
        Refusal.If(SummerFinds.StateOf(record, row) != RewardGetState.Completed, ErrorCode.GetWidgetExchangeAwardFailed);
        record.GetBigSaleInfo.Add(row.ID);
        player.ReceiveAll(Goods.In(row.ReturnItem));
    }

    public static void Count(Player player, Deed deed, int amount, int what)
    {
        if (deed == Deed.GoodsBought && DatasManager.TryGet1<ShopData>(what) is { ItemID: var item }
            && DatasManager.Gets<BikiniBigSaleData>().Any(row => row.GirlSkin == item))
        {
            Note(player, item);
        }
    }

    public static void Find(Player player, int piece)
    {
        if (DatasManager.Gets<WidgetChangeData>().Any(row => row.Widget.Contains(piece)))
            Note(player, piece);
    }

    /// <summary>Nothing is noted while there is no summer.</summary>
    private static void Note(Player player, int id)
    {
        if (player.All<ProtoWidgetExchange>().FirstOrDefault() is { } record)
            record.ExchangeInfo[id] = record.ExchangeInfo.GetValueOrDefault(id) + 1;
    }
}
