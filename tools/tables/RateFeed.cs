/*
 * Writes the texts about chances into the rows for single and tenfold recruiting, computed from
 * the weights in the recruit libraries. Feed first builds lookups from pools to entries, items to
 * pilots and pieces to suits, which its local functions share. Each row then gets rates by
 * quality, and by its type also a list of pilots, of suits with their chances, or of the contents
 * in words.
 */
using System.Globalization;

namespace Tideward.Tools;

/// <summary>
/// Prints the rates that recruiting shows, and what an order of the workshop may bring, from the weights that they draw by, so
/// that they cannot differ.
/// </summary>
internal sealed class RateFeed : TableFeed
{
    private const string OwnSuits = "引水人自己的套裝", Accessories = "護甲", LessLikely = "；有機會是";

    /// <summary>What comes more often than this is likely.</summary>
    private const float LikelyShare = 0.1f;

    public override IReadOnlyList<SourceFile> Inputs(SourceTree sources) => [];

    public override void Feed(IReadOnlyList<SourceFile> inputs, TableCompiler tables)
    {
        // A lookup gives an empty sequence for a pool without entries, so such a row gets empty
        // texts and no exception.
        var libraries = tables.Rows<RecruitLibraryData>().ToLookup(row => row.Pool);
        // Entries of pilot pools name an item, not the pilot. The item's first parameter is the
        // pilot's id, by which the quality is then found.
        var pilotOf = tables.Rows<ItemData>().Where(item => item.UsedGetType == UsedGetType.GetPilot)
            .ToDictionary(item => item.ID, item => item.UsedGetPara[0]);
        var suitOf = tables.Rows<WidgetData>().ToDictionary(piece => piece.ID, piece => piece.SuitID);
        var suits = tables.Rows<SuitData>().ToDictionary(suit => suit.ID);
        var qualities = tables.Rows<GirlData>().ToDictionary(pilot => pilot.ID, pilot => pilot.GirlQualityType);

        foreach (var row in tables.Rows<RecruitData>())
        {
            // Pilot pools are graded by the quality of the pilot, all others by the quality
            // written in the entry.
            if (row.RecruitType == RecruitType.PilotRecruit)
                (row.ProbabilityPrew, row.GirlList) = Pilots(row.ID);
            else
                row.ProbabilityPrew = Rates(libraries[row.ID], entry => $"{entry.Quality}", entry => (int)entry.Quality);
            // For this type the column holds suits with their chances instead of pilots.
            if (row.RecruitSubType == RecruitSubType.TimedPartBuild)
                row.GirlList = Suits(libraries[row.ID].ToList());
            if (row.RecruitSubType == RecruitSubType.PartBuild)
                row.RecruitSecondTile = Contents(libraries[row.ID].ToList());
        }

        foreach (var row in tables.Rows<TenRecruitData>())
        {
            (row.ProbabilityPrew, row.GirlList) = Pilots(row.RandomLibraryID);
            // Zero means that there is no second pool, and the column is left as it was.
            if (row.TenRandomLibraryID != 0)
                row.LastProbabilityPrew = Pilots(row.TenRandomLibraryID).Rates;
        }

        (string Rates, string All) Pilots(int pool)
        {
            // The sort is stable, so pilots of equal quality keep the order of the library.
            var entries = libraries[pool].OrderByDescending(QualityOf).ToList();
            return (
                Rates(entries, entry => $"{QualityOf(entry)}", entry => (int)QualityOf(entry)),
                string.Join(',', entries.Select(entry => pilotOf[entry.StuffID])));
        }

        // Each suit with its chance.
        string Suits(List<RecruitLibraryData> entries)
        {
            // The pieces of a suit count together: weights of 1 and 2 in a pool of 8 give 0.375.
            // The total is a double, so that the division keeps its fraction.
            double total = entries.Sum(entry => entry.Weight);
            return string.Join(';', entries.GroupBy(entry => suitOf[entry.StuffID]).Select(suit =>
                string.Create(CultureInfo.InvariantCulture, $"{suit.Key},{suit.Sum(entry => entry.Weight) / total:0.####}")));
        }

        // Everything in the pool, the likely first.
        string Contents(List<RecruitLibraryData> entries)
        {
            // Entries are grouped by the name shown, so all exclusive suits count as one kind.
            // Weights of 60, 35 and 5 give two likely kinds and one that follows LessLikely. The
            // lookup keeps the descending order within both halves.
            float total = entries.Sum(entry => entry.Weight);
            var kinds = entries.GroupBy(KindOf)
                .Select(kind => (Name: kind.Key, Share: kind.Sum(entry => entry.Weight) / total))
                .OrderByDescending(kind => kind.Share).ToLookup(kind => kind.Share > LikelyShare, kind => kind.Name);
            return string.Join('、', kinds[true]) + (kinds[false].Any() ? LessLikely + string.Join('、', kinds[false]) : "");
        }

        // A piece whose suit has no row is an accessory; this has to be tested before the suit's
        // type can be read. A StuffID that is no piece at all throws.
        string KindOf(RecruitLibraryData entry) =>
            suits.GetValueOrDefault(suitOf[entry.StuffID]) is not { } suit ? Accessories
            : suit.SuitType == SuitType.Exclusive ? OwnSuits
            : suit.SuitName;

        // Throws if the entry's item does not give a pilot, or the pilot has no row.
        GirlQualityType QualityOf(RecruitLibraryData entry) => qualities[pilotOf[entry.StuffID]];
    }

    /// <summary>The best first: "SSR,4%;SR,16%".</summary>
    private static string Rates(
        IEnumerable<RecruitLibraryData> entries, Func<RecruitLibraryData, string> name, Func<RecruitLibraryData, int> rank) =>
        string.Join(';', entries.GroupBy(name).OrderByDescending(group => rank(group.First()))
            .Select(group => $"{group.Key},{Percent(group.Sum(entry => entry.Weight), entries)}"));

    /// <summary>
    /// The format multiplies by 100 itself: a weight of 1 in 8 becomes 12.5%. Shares are rounded
    /// one by one, so those shown need not add up to exactly 100%.
    /// </summary>
    private static string Percent(double weight, IEnumerable<RecruitLibraryData> of) =>
        (weight / of.Sum(entry => entry.Weight)).ToString("0.#%", CultureInfo.InvariantCulture);
}
