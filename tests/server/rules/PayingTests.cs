/*
 * Checks what things cost and how a player who is short of something pays for it in diamonds.
 * Shortfall works out which packs fill the gap, and Player.Pay must then accept or refuse in
 * agreement with it. Other tests cover goods beyond the limit of what she can hold, which wait in
 * a letter, and the gold that base technology saves. Sell and Learn put small tables of their own
 * in place, so that the expected sums can be worked out by hand; they must run before the prices
 * are asked for.
 */
namespace Tideward.Tests;

public class PayingTests : RuleTest
{
    private const int Part = 2001, Ticket = 3001, Letter = 3002;

    [Fact]
    public void Whatever_a_player_may_be_short_of_is_sold_for_diamonds_in_the_pack_that_its_row_names()
    {
        // ShopID holds the id of a shop row and then a count. The lookup splits the items by
        // whether that row is paid in diamonds, and gives an empty group, not an error, for a key
        // that is missing.
        var named = DatasManager.Gets<ItemData>().Where(item => item.ShopID.Length > 0)
            .ToLookup(item => DatasManager.Get<ShopData>(item.ShopID[0])!.MoneyType == MoneyType.Diamond);
        Assert.All(named[false], item => Assert.Null(Shortfall.PurchaseOf(new(item.ID, 1))));
        var items = named[true].ToList();
        // The first set is the least that must be on sale; the table may sell more.
        Assert.Superset(
            new HashSet<int> { ItemIds.Gold, ItemIds.Part, ItemIds.RecruitTicket, ItemIds.RecruitSpeedUp, ItemIds.BuildSpeedUp },
            items.Select(item => item.ID).ToHashSet());
        Assert.All(items, item =>
        {
            var (good, _) = Shortfall.PurchaseOf(new(item.ID, 1))!.Value;
            Assert.Equal(
                (item.ID, item.ShopID[1], MoneyType.Diamond, "0"), (good.ItemID, good.Count, good.MoneyType, good.AndOpenTime));
            Assert.NotEqual(PriceType.BasePrice, good.PriceType);
        });
    }

    [Fact]
    public void What_she_can_no_longer_hold_is_not_sold_and_waits_in_one_letter_when_it_was_earned()
    {
        const int core = 2005;
        var player = NewPlayer();
        // The box is emptied so that the single letter found below can only come from the goods
        // that did not fit.
        player.All<ProtoMail>().RemoveAll(_ => true);
        var limit = DatasManager.Get<ItemData>(core)!.OverlyingLimit;
        // One below the limit leaves room for one, so an order of two is refused although the
        // money stowed below would pay for it.
        player.Stow(new(core, limit - 1));
        var good = DatasManager.Gets<ShopData>()
            .First(each => each.ItemID == core && each.Count == 1 && Shops.IsOffered(player, each));
        player.Stow(new(DataTools.GetMoneyId(good.MoneyType), 10_000));
        Refuses(ErrorCode.PackageNotEnough, ShopOperations.BuyShopItem, player, new() { I32_1 = good.ID, I32_2 = 2 });

        // Of the eight earned one fits, and the other seven are gathered in one letter, not two.
        player.Receive(new(core, 5));
        player.Receive(new(core, 3));
        var letter = Assert.Single(player.All<ProtoMail>());
        Assert.Equal((limit, $"{core},7"), (player.CountOf(core), letter.Attachment));
        // With no room at all the letter stays shut. Once five are spent it hands over five and
        // keeps two for later.
        Assert.False(Letters.Open(player, letter));
        player.Pay(new Goods(core, 5));
        Assert.True(Letters.Open(player, letter));
        Assert.Equal((limit, $"{core},2"), (player.CountOf(core), letter.Attachment));
    }

    /// <summary>
    /// The columns are the item and count to be paid, the diamonds in hand, the diamonds expected
    /// to go, with -1 for a refusal, and what is left of the item. Two tickets cost 2 × 50 = 100,
    /// all that she has.
    /// </summary>
    [Theory]
    [InlineData(Part, 14, 40, 20, 9)] // Three in hand and eleven short: two packs of ten.
    [InlineData(Part, 3, 0, 0, 0)]
    [InlineData(Part, 14, 19, -1, 0)]
    [InlineData(Ticket, 2, 100, 100, 0)]
    [InlineData(Ticket, 3, 1000, -1, 0)] // The week's limit is two.
    [InlineData(Letter, 1, 1000, -1, 0)] // Nobody sells it.
    [InlineData(Diamonds, 50, 50, 50, 0)]
    [InlineData(Diamonds, 51, 50, -1, 0)]
    public void What_is_short_is_bought_in_whole_packs_and_what_is_over_stays(
        int item, int count, int diamonds, int price, int over)
    {
        Sell();
        var player = Visit(Start);
        player.Stow(new(Part, 3));
        player.Stow(Goods.Diamonds(diamonds));
        Goods[] costs = [new(item, count)];

        // Worked out before paying, since Pay changes the very counts that it reads.
        var shortfall = Shortfall.Of(costs, player.CountOf, player.Bought);
        // A cost in diamonds counts towards the same sum, so 51 against 50 in hand is refused like
        // a pack that is too dear.
        var isOffered = shortfall.NotForSale is null && shortfall.Diamonds <= diamonds;
        Assert.Equal(price >= 0, isOffered);
        if (!isOffered)
        {
            Assert.Throws<Refusal>(() => player.Pay(costs, buyShortfall: true));
            return;
        }

        player.Pay(costs, buyShortfall: true);
        Assert.Equal((price, diamonds - price), (shortfall.Diamonds, player.CountOf(Diamonds)));
        // Diamonds were compared just above, and over does not describe them.
        if (item != Diamonds)
            Assert.Equal(over, player.CountOf(item));
    }

    [Fact]
    public void The_tech_of_the_base_lowers_gold_alone_and_rounds_in_the_players_favour()
    {
        Learn(128, percent: 10);
        Learn(127, percent: 1);
        // Learn uses one number as the id of the technology and of its effect, so these keys at
        // level 1 point to the rows just added.
        var tech = new ProtoTechTree { TechDic = { [128] = 1, [127] = 1 } };
        var weapon = new ProtoWidget { WidgetConfigId = 30011 };
        var steps = DatasManager.Gets<WidgetIntensifyData>().Where(row =>
            row is { EquipSubType: EquipSubType.AssaultWeapon, WidgetQualityType: WidgetQualityType.N, IntensifyLevel: 1 or 2 });
        // The gold of both steps is set on the table rows, so the sums do not hang on the game's
        // own prices: 200 + 375 = 575.
        foreach (var step in steps)
            step.Gold = step.IntensifyLevel == 1 ? 200 : 375;

        Assert.Equal(new(Gold, 575), Prices.Strengthening(weapon, 2, tech: null));
        // Ten per cent off 575 leaves 517.5, and the half coin is dropped.
        Assert.Equal(new(Gold, 180 + 337), Prices.Strengthening(weapon, 2, tech));
        Assert.Equal([new(Part, 30), new(Gold, 99)], Prices.Building(new[,] { { Part, 30 }, { Gold, 99 } }, 1, tech));
        // Three parts times the largest int would overflow; the count stops at int.MaxValue
        // instead of turning negative.
        Assert.Equal(int.MaxValue, Prices.Building(new[,] { { Part, 3 } }, int.MaxValue, tech).Single().Count);
        Assert.Equal([new(Part, 60), new(Gold, 196)], Prices.Building(new[,] { { Part, 30 }, { Gold, 99 } }, 2, tech));
    }

    /// <summary>Parts by the ten for ten diamonds, and two tickets a week for fifty each.</summary>
    private static void Sell()
    {
        DatasManager.ReceiveFromBaseDatas(
        [
            (ShopData[])
            [
                new() { ID = 1, ItemID = Part, Count = 10, MoneyType = MoneyType.Diamond, Price = 10 },
                new()
                {
                    ID = 2, ItemID = Ticket, MoneyType = MoneyType.Diamond, Price = 50, BuyLimitType = BuyLimitType.Weekly,
                    BuyLimitNum = 2,
                },
            ],
        ]);
        // Links each item to the row that sells it, as id and count; without this the new shop
        // rows would not be found from the item.
        DatasManager.Get<ItemData>(Part)!.ShopID = [1, 10];
        DatasManager.Get<ItemData>(Ticket)!.ShopID = [2, 1];
    }

    /// <summary>
    /// Adds a technology with one level whose effect lowers a price by the given percentage. The
    /// existing rows are passed on in front, so a second call keeps what the first one added.
    /// </summary>
    private static void Learn(int effect, int percent)
    {
        DatasManager.ReceiveFromBaseDatas(
        [
            (MCVTechTreeLevelData[])
            [
                .. DatasManager.Gets<MCVTechTreeLevelData>(),
                new() { ID = effect, TechId = effect, TechLevel = 1, Effect = effect },
            ],
            (MCVGirlSkillEffectData[])
                [.. DatasManager.Gets<MCVGirlSkillEffectData>(), new() { ID = effect, EffectType = effect, Param1 = percent }],
        ]);
        DatasManager.BeforeLoadStaticData();
    }
}
