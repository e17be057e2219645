/*
 * Turns each shop or payment action into a message made of an op code and numbered slots, hands it
 * to Request or Fetch, and returns the resulting Operation. The extension block lets callers write
 * ServerManager.BuyShopItem(...).
 */
using static Tideward.Net.HttpManager;
using static Tideward.Net.ServerManager;

namespace Tideward.Net;

/// <summary>The requests for shops and payments.</summary>
public static class ShopRequests
{
    extension(ServerManager)
    {
        public static Operation BuyShopItem(int shopId, int count, string itemArray = "") =>
            Request(new() { OpCode = OperationCode.BuyShopItem, I32_1 = shopId, I32_2 = count, Str_1 = itemArray });

        public static Operation GetMonthCardReward() =>
            Request(new() { OpCode = OperationCode.GetMonthCardReward });

        public static Operation GetTotalChargeReward() =>
            Request(new() { OpCode = OperationCode.GetTotalChargeReward });

        // Goes out under GetOrderStatus, not under an op code of its own name; the order travels
        // in Str_1 and the charge in I32_1.
        public static Operation GetRechargeValue(string orderId, int chargeId) =>
            Request(new() { OpCode = OperationCode.GetOrderStatus, Str_1 = orderId, I32_1 = chargeId });

        public static Operation LikeShopItem(int shopItemId) =>
            Request(new() { OpCode = OperationCode.LikeShopItem, I32_1 = shopItemId });

        public static Operation GetShopItemLikeInfo() =>
            Fetch(new() { OpCode = OperationCode.GetShopItemLikeInfo }, wait: false);
    }
}
