namespace Tideward.Data;

/// <summary>The seat on the ferry. Both tickets are for the same one, so only one of them runs at a time.</summary>
public static class HarbourTicket
{
    private const string MonthPresent = "MonthCardAward", SeasonPresent = "SeasonCardAward";

    public static bool IsTicket(RechargeData product) => product.RechargeType is RechargeType.Month or RechargeType.Season;

    /// <summary>
    /// The ticket with which the player sits there until <paramref name="end"/>. Whoever took hers before the orders noted its end
    /// has the month's.
    /// </summary>
    public static RechargeData TicketUntil(long end, IEnumerable<ProtoCharge> orders)
    {
        var taken = orders.Where(order => order.ResetTime == end).Select(order => order.Id).ToHashSet();
        var tickets = Array.FindAll(DatasManager.Gets<RechargeData>(), IsTicket);
        return Array.Find(tickets, ticket => taken.Contains(ticket.ID))
            ?? tickets.First(ticket => ticket.RechargeType == RechargeType.Month);
    }

    /// <summary>By the calendar, so that it stays true all day what a letter has said. The last day still counts.</summary>
    public static int DaysLeft(DateTime now, DateTime end) => now < end ? Math.Max(1, (end.Date - now.Date).Days) : 0;

    /// <summary>What is served on each day.</summary>
    public static IEnumerable<Goods> SnackOf(RechargeData ticket) => Goods.In(
        DataTools.GetSystemDatas<int>(ticket.RechargeType == RechargeType.Season ? SeasonPresent : MonthPresent));
}
