/*
 * Turns a product into a slip with a price, a coupon count and an order number, and later hands
 * the goods over against that number. No slip is stored: Call derives the number again from the
 * player's record and compares. The record's counters therefore drive the number, the limit and
 * the first-time bonus together.
 */
namespace Tideward.Server;

/// <summary>
/// Hands out what is ordered instead of bought. An order's number follows from the player's token, the product and how often she
/// has had it: it is the same until the product is handed over, and worth nothing afterwards.
/// </summary>
internal static class FerryCounter
{
    private const long Never = 0;

    /// <summary>Null when the player cannot have it now.</summary>
    public static OderRsp? WriteSlip(Player player, string token, RechargeData product)
    {
        PassingTime.CatchUp(player);
        var record = RecordOf(player, product);
        return !CanHave(player, product, record) ? null : new()
        {
            game_money = Coupons(product, record),
            total_fee = product.RechargeCostDruvel,
            out_trade_no = NumberOf(token, record),
        };
    }

    public static void Call(Player player, string token, RechargeData product, string? number)
    {
        var record = RecordOf(player, product);
        // Whether she can have it is tested again, since the limit or a running month card may
        // have changed after the slip was written.
        Refusal.If(number != NumberOf(token, record) || !CanHave(player, product, record), ErrorCode.OrderNotFound);
        // Coupons are worked out before the counters rise, because the doubling depends on
        // TotalTimes still being 0.
        if (Coupons(product, record) is > 0 and var coupons)
            player.Receive(new(DataTools.GetMoneyId(MoneyType.TradeCoupon), coupons));
        foreach (var item in product.ItemGet)
            player.Receive(new(item, 1));
        record.Times++;
        record.TotalTimes++;
        record.ResetTime = NextReset(player.Now, product);
        if (HarbourTicket.IsTicket(product))
        {
            MonthCard.Begin(player, product);
            // A ticket's limit lasts as long as the card, so this replaces the reset time set
            // above.
            record.ResetTime = player.Profile.MonthCardTimeout;
        }

        player.Send(record);
    }

    public static ProtoCharge RecordOf(Player player, RechargeData product) =>
        player.All<ProtoCharge>().FindOrAdd(new() { Id = product.ID });

    public static void ResetDueLimits(Player player)
    {
        foreach (var record in player.All<ProtoCharge>())
        {
            // Never is 0 and would otherwise count as long past. TotalTimes stays, so a reset
            // brings back neither the doubling nor an old order number.
            if (record.ResetTime != Never && record.ResetTime <= player.Now.Milliseconds)
                (record.Times, record.ResetTime) = (0, Never);
        }
    }

    private static long NextReset(Moment now, RechargeData product) => product.ResetType switch
    {
        1 => now.Next(TimeSpan.FromDays(1)).Milliseconds,
        2 => now.Next(TimeSpan.FromDays(7)).Milliseconds,
        _ => Never,
    };

    private static bool CanHave(Player player, RechargeData product, ProtoCharge record) =>
        Purchases.Left(product, record.Times) > 0
        && (!HarbourTicket.IsTicket(product) || !MonthCard.IsRunning(player));

    private static int Coupons(RechargeData product, ProtoCharge record)
    {
        // With TicketGet 60 and ExtraTicket 10, the first order gives 130 and later ones 70; the
        // extra is not doubled.
        var isDoubled = product.RechargeType == RechargeType.Double && record.TotalTimes == 0;
        return (product.TicketGet * (isDoubled ? 2 : 1)) + product.ExtraTicket;
    }

    private static string NumberOf(string token, ProtoCharge record) =>
        Secrets.Derive(token, $"order {record.Id} {record.TotalTimes}");
}
