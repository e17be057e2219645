/*
 * Counts the pieces that sets and series name, and those the player has collected, for one camp or
 * for all. The camp methods choose table rows and hand them to their ByList counterparts, which a
 * caller with its own rows can use directly. Both go through PiecesOf, which flattens rows into
 * distinct piece ids before anything is counted.
 */
namespace Tideward.Data;

/// <summary>
/// How full the book is. A set counts one piece for each slot, and a piece counts once, however many sets name it.
/// </summary>
public static class CollectionCounts
{
    extension(DataTools)
    {
        // Read from the system values, not counted from pilot rows; a missing key throws.
        public static int GetGirlsTotalCount() => DataTools.GetSystemId("机师数量上限");

        public static bool JudgeGirlCollect(int girlId) => DataCenter.Data.protoCollects.ContainsKey(girlId);

        /// <summary>Pilots one by one, and equipment by its kinds.</summary>
        public static int GetCollectGetedCountByCollectTypes(CollectTypes type)
        {
            var entries = DataCenter.Data.protoCollects.Values.Where(entry => entry.CollectType == type);
            // Three equipment entries with intro ids 5, 5 and 7 count as 2.
            return type == CollectTypes.Girl
                ? entries.Count()
                : entries.Select(entry => DatasManager.Get<WidgetData>(entry.Id)?.WidgetIntroID).Distinct().Count();
        }

        public static int GetSuitWidgetTotalCount(WidgetCamp camp) => DataTools.GetSuitWidgetTotalCountByList(SuitsOf(camp));

        public static int GetSuitWidgetGetedCount(WidgetCamp camp) => DataTools.GetSuitWidgetGetedCountByList(SuitsOf(camp));

        // Two suits with four filled slots each that share one backpack give 7, not 8.
        public static int GetSuitWidgetTotalCountByList(IEnumerable<SuitData> suits) => PiecesOf(suits).Count();

        public static int GetSuitWidgetGetedCountByList(IEnumerable<SuitData> suits) =>
            PiecesOf(suits).Count(piece => DataTools.JudgeCollect(piece));

        public static int GetIntroWidgetTotalCount(WidgetCamp camp) => DataTools.GetIntroWidgetTotalCountByList(SeriesOf(camp));

        public static int GetIntroWidgetGetedCount(WidgetCamp camp) => DataTools.GetIntroWidgetGetedCountByList(SeriesOf(camp));

        /// <summary>Pieces that belong to no set are left out.</summary>
        public static int GetIntroWidgetTotalCountByList(IEnumerable<WidgetIntroData> series) =>
            PiecesOf(series).Count(piece => DatasManager.Get<WidgetData>(piece) is { SuitType: not 0 });

        public static int GetIntroWidgetGetedCountByList(IEnumerable<WidgetIntroData> series) =>
            PiecesOf(series).Count(piece => DataTools.JudgeCollect(piece));
    }

    /// <summary>Without a camp, all suits.</summary>
    private static IEnumerable<SuitData> SuitsOf(WidgetCamp camp) =>
        DatasManager.Gets<SuitData>().Where(suit => camp == WidgetCamp.None || suit.WidgetCamp == camp);

    private static IEnumerable<WidgetIntroData> SeriesOf(WidgetCamp camp) =>
        DatasManager.Gets<WidgetIntroData>().Where(series => camp == WidgetCamp.None || series.WidgetCamp == camp);

    /// <summary>
    /// Takes the first id of each slot: [11, 12], [21], [], [31] gives 11, 21, 31. The length check
    /// keeps an empty slot from failing at slot[0].
    /// </summary>
    private static IEnumerable<int> PiecesOf(IEnumerable<SuitData> suits) => suits
        .SelectMany(suit => new[] { suit.SuitWeaponID, suit.SuitChestID, suit.SuitLegID, suit.SuitBackpackID })
        .Where(slot => slot.Length > 0).Select(slot => slot[0]).Distinct();

    /// <summary>
    /// Unlike the suits' version, takes every id of a slot, so [11, 12] gives both. The cast gives
    /// the collection expression the type that SelectMany needs.
    /// </summary>
    private static IEnumerable<int> PiecesOf(IEnumerable<WidgetIntroData> series) => series
        .SelectMany(row => (int[])[.. row.SuitWeaponID, .. row.SuitChestID, .. row.SuitLegID, .. row.SuitBackpackID]).Distinct();
}
