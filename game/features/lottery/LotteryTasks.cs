using Tideward.Features.Tasks;

namespace Tideward.Features.Lottery;

/// <summary>The tasks and achievements of a season with a lottery, as lists show them.</summary>
public static class LotteryTasks
{
    /// <param name="door">To the season, where all work is done that has no other place.</param>
    public static IEnumerable<TaskEntry> TasksOf(int season, ButtonOpenType? door = null) =>
        from task in RecordOf(season).ActivityDailyMissions.Values
        let row = DatasManager.TryGet1<RevozudDailyData>(task.Id)
        where row is not null
        select new TaskEntry(row.ID, row.DailyMissionName, row.DailyMissionDesc, task.Process, row.Target, task.RewardState,
            [.. Goods.In(row.ItemReward)], () => ServerManager.GetActivityDailyReward(season, row.ID))
        { Door = row.RevozudDailyMissionType.Door() ?? door };

    public static IEnumerable<TaskEntry> AchievementsOf(int season) =>
        from task in RecordOf(season).ActivityAchievements.Values
        let row = DatasManager.TryGet1<RevozudAchieveData>(task.Id)
        where row is not null
        select new TaskEntry(row.ID, row.RevozudAchieveName, row.RevozudAchieveDesc, task.Process, row.RevozudCompleteCount,
            task.RewardState, [.. Goods.In(row.ItemReward)], () => ServerManager.GetActivityAchiReward(season, row.ID));

    /// <summary>An empty one before the season has begun for the player.</summary>
    private static ProtoActivity RecordOf(int season) => DataCenter.Data.activity.GetValueOrDefault(season) ?? new();
}
