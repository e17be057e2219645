/*
 * Keeps the player's weekly board of ProtoWeeklyMission records. Renew fills it from the task
 * table, Advance moves the progress of what is on it, and End empties it and hands back the
 * unfetched rewards. All three work on the same stored list, so End has to come before the Renew
 * that fills the board for another week, or the old tasks would still stand there.
 */
namespace Tideward.Server;

/// <summary>Each day of the week adds its tasks, and all of them stay until the week ends.</summary>
internal static class WeeklyTasks
{
    /// <summary>Clears the board. Answers with the rewards of what the player has done and not fetched.</summary>
    public static List<Goods> End(Player player)
    {
        var tasks = player.All<ProtoWeeklyMission>();
        // The list is built in full before the board is cleared; a lazy query would find nothing
        // left. A task whose row is gone yields no goods.
        List<Goods> rewards =
        [
            .. tasks.Where(task => task.RewardState == RewardGetState.Completed)
                .SelectMany(task => Goods.In(DatasManager.TryGet1<WeeklyMissionData>(task.Id)?.WeeklyMissionReward ?? [])),
        ];
        tasks.RemoveAll(_ => true);
        return rewards;
    }

    /// <summary>
    /// Can be repeated within a week: a task already on the board is not added again and keeps its
    /// progress.
    /// </summary>
    public static void Renew(Player player)
    {
        var tasks = player.All<ProtoWeeklyMission>();
        tasks.RemoveAll(task => !DatasManager.Has<WeeklyMissionData>(task.Id));
        // Runs from 1 to 7: day 13 gives 13 % 7 + 1 = 7, day 14 gives 1. Rows of earlier days pass
        // the test below too, so a player who missed days still gets their tasks.
        var today = player.Now.Day % 7 + 1;
        foreach (var row in DatasManager.Gets<WeeklyMissionData>()
            .Where(row => row.OpenDay <= today && tasks.Find(row.ID) is null && IsFor(player, row)))
            tasks.Add(new() { Id = row.ID, Day = row.OpenDay });
    }

    public static void Advance(Player player, Func<WeeklyMissionType, bool> counts, int amount)
    {
        foreach (var task in player.All<ProtoWeeklyMission>())
        {
            if (DatasManager.TryGet1<WeeklyMissionData>(task.Id) is { } row && counts(row.WeeklyMissionType))
                (task.Process, task.RewardState) = Errands.Move(task.Process, task.RewardState, amount, row.WeeklyMissionValue);
        }
    }

    /// <summary>
    /// Asked only when a task would be added, so one already on the board stays even if its closing
    /// condition is met later.
    /// </summary>
    private static bool IsFor(Player player, WeeklyMissionData row) =>
        Errands.HasWork(player, row.WeeklyMissionType.AsDaily(), row.WeeklyMissionValue)
        && player.Meets(row.DailyMissionOpen, row.DailyMissionOpenNum)
        && (row.DailyMissionClose == DailyMissionLimit.None || !player.Meets(row.DailyMissionClose, row.DailyMissionCloseNum));
}
