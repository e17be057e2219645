/*
 * Checks how DatasManager stores rows and finds them by class, by id and by the other keys that
 * its DataUtils caches serve. Most tests fill the static store with Load, which compiles and loads
 * in one go; others hand it arrays directly or load over several frames with LoadInFrames. Each
 * load or handover changes what later calls find, so the order of the steps within a test matters.
 * Errors are logged rather than thrown, and TakeErrors collects them.
 */
namespace Tideward.Tests;

public sealed class TableStoreTests : TableTest
{
    [Fact]
    public void A_class_without_a_table_asks_those_of_its_subclasses()
    {
        Load();
        // The element type of an array decides which table its rows go to, so Part has none at
        // first and its lookups go through Arm and Leg. Unsorted rows keep the order in which they
        // came.
        DatasManager.ReceiveFromBaseDatas([new Arm[] { new() { ID = 5 }, new() { ID = 2 } }, new Leg[] { new() { ID = 3 } }]);
        Assert.IsType<Leg>(DatasManager.Get<Part>(3));
        Assert.Equal([5, 2, 3], DatasManager.Gets<Part>().Select(row => row.ID));
        Assert.Equal([2, 3, 5], DatasManager.Gets<Part>(sort: true).Select(row => row.ID));

        // Once Part has a table of its own, only that one is asked, and row 3 is no longer found.
        // Has stays silent about a miss, while Get reports it, hence the single error.
        DatasManager.ReceiveFromBaseDatas([new Part[] { new() { ID = 1 } }]);
        Assert.False(DatasManager.Has<Part>(3));
        Assert.Null(DatasManager.Get<Arm>(9));
        Assert.Contains("木有：9", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void System_values_asked_for_too_early_are_found_after_the_load()
    {
        Load();
        // The miss must not be remembered: the same key is asked for again after the next load and
        // has to give its value.
        Assert.Empty(DataTools.GetSystemDatas<int>("list"));
        Assert.Equal(["系统配置：list不存在"], TakeErrors());

        Load(("SystemConfigData.more.table", "901 Key=list Value=\"4, 5\"\n902 Key=ratio Value=1.5"));
        Assert.Equal([4, 5], DataTools.GetSystemDatas<int>("list"));
        Assert.Equal(1.5f, DataTools.GetSystemData<float>("ratio"));
    }

    [Fact]
    public void A_damaged_resource_is_reported_and_the_load_can_be_repeated()
    {
        var resources = Compile(("UserLevelData.table", "1 UserExp=77"));
        var whole = resources["datass"];

        // Cutting off the last nine bytes damages the resource. The failed load must leave isInit
        // false, or the second one would have nothing to do.
        resources["datass"] = whole[..^9];
        LoadInFrames(resources);
        Assert.False(DatasManager.isInit);
        Assert.Contains("datass", Assert.Single(TakeErrors()));

        resources["datass"] = whole;
        LoadInFrames(resources);
        Assert.Equal((true, 1, 77), (DatasManager.isInit, DatasManager.progress, DatasManager.Get<UserLevelData>(1)!.UserExp));
        // With the data in place a further load ends at its first step; the assets are already
        // cleared here, so it could not read them again.
        Assert.False(DatasManager.LoadBaseData().MoveNext());
    }

    [Fact]
    public void Items_and_pieces_are_found_by_their_id_alone()
    {
        Load(("ItemData.table", "7001 貝幣 Icon=coin Price=4"), ("WidgetData.table", "7002 魚叉 Icon=harpoon"));
        var offer = new DungeonShopData();

        // Fill copies values between two classes by column, but leaves the ID of the target alone.
        DatasManager.Fill(new ShopData { ID = 9, Price = 4 }, offer);

        Assert.Equal(["coin", "harpoon", null], new[] { 7001, 7002, 7003 }.Select(DatasManager.GetIcon));
        Assert.Equal(("魚叉", 4), (DatasManager.GetName(7002), DatasManager.GetInfo<int>(7001, "Price")));
        Assert.Equal((0, 4), (offer.ID, offer.Price));
    }

    [Fact]
    public void The_shortcut_reports_a_row_of_another_class_in_place_of_failing()
    {
        // The array is a Part[], so the Leg with id 2 shares a table with the Arm and can turn up
        // where an Arm is asked for.
        DatasManager.ReceiveFromBaseDatas([new Part[] { new Arm { ID = 1 }, new Leg { ID = 2 } }]);

        Assert.Null(Game.GetStaticData<Arm>(2));
        Assert.StartsWith("获取数据Arm:2", Assert.Single(TakeErrors()));
    }

    [Fact]
    public void Rows_are_found_by_their_other_keys()
    {
        Load(
            ("GirlData.table", "1"),
            ("UserLevelData.table", "1..2 UserExp=100..200\n3 UserExp=-1"),
            ("BattleValueData.table", "1..2 ValueClassify=4 ValueLevel=0..1"),
            ("MCVNatureUnlockSkillData.table", "1..2 GirlID=1 NatureID=2 NatureLevel=1..3"),
            ("GoodwillData.table", "1..2 GirlID=1 GoodwillLevel=5..9 GoodwillRewardType=UnlockVoice GoodwillRewardPara=0,2..3"));
        var caches = DatasManager.DataUtils;

        // Level 3 with 5 points is 100 + 200 + 5 = 305; the -1 of the last level is not added.
        Assert.Equal(305, caches.userLevelExpTool.ToAccumulateExp(3, 5));
        // A Fixed value takes the row of level 0 whatever level is asked for; otherwise the level
        // picks the row.
        Assert.Equal(1, caches.GetBattleValueData(new() { ValueClassify = 4, BattleValueType = BattleValueType.Fixed }, 1)!.ID);
        Assert.Equal(2, caches.GetBattleValueData(new() { ValueClassify = 4 }, 1)!.ID);
        // The row with the highest level not above the one asked for wins: the rows stand at
        // levels 1 and 3, so 0 finds none, 2 finds the first and 5 the second.
        Assert.Equal([null, 1, 2], new[] { 0, 2, 5 }.Select(level => caches.GetMCVNatureUnlockSkillData(1, 2, level)?.ID));
        Assert.Equal([1, 2, 3], new[] { 1, 5, 9 }.Select(level => caches.GetMaxNameVoiceIndex(1, level)));
        Assert.Equal([4, 5, 9, 0, 0, 0], caches.GetNameUnlockLevel(1));
        // There are eleven voices to draw, so 300 draws make it most unlikely that one is missed.
        Assert.Equal([1, 2, 3, 4, 5, 6, 7, 8, 9, 39, 40],
            Enumerable.Range(0, 300).Select(_ => caches.RandomVoice(1, 5)).Distinct().Order());
    }

    [Fact]
    public void Skill_libraries_are_grouped_and_sub_types_are_named_in_texts()
    {
        var names = Enumerable.Range(0, 28).Select(type => $"{type + 1} EquipSubType{type} ChineseShow=第{type}類");
        Load(
            ("KeyToTextData.table", string.Join('\n', names)),
            ("WidgetSkillData.table", "1..3 SkillLibraryID=5\n4..5 SkillLibraryID=7"));

        Assert.Equal([3, 2], new[] { 5, 7 }.Select(library => DatasManager.DataUtils.GetWidgetSkillDatas(library).Length));
        // The enum name is turned into its number, 2, and that into the key EquipSubType2, whose
        // text is put in.
        Assert.Equal("持有第2類時", DatasManager.DataUtils.ReplaceEnumString("持有AssaultWeapon時"));
    }

    [Fact]
    public void Every_pilot_of_the_game_can_be_fielded_from_first_level_to_last()
    {
        TestContent.LoadTables();

        // Assert.All passes on an empty list, so the crew has to be checked first.
        Assert.NotEmpty(GirlTools.Crew);
        Assert.All(GirlTools.Crew,
            pilot => Assert.True(Power(pilot, 1) < Power(pilot, MultiLevelDatasUtils.maxGirlLevel)));

        static float Power(GirlData row, int level)
        {
            // The first column of SkillArray holds the skill ids; all of them are set to level 1,
            // and the pieces share the pilot's level.
            var slots = DatasManager.Get<GirlSkinData>(row.BasicSkin)!.SkillArray;
            var skills = Enumerable.Range(0, slots.GetLength(0)).ToDictionary(slot => slots[slot, 0], _ => 1);
            var pilot = new ProtoGirl { Id = row.ID, Level = level, StarLevel = row.BasicStarLevel, SkillLeveList = skills };
            int[][] pieces = [row.BaseEquip1, row.BaseEquip2, row.BaseEquip3, row.BaseEquip4];
            var worn = Array.ConvertAll(pieces, piece => new ProtoWidget { WidgetConfigId = piece[0], Level = level });
            return new MechArmorPropertyService(pilot, worn, inBattle: true).GetPropValue("机甲战斗力");
        }
    }

    /// <summary>
    /// Loads as a running game does, one step of the enumerator per frame, from resources mounted
    /// in memory. The assets are cleared before and after, so that neither an earlier load nor this
    /// one leaks into the next.
    /// </summary>
    private static void LoadInFrames(Dictionary<string, byte[]> resources)
    {
        Assets.Clear();
        Assets.Mount(resources.SelectMany(entry => AssetSource.In(entry.Key + ".bytes", _ => entry.Value)));
        for (var load = DatasManager.LoadBaseData(); load.MoveNext();)
            Frames();
        Assets.Clear();
    }

    private class Part : BaseData;

    private sealed class Arm : Part;

    private sealed class Leg : Part;
}
