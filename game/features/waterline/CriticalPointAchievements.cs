/*
 * Joins the season's table rows with the player's records into task entries, sorted by rank. Entry
 * gives null for a row without a record, and Of drops it.
 */
using Tideward.Features.Tasks;

namespace Tideward.Features.Waterline;

internal static class CriticalPointAchievements
{
    /// <summary>The achievements of a season: what can be claimed comes first, and last what was.</summary>
    public static List<TaskEntry> Of(int season) =>
    [
        .. DatasManager.Gets<CriticalPointAchieveData>().Where(row => row.ActivityID == season)
            .Select(Entry).OfType<TaskEntry>().OrderBy(task => task.Rank),
    ];

    /// <summary>
    /// Builds the whole sorted list at each call.
    /// </summary>
    public static bool IsAnyReady(int season) => Of(season).Exists(task => task.State == RewardGetState.Completed);

    /// <summary>One about time has been reached or not.</summary>
    private static TaskEntry? Entry(CriticalPointAchieveData row)
    {
        if (DataCenter.Data.CriticalPointActivityAchi.GetValueOrDefault(row.ID) is not { } record)
            return null;
        // A time counts as reached when it is above 0 and strictly below the limit: with a limit
        // of 60, 45 gives 1 of 1, while 0 and 60 give 0 of 1.
        var (done, target) = row.IsAboutTime
            ? (record.Process > 0 && record.Process < row.CriticalPointCompleteCount ? 1 : 0, 1)
            : (record.Process, row.CriticalPointCompleteCount);
        return new(
            row.ID, LanguageTools.GetTextByID(row.CriticalPointAchieveName),
            LanguageTools.GetTextByID(row.CriticalPointAchieveDesc), done, target, record.RewardState, [.. Goods.In(row.ItemReward)],
            () => ServerManager.GetRazavivActivityAchiReward(row.ActivityID, row.ID))
        { Icon = row.CriticalPointAchieveIcon };
    }
}
