/*
 * Compares the totals of pieces and pilots with the configured limit and the crew, and checks how
 * pieces of sets are counted, all on the real tables.
 */
namespace Tideward.Tests;

public sealed class CollectionCountTests : GameTest
{
    public CollectionCountTests() => TestContent.LoadTables();

    [Fact]
    public void The_profile_asks_for_as_many_as_the_albums_show() => Assert.Equal(
        (DataTools.GetSuitWidgetTotalCount(WidgetCamp.None), GirlTools.Crew.Length),
        (DataTools.GetSystemId("部件数量上限"), DataTools.GetGirlsTotalCount()));

    [Fact]
    public void A_piece_counts_once_however_many_sets_name_it()
    {
        var suits = DatasManager.Gets<SuitData>();
        var (first, second) = (suits[0], suits[1]);
        Assert.Equal(
            (4, 8), (DataTools.GetSuitWidgetTotalCountByList([first]), DataTools.GetSuitWidgetTotalCountByList([first, second])));
        // Pieces are counted by identity, so naming a set twice still gives its 4 pieces.
        Assert.Equal(4, DataTools.GetSuitWidgetTotalCountByList([first, first]));
        Assert.Equal(0, DataTools.GetSuitWidgetGetedCountByList(suits));

        var worn = DatasManager.Get<WidgetData>(first.SuitWeaponID[0])!;
        // Collected pieces are keyed by WidgetIntroID, not by the ID of the row; with the wrong
        // key the count would stay 0.
        DataCenter.Data.ClientData.protoCollects[worn.WidgetIntroID] = new() { Id = worn.ID, CollectType = CollectTypes.Widget };
        Assert.Equal(1, DataTools.GetSuitWidgetGetedCountByList(suits));
    }
}
