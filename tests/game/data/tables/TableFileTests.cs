/*
 * Checks how the designers' table text is compiled: its shorthands, its texts and the faults it
 * reports. The first two tests load the compiled tables and read the rows back through
 * DatasManager, while the last stops at Compile, which must throw before there is anything to
 * load.
 */
namespace Tideward.Tests;

public sealed class TableFileTests : TableTest
{
    [Fact]
    public void Shorthands_spell_out_into_rows()
    {
        // Row 2 is the middle of three, at 0.5 of each range. A plain range gives 0.25, and the
        // exponent bends the other: 10 + 40 * 0.5^2 = 20 in place of 30. Both files feed one
        // class, but the values under "all" stay in their own file, so row 4 has no properties.
        // The dash skips the GirlId column.
        Load(("ItemData.table", "7"), ("GirlStarData.a.table", """
            columns GirlStar UpStarPieceCost
            all GirlStarProperty={攻击加成=0.0..0.5}
              1..3 1..3 [7,10..50^2 0,1]
            """), ("GirlStarData.b.table", "columns GirlId GirlStar\n4 - 9"));

        var rows = DatasManager.Gets<GirlStarData>();
        Assert.Equal([1, 2, 3, 9], rows.Select(row => row.GirlStar));
        Assert.Equal(new[,] { { 7, 20 }, { 0, 1 } }, rows[1].UpStarPieceCost);
        Assert.Equal(0.25f, rows[1].GirlStarProperty.GetValue("攻击加成"));
        Assert.Empty(rows[3].GirlStarProperty.propertys);
    }

    [Fact]
    public void Texts_are_written_in_place_or_by_their_id()
    {
        // The column decides what a 5 means: Description holds text and takes text 5, while Icon
        // is a plain string and keeps the digit. TowerName goes the other way: the text written in
        // place gets an id, which has to be looked up.
        Load(("a.texts", "5 \"確定\""), ("ItemData.table", "1 貝幣 Description=5 Icon=5"),
            ("TalentTowerData.table", "1 key TowerName=鹽塔"));

        var item = DatasManager.Get<ItemData>(1)!;
        var tower = DatasManager.Get<TalentTowerData>(1)!;
        Assert.Equal(("貝幣", "確定", "5"), (item.Name, item.Description, item.Icon));
        Assert.Equal(("key", "鹽塔"), (tower.Name, LanguageTools.GetTextByID(tower.TowerName)));
    }

    [Theory]
    [InlineData("GirlData.table", "\n12 Skin=1", "GirlData.table:2: row 12, column Skin: GirlData has no")]
    [InlineData("GirlData.table", "12 Age=old", "row 12, column Age: \"old\" is no Int32")]
    [InlineData("GirlData.table", "12 ProfessionType=Cook", "column ProfessionType: \"Cook\" is none of Guardian")]
    [InlineData("GirlData.table", "12 BasicSkin=5", "column BasicSkin: There is no GirlSkinData 5")]
    [InlineData("GirlData.table", "12 Hobby=77", "column Hobby: There is no text 77")]
    [InlineData("GirlData.table", "12 GirlChangePara={運氣=1}", "There is no property 運氣")]
    [InlineData("GirlData.table", "12 RepeatTransform=[1,2 3]", "differ in length")]
    [InlineData("GirlData.table", "12 two words", "\"words\" has no column")]
    [InlineData("GirlData.table", "12\n12 Age=x", "GirlData.table:2: row 12: This id is taken by GirlData.table:1")]
    [InlineData("TaskData.table", "1 TaskReward=[8,1 9,2]", "There is no ItemData or WidgetData 8, 9")]
    [InlineData("BulletSoundData.table", "1 Hit=5", "column Hit: There is no CriTableData 5")]
    [InlineData("Girl.table", "1", "There is no row class Girl")]
    [InlineData("a.texts", "5 a\n5 b", "a.texts:2: Text 5 is already another text in a.texts:1")]
    public void A_mistake_is_named_with_its_place(string path, string text, string message) =>
        Assert.Contains(message, Assert.Throws<ContentException>(() => Compile((path, text))).Message);
}
