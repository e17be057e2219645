/*
 * Exercises opening and selling items through ItemOperations.ItemUse and ItemOperations.ItemSell,
 * against new players and the loaded tables. Each test stocks a player with Stow, sends requests
 * and compares counts, pieces or letters with those from before. A request that is turned down
 * surfaces as a Refusal with an ErrorCode, so a bare Use or ItemSell call is itself the check that
 * the request was accepted. The steps within a test build on each other, and their order matters.
 */
namespace Tideward.Tests;

public class ItemTests : RuleTest
{
    private const int Purse = 3006, Gift = 3022, Crate = 3018, Deed = 4020, GiftBox = 3066, Lunch = 3010;

    /// <summary>
    /// The choice for a box is a list of id,amount,boxes triples with semicolons between them;
    /// other items leave it empty. A Refusal is not caught here, so that callers can assert on it.
    /// </summary>
    private static void Use(Player player, int item, int count, string choice = "") =>
        ItemOperations.ItemUse(player, new() { I32_1 = item, I32_2 = count, Str_1 = choice });

    [Fact]
    public void A_purse_a_crate_and_a_deed_give_what_they_hold()
    {
        var player = NewPlayer();
        // Set before anything is opened, because the pieces take the player's level at that
        // moment. The check below looks for R pieces of level 9.
        player.Profile.Level = 9;
        foreach (var item in new[] { Purse, Crate, Deed })
            player.Stow(new(item, 3));
        var (gold, pieces) = (player.CountOf(Gold), player.All<ProtoWidget>().Count);

        Use(player, Purse, 2);
        Use(player, Crate, 3);
        Use(player, Deed, 1);

        Assert.Equal(gold + 2000, player.CountOf(Gold));
        Assert.Equal((1, 0, 2), (player.CountOf(Purse), player.CountOf(Crate), player.CountOf(Deed)));
        Assert.Equal(pieces + 3, player.All<ProtoWidget>().Count);
        // Three crates must serve three different slots. Two pieces with the same EquipSubType
        // would leave only 2 distinct ones.
        var found = player.All<ProtoWidget>().Where(piece => (piece.QualityType, piece.Level) == (WidgetQualityType.R, 9));
        Assert.Equal(3, found.Select(piece => Gear.RowOf(piece).EquipSubType).Distinct().Count());
        // Two deeds are still in the stores, so this refusal comes from the deed already used and
        // not from a missing item.
        Assert.Equal(ErrorCode.ItemNotUse, Assert.Throws<Refusal>(() => Use(player, Deed, 1)).Code);
    }

    [Fact]
    public void Crates_bring_anything_once_nobody_of_the_first_team_could_use_one_better()
    {
        const int many = 60;
        var player = NewPlayer();
        player.Stow(new(Crate, many));
        Use(player, Crate, many);
        // The first pieces go where the team needs them, so only the later half is judged.
        // TakeLast relies on new pieces being added at the end of the list. Of the last 30, no
        // WidgetConfigId may come up more than 10 times.
        var later = player.All<ProtoWidget>().TakeLast(many / 2).ToList();
        Assert.InRange(later.CountBy(piece => piece.WidgetConfigId).Max(kind => kind.Value), 1, many / 6);
    }

    [Fact]
    public void Crates_that_are_opened_with_full_stores_put_different_pieces_into_the_letter()
    {
        const int harpoon = 30011, many = 4;
        var player = NewPlayer();
        player.Profile.Level = 9;
        player.Stow(new(Crate, many));
        // The loop ends only because each harpoon takes a place. At level 1 and quality N they are
        // weaker than what the crates bring.
        while (player.FreeBagPlaces() > 0)
            player.Receive(new(harpoon, 1), level: 1, WidgetQualityType.N);
        Use(player, Crate, many);
        // With the bag full, all four pieces must be in the letter. They are goods there and not
        // ProtoWidgets, hence the look-up by Id. Four kinds among four pieces show that a piece
        // waiting in a letter counts when the next one is chosen.
        var kinds = Letters.PiecesFor(player).Select(piece => DatasManager.Get<WidgetData>(piece.Id)!.EquipSubType).ToList();
        Assert.Equal((many, many), (kinds.Count, kinds.Distinct().Count()));
    }

    /// <summary>Their rare pieces are a level old, and still better than a plain one of today. Only their legs are not.</summary>
    [Fact]
    public void A_crate_is_for_whom_its_plain_piece_helps_and_two_are_for_two()
    {
        var player = NewPlayer();
        player.Profile.Level = 12;
        foreach (var piece in player.All<ProtoWidget>())
        {
            (piece.Level, piece.QualityType) =
                Gear.RowOf(piece).EquipType == EquipType.Leg ? (12, WidgetQualityType.N) : (11, WidgetQualityType.SSR);
        }

        player.Stow(new(Crate, 2));
        // Two legs are wanted in the first round and one in the second. Nothing here mounts the
        // new piece, so the need must shrink as soon as the piece is owned.
        for (var behind = 2; behind > 0; behind--)
        {
            Assert.Equal(Enumerable.Repeat(EquipSubType.LightDamageLeg, behind), Needs.OfFirstTeam(player, WidgetQualityType.R));
            Use(player, Crate, 1);
            Assert.Equal(EquipSubType.LightDamageLeg, Gear.RowOf(player.All<ProtoWidget>().Last()).EquipSubType);
        }

        Assert.Empty(Needs.OfFirstTeam(player, WidgetQualityType.R));
    }

    /// <summary>What one of an option yields is in the table, whatever the request says.</summary>
    [Theory]
    [InlineData("3022,99,1;3025,1,1", null)]
    [InlineData("3022,1,3", ErrorCode.ParamError)]
    [InlineData("3022,1,3;3025,1,-1", ErrorCode.ParamError)]
    [InlineData("1003,1,2", ErrorCode.ParamError)]
    [InlineData("", ErrorCode.ParamError)]
    public void A_box_gives_as_much_of_its_own_options_as_boxes_are_opened(string choice, ErrorCode? refusal)
    {
        // Two boxes are opened, so the last numbers of the triples must add up to 2 with none
        // below zero: 1 and 1 pass, 3 is too many, and 3 with -1 is refused although it makes 2.
        // An id from outside the box and an empty choice are refused as well.
        var player = NewPlayer();
        player.Stow(new(GiftBox, 2));
        var gifts = player.CountOf(Gift);
        // Any other exception becomes null here. In the accepted case the gift count still tells
        // it from success: one box yields one gift, not the 99 in the request.
        var refused = Record.Exception(() => Use(player, GiftBox, 2, choice)) as Refusal;

        Assert.Equal(refusal, refused?.Code);
        Assert.Equal(gifts + (refusal is null ? 1 : 0), player.CountOf(Gift));
    }

    [Fact]
    public void A_box_of_letters_lacks_hers_whom_the_story_looks_for_and_is_for_sale_once_all_others_are_aboard()
    {
        const int box = 3067;
        var letters = DatasManager.Get<GetGropData>(2)!;
        var sought = Assert.Single(letters.Sought);
        var (other, player) = (NewPlayer(2), NewPlayer());
        other.Stow(new(box, 1));
        Assert.Equal(ErrorCode.ParamError, Assert.Throws<Refusal>(() => Use(other, box, 1, $"{sought},1,1")).Code);

        player.Stow(new(box, 2));
        Refuses(ErrorCode.ItemNotSell, ItemOperations.ItemSell, player, new() { Int32_Array = [box], I32_1 = 1 });

        // Everyone from the box but the sought pilot comes aboard. She joins only after the sale,
        // which shows that the sale does not wait for her.
        foreach (var letter in letters.Entries.Where(letter => letter.Id != sought))
            player.All<ProtoGirl>().FindOrAdd(new() { Id = letter.Pilot });
        ItemOperations.ItemSell(player, new() { Int32_Array = [box], I32_1 = 1 });

        // With her aboard, the choice refused above is accepted. One box was sold and one is
        // opened, so none is left.
        player.All<ProtoGirl>().Add(new() { Id = new Goods(sought, 1).Pilot });
        Use(player, box, 1, $"{sought},1,1");
        Assert.Equal(0, player.CountOf(box));
    }

    [Fact]
    public void What_is_for_sale_goes_by_the_piece_or_by_whole_stacks_and_the_rest_stays()
    {
        var player = NewPlayer();
        foreach (var item in new[] { Gift, Lunch, Crate })
            player.Stow(new(item, 5));
        var (gold, lunches) = (player.CountOf(Gold), player.CountOf(Lunch));

        // Without Bool_1, I32_1 says how many go. Two lunches at 20 gold make 40.
        ItemOperations.ItemSell(player, new() { Int32_Array = [Lunch], I32_1 = 2 });
        Assert.Equal((gold + 40, lunches - 2), (player.CountOf(Gold), player.CountOf(Lunch)));
        // With Bool_1 whole stacks go and no count is sent. Gold is compared with the start, so
        // the sum covers all lunches, including the two sold before, and five gifts at 300.
        ItemOperations.ItemSell(player, new() { Bool_1 = true, Int32_Array = [Lunch, Gift] });
        Assert.Equal((gold + 20 * lunches + 5 * 300, 0, 0), (player.CountOf(Gold), player.CountOf(Lunch), player.CountOf(Gift)));

        Refuses(ErrorCode.ItemNotSell, ItemOperations.ItemSell, player, new() { Int32_Array = [Crate], I32_1 = 1 });
        player.Stow(new(Deed, 2));
        Refuses(ErrorCode.ItemNotSell, ItemOperations.ItemSell, player, new() { Int32_Array = [Deed], I32_1 = 1 });
        Use(player, Deed, 1);
        ItemOperations.ItemSell(player, new() { Int32_Array = [Deed], I32_1 = 1 });
        Assert.Equal(0, player.CountOf(Deed));
        // No gift is left by now. Neither a negative count nor a whole stack of nothing may pass.
        Refuses(ErrorCode.ParamError, ItemOperations.ItemSell, player, new() { Int32_Array = [Gift], I32_1 = -1 });
        Refuses(ErrorCode.ParamError, ItemOperations.ItemSell, player, new() { Bool_1 = true, Int32_Array = [Gift] });
    }

    [Fact]
    public void What_is_needed_only_so_often_in_a_life_is_for_sale_once_it_is_of_no_use()
    {
        var player = NewPlayer();
        var (room, ring) = (Settings.BagPrice.Id, Settings.Vow.Id);
        const int gossip = 2011, book = 2021;
        int[] things = [room, ring, ItemIds.StarSeal, ItemIds.Fuel, ItemIds.TechPoint, gossip, book];
        foreach (var thing in things)
            player.Stow(new(thing, 2));
        Assert.All(things, thing => Refuses(ErrorCode.ItemNotSell, ItemOperations.ItemSell, player, One(thing)));

        // A bag of the largest size leaves its extra places without a use. The ring stays refused,
        // so each item goes by its own condition.
        player.Profile.WidgetPackageCount = Settings.LargestBag - Settings.BagPlaces;
        ItemOperations.ItemSell(player, One(room));
        Refuses(ErrorCode.ItemNotSell, ItemOperations.ItemSell, player, One(ring));

        foreach (var pilot in DatasManager.Gets<GirlData>().Where(pilot => pilot.Marry > 0))
        {
            // Pilots not yet aboard are added. Five stars leave the star seal one step of use, so
            // the ring can be sold while the seal is still refused.
            var aboard = player.All<ProtoGirl>().FindOrAdd(new() { Id = pilot.ID });
            (aboard.Wedding, aboard.StarLevel) = (true, 5);
        }

        ItemOperations.ItemSell(player, One(ring));
        Refuses(ErrorCode.ItemNotSell, ItemOperations.ItemSell, player, One(ItemIds.StarSeal));
        foreach (var pilot in player.All<ProtoGirl>())
            pilot.StarLevel = 6;
        ItemOperations.ItemSell(player, One(ItemIds.StarSeal));

        // What blueprints are paid with, and what that is made of, until the last of them is drawn.
        foreach (var level in DatasManager.Gets<MCVTechTreeLevelData>().Where(level => level.VestaTechLevel == 0))
        {
            // Asked before each level is entered, so the sale must stay shut up to the last row.
            Refuses(ErrorCode.ItemNotSell, ItemOperations.ItemSell, player, One(gossip));
            player.Only<ProtoTechTree>().TechDic[level.TechId] = level.TechLevel;
        }

        ItemOperations.ItemSell(player, One(ItemIds.TechPoint));
        ItemOperations.ItemSell(player, One(gossip));

        Refuses(ErrorCode.ItemNotSell, ItemOperations.ItemSell, player, One(book));
        foreach (var pilot in GirlTools.Crew)
            Natures.Learn(player.All<ProtoGirl>().FindOrAdd(new() { Id = pilot.ID }), DatasManager.Get<ItemData>(book)!.UsedGetPara[0]);
        ItemOperations.ItemSell(player, One(book));

        static RequestOperation One(int item) => new() { Int32_Array = [item], I32_1 = 1 };
    }
}
