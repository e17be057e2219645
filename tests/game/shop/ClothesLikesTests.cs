/*
 * Covers the outfit shelves of the shop: like counts must be there on the first visit after every
 * login, and a kind that has sold out must give way. LikesInTheShop logs in, defines an outfit on
 * sale, opens the shop and returns its count.
 */
namespace Tideward.Tests;

public sealed class ClothesLikesTests : OnlineTest
{
    private const int Coat = 701;

    [Fact]
    public void Who_logs_in_again_sees_the_likes_at_once_however_long_she_was_there_before()
    {
        Assert.True(LikesInTheShop() > 0);
        Seconds(100);
        // The 100 seconds before this lie in the earlier session; a waiting time kept from there
        // must not delay the likes after the new login.
        Restart();
        Assert.True(LikesInTheShop() > 0);
    }

    /// <summary>The last outfits of a kind can go while she looks at something else.</summary>
    [Fact]
    public void A_kind_of_outfits_that_is_no_longer_sold_gives_way_to_the_first()
    {
        LogIn();
        OLUIPage.ShowPage<ShopPage>(2);
        Seconds(3);
        var kinds = World.Find("shopItemTypes")!.Get<ToggleGroupHandler>()!;
        kinds.Click(kinds.toggles.Length - 1);
        var last = Enum.GetValues<SkinShopItemType>().Last(kind => ClothesShop.On(kind).Count > 0);
        Assert.NotEqual(SkinShopItemType.None, last);
        // Hiding every good empties the kind that is selected, so the next reading has to move the
        // selection to index 0.
        ClothesShop.On(last).ForEach(good => good.IfDisplay = false);
        OLUIPage.ReadAgain();
        Seconds(1);
        Assert.Equal(0, kinds.CurrentIndex);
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
