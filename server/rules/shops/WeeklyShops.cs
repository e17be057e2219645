namespace Tideward.Server;

/// <summary>A weekly map's shop offers a few of its goods at a time. They change by the clock, or sooner for diamonds.</summary>
internal static class WeeklyShops
{
    private const int UsualGoods = 6;
    private const int RareGoods = 2;

    public static ProtoWeeklyShop Visit(Player player, WeeklyMapData map)
    {
        var shop = player.All<ProtoWeeklyShop>().FindOrAdd(new() { Id = map.ID });

        // In both directions: a shop that was filled under a clock far ahead would never change again.
        var age = Math.Abs(player.Now.Milliseconds - shop.LastRefreshTime);
        if (age >= TimeSpan.FromMinutes(map.WeeklyRefresh).TotalMilliseconds)
        {
            shop.LastRefreshTime = player.Now.Milliseconds;
            shop.RefreshCount = 0;
            Restock(player, map, shop);
        }

        return shop;
    }

    /// <summary>Each renewal has its own price. After the last of these, the highest one applies.</summary>
    public static void PayForNewGoods(Player player, WeeklyMapData map)
    {
        var shop = Visit(player, map);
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
        && player.All<ProtoWeeklyShop>().Find(map.ID)?.WeeklyShopList.Split(',').Contains($"{good.ID}") != true;

    private static bool Keeps(WeeklyMapData map, int shopId) =>
        shopId > 0 && (shopId == map.WeeklyShopID || shopId == map.WeeklyHighShopID);

    private static void Restock(Player player, WeeklyMapData map, ProtoWeeklyShop shop)
    {
        shop.WeeklyShopList = string.Join(',', Draw(map.WeeklyHighShopID, RareGoods).Concat(Draw(map.WeeklyShopID, UsualGoods)));
        player.All<ProtoShopItem>().RemoveAll(bought => Keeps(map, bought.ShopId)
            && DatasManager.TryGet1<ShopData>(bought.Id) is { BuyLimitType: BuyLimitType.WeeklyExchange });

        IEnumerable<int> Draw(int shopId, int count) => DatasManager.Gets<ShopData>()
            .Where(good => good.ShopID == shopId && good.IfDisplay).OrderBy(_ => player.Dice.Next()).Take(count)
            .Select(good => good.ID);
    }
}
