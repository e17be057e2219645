namespace Tideward.Server;

/// <summary>
/// Buying, and when the limits on it are renewed. The price of a good and the time of its sale are also known to the client.
/// </summary>
internal static class Shops
{
    private const long Never = 0;

    public static bool IsOnSale(Player player, ShopData good) =>
        Purchases.IsOnSale(good, player.Now.Utc) && !WeeklyShops.Withholds(player, good) && !TimedPacks.Withholds(player, good);

    /// <summary>The player cannot order goods that are not on a shelf for her yet.</summary>
    public static bool IsOffered(Player player, ShopData good) =>
        Purchases.IsOffered(good, player.Bought, pilot => player.All<ProtoGirl>().Find(pilot) is not null)
        && (DatasManager.TryGet1<ShopListData>(good.ShopID) is not { } shop
            || Purchases.IsOpen(shop, player.Profile.Level, player.HasWon));

    public static int Bought(this Player player, int goodId) => player.All<ProtoShopItem>().Find(goodId)?.BuyCount ?? 0;

    /// <summary>Pays and counts. The caller hands over what the player has bought.</summary>
    public static Goods Buy(this Player player, ShopData good, int count)
    {
        Refusal.If(!IsOnSale(player, good), ErrorCode.NotInActivityTime);
        var bought = player.All<ProtoShopItem>()
            .FindOrAdd(new() { Id = good.ID, ShopId = good.ShopID });
        if (bought.BuyCount == 0)
            bought.RefreshTime = NextReset(player.Now, good);
        Refusal.If(count > Purchases.Left(good, bought.BuyCount), ErrorCode.ShopItemBuyLimit);
        player.Pay(Purchases.PriceOf(good, bought.BuyCount, count));
        bought.BuyCount += count;
        return new(good.ItemID, good.Count * count);
    }

    public static int Likes(this Player player, int goodId) => player.All<ProtoShopItem>().Find(goodId)?.LikeCount ?? 0;

    public static void ResetDueLimits(Player player)
    {
        foreach (var bought in player.All<ProtoShopItem>())
        {
            if (bought.RefreshTime != Never && bought.RefreshTime <= player.Now.Milliseconds)
                (bought.BuyCount, bought.RefreshTime) = (0, Never);
        }
    }

    private static long NextReset(Moment now, ShopData good) => good.BuyLimitType switch
    {
        BuyLimitType.Periodic => now.Next(TimeSpan.FromDays(int.Parse(good.BuyLimitPara))).Milliseconds,
        BuyLimitType.Weekly => now.Next(TimeSpan.FromDays(7)).Milliseconds,
        BuyLimitType.Monthly => now.NextMonth.Milliseconds,
        BuyLimitType.SpringFestival => TowerShop.NextRefresh(now).Milliseconds,
        _ => Never,
    };
}
