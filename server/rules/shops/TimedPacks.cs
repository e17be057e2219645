namespace Tideward.Server;

/// <summary>Packs that are kept for the player for some days: when she is new, and when she has come back.</summary>
internal static class TimedPacks
{
    private const int DaysAway = 30;
    private static readonly TimeSpan Kept = TimeSpan.FromDays(7);

    /// <param name="days">Since the player was last here.</param>
    public static void Visit(Player player, int days)
    {
        if (player.Ledger.DaysPlayed == 1)
            Offer(player, ShopSubtagType.NewbiePack);
        else if (days >= DaysAway)
            Offer(player, ShopSubtagType.ReturnPack);
    }

    public static bool Withholds(Player player, ShopData good) =>
        good.IsTimed && player.All<ProtoShopItem>().Find(good.ID) is not { GiftEndTime: > 0 };

    public static void Withdraw(Player player) => player.All<ProtoShopItem>()
        .RemoveAll(offer => offer.GiftEndTime > 0 && offer.GiftEndTime <= player.Now.Milliseconds);

    private static void Offer(Player player, ShopSubtagType kind)
    {
        foreach (var good in DatasManager.Gets<ShopData>().Where(good => good.ShopSubtagType == kind))
        {
            var offer = player.All<ProtoShopItem>().FindOrAdd(new() { Id = good.ID, ShopId = good.ShopID });
            (offer.BuyCount, offer.GiftEndTime) = (0, (player.Now + Kept).Milliseconds);
        }
    }
}
