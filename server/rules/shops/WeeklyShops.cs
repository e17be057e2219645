namespace Tideward.Server;

/// <summary>A weekly map's shop offers a few of its goods at a time. They change by the clock, or sooner for diamonds.</summary>
internal static class WeeklyShops
{
    private const int UsualGoods = 6;
    private const int RareGoods = 2;

    public static ProtoWeeklyShop Visit(Player player, WeeklyMapData map)
    {
        if (player.All<ProtoWeeklyShop>().Find(map.ID) is { } known)
            return known;
        var shop = player.All<ProtoWeeklyShop>().Add(new() { Id = map.ID, LastRefreshTime = player.Now.Milliseconds });
        Restock(player, map, shop);
        return shop;
    }

    /// <summary>However long the player was away, each shop refreshes once: she has never seen the shelves in between.</summary>
    public static void Renew(Player player)
    {
        var isRenewed = false;
        foreach (var shop in player.All<ProtoWeeklyShop>())
        {
            if (DatasManager.TryGet1<WeeklyMapData>(shop.Id) is not { WeeklyRefresh: > 0 } map)
                continue;

            var age = player.Now.Milliseconds - shop.LastRefreshTime;
            var lasts = (long)TimeSpan.FromMinutes(map.WeeklyRefresh).TotalMilliseconds;
            if (age < lasts)
                continue;
            shop.LastRefreshTime = player.Now.Milliseconds - (age % lasts);
            shop.RefreshCount = 0;
            Restock(player, map, shop);
            isRenewed = true;
        }

        // The game replaces its whole list by what an answer brings.
        if (isRenewed)
            player.SendAll<ProtoWeeklyShop>();
    }

    /// <summary>Each renewal has its own price. After the last of these, the highest one applies.</summary>
    public static void PayForNewGoods(Player player, WeeklyMapData map)
    {
        var shop = Visit(player, map);
        Refusal.If(!map.HasOtherGoods(shop, player.Bought), ErrorCode.OverTheLimit);
        var prices = DatasManager.Gets<WeeklyShopData>().Where(row => row.WeeklyMapId == map.ID).ToList();
        var price = prices.Find(row => row.ReflashNum == shop.RefreshCount + 1) ?? prices.MaxBy(row => row.DiamondNum);
        player.Pay(Goods.Diamonds(price?.DiamondNum ?? 0));
        shop.RefreshCount++;
        shop.TotalRefreshCount++;
        Restock(player, map, shop);
    }

    /// <summary>The good belongs to a weekly shop, and is not among those that it offers now.</summary>
    public static bool Withholds(Player player, ShopData good) =>
        DatasManager.Gets<WeeklyMapData>().FirstOrDefault(map => Keeps(map, good.ShopID)) is { } map
        && player.All<ProtoWeeklyShop>().Find(map.ID)?.Offered().Contains(good.ID) != true;

    private static bool Keeps(WeeklyMapData map, int shopId) =>
        shopId > 0 && (shopId == map.WeeklyShopID || shopId == map.WeeklyHighShopID);

    /// <summary>First comes what was not there, and what is sold out only fills up.</summary>
    private static void Restock(Player player, WeeklyMapData map, ProtoWeeklyShop shop)
    {
        player.All<ProtoShopItem>().RemoveAll(bought => Keeps(map, bought.ShopId)
            && DatasManager.TryGet1<ShopData>(bought.Id) is { BuyLimitType: BuyLimitType.WeeklyExchange });
        var before = shop.Offered();
        shop.WeeklyShopList = string.Join(',', Draw(map.WeeklyHighShopID, RareGoods).Concat(Draw(map.WeeklyShopID, UsualGoods)));

        IEnumerable<int> Draw(int shopId, int count) => DatasManager.Gets<ShopData>()
            .Where(good => good.ShopID == shopId && good.IfDisplay)
            .OrderBy(good => Purchases.Left(good, player.Bought(good.ID)) == 0).ThenBy(good => before.Contains(good.ID))
            .ThenBy(_ => player.Dice.Next()).Take(count).Select(good => good.ID);
    }
}
