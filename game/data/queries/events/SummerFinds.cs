namespace Tideward.Data;

/// <summary>
/// What the player can still take for the pieces and outfits of the summer. Each find is a row that one of several pieces fulfils;
/// the last row of the table is the prize for all of them.
/// </summary>
public static class SummerFinds
{
    public static WidgetChangeData? GrandPrize => DatasManager.Gets<WidgetChangeData>().LastOrDefault();

    public static IEnumerable<WidgetChangeData> Finds => DatasManager.Gets<WidgetChangeData>().SkipLast(1);

    public static RewardGetState StateOf(ProtoWidgetExchange? record, WidgetChangeData row)
    {
        if (record is null)
            return RewardGetState.Uncompleted;
        if (record.GetAwardInfo.Contains(row.ID))
            return RewardGetState.Received;
        var isDone = row == GrandPrize
            ? row.FrontID.All(record.GetAwardInfo.Contains)
            : row.Widget.Any(record.ExchangeInfo.ContainsKey);
        return isDone ? RewardGetState.Completed : RewardGetState.Uncompleted;
    }

    /// <summary>The gift for an outfit that was bought this summer.</summary>
    public static RewardGetState StateOf(ProtoWidgetExchange? record, BikiniBigSaleData row)
    {
        if (record?.GetBigSaleInfo.Contains(row.ID) == true)
            return RewardGetState.Received;
        return record?.ExchangeInfo.GetValueOrDefault(row.GirlSkin) > 0 ? RewardGetState.Completed : RewardGetState.Uncompleted;
    }
}
