/*
 * Checks when the shop accepts an order and what the buyer gets for it. Most tests take a row from
 * the static shop table, send it through ShopOperations and either expect a certain ErrorCode or
 * compare the player's goods afterwards. Time limits are tried by moving the player on by days,
 * and the moved player has to replace the old variable before the next order. One test adds a row
 * of its own to the shop table.
 */
namespace Tideward.Tests;

public class PackTests : RuleTest
{
    /// <summary>
    /// Takes the first row of the kind in table order and throws if there is none.
    /// </summary>
    private static ShopData Of(ShopSubtagType kind) => DatasManager.Gets<ShopData>().First(good => good.ShopSubtagType == kind);

    [Fact]
    public void What_stands_on_no_shelf_for_her_yet_she_cannot_order()
    {
        const int ownStubs = 912, strangersStubs = 935, blank = 1008, opening = 10108;
        var player = NewPlayer();
        player.Stow(new(blank, 100));
        Refuses(ErrorCode.NotInActivityTime, ShopOperations.BuyShopItem, player, new() { I32_1 = ownStubs, I32_2 = 5 });

        // Winning the opening stage puts her own stubs on the shelf, but not those of a pilot she
        // lacks, which stay refused with the same error.
        player.All<ProtoStage>().FindOrAdd(new() { Id = opening }).CompleteCount = 1;
        Refuses(ErrorCode.NotInActivityTime, ShopOperations.BuyShopItem, player, new() { I32_1 = strangersStubs, I32_2 = 1 });
        ShopOperations.BuyShopItem(player, new() { I32_1 = ownStubs, I32_2 = 5 });
        // The price climbs with the number already bought: three at 2 and two at 3 make 12, so 88
        // of the 100 blanks are left. Five orders end in ten pieces of item 6012, two for each.
        Assert.Equal((100 - 2 - 2 - 2 - 3 - 3, 10), (player.CountOf(blank), player.CountOf(6012)));
    }

    [Fact]
    public void A_basket_holds_what_was_chosen_of_each_shelf_and_nothing_else()
    {
        var player = NewPlayer();
        player.Stow(Goods.Diamonds(1000));
        var basket = Of(ShopSubtagType.CustomPack);
        // Takes the last good of each numbered shelf. Shelf 0 is no choice: its single good comes
        // with the basket whatever is chosen.
        Goods[] chosen = [.. Enumerable.Range(1, CustomPacks.Choices).Select(shelf => CustomPacks.Group(basket, shelf)[^1])];
        var always = CustomPacks.Group(basket, 0).Single();
        var good = CustomPacks.Write(basket, chosen);
        // Each entry breaks one rule of the contents: nothing chosen, a good that does not exist,
        // only the fixed good, a wrong count, the basket written twice, the first entry missing,
        // empty choices, and the right goods in the wrong order of shelves.
        string[] wrong =
        [
            "", "0,0", $"{always.Id},{always.Count}", good.Replace($"{chosen[0].Id},{chosen[0].Count}", $"{chosen[0].Id},999"),
            $"{good};{good}", good[(good.IndexOf(';') + 1)..], CustomPacks.Write(basket, [default, default, default]),
            CustomPacks.Write(basket, chosen.Reverse()),
        ];
        Assert.All(wrong, contents => Refuses(ErrorCode.ParamError, ShopOperations.BuyShopItem, player, Order(contents)));
        // Contents that are right for one basket are still refused when two are ordered at once.
        Refuses(ErrorCode.ParamError, ShopOperations.BuyShopItem, player, new() { I32_1 = basket.ID, I32_2 = 2, Str_1 = good });

        // Counts are taken before the order, since a new player may hold some of these goods
        // already. ToDictionary throws on a repeated id, so the chosen goods and the fixed one
        // must all differ.
        var before = chosen.Append(always).ToDictionary(goods => goods.Id, goods => player.CountOf(goods.Id));
        ShopOperations.BuyShopItem(player, Order(good));
        Assert.All(chosen.Append(always), goods => Assert.Equal(before[goods.Id] + goods.Count, player.CountOf(goods.Id)));
        // The basket's own item must not land in her store, only what was in it.
        Assert.Equal(0, player.CountOf(basket.ItemID));

        RequestOperation Order(string contents) => new() { I32_1 = basket.ID, I32_2 = 1, Str_1 = contents };
    }

    [Fact]
    public void A_pack_for_newcomers_is_kept_for_a_week_and_one_for_who_comes_back_after_a_month()
    {
        var (newcomer, returning) = (Order(ShopSubtagType.NewbiePack), Order(ShopSubtagType.ReturnPack));
        // Six days in, the newcomer's pack is still on offer; two days later, on the eighth, it is
        // gone. The 40 days after that are one long absence, which opens the pack for those who
        // return but not the newcomer's again.
        var player = After(NewPlayer(), 6);
        player.Stow(Goods.Diamonds(1000));
        Refuses(ErrorCode.NotInActivityTime, ShopOperations.BuyShopItem, player, returning);
        ShopOperations.BuyShopItem(player, newcomer);
        Refuses(ErrorCode.ShopItemBuyLimit, ShopOperations.BuyShopItem, player, newcomer);

        player = After(player, 2);
        Refuses(ErrorCode.NotInActivityTime, ShopOperations.BuyShopItem, player, newcomer);
        player = After(player, 40);
        ShopOperations.BuyShopItem(player, returning);
        Refuses(ErrorCode.NotInActivityTime, ShopOperations.BuyShopItem, player, newcomer);

        RequestOperation Order(ShopSubtagType kind) => new() { I32_1 = Of(kind).ID, I32_2 = 1 };
    }

    [Fact]
    public void Who_played_before_there_were_packs_for_newcomers_gets_hers_once()
    {
        var player = After(NewPlayer(), 2);
        var pack = Of(ShopSubtagType.NewbiePack).ID;
        // Without this record she looks like a player from before the packs. The order at the end
        // needs no assertion, because a refusal throws and fails the test.
        player.All<ProtoShopItem>().RemoveAll(record => record.Id == pack);
        player.Stow(Goods.Diamonds(1000));
        player = After(player, 1);
        ShopOperations.BuyShopItem(player, new() { I32_1 = pack, I32_2 = 1 });
    }

    [Fact]
    public void What_only_hangs_in_the_clothes_shop_to_be_looked_at_is_not_sold_there()
    {
        var player = NewPlayer();
        player.Stow(Goods.Diamonds(1000));
        // The pattern matches only when a clothes row exists and is closed; a good without such a
        // row gives null and is passed over.
        var shown = DatasManager.Gets<ShopData>().First(
            good => DatasManager.TryGet1<SkinShopData>(good.GirlSkinShopID) is { IsOpen: false });
        Refuses(ErrorCode.NotInActivityTime, ShopOperations.BuyShopItem, player, new() { I32_1 = shown.ID, I32_2 = 1 });
    }

    [Fact]
    public void An_outfit_is_liked_once_and_still_liked_when_its_limit_begins_anew()
    {
        const int Coat = 701;
        ShopData coat = new()
        {
            ID = Coat,
            ShopID = ClothesShop.Shop,
            GirlSkinShopID = 1,
            ItemID = 3010,
            IfDisplay = true,
            MoneyType = MoneyType.Gold,
            BuyLimitType = BuyLimitType.Periodic,
            BuyLimitPara = "1",
            BuyLimitNum = 1,
        };
        // The rows already there are handed over again with the coat, as the daily pack looked up
        // below is one of them.
        DatasManager.ReceiveFromBaseDatas([(ShopData[])[.. DatasManager.Gets<ShopData>(), coat]]);
        var (player, like) = (NewPlayer(), new RequestOperation { I32_1 = Coat });
        ShopOperations.LikeShopItem(player, like);
        Refuses(ErrorCode.CanNotRepeatLikeShopItem, ShopOperations.LikeShopItem, player, like);
        // A good from outside the clothes shop cannot be liked at all.
        Refuses(ErrorCode.ParamError, ShopOperations.LikeShopItem, player, new() { I32_1 = Of(ShopSubtagType.DailyPack).ID });

        var order = new RequestOperation { I32_1 = Coat, I32_2 = 1 };
        ShopOperations.BuyShopItem(player, order);
        Refuses(ErrorCode.ShopItemBuyLimit, ShopOperations.BuyShopItem, player, order);
        // A day later the limit of one has begun anew and the coat can be bought again, yet the
        // like from before must still count.
        player = After(player, 1);
        ShopOperations.BuyShopItem(player, order);
        Assert.Equal(1, player.Likes(Coat));
    }

    private Player After(Player player, int days) => After(player, TimeSpan.FromDays(days));
}
