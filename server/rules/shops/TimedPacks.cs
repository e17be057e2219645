namespace Tideward.Server;

/// <summary>Packs that are kept for the player for some days: when she is new, and when she has come back.</summary>
internal static class TimedPacks
{
    private const int DaysAway = 30;
    private const long Over = -1;
    private static readonly TimeSpan Kept = TimeSpan.FromDays(7);

    /// <param name="days">Since the player was last here.</param>
    public static void Visit(Player player, int days)
    {
        foreach (var good in Of(ShopSubtagType.NewbiePack).Where(good => player.All<ProtoShopItem>().Find(good.ID) is null))
            Offer(player, good);
        if (player.Ledger.DaysPlayed > 1 && days >= DaysAway)
        {
            foreach (var good in Of(ShopSubtagType.ReturnPack))
                Offer(player, good);
        }
    }

    public static bool Withholds(Player player, ShopData good) =>
        good.IsTimed && player.All<ProtoShopItem>().Find(good.ID) is not { GiftEndTime: > 0 };

    /// <summary>The record stays, so that what is for newcomers comes once.</summary>
    public static void Withdraw(Player player)
    {
        foreach (var offer in player.All<ProtoShopItem>())
        {
            if (offer.GiftEndTime > 0 && offer.GiftEndTime <= player.Now.Milliseconds)
                offer.GiftEndTime = Over;
        }
    }

    private static IEnumerable<ShopData> Of(ShopSubtagType kind) =>
        DatasManager.Gets<ShopData>().Where(good => good.ShopSubtagType == kind);

    private static void Offer(Player player, ShopData good)
    {
        var offer = player.All<ProtoShopItem>().FindOrAdd(new() { Id = good.ID, ShopId = good.ShopID });
        (offer.BuyCount, offer.GiftEndTime) = (0, (player.Now + Kept).Milliseconds);
    }
}
