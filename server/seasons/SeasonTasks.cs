/*
 * Decides whether a deed counts for a season's daily task, without changing anything.
 * Lanterns.Count asks it for each task and, on a yes, moves the progress by the deed's amount. The
 * task type picks the deed that must match, and some types also test what the deed was about: a
 * stage for a win, an item for something received. Defeated enemies are the exception, as the
 * bounty case takes the stage from the player's profile. Types not listed never count.
 */
namespace Tideward.Server;

/// <summary>Which deeds the daily tasks of the seasons ask for.</summary>
internal static class SeasonTasks
{
    /// <param name="row">The task.</param>
    /// <param name="player">Who did it.</param>
    /// <param name="deed">What the player did.</param>
    /// <param name="what">The stage or the item that it was about.</param>
    public static bool Counts(this RevozudDailyData row, Player player, Deed deed, int what) => row.RevozudDailyMissionType switch
    {
        RevozudDailyMissionType.ClearAnyStageTimes or RevozudDailyMissionType.ClearAnyStageOnce
            or RevozudDailyMissionType.ClearAnyStageRepeatedly => deed == Deed.StageWon && IsOfSeason(row.ActivityID, what),
        RevozudDailyMissionType.ClearStageTimes => deed == Deed.StageWon && row.IsAbout(what),
        RevozudDailyMissionType.EarnEventPoints or RevozudDailyMissionType.EarnCollabPoints =>
            deed == Deed.ItemReceived && what == LotterySeason.Of(row.ActivityID).Points,
        RevozudDailyMissionType.SpendCollabPoints => deed == Deed.PointsSpent && what == LotterySeason.Of(row.ActivityID).Points,
        RevozudDailyMissionType.EarnItems or RevozudDailyMissionType.EarnCollabTokens
            or RevozudDailyMissionType.EarnHalloweenCandy or RevozudDailyMissionType.EarnHalloweenMask =>
            deed == Deed.ItemReceived && row.IsAbout(what),
        RevozudDailyMissionType.RecruitPilot => deed == Deed.PilotRecruited,
        RevozudDailyMissionType.KillEnemies => deed == Deed.EnemyDefeated,
        RevozudDailyMissionType.ExpeditionTimes => deed == Deed.VoyageFinished,
        RevozudDailyMissionType.DevelopWidget => deed == Deed.PieceBuilt,
        RevozudDailyMissionType.CompleteCommission => deed == Deed.TaskFinished,
        RevozudDailyMissionType.ClearBountyStageTimes => deed == Deed.StageWon && IsBounty(what),
        RevozudDailyMissionType.KillEnemiesInBounty =>
            deed == Deed.EnemyDefeated && IsBounty(player.Profile.Battle_StageId),
        _ => false,
    };

    /// <summary>
    /// A mission can name two stages, StageID and EmptyStageID, and a win on either one counts.
    /// </summary>
    private static bool IsOfSeason(int season, int stage) =>
        SeasonMissions.Of(season).Any(mission => stage == mission.StageID || stage == mission.EmptyStageID);

    /// <summary>
    /// A stage without a row is no bounty, so an unknown number leaves the task where it is.
    /// </summary>
    private static bool IsBounty(int stage) =>
        DatasManager.TryGet1<StageData>(stage) is { } row && row.IsBounty();
}
