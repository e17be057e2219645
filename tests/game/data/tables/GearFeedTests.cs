/*
 * Checks that GearFeed rates suits against one another by the main values of their weapons.
 * Machine adds all the rows of a suit and returns it, and since Feed writes the rates into those
 * same objects, the test reads them from the suits it kept.
 */
using Tideward.Tools;

namespace Tideward.Tests;

public sealed class GearFeedTests
{
    private const int Attack = 1, Aim = 2, Level = 60;

    private readonly TableCompiler tables = new();

    [Fact]
    public void The_book_compares_machines_by_what_their_pieces_have()
    {
        Add(new PropertyData { ID = Attack, Name = "基础攻击" });
        Add(new PropertyData { ID = Aim, Name = "基础命中" });
        var weak = Machine(1, EquipSubType.BulwarkWeapon, attack: 700);
        var middling = Machine(2, EquipSubType.OneHandWeapon, attack: 850);
        var strong = Machine(3, EquipSubType.SniperWeapon, attack: 1000);
        // The lowest attack gets 1 and the highest 5; 850 lies halfway between 700 and 1000 and
        // gets 3. The hit values are all 400, so nothing sets the suits apart and they share the
        // middle rate.
        new GearFeed().Feed([], tables);
        Assert.Equal([1, 3, 5], [weak.AtkRate, middling.AtkRate, strong.AtkRate]);
        Assert.Equal([3, 3, 3], [weak.HitRate, middling.HitRate, strong.HitRate]);
    }

    private SuitData Machine(int id, EquipSubType weapon, float attack)
    {
        Add(new WidgetData { ID = id, EquipSubType = weapon });
        Add(new WidgetMainPropertyData
        {
            ID = id,
            EquipSubType = weapon,
            WidgetQualityType = WidgetQualityType.SR,
            WidgetLevel = Level,
            WidgetBasicProperty = new() { keys = [Attack, Aim], values = [attack, 400] },
        });
        var suit = new SuitData { ID = id, SuitWeaponID = [id] };
        Add(suit);
        return suit;
    }

    private void Add(BaseData row) => tables.Add(row, new Origin("test.table"));
}
