namespace Tideward.Features.Shop;

/// <summary>The first two steps of an order: the slip from the platform, and its payment by the publisher.</summary>
public static class RechargeOrders
{
    private const int FreeText = 10014054;

    extension(RechargeData product)
    {
        /// <summary>The price as it is written on the tag.</summary>
        public string PriceTag =>
            product.RechargeCostDruvel > 0 ? $"{product.RechargeCostDruvel / 100m}" : DataTools.GetLanguageString(FreeText);

        public Payment Payment => product.RechargeCostDruvel > 0 ? Payment.Goods : Payment.None;
    }

    extension(ServerManager)
    {
        public static void Getoder(RechargeData product, Action<OderRsp> complete, Action error) => Loader.Load(
            WebRoute.Order,
            post: true,
            new()
            {
                ["chargeid"] = $"{product.ID}",
                ["token"] = ServerManager.userToken,
                ["retail_type"] = PublisherChannel.Current,
                ["uid"] = $"{DataCenter.Data.User.UserId}",
                ["role"] = DataCenter.Data.User.Name ?? "",
            },
            complete,
            error,
            error);

        public static void GetoderComplete(RechargeData product, OderRsp slip) => ZEVavaDor.pay(
            slip.total_fee, slip.game_money, slip.out_trade_no, product.RechargeNameDruvel, product.ExtraDes,
            $"{product.ID}", slip.notify_url, slip.order_sign);
    }
}
