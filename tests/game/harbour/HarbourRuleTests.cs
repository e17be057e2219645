/*
 * Checks the rules by which the harbour reckons supplies, work, rest and orders, and what it tells
 * the player about them. The constructor replaces a few table rows with round numbers and fixes
 * the server clock; a test then adds rooms, pilots and stock through Room, Hold, Order and Learn,
 * and reads the answer from BaseCarManager, HarbourDoor or RoomHint. These read the shared
 * DataCenter.Data and the tables, so the state has to be set before the question is asked.
 * SupplyTip gives the sentence and whether work can be resumed, while HarbourDoor.IsLit tells
 * whether the player is called.
 */
using Tideward.Features.Harbour;

namespace Tideward.Tests.Harbour;

public sealed class HarbourRuleTests : GameTest
{
    private const int Water = 1022, Food = 1023;
    private const int Tank = 902, Bunks = 903, Shop = 904, Galley = 906;
    private const int Maker = 90, Sleeper = 91;

    /// <summary>
    /// Moments in the tests are minutes before or after this one, turned into server time by At.
    /// </summary>
    private static readonly DateTime Now = new(2030, 1, 7, 4, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// xUnit creates the class anew for each test and each row of a theory, so table rows that a
    /// test alters, such as 9021, are defined afresh before the next one.
    /// </summary>
    public HarbourRuleTests()
    {
        TestContent.LoadTables();
        Model.SetServerTime(new() { ServerTime = At(0) });
        Define(
            new MCVRoomData
            {
                ID = Tank,
                RoomType = EBaseCarRoomType.eRoomWater,
                RoomFunction = EBaseCarRoomClassify.eRoomResource,
            },
            new MCVRoomData { ID = Bunks, RoomType = EBaseCarRoomType.eRoomDorm },
            new MCVRoomData
            {
                ID = Shop,
                RoomType = EBaseCarRoomType.eRoomProdution,
                RoomFunction = EBaseCarRoomClassify.eRoomFactory,
            });
        // The ID of an upgrade row is the room's ID followed by its level, so 9021 is the tank at
        // level 1. It has no EnergyChange here; tests in which a shift must cost energy set it to
        // 4. Bunks give 5 energy every 10 minutes.
        Define(
            new MCVUpgradeData
            {
                ID = 9021,
                EffectCycle = 20,
                ProduceFunction = 9021,
                StoreLimit = [Water, 50],
                ProduceType = EBaseCarRoomClassify.eRoomResource,
                CostSource = new[,] { { Water, 4 } },
            },
            new MCVUpgradeData { ID = 9031, EffectCycle = 10, EnergyChange = 5, CostSource = new[,] { { Water, 4 }, { 1, 9 } } },
            new MCVUpgradeData { ID = 9041, OrderQueueSize = 5, ProduceType = EBaseCarRoomClassify.eRoomFactory });
        // A batch brings 12, and the tank stops at 60.
        Define(new MCVRoomFunctionData { ID = 9021, ProduceItemId = Water, ProduceItemNum = 12, ProduceLimit = 60 });
        // The base itself takes 12 of water an hour. With one tank at 4 that makes 16, and with
        // bunks as well 20, the numbers on which the hours below rest.
        Define(new MCVCenterData { ID = 1, WaterLimit = 200, CostSource = new[,] { { Water, 12 } } });
        Define(new GirlData { ID = Maker, EnergyLimit = 100 }, new GirlData { ID = Sleeper, EnergyLimit = 100 });
        // LeakSourceInfo has to exist, because tests set its flag for a dry base without creating
        // it.
        Model.MCVData = new() { CurLevel = 1, LeakSourceInfo = new() };
    }

    private static DataCenter_Data Model => DataCenter.Data;

    [Theory]
    [InlineData(0, "材料不夠。紅字的補齊了，再來升級。")]
    [InlineData(2, "母港等級不夠，要到 LV.2")]
    public void What_no_material_mends_is_named_first(int level, string objection)
    {
        // The harbour stands at level 1 and the food is missing in both rows. With level 0 that is
        // the sole objection. With level 2 both hold, and the harbour level is named, since
        // gathering material wouldn't help.
        Define(new MCVUnlockData { ID = 9, MCVLevel = level });
        var build = new Build([new(Food, 5)], UnlockId: 9, Minutes: 0, Start: null)
        {
            Caption = "",
            TooFewText = 10013258,
            HurryText = 0,
            Begin = ServerManager.GetMCVInfo,
            Hurry = ServerManager.GetMCVInfo,
            Complete = ServerManager.GetMCVInfo,
            Done = () => { },
        };
        Assert.Equal(objection, build.Objection);
    }

    /// <summary>Each batch costs 4. Two pilots make more than one, until one of them is too tired.</summary>
    [Theory]
    [InlineData("00:55:00", 60, 100)]
    [InlineData("00:55:00", 60, 8)]
    [InlineData("00:35:00", 50, 4)]
    [InlineData("00:15:00", 38, 3)]
    [InlineData("00:35:00", 54, 4, 4)]
    public void A_tank_says_when_it_is_full_or_its_staff_is_tired(string time, int stock, params int[] energy)
    {
        // The first pilot is Maker and any further one Sleeper. Both came at the moment to which
        // the clock is set.
        var room = Room(
            Tank, 18, EBaseCarRoomProduceStatus.eWork,
            [.. energy.Select((left, place) => (place == 0 ? Maker : Sleeper, left, 0.0))]);
        DatasManager.Get<MCVUpgradeData>(9021)!.EnergyChange = 4;
        // The batch under way began 5 minutes ago and ends in 15. Its energy is already paid, so a
        // pilot with 3 left still finishes it (24 + 14 = 38) but can't begin another, which costs
        // 4.
        room.ProduceSourceInfo = new()
        {
            CostEnergyFlag = true,
            CurEffectCycle = 20 * 60_000,
            AddPercent = 15,
            LastStartTimestamp = At(-5),
            haveProduced = { [Water] = 24 },
        };
        // The batch under way keeps its recorded bonus: 12 plus 15 percent is 13.8, rounded to 14.
        // Later ones follow the staff: one pilot adds 12, from 38 to 50, and two add 16, to 54.
        // With energy enough, the third batch ends after 55 minutes and is cut off at 60.
        Assert.Equal(14, BaseCarManager.PaceOf(room).Yield);
        var end = BaseCarManager.EndOfWork(room);
        Assert.Equal((time, stock, stock == 60), (Shown(end.Time), end.Stock, end.IsFull));

        // A halted batch keeps its progress. It ran from minute -5 to minute -2, so 17 of its 20
        // minutes remain, however long the halt lasts.
        room.ProduceStatus = (int)EBaseCarRoomProduceStatus.eStop;
        room.ProduceSourceInfo.LastStopTimestamp = At(-2);
        Assert.Equal("00:17:00", Shown(BaseCarManager.TimeLeft(room)!.Value));
        Assert.Equal("24 桶淡水", BaseCarManager.DescriptionOf(room).Text);
    }

    [Fact]
    public void Upkeep_and_storage_follow_rooms_and_blueprints()
    {
        Room(Tank, 18);
        Room(Bunks, 6);
        // Effect 112 takes 10 percent off the upkeep: 12 + 4 + 4 = 20 becomes 18, and 90 of water
        // lasts 5 hours. Effect 103 adds a plain 30 to the storage: 200 from the harbour and 50
        // from the tank make 280.
        Learn(effect: 112, amount: 10);
        Learn(effect: 103, amount: 30);
        Hold(Water, 90);
        Assert.Equal(18, BaseCarManager.GetAssetCost()[Water]);
        Assert.Equal(("船上淡水還能撐 5 小時", false), BaseCarManager.SupplyTip());
        Assert.Equal(280, BaseCarManager.GetWaterLimitCount());

        // A dry base can resume once the stock covers a whole hour again. 90 is enough for 18, and
        // 17 is one short.
        Model.MCVData!.LeakSourceInfo!.IsLeakSourceStatus = true;
        Assert.True(BaseCarManager.SupplyTip().CanRecover);
        Hold(Water, 17);
        Assert.False(BaseCarManager.SupplyTip().CanRecover);
    }

    [Fact]
    public void Nothing_needs_collecting_for_which_the_stores_have_no_place()
    {
        Room(Tank, 18).ProduceSourceInfo = new() { haveProduced = { [Water] = 30 } };
        Room(Shop, 20).ProduceOrderInfo = new() { OrderList = [Order(OrderStatus.Done), Order(OrderStatus.Done)] };
        // The stores hold 200 + 50 = 250. With a single place left, the tank's 30 are still worth
        // a visit. With none, the tank drops out, while the workshop stays, because its finished
        // orders don't go by the water limit.
        Hold(Water, 249);
        Assert.Equal([18, 20], BaseCarManager.GetOrderWithSourceRoom());
        Hold(Water, 250);
        Assert.Equal([20], BaseCarManager.GetOrderWithSourceRoom());
    }

    /// <summary>The fourth and the sixth level ask for a workshop of the second and the third.</summary>
    [Theory]
    [InlineData(1, 1, 0, 4, 6)]
    [InlineData(4, 3, 0, 6)]
    [InlineData(6, 3, 0)]
    [InlineData(1, 1, 1)]
    [InlineData(1, 3, 2, 6)]
    public void Whoever_rebuilds_a_room_hears_for_which_levels_she_will_miss_it(
        int harbour, int level, int other, params int[] levels)
    {
        // This room isn't defined in the constructor, so its demands come from the loaded tables.
        const int Workshop = 1007;
        Model.MCVData!.CurLevel = harbour;
        var room = Room(Workshop, 20);
        room.RoomLevel = level;
        // Another workshop can stand in for the one that is lost. At level 1 it equals a room of
        // level 1, so nothing is missed. At level 2 it serves the fourth harbour level but not the
        // sixth. Levels that the harbour has reached don't count.
        if (other > 0)
            Room(Workshop, 21).RoomLevel = other;
        Assert.Equal(levels, BaseCarManager.LevelsThatNeed(room));
    }

    [Fact]
    public void A_full_tank_calls_the_player_only_while_her_stores_take_something()
    {
        Model.User = new() { IsCompletedMCVPreTask = true };
        // 60 is the tank's limit, so it is full. Whether the door is lit then depends on the one
        // place that is left in the stores at 249 and gone at 250.
        Room(Tank, 18).ProduceSourceInfo = new() { haveProduced = { [Water] = 60 } };
        Hold(Water, 249);
        Assert.True(new HarbourDoor().IsLit);
        Hold(Water, 250);
        Assert.False(new HarbourDoor().IsLit);
    }

    [Fact]
    public void A_tank_whose_whole_staff_is_tired_calls_the_player_while_somebody_else_could_work()
    {
        const int effort = 4;
        Model.User = new() { IsCompletedMCVPreTask = true };
        DatasManager.Get<MCVUpgradeData>(9021)!.EnergyChange = effort;
        // One below the effort makes the whole staff too tired for another batch, while the free
        // pilot has just enough for one.
        var tank = Room(Tank, 18, EBaseCarRoomProduceStatus.eWork, (Maker, effort - 1, 0));
        var making = tank.ProduceSourceInfo = new();
        Hold(Water, 240);
        Model.WidgetGroup["free"] = new() { GirlId = Sleeper };
        var free = Model.Girls[Sleeper] = new() { Id = Sleeper, Energy = effort };
        Assert.Equal((true, "值班的都累了，請換人"), (new HarbourDoor().IsLit, BaseCarManager.SupplyTip().Text));

        // In the last hour she collects first, if there is anything, and changes them afterwards.
        Hold(Water, BaseCarManager.GetAssetCost()[Water]);
        Assert.Equal("值班的都累了，請換人", BaseCarManager.SupplyTip().Text);
        making.haveProduced[Water] = 12;
        Assert.Equal("船上淡水剩最後 1 小時，請先收貨", BaseCarManager.SupplyTip().Text);
        // Both needs exist now. RoomThatNeedsAShift still names the room, but Need puts collecting
        // before it.
        Assert.NotNull(BaseCarManager.RoomThatNeedsAShift);
        Assert.Equal((true, SupplyWay.Collect), (new HarbourDoor().IsLit, BaseCarManager.Need().Way));
        Hold(Water, 240);

        // In a full tank she could do nothing either.
        tank.ProduceStatus = (int)EBaseCarRoomProduceStatus.eFree;
        Assert.Null(BaseCarManager.RoomThatNeedsAShift);
        tank.ProduceStatus = (int)EBaseCarRoomProduceStatus.eStop;
        // At 3 energy the free pilot can't begin a batch either, so there is nobody to change to
        // and the door stays dark.
        free.Energy--;
        Assert.False(new HarbourDoor().IsLit);
        // With 4 energy the pilot in the tank can work again, and no change is needed although
        // somebody else is free.
        Model.Girls[Maker].Energy = free.Energy = effort;
        Assert.False(new HarbourDoor().IsLit);
    }

    [Fact]
    public void The_strip_sends_as_many_to_a_room_as_work_there_now_and_the_most_rested()
    {
        DatasManager.Get<MCVUpgradeData>(9021)!.EnergyChange = 4;
        // Two tired pilots work here, so two are proposed, in order of energy: 80 and 70, leaving
        // out the 50. After Clear the room has nobody and is still offered one.
        var tank = Room(Tank, 18, EBaseCarRoomProduceStatus.eWork, (Maker, 0, 0), (Sleeper, 0, 0));
        foreach (var (pilot, energy) in new[] { (92, 50), (93, 80), (94, 70) })
        {
            Define(new GirlData { ID = pilot, EnergyLimit = 100 });
            Model.WidgetGroup[$"{pilot}"] = new() { GirlId = pilot };
            Model.Girls[pilot] = new() { Id = pilot, Energy = energy };
        }

        Assert.Equal([93, 94], BaseCarManager.NextShift(tank).Select(pilot => pilot.Id));
        tank.DispatchedGirls.Clear();
        Assert.Equal([93], BaseCarManager.NextShift(tank).Select(pilot => pilot.Id));
    }

    /// <summary>Who has slept for a moment would soon be as tired again. One bed is hers, and perhaps one is free.</summary>
    [Theory]
    [InlineData(50, 1, "值班的都累了，請換人")]
    [InlineData(49, 2, "值班的都累了，請讓人去睡")]
    [InlineData(49, 1, "值班的都累了，床也沒有空的")]
    [InlineData(49, 1, "值班的都累了，能換班的在小隊裡", true)]
    public void While_nobody_is_rested_the_tired_are_sent_to_bed_or_she_hears_why_not(
        int energy, int beds, string text, bool isFighterFresh = false)
    {
        const int fighter = 92;
        // The fighter belongs to a team and so can't take the shift. With 4 energy she is at least
        // named as the one who could; with 3 she is as tired as the others.
        Model.WidgetGroup["team"] = new() { GirlId = fighter, BattleGroupId = 1 };
        Model.Girls[fighter] = new() { Id = fighter, Energy = isFighterFresh ? 4 : 3 };
        Model.User = new() { IsCompletedMCVPreTask = true };
        Room(Tank, 18, EBaseCarRoomProduceStatus.eStop, (Maker, 0, 0)).ProduceSourceInfo = new();
        DatasManager.Get<MCVUpgradeData>(9021)!.EnergyChange = 4;
        // The sleeper may be woken for work from 50 energy, half of her limit of 100. At 49 she
        // stays in bed and fills one place of GirlNumLimit, so with 2 beds the tired pilot can lie
        // down and with 1 she can't.
        Room(Bunks, 6, EBaseCarRoomProduceStatus.eWork, (Sleeper, energy, 0));
        DatasManager.Get<MCVUpgradeData>(9031)!.GirlNumLimit = beds;
        Hold(Water, 240);
        // The door is lit in the two cases in which the player can act, by changing the shift or
        // by sending somebody to bed. In the others she gets the explanation alone.
        Assert.Equal((beds > 1 || energy == 50, text), (new HarbourDoor().IsLit, BaseCarManager.SupplyTip().Text));
    }

    /// <summary>An hour takes 16 of water, and 12 wait to be collected at last.</summary>
    [Theory]
    [InlineData(100, false, 0, true, "")]
    [InlineData(0, true, 0, true, "")]
    [InlineData(100, false, 12, false, "船上淡水還能撐 6 小時")]
    [InlineData(0, true, 12, true, "補給用完，艙室停工了。請先收貨")]
    [InlineData(16, true, 0, true, "貨補上了，可以復工")]
    public void A_tank_without_people_calls_the_player_before_the_water_is_gone(
        int water, bool isDry, int stored, bool isLit, string text)
    {
        Model.User = new() { IsCompletedMCVPreTask = true };
        DatasManager.Get<MCVRoomData>(Tank)!.RoomName = "水箱";
        // No staff is passed, so the tank is empty of people and stands still. It calls for
        // somebody once nothing lies in it. With 12 inside and 100 of water, 100 / 16 gives 6 full
        // hours and the door stays dark.
        var room = Room(Tank, 18, EBaseCarRoomProduceStatus.eStop);
        room.ProduceSourceInfo = new() { haveProduced = { [Water] = stored } };
        Hold(Water, water);
        // The dry flag is set by hand and doesn't follow from the stock. That allows the row in
        // which 16 have arrived, one full hour, but work hasn't been resumed yet.
        Model.MCVData!.LeakSourceInfo!.IsLeakSourceStatus = isDry;
        Model.WidgetGroup["free"] = new() { GirlId = Sleeper };
        Model.Girls[Sleeper] = new() { Id = Sleeper, Energy = 100 };
        Assert.Equal(
            (isLit, text == "" ? "水箱沒有人值班，請派人去" : text), (new HarbourDoor().IsLit, BaseCarManager.SupplyTip().Text));
    }

    /// <summary>An hour takes 16 of water. Whoever has collected everything can only wait for more.</summary>
    [Theory]
    [InlineData(32, 12, "船上淡水剩 2 小時，該收貨了")]
    [InlineData(32, 0, "船上淡水還能撐 2 小時")]
    [InlineData(16, 0, "船上淡水還能撐 1 小時")]
    [InlineData(15, 0, "船上淡水撐不到 1 小時")]
    public void Nobody_is_told_to_collect_what_is_still_being_made(int water, int stored, string text)
    {
        Room(Tank, 18, EBaseCarRoomProduceStatus.eWork, (Maker, 100, 0)).ProduceSourceInfo = new() { haveProduced = { [Water] = stored } };
        // Hours are rounded down: 32 / 16 gives 2, and 15 gives less than 1. At 2 hours the advice
        // to collect appears if the tank holds something; with nothing in it the player hears how
        // long the water lasts.
        Hold(Water, water);
        Assert.Equal(text, BaseCarManager.SupplyTip().Text);
    }

    [Fact]
    public void Nobody_is_sent_to_make_what_another_tank_already_holds()
    {
        Room(Tank, 18, EBaseCarRoomProduceStatus.eStop, (Maker, 0, 0)).ProduceSourceInfo = new() { haveProduced = { [Water] = 24 } };
        // The second tank is empty and has no staff, and a rested pilot is free, so it would ask
        // for her if the first didn't hold 24.
        Room(Tank, 19, EBaseCarRoomProduceStatus.eStop).ProduceSourceInfo = new();
        Model.WidgetGroup["free"] = new() { GirlId = Sleeper };
        Model.Girls[Sleeper] = new() { Id = Sleeper, Energy = 100 };
        Model.MCVData!.LeakSourceInfo!.IsLeakSourceStatus = true;
        Assert.Null(BaseCarManager.RoomThatNeedsHands);
        Assert.Equal("補給用完，艙室停工了。請先收貨", BaseCarManager.SupplyTip().Text);
    }

    /// <summary>Else the strip would soon ask for somebody in the room that she has left.</summary>
    [Theory]
    [InlineData(Tank, Shop, 96, 40, true)]
    [InlineData(Bunks, Galley, 0, 3, false)]
    public void Whoever_is_needed_elsewhere_is_offered_last(int kind, int other, int energyThere, int energyHere, bool descending)
    {
        Define(new MCVRoomData { ID = Galley });
        // By energy alone the sleeper would come first in both rows, with 96 where the most rested
        // lead and with 0 where the most tired do. Working in another room outweighs that and puts
        // her last.
        Room(other, 5, EBaseCarRoomProduceStatus.eWork, (Sleeper, energyThere, 0));
        Model.Girls[Maker] = new() { Id = Maker, Energy = energyHere };
        var offered = BaseCarManager.SortForRoom(
            Model.Girls.Values, DatasManager.Get<MCVRoomData>(kind)!, [], kind: 0, descending);
        Assert.Equal([Maker, Sleeper], offered.Select(pilot => pilot.Id));
    }

    /// <summary>A worn-out workshop or garden is no reason for silence about the water, which lasts for six hours.</summary>
    [Theory]
    [InlineData(Tank, Water, "值班的都累了，床也沒有空的")]
    [InlineData(Tank, Food, "船上淡水還能撐 6 小時")]
    [InlineData(Shop, 0, "船上淡水還能撐 6 小時")]
    public void Who_can_do_nothing_hears_first_what_her_supplies_depend_on(int kind, int supply, string text)
    {
        // The harbour's upkeep asks for water and not for food. The same tank is therefore urgent
        // when it makes water and can be passed over when it makes food.
        DatasManager.Get<MCVRoomFunctionData>(9021)!.ProduceItemId = supply;
        var room = Room(kind, 18, EBaseCarRoomProduceStatus.eStop, (Maker, 0, 0));
        room.ProduceSourceInfo = kind == Tank ? new() : null;
        room.ProduceOrderInfo = kind == Shop ? new() { OrderList = [Order(OrderStatus.Waiting)] } : null;
        DatasManager.Get<MCVUpgradeData>(9021)!.EnergyChange = 4;
        // The hourly cost depends on which room was built, so the stock is reckoned from it to
        // last six hours in each row. There are no bunks, which is why no bed is free.
        Hold(Water, 6 * BaseCarManager.GetAssetCost()[Water]);
        Assert.Equal((text, false), BaseCarManager.SupplyTip());
    }

    /// <summary>An hour takes 16. While the base saves power, its tanks stand still too. Its door calls her to what she can do.</summary>
    [Theory]
    [InlineData(true, 0, 0, "補給用完，省電中沒人補貨。先開燈")]
    [InlineData(true, 0, 12, "補給用完，省電中沒人補貨。先開燈")]
    [InlineData(true, 0, 16, "補給用完，艙室停工了。請先收貨")]
    [InlineData(true, 16, 0, "貨補上了，省電中沒人上工。先開燈")]
    [InlineData(false, 0, 12, "補給用完，艙室停工了。請先收貨")]
    public void Who_saves_power_in_a_dry_base_is_told_to_stop_that_first(bool isSaving, int water, int stored, string text)
    {
        // Collecting comes first if what lies in the tank covers an hour: 16 does, 12 doesn't.
        // Otherwise the power saving has to end, because nothing would be made meanwhile. Without
        // power saving, 12 are enough for the advice to collect.
        Hold(Water, water);
        Room(Tank, 18, EBaseCarRoomProduceStatus.eStop, (Maker, 100, 0)).ProduceSourceInfo = new() { haveProduced = { [Water] = stored } };
        Model.MCVData!.LeakSourceInfo!.IsLeakSourceStatus = true;
        Model.MCVData.LowCostInfo = new() { IsLowCostStatus = isSaving };
        Model.User = new() { IsCompletedMCVPreTask = true };
        // Work can't be resumed while power is saved, not even with 16 in stock, so the second
        // value is false in that row too.
        Assert.Equal((text, false), BaseCarManager.SupplyTip());
        Assert.True(new HarbourDoor().IsLit);
    }

    /// <summary>
    /// The only one who is free has filled the tank, and is tired. An hour takes 16 of water. While she fills it, the player can only wait.
    /// </summary>
    [Theory]
    [InlineData(16, EBaseCarRoomProduceStatus.eStop, "菜園沒有人值班，請派人去")]
    [InlineData(0, EBaseCarRoomProduceStatus.eWork, "補給用完，貨還在做。等一下再來收")]
    public void Who_stands_idle_in_a_dry_base_is_sent_where_something_is_missing(
        int water, EBaseCarRoomProduceStatus status, string text)
    {
        const int garden = 905;
        Define(new MCVRoomData { ID = garden, RoomName = "菜園", RoomFunction = EBaseCarRoomClassify.eRoomResource });
        Define(new MCVUpgradeData { ID = 9051, ProduceFunction = 9051, EnergyChange = 4 });
        // The base now needs food as well, and none is in stock. With 16 of water an hour is
        // covered, so the garden is what is missing.
        DatasManager.Get<MCVCenterData>(1)!.CostSource = new[,] { { Water, 12 }, { Food, 12 } };
        Define(new MCVRoomFunctionData { ID = 9051, ProduceItemId = Food, ProduceItemNum = 12, ProduceLimit = 60 });
        Room(Tank, 18, status, (Maker, 0, 0)).ProduceSourceInfo = new();
        Room(garden, 4, EBaseCarRoomProduceStatus.eStop).ProduceSourceInfo = new();
        // The same pilot is posted in the tank and listed with a mecha. She may be sent away while
        // the tank stands still, but not while it works, since without her no water would come.
        Model.WidgetGroup["idle"] = new() { GirlId = Maker };
        Model.MCVData!.LeakSourceInfo!.IsLeakSourceStatus = true;
        Hold(Water, water);
        Model.User = new() { IsCompletedMCVPreTask = true };
        Assert.Equal((text, false), BaseCarManager.SupplyTip());
        // The row without water has the tank at work. There is nothing to do but wait, so the door
        // stays dark.
        Assert.Equal(water > 0, new HarbourDoor().IsLit);
    }

    /// <summary>Nothing but her own tanks brings water, and a team doesn't fill them.</summary>
    [Fact]
    public void Whose_whole_crew_fights_hears_that_a_dry_base_needs_some_of_it()
    {
        Room(Tank, 18, EBaseCarRoomProduceStatus.eStop).ProduceSourceInfo = new();
        Model.MCVData!.LeakSourceInfo!.IsLeakSourceStatus = true;
        Model.Girls[Maker] = new() { Id = Maker };
        var mecha = Model.WidgetGroup["team"] = new() { GirlId = Maker, BattleGroupId = 1 };
        Assert.Equal("補給用完，能補貨的人都在小隊裡", BaseCarManager.SupplyTip().Text);

        // All that she has made in the workshop lies there, and she beside it.
        mecha.BattleGroupId = 0;
        // This enters her anew with 0 energy and a post in the workshop. That doesn't hinder her,
        // because a batch in the tank costs nothing in this test. A finished order doesn't tie her
        // to the workshop.
        Room(Shop, 20, EBaseCarRoomProduceStatus.eWork, (Maker, 0, 0)).ProduceOrderInfo = new() { OrderList = [Order(OrderStatus.Done)] };
        Assert.NotNull(BaseCarManager.RoomThatNeedsHands);
    }

    /// <summary>She waits for an order, or sleeps where even a dry base lets her. The tank is being raised, and works meanwhile.</summary>
    [Theory]
    [InlineData(Shop, EBaseCarRoomProduceStatus.eFree, 100, false)]
    [InlineData(Shop, EBaseCarRoomProduceStatus.eFree, 0, true)]
    [InlineData(Bunks, EBaseCarRoomProduceStatus.eWork, 0, true)]
    public void Whoever_has_no_work_in_her_room_is_sent_to_an_empty_tank(
        int kind, EBaseCarRoomProduceStatus status, int energy, bool isDry)
    {
        DatasManager.Get<MCVRoomData>(Tank)!.RoomName = "水箱";
        DatasManager.Get<MCVUpgradeData>(9021)!.EnergyChange = 4;
        // The tank has neither staff nor stock. Its LevelUP status must not hide it from the
        // search for rooms that need hands.
        var tank = Room(Tank, 18, EBaseCarRoomProduceStatus.eStop);
        (tank.ProduceSourceInfo, tank.CurStatus) = (new(), (int)MCVBaseStatus.LevelUP);
        // The workshop gets an empty order list, so nothing keeps her there. A batch costs 4, yet
        // with 0 energy she is still the answer in the dry rows.
        Room(kind, 20, status, (Maker, energy, 0)).ProduceOrderInfo = kind == Shop ? new() : null;
        Model.WidgetGroup["idle"] = new() { GirlId = Maker };
        Model.MCVData!.LeakSourceInfo!.IsLeakSourceStatus = isDry;
        Assert.Equal("水箱沒有人值班，請派人去", BaseCarManager.SupplyTip().Text);
    }

    /// <summary>Planing a board takes 2.</summary>
    [Fact]
    public void An_order_that_nobody_has_the_energy_to_begin_calls_the_player_too()
    {
        const int effort = 2;
        Model.User = new() { IsCompletedMCVPreTask = true };
        var room = Room(Shop, 20, EBaseCarRoomProduceStatus.eStop, (Maker, effort - 1, 0));
        Model.WidgetGroup["free"] = new() { GirlId = Sleeper };
        Model.Girls[Sleeper] = new() { Id = Sleeper, Energy = effort };
        // The energy is due when an order begins. A waiting one is stuck with a pilot who has 1
        // left, and the free pilot with 2 could begin it. A running one is paid for and calls
        // nobody.
        foreach (var (status, isLit) in new[] { (OrderStatus.Waiting, true), (OrderStatus.Running, false) })
        {
            room.ProduceOrderInfo = new() { OrderList = [Order(status)] };
            Assert.Equal(isLit, new HarbourDoor().IsLit);
        }
    }

    /// <summary>But in the hammocks, where the work goes on.</summary>
    [Fact]
    public void In_a_base_without_supplies_nobody_sleeps()
    {
        var room = Room(Bunks, 6, EBaseCarRoomProduceStatus.eStop, (Sleeper, 0, -300));
        Model.MCVData!.LeakSourceInfo!.LastCostSourceTimestamp = At(-240);
        // From 0 to 100 energy takes 200 minutes, and she lay down 300 ago. RestOf must be able to
        // fall below zero, or the difference after the base runs dry would come out as 140 and not
        // 240.
        var asleep = BaseCarManager.RestOf(Model.Girls[Sleeper], room);
        Model.MCVData.LeakSourceInfo.IsLeakSourceStatus = true;
        Assert.Equal(240, (BaseCarManager.RestOf(Model.Girls[Sleeper], room) - asleep).TotalMinutes, 1.0);
        // A room that still works lets her rest although the base is dry, so the time since the
        // supplies ended counts again.
        room.ProduceStatus = (int)EBaseCarRoomProduceStatus.eWork;
        Assert.Equal(asleep.TotalMinutes, BaseCarManager.RestOf(Model.Girls[Sleeper], room).TotalMinutes, 1.0);
    }

    /// <summary>One of five, all five, and one behind which another waits, in the workshop and at the radio.</summary>
    [Theory]
    [InlineData(EBaseCarRoomType.eRoomProdution)]
    [InlineData(EBaseCarRoomType.eRoomInfo)]
    public void Whatever_is_done_calls_the_player(EBaseCarRoomType kind)
    {
        Model.User = new() { IsCompletedMCVPreTask = true };
        DatasManager.Get<MCVRoomData>(Shop)!.RoomType = kind;
        var (done, waits) = (Order(OrderStatus.Done), Order(OrderStatus.Waiting));
        // The last belt has the finished order behind a waiting one, so looking at the front of
        // the list wouldn't find it.
        List<ProtoMCVRoomOrder>[] belts = [[done], [done, done, done, done, done], [waits, done]];
        var room = Room(Shop, 20, EBaseCarRoomProduceStatus.eWork);
        room.ProduceOrderInfo = new() { OrderList = [waits] };
        // A waiting order by itself must leave the door dark. Otherwise the belts below would
        // prove nothing about finished ones.
        Assert.False(new HarbourDoor().IsLit);
        foreach (var belt in belts)
        {
            room.ProduceOrderInfo.OrderList = belt;
            Assert.True(new HarbourDoor().IsLit, $"{belt.Count} on the belt");
        }
    }

    [Fact]
    public void What_came_of_an_answer_waits_wherever_the_pilot_is_but_new_wishes_need_a_room()
    {
        var result = new ProtoGirlBubble
        {
            Id = Maker,
            Status = BubbleProcessStatus.Selected,
            BubbleInfo = new() { CanRecieveTS = At(-1) },
        };
        Model.MCVProtoGirlBubbleDic[Maker] = result;
        Model.MCVProtoGirlBubbleDic[Sleeper] = new() { Id = Sleeper, Status = BubbleProcessStatus.Bubble };
        foreach (var pilot in (int[])[Maker, Sleeper])
            Model.Girls[pilot] = new() { Id = pilot };
        Assert.Equal([Maker], BaseCarManager.GetGirlsWhoWait());
        // A position is enough for the new wish to count; no room is built at 6. Order is used
        // below because the sequence of the result isn't part of the rule.
        Model.Girls[Sleeper].RoomPos = 6;
        Assert.Equal([Maker, Sleeper], BaseCarManager.GetGirlsWhoWait().Order());
    }

    /// <summary>
    /// Each begun step of 20 minutes costs 10, and a new step begins at the full 20. So 59 minutes
    /// are in the third step and cost 30, 60 are in the fourth and cost 40, and 0 still cost 10.
    /// </summary>
    [Theory]
    [InlineData(0, 10)]
    [InlineData(19, 10)]
    [InlineData(59, 30)]
    [InlineData(60, 40)]
    [InlineData(1980, 1000)]
    public void Not_waiting_has_its_price(int minutes, int diamonds) =>
        Assert.Equal(diamonds, BaseCarManager.GetDiamondCountByTime(minutes));

    [Fact]
    public void The_last_one_to_wake_decides_how_long_a_room_sleeps()
    {
        // The sleeper lacks 70 energy, which takes 14 cycles of 10 minutes, and 4 minutes have
        // passed: 136 are left. The whole is the way from 0 to 100, 200 minutes. The other pilot
        // is at her limit and no longer counts as resting.
        var room = Room(Bunks, 6, EBaseCarRoomProduceStatus.eWork, (Sleeper, 30, -4), (Maker, 100, -60));
        var (left, whole) = BaseCarManager.GetRestRoomMaxTicks(room);
        Assert.Equal((136, 200), (left.TotalMinutes, whole.TotalMinutes));
        Assert.Equal("1 人還在休息", BaseCarManager.DescriptionOf(room).Text);
        Assert.Equal("休息中", BaseCarManager.StateOf(room).Text);
        room.ProduceStatus = (int)EBaseCarRoomProduceStatus.eStop;
        Assert.Equal("休息中斷", BaseCarManager.StateOf(room).Text);
    }

    [Fact]
    public void Each_order_on_the_belt_takes_its_own_time_also_while_none_has_begun()
    {
        const int anHour = 105, halfAnHour = 104;
        var room = Room(Shop, 20, EBaseCarRoomProduceStatus.eWork, (Maker, 50, 0));
        // This order carries no duration of its own, so its hour is looked up by OrderID. The
        // running one brings its 30 minutes along, which makes 90 together. The finished one adds
        // nothing.
        var waiting = new ProtoMCVRoomOrder { OrderID = anHour };
        room.ProduceOrderInfo = new() { OrderList = [Order(OrderStatus.Done), Order(OrderStatus.Running), waiting] };
        Assert.Equal("01:30:00", Shown(BaseCarManager.TimeLeft(room)!.Value));
        Assert.Equal((1, 2), (BaseCarManager.GetOrderOverCount(room), BaseCarManager.GetOrderNotOverCount(room)));
        // One finished order doesn't make the room due while two others are open.
        Assert.False(BaseCarManager.IsDue(room));

        room.ProduceStatus = (int)EBaseCarRoomProduceStatus.eStop;
        room.ProduceOrderInfo.OrderList = [new() { OrderID = halfAnHour }, waiting];
        Assert.Equal("01:30:00", Shown(BaseCarManager.TimeLeft(room)!.Value));
        Assert.Equal(0, BaseCarManager.ShareDone(room));
    }

    /// <summary>How the work goes, how many orders of two are done, and whether somebody is there.</summary>
    [Theory]
    [InlineData(EBaseCarRoomProduceStatus.eWork, 0, true, "趕工中")]
    [InlineData(EBaseCarRoomProduceStatus.eWork, 2, true, "都做好了")]
    [InlineData(EBaseCarRoomProduceStatus.eStop, 0, true, "缺補給")]
    [InlineData(EBaseCarRoomProduceStatus.eStop, 1, false, "沒人值班")]
    [InlineData(EBaseCarRoomProduceStatus.eStop, 2, false, "都做好了")]
    [InlineData(EBaseCarRoomProduceStatus.eFree, 1, true, "待命")]
    public void A_workshop_says_how_it_goes(EBaseCarRoomProduceStatus status, int done, bool isStaffed, string text)
    {
        // Finished work is reported first, even if the room has stopped and nobody is there. After
        // that a halt is explained by the missing staff, or by missing supplies if somebody is
        // present.
        var room = isStaffed ? Room(Shop, 20, status, (Maker, 50, 0)) : Room(Shop, 20, status);
        room.ProduceOrderInfo = new()
        {
            OrderList = [.. Enumerable.Range(0, 2).Select(order => Order(order < done ? OrderStatus.Done : OrderStatus.Running))],
        };
        Assert.Equal(text, BaseCarManager.StateOf(room).Text);
    }

    [Fact]
    public void A_room_that_stands_still_says_why()
    {
        var room = Room(Tank, 18, EBaseCarRoomProduceStatus.eStop, (Maker, 0, 0));
        room.ProduceSourceInfo = new();
        DatasManager.Get<MCVUpgradeData>(9021)!.EnergyChange = 4;
        // The causes have an order. A tired staff is named before missing supplies, and power
        // saving, switched on last, replaces both and takes the hint away.
        Assert.Equal(("都累了", HintState.PilotsTired), (BaseCarManager.StateOf(room).Text, RoomHint.StateOf(room)));
        Model.Girls[Maker].Energy = 4;
        Assert.Equal(("缺補給", HintState.Stalled), (BaseCarManager.StateOf(room).Text, RoomHint.StateOf(room)));
        Model.MCVData!.LowCostInfo = new() { IsLowCostStatus = true };
        Assert.Equal(("省電中", HintState.None), (BaseCarManager.StateOf(room).Text, RoomHint.StateOf(room)));
    }

    [Fact]
    public void A_countdown_keeps_its_end_and_tells_every_step()
    {
        var node = new Node("time");
        node.Add<Label>();
        var label = node.Add<BaseCarTimeCount>();
        var (steps, ends) = (0, 0);
        label.StartCountDown(TimeSpan.FromSeconds(3), () => ends++, () => steps++);
        Assert.Equal("00:00:03", label.timeText.Text);
        // A step is told for each second that has gone by, so 2.1 seconds give two steps. The last
        // one comes together with the end.
        Seconds(2.1f);
        Assert.Equal(("00:00:01", 2, 0), (label.timeText.Text, steps, ends));
        Seconds(1);
        Assert.Equal((3, 1), (steps, ends));

        // Whoever hears of the end must find no time left.
        label.StartCountDown(TimeSpan.FromMilliseconds(0.5));
        Assert.Equal(1, ends);
        Frames(1);
        Assert.Equal(2, ends);

        label.StartCountDown(TimeSpan.FromHours(26));
        Assert.Equal("1 天 02:00:00", label.timeText.Text);
        // The end is kept as a moment on the server clock. Moving that clock 25 hours on leaves
        // about one of the 26, and the open last digit allows for the seconds the test has used.
        Model.SetServerTime(new() { ServerTime = At(25 * 60) });
        Seconds(0.5f);
        Assert.StartsWith("01:00:0", label.timeText.Text);
        // A static text ends the countdown. Neither the text nor the number of steps may change
        // afterwards.
        label.SetStaticText("–");
        var before = steps;
        Seconds(1.5f);
        Assert.Equal(("–", before), (label.timeText.Text, steps));
    }

    /// <summary>
    /// Milliseconds since the Unix epoch, as the server sends them. Negative minutes lie in the
    /// past.
    /// </summary>
    private static long At(double minutes) => (long)(Now.AddMinutes(minutes) - DateTime.UnixEpoch).TotalMilliseconds;

    /// <summary>The clock goes on while the test runs.</summary>
    private static string Shown(TimeSpan time) =>
        BaseCarManager.GetTimeStringByTimeSpan(TimeSpan.FromMinutes(Math.Round(time.TotalMinutes)));

    /// <summary>
    /// An order of 30 minutes whose clock starts at the test's moment, so a running one has its
    /// full time before it.
    /// </summary>
    private static ProtoMCVRoomOrder Order(OrderStatus status) =>
        new() { OrderID = 101, OrderStatus = (int)status, OrderCompleteCycle = 30 * 60_000, StartCountDownTS = At(0) };

    /// <summary>
    /// Sets the stock and doesn't add to it, so a test can call it again for the next case.
    /// </summary>
    private static void Hold(int item, int count) => Model.Items[item] = new() { Id = item, Num = count };

    /// <summary>
    /// One number serves as effect, technology and level row, which links the three without further
    /// tables. The rows have to be defined before the technology is entered as learned at level 1.
    /// </summary>
    private static void Learn(int effect, int amount)
    {
        Define(new MCVGirlSkillEffectData { ID = effect, EffectType = effect, Param1 = amount });
        Define(new MCVTechTreeLevelData { ID = effect, TechId = effect, TechLevel = 1, Effect = effect });
        DatasManager.BeforeLoadStaticData();
        (Model.protoTechTree ??= new()).TechDic[effect] = 1;
    }

    /// <summary>
    /// Enters the room under its position, replacing one that stood there, and returns the same
    /// object, so that later changes to it reach the model. Since is in minutes from the test's
    /// moment. Each pilot is entered anew with her energy and position, which overwrites an earlier
    /// entry for her.
    /// </summary>
    private static ProtoMCVRoom Room(
        int kind, int pos, EBaseCarRoomProduceStatus status = default, params (int Pilot, int Energy, double Since)[] staff)
    {
        var room = new ProtoMCVRoom { RoomID = kind, RoomLevel = 1, RoomPos = pos, ProduceStatus = (int)status };
        foreach (var (pilot, energy, since) in staff)
        {
            Model.Girls[pilot] = new() { Id = pilot, Energy = energy, RoomPos = pos };
            room.DispatchedGirls[pilot] = new() { EnterTimestamp = At(since) };
        }

        return Model.MCVRoomsDic[pos] = room;
    }
}
