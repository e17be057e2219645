/*
 * Calls the gear and storey operations directly on a player and checks what is worn, paid, gained
 * or refused. The request fields change their meaning with the operation: Str_1 names the mecha or
 * the piece to work on, Str_2 a second piece, Str_Array pieces to use up, and I32_1 a place, a
 * number of levels or an attribute's position. Mecha and pieces are live records, so the tests
 * keep them and read the changes from them, until Visit loads the player anew. Rich, Strong and
 * Feed prepare players and pieces for the storey tests.
 */
namespace Tideward.Tests;

public class GearTests : RuleTest
{
    /// <summary>
    /// Sable is a pilot's id, the others are ids of kinds of pieces. Tests also count on from them:
    /// Harpoon + 1 is a chest, and Bow + 1 is an accessory of another kind than Bow.
    /// </summary>
    private const int Sable = 13, Harpoon = 30011, Launcher = 30041, Bow = 39001;

    /// <summary>
    /// Reads the power that the mecha holds and calculates nothing. A test that changes the player
    /// without an operation must call Power.Update first.
    /// </summary>
    private static int PowerOf(Player player, int pilot = Mio) => MechaOf(player, pilot).BattlePower;

    private static ProtoWidgetGroup MechaOf(Player player, int pilot = Mio) =>
        player.MechaOf(player.All<ProtoGirl>().Require(pilot));

    [Fact]
    public void A_piece_that_another_wears_changes_places_and_none_is_stripped()
    {
        var player = NewPlayer();
        var (mio, sable) = (MechaOf(player), MechaOf(player, Sable));
        var (hers, others) = (mio.Widgets[WidgetType.Lorica], sable.Widgets[WidgetType.Lorica]);
        // Set by hand, so that the check below can see the change of gear switch it off.
        mio.IsActivated = true;

        GearOperations.WidgetChange(player, new() { Str_1 = mio.Id, Str_2 = others, I32_1 = (int)WidgetType.Lorica });
        Assert.Equal((others, hers), (mio.Widgets[WidgetType.Lorica], sable.Widgets[WidgetType.Lorica]));
        var pieces = player.All<ProtoWidget>();
        // Wearing is written down twice, as the piece's id in the mecha's place and as the mecha's
        // id in the piece. A swap has to change all four entries, or the two sides disagree.
        Assert.Equal((mio.Id, sable.Id), (pieces.Require(others).WidgetGroupId, pieces.Require(hers).WidgetGroupId));
        Assert.False(mio.IsActivated);

        // Place 0 is for a weapon, and this piece is a Lorica.
        Refuses(
            ErrorCode.WidgetTypeError, GearOperations.WidgetChange, player, new() { Str_1 = mio.Id, Str_2 = others, I32_1 = 0 });
        GearOperations.UnloadAllWidget(player, new() { Str_1 = mio.Id });
        Assert.Empty(mio.Widgets);
        // An unworn piece has an empty WidgetGroupId, not null. The four free ones are what Mio
        // wore; Sable's are still bound to her.
        Assert.Equal(4, player.All<ProtoWidget>().Count(piece => piece.WidgetGroupId == ""));
    }

    [Fact]
    public void Nobody_gets_two_accessories_of_one_kind_not_even_by_a_swap()
    {
        var player = NewPlayer();
        var (mio, sable) = (MechaOf(player), MechaOf(player, Sable));
        string[] bows = [.. Enumerable.Range(0, 3).Select(_ => player.AddPiece(Bow, 1, WidgetQualityType.N).Id)];
        var fender = player.AddPiece(Bow + 1, 1, WidgetQualityType.N).Id;
        Wear(mio, bows[0], 4);
        // Places 4 and 5 both take accessories, so the place would be right. The refusal comes
        // from the first bow, which is already in place 4.
        Refuses(ErrorCode.TheSameWidgt, GearOperations.WidgetChange, player, Change(mio, bows[1], 5));

        player = NewPlayer(2);
        (mio, sable) = (MechaOf(player), MechaOf(player, Sable));
        bows = [.. Enumerable.Range(0, 2).Select(_ => player.AddPiece(Bow, 1, WidgetQualityType.N).Id)];
        fender = player.AddPiece(Bow + 1, 1, WidgetQualityType.N).Id;
        Wear(mio, bows[0], 4);
        Wear(sable, bows[1], 4);
        Wear(sable, fender, 5);
        // Mio would give up her bow for the fender, and that bow would go to Sable's place 5,
        // beside the bow in her place 4. Mio's own set would be fine, so both sides of a swap need
        // the check.
        Refuses(ErrorCode.TheSameWidgt, GearOperations.WidgetChange, player, Change(mio, fender, 4));

        static RequestOperation Change(ProtoWidgetGroup mecha, string piece, int slot) =>
            new() { Str_1 = mecha.Id, Str_2 = piece, I32_1 = slot };
        // Uses the player variable itself, so after the assignment above it dresses the second
        // player.
        void Wear(ProtoWidgetGroup mecha, string piece, int slot) =>
            GearOperations.WidgetChange(player, Change(mecha, piece, slot));
    }

    /// <summary>A stronger piece may break a suit that is worth more.</summary>
    [Theory]
    [InlineData(WidgetQualityType.N, 2, false)]
    [InlineData(WidgetQualityType.N, 5, true)]
    [InlineData(WidgetQualityType.R, 3, true)]
    public void Automatic_equipping_looks_at_the_whole_mecha(WidgetQualityType quality, int level, bool isBetter)
    {
        var player = NewPlayer();
        // Five is the highest level in the rows, so that a piece is left aside for its strength
        // and not because she can't wear it yet.
        player.Profile.Level = 5;
        var (mecha, before) = (MechaOf(player), PowerOf(player));
        var own = mecha.Widgets[WidgetType.Weapon];
        var found = player.AddPiece(Harpoon, level, quality);
        // Without extra attributes, only kind, level and quality decide, and the expected result
        // doesn't hang on chance.
        found.DeputyAttributes = [];
        GearOperations.AutoEquip(player, new() { Str_1 = mecha.Id });
        Assert.Equal(isBetter ? found.Id : own, mecha.Widgets[WidgetType.Weapon]);
        // Power must rise exactly when the weapon changes. If the old one stays, the operation
        // must not have altered the rest of the set for a gain either.
        Assert.Equal(isBetter, PowerOf(player) > before);
    }

    /// <summary>A launcher has the higher attack, but the pilot has only ever held a harpoon.</summary>
    [Fact]
    public void Automatic_equipping_knows_whose_weapon_is_whose()
    {
        var player = NewPlayer();
        player.Profile.Level = 10;
        var mecha = MechaOf(player);
        var (harpoon, launcher) = (Find(Harpoon), Find(Launcher));
        GearOperations.AutoEquip(player, new() { Str_1 = mecha.Id });
        // Proves that the case is a real one: a choice by the pieces' own power would take the
        // launcher.
        Assert.True(launcher.BattlePower > harpoon.BattlePower);
        Assert.Equal(harpoon.Id, mecha.Widgets[WidgetType.Weapon]);

        ProtoWidget Find(int kind)
        {
            var found = player.AddPiece(kind, 10, WidgetQualityType.SR);
            found.DeputyAttributes = [];
            // The extra attributes have just been removed, so the piece's power is calculated
            // again before it is compared.
            Power.Update(player, found);
            return found;
        }
    }

    /// <summary>Storeys and lucky attributes are not in a piece's own power, and make the pilot stronger all the same.</summary>
    [Fact]
    public void Automatic_equipping_takes_the_best_of_equal_pieces()
    {
        var player = Rich();
        var mecha = MechaOf(player);
        // Four harpoons of the same level, quality and strength. The second then gets an attribute
        // and the third three storeys, and the storeys must win.
        var pieces = Enumerable.Range(0, 4).Select(_ => Strong(player, WidgetQualityType.SR)).ToList();
        foreach (var piece in pieces)
            piece.DeputyAttributes = [];
        pieces[1].DeputyAttributes = [new() { AttributeName = "附加攻击", AttributeValue = 5 }];
        Storeys.Reach(player, pieces[2], 3);
        pieces.ForEach(piece => Power.Update(player, piece));
        GearOperations.AutoEquip(player, new() { Str_1 = mecha.Id });
        Assert.Equal(pieces[2].Id, mecha.Widgets[WidgetType.Weapon]);
    }

    /// <summary>What an attribute is worth depends on the rest of the set.</summary>
    [Theory]
    [InlineData(7)]
    [InlineData(9)]
    public void Automatic_equipping_leaves_no_piece_that_would_make_her_stronger(int seed)
    {
        var player = NewPlayer(seed);
        player.Profile.Level = 30;
        // Fourteen kinds, eight pieces of each: 112 pieces to choose from, enough for several
        // pilots to be dressed one after the other from the same store.
        int[] kinds = [.. Enumerable.Range(Harpoon, 4), .. Enumerable.Range(30081, 4), .. Enumerable.Range(30141, 4), Bow, Bow + 1];
        foreach (var kind in Enumerable.Repeat(kinds, 8).SelectMany(kind => kind))
            player.AddPiece(kind, 30, WidgetQualityType.UR);
        foreach (var pilot in player.All<ProtoGirl>())
        {
            var mecha = player.MechaOf(pilot);
            GearOperations.AutoEquip(player, new() { Str_1 = mecha.Id });
            var worn = mecha.Widgets.ToDictionary(slot => slot.Key, slot => player.All<ProtoWidget>().Require(slot.Value));
            foreach (var (slot, now) in worn)
            {
                // Only free pieces of the same kind are tried in a place. The suit thus stays
                // whole, and any difference in power comes from the attributes alone.
                foreach (var piece in player.All<ProtoWidget>().Where(piece =>
                    piece.WidgetGroupId == "" && piece.WidgetConfigId == now.WidgetConfigId))
                    Assert.InRange(Power.Of(pilot, mecha, [.. DataTools.Exchange(worn, slot, piece).Values], null), 0, mecha.BattlePower);
            }
        }
    }

    [Fact]
    public void What_the_base_has_learnt_is_in_every_power()
    {
        var player = NewPlayer();
        var before = PowerOf(player);
        // Takes the highest level in the table for each node, as if the base had learnt
        // everything.
        player.Only<ProtoTechTree>().TechDic = DatasManager.Gets<MCVTechTreeLevelData>().GroupBy(level => level.TechId)
            .ToDictionary(node => node.Key, node => node.Max(level => level.TechLevel));
        // The dictionary was set directly, past the operations, so the stored power is still the
        // old one until this call.
        Power.Update(player, player.All<ProtoGirl>().Require(Mio));
        Assert.True(PowerOf(player) > before);
    }

    /// <summary>No single piece of it is worth the change.</summary>
    [Fact]
    public void Automatic_equipping_finds_a_suit_that_is_better_only_as_a_whole()
    {
        var player = NewPlayer();
        player.Profile.Level = 5;
        var mecha = MechaOf(player);
        // The ids are copied now, because unloading empties the mecha's places.
        string[] suit = [.. mecha.Widgets.Values];
        GearOperations.UnloadAllWidget(player, new() { Str_1 = mecha.Id });
        // Index gives the place along with the kind: the harpoon goes to place 0 at level 2, the
        // other three to places 1 to 3 at level 1.
        foreach (var (slot, kind) in new[] { Harpoon, 30042, 30073, 30084 }.Index())
        {
            var other = player.AddPiece(kind, slot == 0 ? 2 : 1, WidgetQualityType.N);
            other.DeputyAttributes = [];
            GearOperations.WidgetChange(player, new() { Str_1 = mecha.Id, Str_2 = other.Id, I32_1 = slot });
        }

        GearOperations.AutoEquip(player, new() { Str_1 = mecha.Id });
        // Both sides are sorted, since only the set of pieces matters and the places may be listed
        // in another order.
        Assert.Equal(suit.Order(), mecha.Widgets.Values.Order());
    }

    [Fact]
    public void Strengthening_costs_what_its_levels_say_and_ends_at_the_cap()
    {
        var player = NewPlayer();
        var weapon = MechaOf(player).Widgets[WidgetType.Weapon];
        var power = PowerOf(player);
        GearOperations.WidgetIntensify(player, new() { Str_1 = weapon, I32_1 = 4 });
        // The four levels cost 3250 together, the sum whose refund the dismantling test counts
        // with.
        Assert.Equal(1750, player.CountOf(Gold));
        Assert.True(PowerOf(player) > power);

        player.Stow(new(Gold, 3000));
        GearOperations.WidgetIntensify(player, new() { Str_1 = weapon, I32_1 = 1 });
        // 1750 and 3000 make 4750, and the fifth level costs 3000, so 1750 are left again. Five is
        // this weapon's cap, and the next request is refused for that.
        Assert.Equal(1750, player.CountOf(Gold));
        Refuses(ErrorCode.WidgetStrengMax, GearOperations.WidgetIntensify, player, new() { Str_1 = weapon, I32_1 = 1 });
        // Levels are counted, not requests: four from the first and one from the second. The
        // refused one adds nothing.
        Assert.Equal(5, Milestones.Times(player, Deed.PieceStrengthened));
    }

    [Fact]
    public void Dismantling_gives_parts_and_most_of_the_gold_but_spares_what_is_worn_or_locked()
    {
        var player = NewPlayer();
        var pieces = new[] { WidgetQualityType.N, WidgetQualityType.R, WidgetQualityType.SSR }
            .Select(quality => player.AddPiece(Harpoon, 1, quality)).ToList();
        GearOperations.WidgetIntensify(player, new() { Str_1 = pieces[0].Id, I32_1 = 4 });
        string[] ids = [.. pieces.Select(piece => piece.Id)];
        GearOperations.WidgetLock(player, new() { Str_1 = ids[2], Bool_1 = true });
        // One locked piece stops the whole request. The other two must stay as well, or the same
        // ids could not be dismantled together below.
        Refuses(ErrorCode.WidgetLocked, GearOperations.WidgetResolve, player, new() { Str_Array = ids });
        var worn = MechaOf(player).Widgets[WidgetType.Weapon];
        Refuses(ErrorCode.WidgetNotResolve, GearOperations.WidgetResolve, player, new() { Str_Array = [worn] });

        // Bool_1 is left out and therefore false, which unlocks the piece.
        GearOperations.WidgetLock(player, new() { Str_1 = ids[2] });
        GearOperations.WidgetResolve(player, new() { Str_Array = ids });
        // Only the first piece had gold put into it: eight tenths of 3250 are 2600, which with the
        // 1750 left make 4350. The parts are 1, 2 and 12 for the qualities N, R and SSR.
        Assert.Equal((1750 + 3250 * 8 / 10, 1 + 2 + 12), (player.CountOf(Gold), player.CountOf(ItemIds.Part)));
        Assert.Equal(2, player.CountOf(1015));
        Assert.DoesNotContain(player.All<ProtoWidget>(), piece => ids.Contains(piece.Id));
        Assert.Equal(3, Milestones.Times(player, Deed.PieceDismantled));
    }

    /// <summary>Without a chest no mecha can go out, and chests come from fights.</summary>
    [Fact]
    public void Who_has_two_pilots_keeps_two_pieces_of_each_main_place()
    {
        var player = Rich();
        // Everything is taken off first, as a worn piece would be refused with another error and
        // the rule about the last pieces would not be reached.
        foreach (var mecha in player.All<ProtoWidgetGroup>().ToList())
            GearOperations.UnloadAllWidget(player, new() { Str_1 = mecha.Id });
        var spare = player.AddPiece(Harpoon + 1, 10, WidgetQualityType.R).Id;
        string[] chests = [.. player.All<ProtoWidget>().Where(piece => Gear.RowOf(piece).EquipType == EquipType.Chest)
            .Select(piece => piece.Id)];
        Assert.Equal(3, chests.Length);

        // One that she can't wear for a long time yet is no help.
        player.AddPiece(Harpoon + 1, 10, WidgetQualityType.R).UseLevel = 99;
        // Two of the three wearable chests would go and leave one for two pilots. The fourth has a
        // UseLevel of 99, far above her level of 30, and doesn't count. Giving up the spare alone
        // leaves two, which is enough.
        Refuses(ErrorCode.LastWidgetNotSpare, GearOperations.WidgetResolve, player, new() { Str_Array = chests[1..] });
        GearOperations.WidgetResolve(player, new() { Str_Array = [spare] });
        // Feeding a piece to another uses it up as well, so the same rule has to hold there: two
        // chests are left and neither may go.
        Refuses(
            ErrorCode.LastWidgetNotSpare, StoreyOperations.WidgetModuleLevelUp, player,
            new() { Str_1 = Strong(player, WidgetQualityType.R).Id, Str_Array = chests[..1] });
    }

    [Theory]
    [InlineData(1, 2, 0, true)]
    [InlineData(1, 1, 0, false)]
    [InlineData(3, 3, 0, false)]
    [InlineData(3, 4, 0, true)]
    [InlineData(3, 4, 1, false)]
    [InlineData(24, 4, 0, false)]
    [InlineData(24, 5, 0, true)]
    [InlineData(24, 6, 2, false)]
    public void A_piece_can_be_spared_if_one_team_can_still_be_dressed_ashore(int pilots, int chests, int atSea, bool isSpare)
    {
        // The rows fit a need of one chest per pilot, but of four at most, counted without those
        // at sea. With 24 pilots, 6 chests and 2 at sea, 6 - 2 - 1 = 3 remain, one too few; with 5
        // chests and none at sea, 4 remain and the piece can go.
        List<ProtoWidgetGroup> mecha = [.. Enumerable.Range(0, pilots).Select(id => new ProtoWidgetGroup
        {
            Id = $"{id}",
            IsExpedition = id < atSea,
        })];
        List<ProtoWidget> pieces = [.. Enumerable.Range(0, chests).Select(id => new ProtoWidget
        {
            Id = $"{id}",
            WidgetConfigId = Harpoon + 1,
            WidgetGroupId = id < atSea ? $"{id}" : "",
        })];
        // The last piece is the one to give away. In all rows it is unworn, because fewer mecha
        // are at sea than there are chests.
        Assert.Equal(isSpare, PieceChoice.LeaveEnough([pieces[^1]], pieces, mecha, level: 1));
    }

    [Fact]
    public void A_piece_that_growth_has_raised_gives_back_no_more_than_its_levels_cost()
    {
        var player = Rich();
        var (piece, gold) = (player.AddPiece(Harpoon, 10, WidgetQualityType.R), player.CountOf(Gold));
        GearOperations.WidgetIntensify(
            player, new() { Str_1 = piece.Id, I32_1 = DataTools.GetWidgetMainProperty(piece)!.IntensifyMax });
        var refund = DataTools.GetWidgetResolveCoin(piece);
        Assert.InRange(refund, 1, (gold - player.CountOf(Gold)) * 8 / 10);
        // Growth raises the piece from R to SR without gold for strengthening. The refund must
        // stay the same, or the better quality would pay back gold that was never spent.
        Storeys.Reach(player, piece, PieceGrowth.Storeys);
        Assert.Equal((WidgetQualityType.SR, refund), (piece.QualityType, DataTools.GetWidgetResolveCoin(piece)));

        gold = player.CountOf(Gold);
        GearOperations.WidgetIntensify(player, new() { Str_1 = piece.Id, I32_1 = 1 });
        // The refund is a difference of two values that are each rounded down, so it can be one
        // more than eight tenths of this level's cost. The level itself is possible because SR has
        // a higher cap than R.
        Assert.InRange(DataTools.GetWidgetResolveCoin(piece) - refund, 1, (gold - player.CountOf(Gold)) * 8 / 10 + 1);
    }

    [Fact]
    public void A_piece_grows_through_five_storeys_and_comes_out_one_quality_better()
    {
        var player = Rich();
        var piece = Strong(player, WidgetQualityType.R);
        var attributes = piece.DeputyAttributes.Count;
        for (var storey = 1; storey <= 5; storey++)
        {
            // A storey has to be full before the break to the next. Three pieces of food fill it
            // to module level 5, while HeresyBreakLevel still counts only the storeys finished
            // before.
            Refuses(ErrorCode.HeresyBreakLevelLimit, StoreyOperations.WidgetBreakThrough, player, new() { Str_1 = piece.Id });
            Feed(player, piece, 3);
            Assert.Equal((storey - 1, 5), (piece.HeresyBreakLevel, piece.ModuleLevel));
            StoreyOperations.WidgetBreakThrough(player, new() { Str_1 = piece.Id });
        }

        // The fifth break also lifts the quality, once for a piece. It adds one attribute at the
        // end of the list, marked as new, and a sixth break is refused.
        Assert.Equal((WidgetQualityType.SR, 1, 5), (piece.QualityType, piece.QualityUpTimes, piece.HeresyBreakLevel));
        Assert.Equal(attributes + 1, piece.DeputyAttributes.Count);
        Assert.True(piece.DeputyAttributes[^1].IsNew);
        Refuses(ErrorCode.QualityUpTimesLimit, StoreyOperations.WidgetBreakThrough, player, new() { Str_1 = piece.Id });
    }

    [Fact]
    public void A_better_quality_lets_refits_reach_higher_and_keeps_the_values()
    {
        var player = Rich();
        var piece = Strong(player, WidgetQualityType.SR);
        // The numbers are copied, since the attributes are live objects whose Max is about to
        // change.
        var before = piece.DeputyAttributes.ConvertAll(attribute => (attribute.AttributeValue, attribute.Max));
        // Without this, a piece with no attributes would pass the loop below unchecked.
        Assert.NotEmpty(before);
        // An offer of a refit that is still open, with no Max of its own. Growth must raise it to
        // the attribute's new limit too.
        piece.RefineAttributes[0] = [new() { AttributeName = piece.DeputyAttributes[0].AttributeName }];
        Storeys.Reach(player, piece, PieceGrowth.Storeys);
        Assert.Equal(piece.DeputyAttributes[0].Max, piece.RefineAttributes[0][0].Max);
        // Zip ends with the shorter list, so an attribute that growth has added at the end is not
        // compared.
        foreach (var (attribute, (value, max)) in piece.DeputyAttributes.Zip(before))
        {
            Assert.Equal(value, attribute.AttributeValue);
            Assert.True(attribute.Max > max);
        }
    }

    [Fact]
    public void What_a_storey_has_no_room_for_is_lost_and_costs_nothing()
    {
        var player = Rich();
        var piece = Strong(player, WidgetQualityType.R);
        var (gold, height) = (player.CountOf(Gold), Storeys.Height(piece));
        // Twenty pieces are far more than one storey takes. Experience stops at the storey's
        // height, and gold is paid for that height and not for all the food.
        Feed(player, piece, 20);
        Assert.Equal((height, 5), (piece.ModuleExp, piece.ModuleLevel));
        Assert.Equal((int)(Settings.GoldPerStoreyExp * height), gold - player.CountOf(Gold));

        // One of the same make is worth half as much again.
        var (same, other) = (player.AddPiece(Harpoon, 1, WidgetQualityType.SSR), player.AddPiece(Launcher, 1, WidgetQualityType.SSR));
        Assert.Equal(DataTools.GetHeresyExp([other], piece) * 3 / 2, DataTools.GetHeresyExp([same], piece));
    }

    [Fact]
    public void The_best_quality_stays_full_after_the_last_storey_and_plain_pieces_never_begin()
    {
        var player = Rich();
        var piece = Strong(player, WidgetQualityType.UR);
        for (var storey = 1; storey <= 5; storey++)
        {
            Feed(player, piece, 9);
            StoreyOperations.WidgetBreakThrough(player, new() { Str_1 = piece.Id });
        }

        // There is no quality above UR, so QualityUpTimes stays 0 and the last storey stays full,
        // which is why more food is refused.
        Assert.Equal((5, 5, 0), (piece.HeresyBreakLevel, piece.ModuleLevel, piece.QualityUpTimes));
        var food = player.AddPiece(Harpoon, 1, WidgetQualityType.N).Id;
        Refuses(
            ErrorCode.ModuleLevelMax, StoreyOperations.WidgetModuleLevelUp, player,
            new() { Str_1 = piece.Id, Str_Array = [food] });
        var plain = Strong(player, WidgetQualityType.N).Id;
        // The same piece of food serves again, as the refusal before has not used it up. Quality N
        // is turned away before its first storey.
        Refuses(
            ErrorCode.QualityLimit, StoreyOperations.WidgetModuleLevelUp, player, new() { Str_1 = plain, Str_Array = [food] });
    }

    [Theory]
    [InlineData(false, 1, 2)]
    [InlineData(true, 3, 2)]
    public void Growth_is_handed_over_with_a_loss_or_whole(bool isPerfect, int storeys, int level)
    {
        var player = Rich();
        var (heir, grown) = (Strong(player, WidgetQualityType.SR), Strong(player, WidgetQualityType.SR));
        Storeys.Reach(player, grown, 3);
        // The second window's experience brings module level 2 in the storey after the three
        // finished ones. The windows are read after Reach, for the storey that the piece is then
        // in.
        Storeys.Feed(grown, Storeys.Windows(grown)[1].Exp);
        // What the old piece would bring if dismantled is noted now, because handing over uses it
        // up and pays just this sum.
        var (gold, expected) = (player.CountOf(Gold), DataTools.GetWidgetResolveCoin(grown));

        RequestOperation request = new() { Str_1 = heir.Id, Str_2 = grown.Id, Bool_1 = isPerfect };
        StoreyOperations.WidgetInherit(player, request);
        // A perfect transfer keeps three storeys and level 2. The plain one leaves one storey,
        // also at level 2.
        Assert.Equal((storeys, level, true), (heir.HeresyBreakLevel, heir.ModuleLevel, heir.IsInherit));
        Assert.Equal((gold + expected, null), (player.CountOf(Gold), player.All<ProtoWidget>().Find(grown.Id)));
        Assert.NotEmpty(heir.ModuleAttributes);
    }

    [Fact]
    public void Refitted_attributes_wait_to_be_settled_and_keep_their_position()
    {
        var player = Rich();
        var piece = player.AddPiece(Harpoon, 10, WidgetQualityType.UR);
        string[] names = ["耐久加成", "附加命中", "附加闪避"];
        piece.DeputyAttributes = [.. names.Select(name => new ProtoAttribute { AttributeName = name })];
        // The attribute at position 0 is of a type that can't be refitted, so the test goes on
        // with position 1.
        Refuses(ErrorCode.PropertyTypeLimit, StoreyOperations.WidgetRefine, player, new() { Str_1 = piece.Id, I32_1 = 0 });

        StoreyOperations.WidgetRefine(player, new() { Str_1 = piece.Id, I32_1 = 1 });
        player.Save();
        // After saving and loading, the old piece is no longer part of this player, so it has to
        // be looked up again. The offers must have survived.
        player = Visit(Start);
        piece = player.All<ProtoWidget>().Require(piece.Id);
        var candidates = piece.RefineAttributes[1];
        // The names at positions 0 and 2 must not be offered for position 1, or the piece could
        // end up with an attribute twice.
        Assert.Equal((3, 0), (candidates.Count, candidates.Count(candidate => candidate.AttributeName is "耐久加成" or "附加闪避")));

        Refuses(ErrorCode.AttrPosLimit, StoreyOperations.WidgetRefine, player, new() { Str_1 = piece.Id, I32_1 = 2 });
        // I32_2 is the index of the chosen offer, so 2 takes the third.
        StoreyOperations.CompleteWidgetRefine(player, new() { Str_1 = piece.Id, I32_1 = 1, I32_2 = 2 });
        Assert.Equal(candidates[2].AttributeName, piece.DeputyAttributes[1].AttributeName);
        player.Save();
        // Settling keeps the key, so position 1 still takes up the one place for refits. Position
        // 2 needs the further place that is added next.
        Assert.Equal([1], Visit(Start).All<ProtoWidget>().Require(piece.Id).RefineAttributes.Keys);

        StoreyOperations.AddWidgetRefinePosition(player, new() { Str_1 = piece.Id });
        StoreyOperations.WidgetRefine(player, new() { Str_1 = piece.Id, I32_1 = 2 });
        StoreyOperations.WidgetRefine(player, new() { Str_1 = piece.Id, I32_1 = 1 });
        // With two positions open at once, the offers must differ between them as well, since both
        // could be accepted. Only one place can be added, so a second request is refused.
        Assert.Distinct(piece.RefineAttributes.Values.SelectMany(offered => offered).Select(offer => offer.AttributeName));
        Refuses(ErrorCode.AttrPosLimit, StoreyOperations.AddWidgetRefinePosition, player, new() { Str_1 = piece.Id });
    }

    private Player Rich()
    {
        var player = NewPlayer();
        player.Profile.Level = 30;
        // Items that bring a pilot are left out, so that she keeps the pilots and mecha of a new
        // player, on which the counts of pieces rely.
        var goods = DatasManager.Gets<ItemData>().Where(item => item.UsedGetType != UsedGetType.GetPilot);
        foreach (var item in goods.Where(item => item.OverlyingLimit > 0))
            player.Stow(new(item.ID, 1_000_000));
        return player;
    }

    private static ProtoWidget Strong(Player player, WidgetQualityType quality)
    {
        // The strength is set directly to the cap of its kind and quality, so no gold is spent and
        // no deed is counted on the way.
        var piece = player.AddPiece(Harpoon, 10, quality);
        piece.StrengthLevel = DataTools.GetWidgetMainProperty(piece)!.IntensifyMax;
        return piece;
    }

    /// <summary>
    /// The food is of another kind than the harpoons it is fed to, so it gets no bonus for the same
    /// make. It is made on the spot, and nothing she already has is used up.
    /// </summary>
    private static void Feed(Player player, ProtoWidget piece, int count) => StoreyOperations.WidgetModuleLevelUp(player, new()
    {
        Str_1 = piece.Id,
        Str_Array = [.. Enumerable.Range(0, count).Select(_ => player.AddPiece(30021, 1, WidgetQualityType.SSR).Id)],
    });
}
