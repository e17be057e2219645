/*
 * Checks that a widget's description names its refund once it is strengthened; the full tables are
 * loaded first, because the test then overrides one widget row and the refund of strength level 1.
 */
namespace Tideward.Tests;

public sealed class WidgetDescTests : GameTest
{
    [Theory]
    [InlineData(0, "鋼板")]
    [InlineData(1, "鋼板（解體可取回 80 貝幣）")]
    public void Only_a_strengthened_piece_names_its_refund(int strength, string expected)
    {
        TestContent.LoadTables();
        DatasManager.ReceiveFromBaseDatas([new[] { new WidgetData { ID = 1, Disc = "鋼板" } }]);
        DatasManager.DataUtils.GetWidgetIntensifyData(EquipSubType.BulwarkWeapon, WidgetQualityType.N, 1)!.ResolveRefund = 80;
        Assert.Equal(expected, new ProtoWidget { WidgetConfigId = 1, StrengthLevel = strength }.GetDesc());
    }
}
