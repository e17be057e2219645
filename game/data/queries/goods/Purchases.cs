namespace Tideward.Data;

/// <summary>The rules by which goods are sold. The shop shows them, and the server enforces them.</summary>
public static class Purchases
{
    private const int UsualGrowth = 101;

    public static bool IsOnSale(ShopData good, DateTime utc)
    {
        var (opens, closes) = WindowOf(good, utc);
        return opens <= utc && utc < closes;
    }

    /// <summary>The time in which it is sold, or next will be.</summary>
    public static (DateTime Opens, DateTime Closes) WindowOf(ShopData good, DateTime utc)
    {
        var season = DatasManager.TryGet1<ActivityListData>(good.Season);
        var opening = good.AndOpenTime == "0" ? season?.ActivityOpenTime ?? "" : good.AndOpenTime;
        return TimeConvert.WindowAt(utc, opening, season?.ActivityCloseTime ?? (good.AndOpenTime == "0" ? "" : good.AndCloseTime));
    }

    public static bool IsOpen(ShopListData shop, int level, Func<int, bool> hasWon) => shop.ShopOpenType switch
    {
        ShopOpenType.CorpsLevel => level >= shop.ShopOpenPara,
        ShopOpenType.StageCleared => hasWon(shop.ShopOpenPara),
        _ => true,
    };

    /// <summary>
    /// Whether it is on the shelf for the player, once its shop is open and its time has come. What belongs to no shop is sold by
    /// the page that needs it.
    /// </summary>
    public static bool IsOffered(ShopData good, Func<int, int> bought, Func<int, bool> hasPilot)
    {
        var isDue = good.OpenLevel == 0
            || (bought(good.ID) == 0 && (good.PrepositionedCommodityID == 0 || bought(good.PrepositionedCommodityID) > 0));
        var isSoldHere = DatasManager.TryGet1<SkinShopData>(good.GirlSkinShopID) is not { IsOpen: false };
        return (good.IfDisplay || good.ShopID == 0) && isDue && isSoldHere
            && (good.GoodsOpenType != GoodsOpenType.OwnsPilot || hasPilot(Stubs.OwnerOf(good.ItemID)));
    }

    /// <summary>
    /// Whether the player's donations to the guest harbour are enough for it. Until then it stands there behind a lock.
    /// </summary>
    public static bool IsUnlocked(ShopData good, int donationLevel) =>
        good.GoodsOpenType != GoodsOpenType.VestaContributionLevel || donationLevel >= int.Parse(good.GoodsOpenPara);

    /// <summary>How often it can still be bought before its limit is renewed.</summary>
    public static int Left(ShopData good, int bought) =>
        good.BuyLimitType == BuyLimitType.None ? int.MaxValue : Math.Max(good.BuyLimitNum - bought, 0);

    public static int Left(RechargeData product, int ordered) =>
        product.RechargeTimes <= 0 ? int.MaxValue : Math.Max(product.RechargeTimes - ordered, 0);

    /// <summary>The price of a number of further purchases. Each can cost more than the one before.</summary>
    public static Goods PriceOf(ShopData good, int boughtBefore, int count)
    {
        var total = Enumerable.Range(boughtBefore + 1, count).Sum(purchase => (long)(good.Price * Growth(good, purchase)));
        return new(DataTools.GetMoneyId(good.MoneyType), int.CreateSaturating(total));
    }

    /// <summary>How many more can be bought before the price of one rises.</summary>
    public static int LeftAtThisPrice(ShopData good, int bought)
    {
        if (good.PriceType != PriceType.BasePrice)
            return int.MaxValue;
        var most = Math.Min(Left(good, bought), DataTools.GetSystemId("单次购买上限"));
        var now = Growth(good, bought + 1);
        var same = Enumerable.Range(1, Math.Max(most, 0)).TakeWhile(more => Growth(good, bought + more) == now).Count();
        return same < most ? same : int.MaxValue;
    }

    private static float Growth(ShopData good, int purchase) => good.PriceType == PriceType.BasePrice
        ? DataTools.GetShopPiceRate(purchase, good.PricePara == 0 ? UsualGrowth : good.PricePara)
        : 1;

    extension(ShopData good)
    {
        /// <summary>Whether it is paid for with salt crystals, or is a purchase of some.</summary>
        public bool MovesSalt =>
            good.Price > 0 && (good.MoneyType == MoneyType.Diamond || DataTools.IsItemCrystal(good.ItemID));
    }

    extension(DataTools)
    {
        public static float GetShopPiceRate(int purchase, int growth) => DatasManager.Gets<ShopPriceGrowData>()
            .FirstOrDefault(tier => tier.PriceGrowID == growth && tier.BuyLower <= purchase && purchase <= tier.BuyUpper)
            ?.PriceGrowPara ?? 1;

        /// <summary>The price of a number of items in diamonds; 0 for an item that is not sold.</summary>
        public static int GetItemPrice(int itemId, int count) =>
            Shortfall.PurchaseOf(new(itemId, count)) is var (good, packs) ? int.CreateSaturating((long)good.Price * packs) : 0;

        public static int GetShopItemBuyCount(int goodId) => DataCenter.Data.protoShop.GetValueOrDefault(goodId)?.BuyCount ?? 0;

        /// <summary>The player's record of a good; a fresh one, which is not kept, if she never bought it.</summary>
        public static ProtoShopItem GetProtoShopItem(int goodId) =>
            DataCenter.Data.protoShop.GetValueOrDefault(goodId) ?? new() { Id = goodId, ShopId = goodId };
    }
}
