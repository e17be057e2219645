namespace Tideward.Features.Shop;

/// <summary>What the packs' counter and the ferry line give away today. One press takes it all, without a number in a queue.</summary>
public static class FreeGoods
{
    public static bool AreWaiting => Pack is not null || Products.Any();

    private static ShopData? Pack => ShopUI.GetShopDataList(ShopUI.PackShop).Find(PackTags.IsFree);

    /// <summary>Only from counters that the player knows.</summary>
    private static IEnumerable<RechargeData> Products => DataTools.CheckButtonOpen(ButtonOpenType.Expedition)
        ? ShopUI.Products(parcels: false).Concat(ShopUI.Products(parcels: true)).Where(IsFree)
        : [];

    public static bool IsFree(RechargeData product) => product.RechargeCostDruvel == 0
        && Purchases.Left(product, DataCenter.Data.protoCharges[product.ID].Times) > 0;

    /// <summary>Takes all of them. The player model's view then lists what came, for the caller to show.</summary>
    public static IEnumerator<Wait> TakeAll()
    {
        Queue<(RechargeData Product, string Number)> slips = [];
        foreach (var product in Products.ToList())
        {
            OderRsp? slip = null;
            var isRefused = false;
            ServerManager.Getoder(product, answer => slip = answer, () => isRefused = true);
            yield return Wait.Until(() => slip is not null || isRefused);
            if (slip is { code: 0 })
                slips.Enqueue((product, slip.out_trade_no));
        }

        yield return Wait.For(ClaimAll.Run(() =>
            Pack is { } pack ? ServerManager.BuyShopItem(pack.ID, 1)
            : slips.TryDequeue(out var slip) ? ServerManager.GetRechargeValue(slip.Number, slip.Product.ID)
            : null));
    }
}
