/*
 * Picks the rows of one shop that can be shown as outfits and puts them in a chosen order. On
 * filters the shop table and sorts by the row's own Array; Sorted then takes any such goods and
 * orders them anew. Both reach the linked outfit row through About, while likes and opening times
 * come from the player's current data.
 */
namespace Tideward.Data;

/// <summary>The outfits that the clothes shop shows, and in which order.</summary>
public static class ClothesShop
{
    public const int Shop = 7;

    /// <summary>Any other rail than the first hangs those of one kind.</summary>
    public static List<ShopData> On(SkinShopItemType rail) =>
    [
        .. DatasManager.Gets<ShopData>()
            .Where(good => good is { ShopID: Shop, IfDisplay: true, GirlSkinShopID: > 0 } && DataTools.JudgeShopDataOpen(good))
            .Where(good => rail == SkinShopItemType.None || About(good).SkinShopItemType == rail)
            .Where(good => DataTools.GirlSkinDataByItemUse(good.ItemID) is { IsHide: false })
            .OrderBy(good => good.Array),
    ];

    /// <summary>
    /// Returns a new list and leaves the goods passed in as they were. Ties keep their incoming
    /// order, unless reversed.
    /// </summary>
    public static List<ShopData> Sorted(IEnumerable<ShopData> goods, SkinSortType order, bool reversed)
    {
        // False sorts before true, so by price other currencies precede diamonds, each dearest
        // first: gold 500, gold 300, diamonds 900.
        List<ShopData> sorted =
        [
            .. order switch
            {
                SkinSortType.Popularity => goods.OrderByDescending(good => DataTools.GetShopItemLikeCount(good.ID)),
                SkinSortType.Price =>
                    goods.OrderBy(good => good.MoneyType == MoneyType.Diamond).ThenByDescending(good => good.Price),
                SkinSortType.Newest => goods.OrderByDescending(OpenedAt),
                SkinSortType.Discount => goods.OrderByDescending(DiscountOn),
                _ => goods.OrderBy(good => About(good).Recommendation),
            },
        ];
        // Turns the whole list round, currency groups and ties included: diamonds 900, gold 300,
        // gold 500.
        if (reversed)
            sorted.Reverse();
        return sorted;
    }

    /// <summary>
    /// Needs a good whose GirlSkinShopID names a row; On tests that it is above 0 before calling
    /// this.
    /// </summary>
    public static SkinShopData About(ShopData good) => DatasManager.Get<SkinShopData>(good.GirlSkinShopID)!;

    /// <summary>
    /// "30%" counts as 30; text that is no whole number, such as "" or "12.5%", counts as 0.
    /// </summary>
    private static int DiscountOn(ShopData good) =>
        int.TryParse(About(good).Discount.TrimEnd('%'), out var percent) ? percent : 0;

    /// <summary>Outfits that were always on sale count as the oldest.</summary>
    private static DateTime OpenedAt(ShopData good) => Purchases.WindowOf(good, DataCenter.Data.UTCServerTime).Opens;

    /// <summary>
    /// Callable as static members of DataTools. On drops a good when the outfit lookup gives null,
    /// since null fails its pattern.
    /// </summary>
    extension(DataTools)
    {
        /// <summary>The likes of all players.</summary>
        public static int GetShopItemLikeCount(int goodId) =>
            DataCenter.Data.protoShopItemLikeInfos.GetValueOrDefault(goodId)?.LikeCount ?? 0;

        /// <summary>The outfit that an item is opened for; null for any other item.</summary>
        public static GirlSkinData? GirlSkinDataByItemUse(int itemId) => DatasManager.TryGet1<ItemData>(itemId) switch
        {
            { UsedGetType: UsedGetType.UnlockPilotSkin, UsedGetPara: [var skin, ..] } => DatasManager.TryGet1<GirlSkinData>(skin),
            { UsedGetType: UsedGetType.UnlockPilotSkinAndBackground, UsedGetPara: [var picture, ..] } =>
                DatasManager.TryGet1<GirlSkinData>(DatasManager.TryGet1<BackGroundData>(picture)?.CgGirlSkinID ?? 0),
            _ => null,
        };
    }
}
