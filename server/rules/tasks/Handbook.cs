namespace Tideward.Server;

/// <summary>
/// The newcomer's handbook: one chapter of tasks at a time. The player opens a chapter, does its tasks, and takes its prize; after
/// the last the book is closed for good.
/// </summary>
internal static class Handbook
{
    private const byte Open = 1;

    public static bool IsOpen(Player player) => (player.Profile.FunctionVal & Open) != 0;

    public static void Renew(Player player)
    {
        if (!IsOpen(player))
            return;
        var tasks = player.All<ProtoRookieTask>();
        if (tasks.Count == 0 && !Turn(player, chapter: 1))
            return;
        foreach (var task in tasks)
        {
            if (DatasManager.TryGet1<RookieTaskData>(task.Id) is not { } row)
                continue;
            task.Process = Math.Min(Milestones.Figure(player, row.RookieTaskType, row.RookieTaskPara2), row.RookieTaskPara);
            if (task.SecondState == RewardGetState.Uncompleted && task.Process >= row.RookieTaskPara)
                task.SecondState = RewardGetState.Completed;
        }

        if (tasks.All(task => task.SecondState == RewardGetState.Received))
            Advance(player, RookieTaskState.Progress, RookieTaskState.Completed);
    }

    /// <summary>All tasks carry the state of their chapter.</summary>
    public static bool Advance(Player player, RookieTaskState from, RookieTaskState to)
    {
        var tasks = player.All<ProtoRookieTask>();
        if (tasks.Count == 0 || tasks.Any(task => task.FirstState != from))
            return false;
        foreach (var task in tasks)
            task.FirstState = to;
        return true;
    }

    /// <summary>Opens the next chapter once the prize of this one has been taken.</summary>
    public static void TurnPage(Player player)
    {
        var tasks = player.All<ProtoRookieTask>();
        if (tasks.FirstOrDefault() is { FirstState: RookieTaskState.Received, Id: var id }
            && !Turn(player, (DatasManager.TryGet1<RookieTaskData>(id)?.RookieTaskID ?? 0) + 1))
        {
            player.Profile.FunctionVal &= unchecked((byte)~Open);
        }
    }

    private static bool Turn(Player player, int chapter)
    {
        var rows = DatasManager.Gets<RookieTaskData>().Where(row => row.RookieTaskID == chapter).ToList();
        if (rows.Count == 0)
            return false;
        var tasks = player.All<ProtoRookieTask>();
        tasks.RemoveAll(_ => true);
        rows.ForEach(row => tasks.Add(new() { Id = row.ID }));
        return true;
    }
}
