/*
 * Tests how the base of the harbour is built up: room upgrades, rebuilding and tearing down, what
 * blueprints change, the texts of room levels, and the repairs that come before the base opens. A
 * test drives a player through the operation classes, lets time pass with Later or After, and
 * reads the records of the player it gets back. Steps that must fail go through Refuses with the
 * expected code, while a step called plainly passes by not throwing. The repair tests start from
 * NewPlayer instead of OpenBase, because their base must still be closed.
 */
namespace Tideward.Tests;

// How the base is repaired, raised and rebuilt.
public partial class HarbourTests
{
    /// <summary>
    /// While an upgrade runs, the room refuses both an early completion and a second start. Paying
    /// ends it at once, and the rest of the test shows that nothing of the old upgrade is left to
    /// block the next.
    /// </summary>
    [Fact]
    public void After_a_paid_upgrade_the_next_one_can_begin_at_once()
    {
        var player = OpenBase();
        Have(player, Diamonds, 1000);
        foreach (var item in new[] { Water, Food, Power, Part, 2014 })
            Have(player, item, 400);
        var request = new RequestOperation { I32_1 = Workshop };
        RoomOperations.MCVRoomLevelUp(player, request);
        Refuses(ErrorCode.TimeNotOver, RoomOperations.CompleteMCVRoomLevelUp, player, request);
        Refuses(ErrorCode.CurStatusCanNotAction, RoomOperations.MCVRoomLevelUp, player, request);
        RoomOperations.FastCompleteMCVRoomLevelUp(player, request);
        var room = player.RequireRoom(Workshop);
        // Finishing early takes 10 of the 1000 diamonds, hence 990. Status and start time must
        // both be back at 0, or the room would still count as busy.
        Assert.Equal((2, 0, 0L, 990), (room.RoomLevel, room.CurStatus, room.StartTimestamp, player.CountOf(Diamonds)));

        // The room is idle now, so the refusal comes from the level of the base. It is written
        // straight into the record, and the same request then passes.
        Refuses(ErrorCode.MCVBaseCondNotOK, RoomOperations.MCVRoomLevelUp, player, request);
        player.Base()!.CurLevel = 3;
        RoomOperations.MCVRoomLevelUp(player, request);
        player = Later(player, 0.5);
        RoomOperations.CompleteMCVRoomLevelUp(player, request);
        Assert.Equal(3, player.RequireRoom(Workshop).RoomLevel);
    }

    /// <summary>At a visit in between it says 1970.</summary>
    [Fact]
    public void The_base_works_on_through_a_clock_that_was_wrong()
    {
        const int hour = 105;
        var player = OpenBase();
        foreach (var item in new[] { Water, Food, Power, Part, 2014 })
            Have(player, item, 400);
        Post(player, WaterPlant, Wren);
        Post(player, Workshop, Sable);
        // The order goes in before the upgrade starts, so that the plant, an order and an upgrade
        // are all under way when the clock jumps.
        OrderOperations.PlaceOrder(player, new() { I32_1 = Workshop, I32_2 = hour });
        var request = new RequestOperation { I32_1 = Workshop };
        RoomOperations.MCVRoomLevelUp(player, request);

        // 21900 days back are sixty years of 365 days, so the time since the upgrade began is
        // negative here. The upgrade must be neither finished nor lost by that.
        player = After(player, Start + TimeSpan.FromDays(-21900));
        Refuses(ErrorCode.TimeNotOver, RoomOperations.CompleteMCVRoomLevelUp, player, request);
        // This moment is counted from Start, not from the visit before it. The three calls below
        // need no asserts: a refusal is an exception, so the test fails if the upgrade, the order
        // or the plant did not recover.
        player = After(player, Start + TimeSpan.FromHours(12));
        RoomOperations.CompleteMCVRoomLevelUp(player, request);
        OrderOperations.GatherAllOrder(player, new() { I32_1 = Workshop });
        RoomOperations.GatherSource(player, new() { I32_1 = WaterPlant });
    }

    [Fact]
    public void A_rebuilt_room_hands_over_what_it_made_and_gives_back_what_waited()
    {
        const int kiln = 1012, hammock = 1004;
        var player = OpenBase();
        foreach (var item in new[] { Water, Power, 2014, 2015, 2016, 2018 })
            Have(player, item, 100);
        // Two pilots are posted below, and after the rebuilding at level 1 only one of them still
        // has a place.
        player.RequireRoom(Workshop).RoomLevel = 2;
        Post(player, Workshop, Sable, Wren);
        OrderOperations.ResetAllOrder(player, new() { I32_1 = Workshop, Int32_Array = [104, 104] });
        RoomOperations.MCVReformRoom(player, new() { I32_1 = Workshop, I32_2 = kiln });
        player = Later(player, 0.6);
        // Counted after the time has passed but before the completion, so the 4 or 5 parts below
        // can come only from completing the rebuilding.
        var had = player.CountOf(Part);
        RoomOperations.CompleteMCVReformRoom(player, new() { I32_1 = Workshop });

        var room = player.RequireRoom(Workshop);
        Assert.Equal((kiln, 1, 0), (room.RoomID, room.RoomLevel, room.ProduceOrderInfo!.OrderList.Count));
        // The pilot listed first keeps her place. Wren came second, so her RoomPos goes to 0,
        // which means no room.
        Assert.Single(room.DispatchedGirls);
        Assert.Equal(0, player.All<ProtoGirl>().Find(Wren)!.RoomPos);
        Assert.InRange(player.CountOf(Part), had + 4, had + 5);
        // Two orders at 6 power each leave 88 of 100, and the one that had not been made gives its
        // 6 back, which makes 94.
        Assert.Equal(94, player.CountOf(Power));

        // Rooms can exclude each other. The table row is changed so that 1018 stands against the
        // hammock, and a room of that kind is added, which makes the rebuilding of the bunks fail.
        DatasManager.Get<MCVReformData>(BaseRules.JoinedId(1002, hammock))!.OppsiteRoom = [1018];
        player.All<ProtoMCVRoom>().Add(new() { Id = 2, RoomPos = 2, RoomID = 1018, RoomLevel = 1 });
        Refuses(ErrorCode.MCVRoomOppsite, RoomOperations.MCVReformRoom, player, new() { I32_1 = Bunks, I32_2 = hammock });
        // The bunks were not rebuilt here and cannot be torn down. The rebuilt workshop can, but
        // only once: it falls back to room 1007, and from there the same request is refused.
        Refuses(ErrorCode.CannotDestroyRoom, RoomOperations.DestroyRoom, player, new() { I32_1 = Bunks });
        RoomOperations.DestroyRoom(player, new() { I32_1 = Workshop });
        Refuses(ErrorCode.CannotDestroyRoom, RoomOperations.DestroyRoom, player, new() { I32_1 = Workshop });
        Assert.Equal(1007, player.RequireRoom(Workshop).RoomID);
    }

    /// <summary>
    /// Compares the figures of the base with a blueprint one level lower and at its own level. A
    /// level that changes no figure would be bought for nothing.
    /// </summary>
    [Fact]
    public void Each_level_of_a_blueprint_moves_something_in_the_first_base_that_may_have_it()
    {
        var player = NewPlayer();
        Harbour.Open(player);
        // Sorted by the base level they ask for, because Harbour.Rise only goes upwards and one
        // base serves the whole loop.
        foreach (var level in DatasManager.Gets<MCVTechTreeLevelData>().OrderBy(level => level.MCVlevel))
        {
            while (player.RequireBase().CurLevel < level.MCVlevel)
                Harbour.Rise(player);
            // Rooms that have no row for this level keep the one they had, since there would be no
            // figures to read for them.
            foreach (var room in player.All<ProtoMCVRoom>().Where(room => BaseRules.LevelRow(room.RoomID, level.MCVlevel) is not null))
                room.RoomLevel = level.MCVlevel;
            var effect = DatasManager.Get<MCVGirlSkillEffectData>(level.Effect)!;
            // Only these effect types are expected to show in the figures. Levels with other
            // effects still raise the base and the rooms, but are not compared.
            if (effect.EffectType is 2 or 3 or 103 or 106 or 109 or (>= 112 and <= 114))
                Assert.NotEqual(Figures(level.TechId, level.TechLevel - 1), Figures(level.TechId, level.TechLevel));
        }

        // Puts everything into one string, so that a change in a single number is enough to make
        // two results differ. The blueprint is the only one learned, which keeps others from
        // hiding or causing the change.
        string Figures(int blueprint, int learned)
        {
            var tech = new ProtoTechTree { TechDic = new() { [blueprint] = learned } };
            var rooms = player.All<ProtoMCVRoom>();
            return string.Join(' ', BaseRules.Supplies.Select(supply => BaseRules.StorageLimit(supply, player.Base(), rooms, tech))
                .Concat(BaseRules.Upkeep(player.Base(), rooms, tech).Values)
                .Concat(rooms.Where(room => room.LevelRow()?.ProduceFunction > 0).SelectMany(room => new[]
                {
                    (int)BaseRules.Cycle(room.LevelRow()!, room.Row()!, [], tech),
                    DatasManager.Get<MCVRoomFunctionData>(room.LevelRow()!.ProduceFunction) is { } made
                        ? BaseRules.Yield(made, BaseRules.YieldBonus(room.Row()!, made.ProduceItemId, [], tech))
                        : 0,
                })));
        }
    }

    /// <summary>The texts are short: two letters of a name are enough. The line above them counts the places.</summary>
    [Fact]
    public void The_next_level_of_a_room_names_each_new_order_and_no_place_twice()
    {
        // A lookup gives an empty sequence for a group it does not know, so levels without orders
        // need no case of their own.
        var orders = DatasManager.Gets<MCVOrderGroupData>().ToLookup(row => row.GroupID, row => row.OrderId);
        var levels = DatasManager.Gets<MCVUpgradeData>();
        // The query collects the offenders, so a failure lists each level with the order it fails
        // to name. First levels drop out because they have no row before them to compare with.
        Assert.Empty(
            from row in levels
            let before = BaseRules.LevelRow(row.RoomID, row.RoomLevel - 1)
            where before is not null
            from order in orders[row.OrderGroupID].Except(orders[before.OrderGroupID])
            let news = DatasManager.Get<MCVOrderData>(order)!.Name
            where news != "" && !Enumerable.Range(0, news.Length - 1).Any(at => row.FunctionUnlock.Contains(news.Substring(at, 2)))
            select $"{row.ID}: {news}");
        Assert.DoesNotContain(levels, row => row.FunctionUnlock.Contains("位子"));
    }

    /// <summary>
    /// Takes the repairs in table order. Each is refused until its state is changed, and the base
    /// counts as complete only after the last one.
    /// </summary>
    [Fact]
    public void The_last_repair_opens_the_base()
    {
        var player = NewPlayer();
        foreach (var row in DatasManager.Gets<MCVPreTaskData>())
        {
            var request = new RequestOperation { I32_1 = row.ID };
            RepairOperations.GetPreBaseCarInfo(player);
            Refuses(ErrorCode.MCVPreTaskCurStatusCanNotAction, RepairOperations.RepairPreBaseCar, player, request);
            RepairOperations.ChangePreBaseCarState(player, request);

            // An old save has nothing for the first room either, which is where she learns what a repair is.
            if (row.UnlockCond > 0)
            {
                // Any refusal will do here, whatever its code. The goods are stowed only
                // afterwards, so the repair that follows passes because of them.
                Assert.Throws<Refusal>(() => RepairOperations.RepairPreBaseCar(player, request));
                foreach (var cost in Goods.In(row.ItemCost))
                    player.Stow(cost);
            }

            Assert.False(player.Profile.IsCompletedMCVPreTask);
            RepairOperations.RepairPreBaseCar(player, request);
        }

        Assert.True(player.Profile.IsCompletedMCVPreTask);
        Assert.Equal(7, player.All<ProtoMCVRoom>().Count);
        // A newly opened base must not run dry soon: of everything the upkeep takes, more than
        // twenty times the amount is there, without any blueprint.
        Assert.True(
            BaseRules.Upkeep(player.Base(), player.All<ProtoMCVRoom>(), null)
                .All(cost => player.CountOf(cost.Key) > 20 * cost.Value));
    }

    /// <summary>
    /// Plays for the repair material with random drops and counts the wins it takes. The bounds 10
    /// and 15 are both allowed.
    /// </summary>
    [Fact]
    public void All_rooms_are_repaired_after_an_evening_of_stages_already_won()
    {
        var player = NewPlayer();
        var gantry = DatasManager.Get<OpenFunctionData>((int)ButtonOpenType.Base)!.Value;
        Progress.RecordWin(player, DatasManager.Get<StageData>(gantry)!, 7);
        var wins = 0;
        foreach (var row in DatasManager.Gets<MCVPreTaskData>())
        {
            // Each cost is paired with the stage at the same place in the row. The loop below ends
            // only if that stage really drops that item.
            foreach (var (cost, stage) in Goods.In(row.ItemCost).Zip(row.Stage))
            {
                for (; player.CountOf(cost.Id) < cost.Count; wins++)
                    Drops.Grant(player, Drops.OfStage(player, DatasManager.Get<StageData>(stage)!));
            }

            RepairOperations.ChangePreBaseCarState(player, new() { I32_1 = row.ID });
            RepairOperations.RepairPreBaseCar(player, new() { I32_1 = row.ID });
        }

        Assert.InRange(wins, 10, 15);
    }

    [Fact]
    public void The_errand_for_material_brings_what_is_still_missing_until_all_is_repaired()
    {
        var player = NewPlayer();
        // Single also demands that there is just one such stage in the tables.
        var errand = DatasManager.Gets<StageData>().Single(stage => stage.SceneType == SceneType.MobileBasePreMission);
        Assert.False(StageKind.Of(errand).IsOnOffer(player, errand));

        // The win that opens the house brings what its first room takes.
        var gantry = DatasManager.Get<StageData>(DatasManager.Get<OpenFunctionData>((int)ButtonOpenType.Base)!.Value)!;
        // With one 2014 already there, the stage brings only the other two pieces. The 2014 is
        // then paid away again, so that it does not count in what follows.
        player.Stow(new(2014, 1));
        Assert.Equal([new(2015, 1), new(2016, 1)], RepairPieces.In(player, gantry));
        player.Pay([new(2014, 1)]);
        Progress.RecordWin(player, gantry, 7);
        RepairOperations.GetPreBaseCarInfo(player);
        Assert.Equal($"{errand.ID}", player.Only<ProtoMCVPreTaskActivity>().StageIds);
        // One of each missing piece comes with a win. Once 99 of the first are stowed it is no
        // longer missing, and the stage stops listing it.
        var brought = RepairPieces.In(player, errand).ToList();
        Assert.Equal(7, brought.Count);
        Assert.All(brought, piece => Assert.Equal(1, piece.Count));

        player.Stow(new(brought[0].Id, 99));
        Assert.DoesNotContain(RepairPieces.In(player, errand), piece => piece.Id == brought[0].Id);
        player.Profile.IsCompletedMCVPreTask = true;
        Assert.False(StageKind.Of(errand).IsOnOffer(player, errand));
    }
}
