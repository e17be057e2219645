/*
 * Checks the sorting and filtering of pilots and equipment in the garage lists. The constructor
 * loads the tables and has Join put four pilots with their mechas into the shared model; their
 * levels, powers and weapons are chosen so that each order gives a different sequence. Listed then
 * asks DataTools for the pilots in one order and returns their IDs, while Piece adds equipment to
 * the same model.
 */
namespace Tideward.Tests;

public sealed class ListOrderTests : GameTest
{
    private const int Mio = 12, Sable = 13, Ruby = 14, Wren = 15;
    /// <summary>
    /// These numbers are positions in the pilots' list of orders. The five properties take 6 to 10,
    /// so 11 is the first that has no order.
    /// </summary>
    private const int Power = 0, Level = 1, Skills = 5, FirstProperty = 6;

    public ListOrderTests()
    {
        TestContent.LoadTables();
        Join(Mio, level: 5, mechaPower: 900, weapon: 30011);
        Join(Sable, level: 7, mechaPower: 100, weapon: 30011);
        // Ruby shares level 5 with Mio, so power must decide between them, and she alone carries
        // no weapon.
        Join(Ruby, level: 5, mechaPower: 300, weapon: 0);
        Join(Wren, level: 1, mechaPower: 500, weapon: 30011);
    }

    private static DataCenter_Data Model => DataCenter.Data;

    [Fact]
    public void Pilots_of_one_rank_follow_their_power_alone_or_in_their_mecha()
    {
        // Lists rise: Wren has level 1, Ruby and Mio level 5 with powers 300 and 900, Sable level
        // 7.
        Assert.Equal([Wren, Ruby, Mio, Sable], Listed(Level, inMecha: true));
        Assert.Equal([Sable, Ruby, Wren, Mio], Listed(Power, inMecha: true));
        Assert.Equal(
            Model.Girls.Values.OrderBy(Model.BattlePower.GetGirlBattlePower).Select(pilot => pilot.Id),
            Listed(Power, inMecha: false));

        Model.Girls[Sable].SkillLeveList.Clear();
        Assert.Equal(Sable, Listed(Skills, inMecha: true)[0]);
        // An unknown order leaves the pilots as the model holds them.
        Assert.Equal(Model.Girls.Keys, Listed(order: 11, inMecha: true));
    }

    [Fact]
    public void Each_order_goes_by_the_property_that_its_label_names()
    {
        // Each position matches an order: index 2 is order 8, which means 总坚韧 for the pilot alone
        // and 总耐久 in her mecha.
        string[] own = ["总操控", "总忍耐", "总坚韧", "总技巧", "总反应"], mecha = ["总攻击", "总护甲", "总耐久", "总暴击", "总闪避"];
        for (var property = 0; property < own.Length; property++)
        {
            AssertRising(
                FirstProperty + property, inMecha: false, pilot => new GirlPropertyService(pilot).GetPropValue(own[property]));
            AssertRising(
                FirstProperty + property, inMecha: true,
                pilot => new MechArmorPropertyService(pilot).GetPropValue(mecha[property]));
        }

        static void AssertRising(int order, bool inMecha, Func<ProtoGirl, float> value)
        {
            var values = Listed(order, inMecha).Select(id => value(Model.Girls[id])).ToList();
            Assert.Equal(values.Order(), values);
            // Equal values would pass as sorted whatever the order did, so the ends have to
            // differ.
            Assert.True(values[0] < values[^1]);
        }
    }

    [Fact]
    public void A_list_leaves_out_whom_its_filters_do_not_name()
    {
        // Sorts by ID, since only membership matters here and not the order of the list.
        int[] Ids(List<ProtoGirl> pilots) => [.. pilots.Select(pilot => pilot.Id).Order()];
        var profession = DatasManager.Get<GirlData>(Mio)!.ProfessionType;
        var colleagues = Model.Girls.Keys.Where(id => DatasManager.Get<GirlData>(id)!.ProfessionType == profession).Order();

        Assert.Equal([Sable, Ruby, Wren], Ids(DataTools.GetSortGirlList(Level, 0, true, Mio, -1)));
        Assert.Equal(colleagues, Ids(DataTools.GetSortGirlList(Level, 0, true, -1, (int)profession)));
        // Ruby has no weapon to give her a reach, so she is missing among the front pilots.
        Assert.Equal([Mio, Sable, Wren], Ids(DataTools.GetSortGirlList(Level, (int)DistanceType.Front, true, -1, -1)));
        Assert.Equal(4, Enumerable.Range(1, 3).Sum(range => DataTools.GetSortGirlList(Level, range, true).Count));
        Assert.Empty(DataTools.GetSortGirlList(Level, 4, true));
    }

    [Fact]
    public void A_slot_offers_first_what_nobody_wears_and_suits_the_pilot()
    {
        // The piece in g12 is worn and comes last despite its level 9. By power, the odd kind also
        // falls behind those that suit the slot; by level, its 8 puts it first.
        ProtoWidget[] pieces =
        [
            Piece("worn", 30011, level: 9, mecha: "g12"), Piece("odd", 30031, level: 8), Piece("b", 30011, level: 1),
            Piece("a", 30011, level: 1), Piece("good", 30011, level: 2),
        ];
        string[] Arranged(int order, bool descend) =>
            [.. DataTools.ArrangeForSlot([.. pieces], order, EquipSubType.AssaultWeapon, descend).Select(piece => piece.Id)];

        Assert.Equal(["good", "b", "a", "odd", "worn"], Arranged(Power, descend: true));
        Assert.NotEqual(DataTools.GetPilotSortString(Power), DataTools.GetWidgetSortString(Power));
        Assert.Equal(["odd", "good", "b", "a", "worn"], Arranged(Level, descend: true));
        // Rising order is the exact reverse, so the worn piece comes first here.
        Assert.Equal(["worn", "a", "b", "good", "odd"], Arranged(Level, descend: false));
    }

    [Theory]
    [InlineData(0, 10)]
    [InlineData(1, 10)]
    [InlineData(3, 7)]
    public void A_stored_order_that_the_list_does_not_have_becomes_its_last(int kind, int last)
    {
        // 12 lies beyond the end of each list tested: kinds 0 and 1 end at 10, kind 3 already at
        // 7.
        LocalStorage.pilotSort = LocalStorage.GarageWidgetGroupSort = LocalStorage.GarageWidgetSort = 12;
        Assert.Equal(last, DataTools.GetLocalStorageSort(kind));
    }

    private static List<int> Listed(int order, bool inMecha) =>
        [.. DataTools.GetSortGirlList(order, 0, inMecha, -1, -1).Select(pilot => pilot.Id)];

    /// <summary>
    /// Stores the piece in the model and returns it. The mecha's ID marks it as worn; an empty one
    /// leaves it free.
    /// </summary>
    private static ProtoWidget Piece(string id, int row, int level, string mecha = "") =>
        Model.Widgets[id] = new() { Id = id, WidgetConfigId = row, Level = level, WidgetGroupId = mecha };

    /// <summary>
    /// Pilot and mecha refer to each other by ID, so both links must be set. A weapon of 0 leaves
    /// the slot empty.
    /// </summary>
    private static void Join(int pilot, int level, int mechaPower, int weapon)
    {
        var mecha = Model.WidgetGroup[$"g{pilot}"] = new() { Id = $"g{pilot}", GirlId = pilot, BattlePower = mechaPower };
        if (weapon != 0)
            mecha.Widgets[WidgetType.Weapon] = Piece($"w{pilot}", weapon, level: 1, mecha.Id).Id;
        Model.Girls[pilot] = new()
        {
            Id = pilot,
            WidgetGroupId = mecha.Id,
            Level = level,
            StarLevel = 1,
            SkillLeveList = { [pilot * 100 + 1] = 1 },
        };
    }
}
