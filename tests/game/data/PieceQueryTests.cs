/*
 * Checks what the garage and the backpack say about single items: which pieces a tab lists, how
 * attributes and growth are written, when a suit is complete, and whether an item can be used or
 * sold. The constructor loads the tables, and tests add rows through Define where they need known
 * values. Own fills the shared model with pieces, which the queries in DataTools and
 * WidgetGroupTools then read. Plain strips the markup from a text before it is compared.
 */
namespace Tideward.Tests;

public sealed class PieceQueryTests : GameTest
{
    private const int Mio = 12;

    public PieceQueryTests() => TestContent.LoadTables();

    [Theory]
    [InlineData(EquipSubType.AssaultWeapon, DistanceType.Front, ProfessionType.Fighter)]
    [InlineData(EquipSubType.RaidWeapon, DistanceType.Middle, ProfessionType.Fighter)]
    [InlineData(EquipSubType.ArtilleryWeapon, DistanceType.Middle, ProfessionType.Demolisher)]
    [InlineData(EquipSubType.LauncherWeapon, DistanceType.Back, ProfessionType.Bomber)]
    [InlineData(EquipSubType.HeavySurvivalLeg, DistanceType.None, ProfessionType.Guardian)]
    public void A_weapon_says_how_far_it_reaches_and_whom_it_suits(EquipSubType kind, DistanceType reach, ProfessionType whom)
    {
        Assert.Equal(reach, DataTools.GetDistanceTypeByEquipSubType(kind));
        Assert.Equal(whom, DataTools.GetProfessionTypeByWeaponType(kind));
    }

    [Fact]
    public void The_tabs_part_weapons_by_distance_and_the_rest_by_weight()
    {
        var pilot = DatasManager.Get<GirlData>(Mio)!;
        Own(30011, 30031, 30012, 30032, 39001);

        // Asks for the pieces of a slot with the kind that is recommended for Mio, and reduces
        // them to their row numbers.
        List<int> Listed(EquipType slot, int tab, bool recommendedOnly = false, string? skip = null) =>
        [
            .. DataTools.GetWidgetListByEquipType(slot, DataTools.GetRecommendEquipType(pilot, slot), tab, recommendedOnly, skip)
                .Select(piece => piece.WidgetConfigId),
        ];

        // Tab 1 holds both weapons since they reach equally far; only the recommended filter tells
        // them apart.
        Assert.Equal([30011, 30031], Listed(EquipType.Weapon, 1));
        Assert.Equal([30011], Listed(EquipType.Weapon, 0, recommendedOnly: true));
        // The piece to skip is named by its own ID, which Own makes equal to its row number. Tab 0
        // sets no limit of distance.
        Assert.Equal([30031], Listed(EquipType.Weapon, 0, skip: "30011"));
        Assert.Equal([30032], Listed(EquipType.Chest, 3));
        Assert.Equal([39001], Listed(EquipType.Accessory, 0, recommendedOnly: true));
        // Accessories show up under tab 0 but not under a tab for one weight.
        Assert.Empty(Listed(EquipType.Accessory, 1));
    }

    [Fact]
    public void An_attribute_is_written_with_its_range_and_a_comparison_with_its_difference()
    {
        var piece = new WidgetData();
        // The placeholder differs by kind: $2 takes a percentage, $1 a whole number.
        var percent = new VicePropertyValueData { PropertyDesc = "攻擊 +$2", ValueType = ViceValueType.Percent };
        var whole = new VicePropertyValueData { PropertyDesc = "命中 +$1", ValueType = ViceValueType.Integer };
        var rolled = new ProtoAttribute { AttributeValue = 0.1234f, Min = 0.05f, Max = 0.2f };

        Assert.Equal("攻擊 +12.34%[5%~20%]", Plain(DataTools.VicePropertyDesc(rolled, percent, piece)));
        // A fixed attribute has no range to show, so the brackets vanish although Min and Max are
        // still set.
        piece.PropertyType = PropertyType.Fixed;
        Assert.Equal("攻擊 +12.34%", DataTools.VicePropertyDesc(rolled, percent, piece));
        // 12.5 is written as 12: the fraction is cut off.
        Assert.Equal("命中 +12", DataTools.VicePropertyDesc(new ProtoAttribute { AttributeValue = 12.5f }, whole, piece));

        // The difference is the second value minus the first, 10.84% - 12.34% = -1.5%, and its
        // sign is returned as the contrast. Equal values still show +0.
        Assert.Equal("攻擊 +12.34%[-1.5%]", Plain(Compare(percent, rolled, rolled.AttributeValue - 0.015f, expected: -1)));
        Assert.Equal("命中 +3[+0]", Plain(Compare(whole, new ProtoAttribute { AttributeValue = 3 }, 3, expected: 0)));
    }

    [Fact]
    public void A_piece_shows_what_it_has_grown_to()
    {
        Define(new SystemConfigData { ID = 901, Key = "当前最大等级", Value = "60" });
        var piece = new ProtoWidget { WidgetConfigId = 30011, Level = 1, QualityType = WidgetQualityType.SR, QualityUpTimes = 1 };
        // Read before the piece is strengthened. The later comparison needs a separate result for
        // each call, as one shared object would be compared with itself.
        var plain = DataTools.GetWidgetMainProperty(piece)!;
        piece.StrengthLevel = 3;

        Assert.Equal("基础攻击", plain.Property!.Name);
        Assert.True(DataTools.GetWidgetMainProperty(piece)!.Value > plain.Value);
        // One rise in quality is taken back, from SR to R.
        Assert.Equal(WidgetQualityType.R, DataTools.GetOriginalWidgetQuality(piece));
        Assert.Equal(0, DataTools.GetHeresyBreakStage(piece));
        piece.ModuleLevel = 1;
        Assert.Equal(1, DataTools.GetHeresyBreakStage(piece));
        // The stage ends at 5, even with a break level of 7.
        piece.HeresyBreakLevel = 7;
        Assert.Equal(5, DataTools.GetHeresyBreakStage(piece));
    }

    [Fact]
    public void The_chart_shows_what_a_mecha_is_for_and_not_how_strong_it_is()
    {
        // The limits stand in the order endurance, attack, armour, dodge, crit, unlike the
        // arguments below. Each stat is divided by its limit and then by the mean of the five
        // quotients: 2930 / 3600 = 0.814, over a mean of 0.993, is 0.82, or 41 after the factor
        // 50.
        Define(new SystemConfigData { ID = 915, Key = "FivedimensionMax", Value = "3600|180|500|270|340" });
        var young = new FiveStats(Endurance: 2930, Attack: 190, Crit: 370, Dodge: 310, Armour: 430);
        // Twice the stats double each quotient and the mean alike, so the shape stays the same.
        var grown = new FiveStats(5860, 380, 740, 620, 860);

        Assert.Equal([41, 53, 55, 58, 43], young.Ratios.Select(ratio => MathF.Round(ratio * 50)));
        Assert.Equal(young.Ratios, grown.Ratios);
        // Here the mean is 0 and cannot divide anything; each ratio is 1 instead.
        Assert.Equal([1, 1, 1, 1, 1], new FiveStats(0, 0, 0, 0, 0).Ratios);
    }

    [Fact]
    public void Her_own_suit_counts_only_when_all_four_main_pieces_are_of_it()
    {
        Own(30141, 30142, 30143, 30144, 30011, 39001);
        var mecha = DataCenter.Data.WidgetGroup["m"] = new ProtoWidgetGroup { Id = "m", GirlId = Mio };
        var pilot = new ProtoGirl { Id = Mio, WidgetGroupId = "m" };
        // The first three pieces go into slots 0 to 2 by their position in the array.
        foreach (var (slot, id) in new[] { 30141, 30142, 30143 }.Index())
            mecha.Widgets[(WidgetType)slot] = $"{id}";

        // IsEmptyWidget is already true when a main slot is bare, not only when all are.
        Assert.Equal((true, 0), (WidgetGroupTools.IsEmptyWidget(pilot), WidgetGroupTools.GetWidgetSuit(pilot)));
        (mecha.Widgets[WidgetType.Back], mecha.Widgets[WidgetType.Parts1]) = ("30144", "39001");
        Assert.Equal((false, 14), (WidgetGroupTools.IsEmptyWidget(pilot), WidgetGroupTools.GetWidgetSuit(pilot)));
        // The slots are all still filled, but one foreign weapon is enough to lose suit 14.
        mecha.Widgets[WidgetType.Weapon] = "30011";
        Assert.Equal((false, 0), (WidgetGroupTools.IsEmptyWidget(pilot), WidgetGroupTools.GetWidgetSuit(pilot)));
    }

    [Fact]
    public void An_item_for_a_pilot_waits_until_she_is_aboard()
    {
        const int Dress = 9901, Scene = 9902, Lunch = 9903;
        DataCenter.Data.User = new();
        // The background belongs to skin 1202, so having the pilot is not enough: the item becomes
        // usable only with that skin.
        Define(new BackGroundData { ID = Scene, GirlID = Mio, CgGirlSkinID = 1202 });
        Define(
            new ItemData { ID = Dress, IfCanUse = true, UsedGetType = UsedGetType.UnlockPilotSkin, UsedGetPara = [1201] },
            new ItemData { ID = Scene, IfCanUse = true, UsedGetType = UsedGetType.UnlockBackground, UsedGetPara = [Scene] },
            new ItemData { ID = Lunch, IfCanUse = true, ItemType = ItemType.PilotExp });
        bool[] Usable() => [.. new[] { Dress, Scene, Lunch }.Select(DataTools.JudgeBackpackItemCanUse)];

        Assert.Equal([false, false, false], Usable());
        var pilot = DataCenter.Data.Girls[Mio] = new ProtoGirl { Id = Mio };
        Assert.Equal([true, false, false], Usable());
        pilot.Skins.Add(1202);
        Assert.Equal([true, true, false], Usable());
    }

    [Fact]
    public void What_gives_a_title_or_a_picture_again_is_for_sale_and_the_towers_food_waits_for_the_tower()
    {
        const int deed = 4028, title = 21, wall = 4055, picture = 8, seeds = 4121;
        (bool CanUse, bool CanSell)[] States() => [.. new[] { deed, wall, seeds }.Select(
            item => (DataTools.JudgeBackpackItemCanUse(item), DataTools.JudgeItemCanSell(item)))];

        DataCenter.Data.User = new();
        Calendar.Now = new(2030, 1, 14, 12, 0, 0, TimeSpan.FromHours(8));
        Assert.Equal([(true, false), (true, false), (false, false)], States());
        DataCenter.Data.User.Titles.Add(title);
        DataCenter.Data.protoCgs[picture] = new() { Id = picture };
        // Using the deed or the wall picture again would give nothing new, so they change from
        // usable to sellable. The seeds remain neither.
        Assert.Equal([(false, true), (false, true), (false, false)], States());
    }

    private static string Plain(string marked) => System.Text.RegularExpressions.Regex.Replace(marked, "<[^>]*>", "");

    /// <summary>
    /// Checks the sign of the difference on the way and returns the line with its markup still in
    /// it.
    /// </summary>
    private static string Compare(VicePropertyValueData row, ProtoAttribute first, float second, int expected)
    {
        var line = DataTools.VicePropertyDesc(first, row, new ProtoAttribute { AttributeValue = second }, out var contrast);
        Assert.Equal(expected, contrast);
        return line;
    }

    /// <summary>
    /// Each piece gets its row number as its ID, which lets tests name pieces in slots and filters
    /// by that number.
    /// </summary>
    private static void Own(params int[] pieces)
    {
        foreach (var id in pieces)
            DataCenter.Data.Widgets[$"{id}"] = new ProtoWidget { Id = $"{id}", WidgetConfigId = id };
    }
}
