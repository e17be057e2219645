/*
 * Sorts three made-up outfits by each order of the clothes shop and compares their IDs, forwards
 * and reversed.
 */
namespace Tideward.Tests.Data;

public sealed class ClothesShopTests : GameTest
{
    [Theory]
    [InlineData(SkinSortType.Recommended, "3 1 2")]
    [InlineData(SkinSortType.Popularity, "2 1 3")]
    [InlineData(SkinSortType.Price, "3 2 1")]
    [InlineData(SkinSortType.Newest, "2 1 3")]
    [InlineData(SkinSortType.Discount, "1 3 2")]
    public void Outfits_hang_in_the_order_that_she_asks_for(SkinSortType order, string expected)
    {
        TestContent.LoadTables();
        // Recommendation sorts upwards, discount downwards and by number: as text, 5% would beat
        // 30%. Outfit 2 has no discount and comes last.
        Define<SkinShopData>(
            new() { ID = 1, Recommendation = 2, Discount = "30%" },
            new() { ID = 2, Recommendation = 3 },
            new() { ID = 3, Recommendation = 1, Discount = "5%" });
        DataCenter.Data.protoShopItemLikeInfos[2] = new() { Id = 2, LikeCount = 9 };
        DataCenter.Data.protoShopItemLikeInfos[1] = new() { Id = 1, LikeCount = 4 };
        // By price, the two coupon outfits precede the diamond one despite its 1000, the dearer
        // coupon outfit first. Outfit 3 has neither likes nor an opening date, so it ends both of
        // those orders.
        ShopData[] goods =
        [
            new() { ID = 1, GirlSkinShopID = 1, MoneyType = MoneyType.Diamond, Price = 1000, AndOpenTime = "2030/1/1" },
            new() { ID = 2, GirlSkinShopID = 2, MoneyType = MoneyType.TradeCoupon, Price = 100, AndOpenTime = "2030/2/1" },
            new() { ID = 3, GirlSkinShopID = 3, MoneyType = MoneyType.TradeCoupon, Price = 300 },
        ];
        Assert.Equal(expected, string.Join(' ', ClothesShop.Sorted(goods, order, reversed: false).Select(good => good.ID)));
        Assert.Equal(
            expected.Split(' ').Reverse(), ClothesShop.Sorted(goods, order, reversed: true).Select(good => $"{good.ID}"));
    }
}
