/*
 * Moves the player's summer quests from offer to reward. Offer adds a record for a row whose stop
 * is open and whose predecessor has been claimed, Count turns a deed into a kind of quest, and
 * Advance moves the records that fit. Claim pays a completed quest and calls Offer again. Progress
 * lives in the ProtoBikiniTask records, so a deed done before Offer has added the quest does not
 * count for it.
 */
namespace Tideward.Server;

/// <summary>The quests of the summer. Those of a stop appear when it opens.</summary>
[CountsDeeds]
internal static class SummerTasks
{
    public static void Claim(Player player, ProtoBikiniTask task)
    {
        Refusal.If(task.RewardState != RewardGetState.Completed, ErrorCode.NotGetDailyReward);
        task.RewardState = RewardGetState.Received;
        player.ReceiveAll(Goods.In(Refusal.UnlessRow<BikiniTaskData>(task.Id).BikiniTaskReward));
        Offer(player);
    }

    /// <summary>What the player has earned and not taken yet.</summary>
    public static IEnumerable<Goods> Reached(Player player) => DoneAmong(player.All<ProtoBikiniTask>());

    /// <summary>
    /// Passes on what only for items, since Advance compares it with BikiniTaskPara2, where another
    /// number could be taken for a stop.
    /// </summary>
    public static void Count(Player player, Deed deed, int amount, int what) => Advance(player, deed switch
    {
        Deed.PilotRecruited => BikiniTaskType.Recruits,
        Deed.PieceBuilt => BikiniTaskType.Developments,
        Deed.EnemyDefeated when SummerLine.RowOf(player.Profile.Battle_StageId) is not null => BikiniTaskType.EnemiesDefeated,
        Deed.VoyageFinished => BikiniTaskType.Expeditions,
        Deed.ItemReceived => BikiniTaskType.ItemsObtained,
        _ => BikiniTaskType.None,
    }, amount, deed == Deed.ItemReceived ? what : 0);

    /// <param name="about">The item, or the stop at which it was done; 0 for something done elsewhere.</param>
    public static void Advance(Player player, BikiniTaskType kind, int amount, int about = 0)
    {
        if (kind == BikiniTaskType.None)
            return;
        foreach (var task in player.All<ProtoBikiniTask>())
        {
            var row = DatasManager.TryGet1<BikiniTaskData>(task.Id);
            // A record without a row is skipped, as null equals no kind. With BikiniTaskPara2 at
            // 5, only an about of 5 counts; at 0, any does.
            if (row?.BikiniTaskType == kind && (row.BikiniTaskPara2 == 0 || row.BikiniTaskPara2 == about))
                (task.Process, task.RewardState) = Errands.Move(task.Process, task.RewardState, amount, row.BikiniTaskPara);
        }
    }

    /// <summary>Adds the quests of stops that have opened, and those that others have made way for.</summary>
    public static void Offer(Player player)
    {
        var tasks = player.All<ProtoBikiniTask>();
        foreach (var row in DatasManager.Gets<BikiniTaskData>())
        {
            // A predecessor that is completed but not claimed still holds its successor back.
            if (tasks.Find(row.ID) is null && SummerSeason.IsOpen(player, row.BikiniTaskID)
                && (row.PreTask == 0 || tasks.Find(row.PreTask)?.RewardState == RewardGetState.Received))
            {
                tasks.Add(new() { Id = row.ID });
            }
        }
    }

    public static void Reset(Player player, int kind)
    {
        var tasks = player.All<ProtoBikiniTask>()
            .Where(task => DatasManager.TryGet1<BikiniTaskData>(task.Id)?.BikiniTaskReset == kind).ToList();
        // Comes before the loop, which wipes the Completed states that DoneAmong looks for.
        Occasions.LeaveTasks(player, DoneAmong(tasks));
        foreach (var task in tasks)
            (task.Process, task.RewardState) = (0, RewardGetState.Uncompleted);
    }

    private static IEnumerable<Goods> DoneAmong(IEnumerable<ProtoBikiniTask> tasks) => tasks
        .Where(task => task.RewardState == RewardGetState.Completed)
        .SelectMany(task => Goods.In(DatasManager.TryGet1<BikiniTaskData>(task.Id)?.BikiniTaskReward ?? []));
}
