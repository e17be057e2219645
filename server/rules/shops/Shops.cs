namespace Tideward.Server;

/// <summary>When a good is on sale, what it costs, and when its limit begins anew.</summary>
internal static class Shops
{
    private const int UsualGrowth = 101;
    private const long Never = 0;

    public static bool IsOnSale(Player player, ShopData good) =>
        (good.AndOpenTime == "0" || player.Now.IsWithin(good.AndOpenTime, good.AndCloseTime))
        && !WeeklyShops.Withholds(player, good);

    public static Goods PriceOf(ShopData good, int boughtBefore, int count)
    {
        var total = Enumerable.Range(boughtBefore + 1, count).Sum(purchase => (long)(good.Price * Growth(good, purchase)));
        return new(DataTools.GetMoneyId(good.MoneyType), int.CreateSaturating(total));
    }

    public static long NextReset(Moment now, ShopData good) => good.BuyLimitType switch
    {
        BuyLimitType.Periodic => now.Next(TimeSpan.FromDays(int.Parse(good.BuyLimitPara))).Milliseconds,
        BuyLimitType.Weekly => now.Next(TimeSpan.FromDays(7)).Milliseconds,
        BuyLimitType.Monthly => now.NextMonth.Milliseconds,
        _ => Never,
    };

    public static void ResetDueLimits(Player player) => player.All<ProtoShopItem>()
        .RemoveAll(bought => bought.RefreshTime != Never && bought.RefreshTime <= player.Now.Milliseconds);

    private static float Growth(ShopData good, int purchase)
    {
        var group = good.PricePara == 0 ? UsualGrowth : good.PricePara;
        var tier = DatasManager.Gets<ShopPriceGrowData>()
            .FirstOrDefault(tier => tier.PriceGrowID == group && tier.BuyLower <= purchase && purchase <= tier.BuyUpper);
        return good.PriceType == PriceType.BasePrice ? tier?.PriceGrowPara ?? 1 : 1;
    }
}
