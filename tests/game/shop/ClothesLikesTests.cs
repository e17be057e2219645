namespace Tideward.Tests;

public sealed class ClothesLikesTests : OnlineTest
{
    private const int Coat = 701;

    [Fact]
    public void Who_logs_in_again_sees_the_likes_at_once_however_long_she_was_there_before()
    {
        Assert.True(LikesInTheShop() > 0);
        Seconds(100);
        Restart();
        Assert.True(LikesInTheShop() > 0);
    }

    private int LikesInTheShop()
    {
        LogIn();
        var outfit = DatasManager.Gets<ItemData>().First(item => DataTools.GirlSkinDataByItemUse(item.ID) is { IsHide: false });
        Define(new SkinShopData { ID = 1, CorrespondingRoles = 12 });
        Define(new ShopData
        {
            ID = Coat,
            ShopID = ClothesShop.Shop,
            GirlSkinShopID = 1,
            ItemID = outfit.ID,
            IfDisplay = true,
            AndOpenTime = "0",
        });
        OLUIPage.ShowPage<ShopPage>(2);
        Seconds(3);
        return DataTools.GetShopItemLikeCount(Coat);
    }
}
