namespace Tideward.Data;

/// <summary>
/// What the player lacks of a cost, and what the shop takes for it: an item names the good that sells it in
/// <see cref="ItemData.ShopID"/>. Diamonds themselves are not for sale, and count as part of the price.
/// </summary>
/// <param name="Missing">In the order of the cost, and never diamonds.</param>
/// <param name="NotForSale">The first missing item that cannot be bought, or not as often as it takes.</param>
/// <param name="Price">In diamonds, for all that is missing.</param>
/// <param name="Diamonds">The price, and the diamonds that the cost itself asks for.</param>
public sealed record Shortfall(IReadOnlyList<Goods> Missing, ItemData? NotForSale, int Price, int Diamonds)
{
    /// <summary>The logged-in player's.</summary>
    public static Shortfall Of(params IEnumerable<Goods> costs) =>
        Of(costs, DataTools.GetItemNum, DataTools.GetShopItemBuyCount);

    /// <param name="costs">Whose counts add up where they name an item twice.</param>
    /// <param name="owned">How many the player has of an item.</param>
    /// <param name="bought">How often she has bought a good since its limit began.</param>
    public static Shortfall Of(IEnumerable<Goods> costs, Func<int, int> owned, Func<int, int> bought)
    {
        var needs = costs.GroupBy(cost => cost.Id)
            .ToDictionary(cost => cost.Key, cost => int.CreateSaturating(cost.Sum(part => (long)part.Count)));
        needs.Remove(ItemIds.Diamonds, out var diamonds);
        var missing = Goods.In(needs).Where(need => need.Count > owned(need.Id))
            .Select(need => need with { Count = need.Count - owned(need.Id) }).ToList();
        var unsold = missing.Find(
            lack => PurchaseOf(lack) is not var (good, packs) || packs > Purchases.Left(good, bought(good.ID)));
        var price = missing.Sum(lack => (long)DataTools.GetItemPrice(lack.Id, lack.Count));
        return new(
            missing, DatasManager.TryGet1<ItemData>(unsold.Id), int.CreateSaturating(price),
            int.CreateSaturating(price + diamonds));
    }

    /// <summary>
    /// The good that sells an item for diamonds, and how often it must be bought for this many; null if none does. What another
    /// counter sells has its own price.
    /// </summary>
    public static (ShopData Good, int Packs)? PurchaseOf(Goods lack) =>
        DatasManager.TryGet1<ItemData>(lack.Id) is { ShopID: [var id, > 0 and var pack] }
        && DatasManager.TryGet1<ShopData>(id) is { MoneyType: MoneyType.Diamond } good
            ? (good, (int)(((long)lack.Count + pack - 1) / pack))
            : null;
}
