/*
 * Keeps a record for each achievement row of a season and moves it towards its target. Begin has
 * to run first, because UnreachedOf answers null for a missing record as well as for a reached
 * one, and both are passed over. CountWin turns a won mission into calls of Count and handles the
 * time limits itself; draws come to Count directly. Reached gives the goods still unclaimed, which
 * have to be read before End removes the records.
 */
namespace Tideward.Server;

/// <summary>The achievements of such a season.</summary>
internal static class CriticalPointProgress
{
    /// <summary>Also adds the achievements that new content has brought.</summary>
    public static void Begin(Player player, int season)
    {
        foreach (var row in Of(season))
            player.All<ProtoCriticalPointAchievement>().FindOrAdd(new() { Id = row.ID });
    }

    /// <summary>What the player has earned and not taken yet.</summary>
    public static IEnumerable<Goods> Reached(Player player, int season) => Of(season)
        .Where(row => player.All<ProtoCriticalPointAchievement>().Find(row.ID) is { RewardState: RewardGetState.Completed })
        .SelectMany(row => Goods.In(row.ItemReward));

    public static void End(Player player, int season)
    {
        var ids = Of(season).Select(row => row.ID).ToHashSet();
        player.All<ProtoCriticalPointAchievement>().RemoveAll(record => ids.Contains(record.Id));
    }

    public static void CountWin(Player player, ActivityCriticalPointData mission, ProtoCriticalPointMission record)
    {
        Count(player, mission.ActivityID, CriticalPointAchieveType.ClearStage, mission.ID, 1);
        // StarMark holds the stars of all wins so far, so they need not come from one battle.
        if (record.StarMark == StageLimits.AllStars)
            Count(player, mission.ActivityID, CriticalPointAchieveType.ThreeStarStage, mission.ID, 1);

        // The clamp makes the cast fit: 40000 seconds become 32767.
        var seconds = (short)Math.Clamp(player.FightSeconds(), 1, short.MaxValue);
        foreach (var row in Of(mission.ActivityID).Where(row => row.IsAboutTime && IsAbout(row, mission.ID)))
        {
            // Here the count is a limit in seconds, and Process takes the time itself, not a sum.
            // A limit of 60 is met by 59 but not by 60.
            if (seconds < row.CriticalPointCompleteCount && UnreachedOf(player, row) is { } achievement)
                (achievement.Process, achievement.RewardState) = (seconds, RewardGetState.Completed);
        }
    }

    /// <param name="what">The mission or the board that it is about.</param>
    public static void Count(Player player, int season, CriticalPointAchieveType kind, int what, int amount)
    {
        foreach (var row in Of(season).Where(row => row.CriticalPointAchieveType == kind && IsAbout(row, what)))
        {
            if (UnreachedOf(player, row) is { } record)
                (record.Process, record.RewardState) =
                    Errands.Move(record.Process, record.RewardState, amount, row.CriticalPointCompleteCount);
        }
    }

    private static IEnumerable<CriticalPointAchieveData> Of(int season) =>
        DatasManager.Gets<CriticalPointAchieveData>().Where(row => row.ActivityID == season);

    /// <summary>
    /// The parameter is text, so 12 matches "12" but not "012".
    /// </summary>
    private static bool IsAbout(CriticalPointAchieveData row, int what) =>
        row.CriticalPointAchievePara == "" || row.CriticalPointAchievePara == $"{what}";

    /// <summary>Null when it has been reached already.</summary>
    private static ProtoCriticalPointAchievement? UnreachedOf(Player player, CriticalPointAchieveData row) =>
        player.All<ProtoCriticalPointAchievement>().Find(row.ID) is { RewardState: RewardGetState.Uncompleted } record
            ? record
            : null;
}
