namespace Tideward.Server;

/// <summary>Taking the rewards of the guest harbour's tasks.</summary>
[Operations]
internal static class GuestTaskOperations
{
    public static void RecieveTaskReaward(Player player, RequestOperation request)
    {
        var (row, task) = Require(player, request);
        Refusal.If(task.Status != GuestErrands.Done, ErrorCode.NotGetDailyReward);
        task.Status = GuestErrands.Taken;
        player.ReceiveAll(Goods.In(row.TaskReward));

        // The next step goes on from what this one has counted.
        if (GuestErrands.StepsOf(row).SkipWhile(step => step != row).ElementAtOrDefault(1) is { } next)
            GuestErrands.Begin(player, next, task.Process);
        player.SendAll<ProtoTask>();
    }

    /// <summary>A player who has missed the deadline of a task can pay instead.</summary>
    public static void DiamondCompleteTask(Player player, RequestOperation request)
    {
        GuestSeason.RequireRunning(player);
        var (row, task) = Require(player, request);
        Refusal.If(task.Status != GuestErrands.Running || row.Diamond <= 0, ErrorCode.ParamError);
        Refusal.If(player.Now.Utc < GuestTasks.DeadlineOf(row, player.Now.Utc), ErrorCode.DiamondComTimeLimit);
        player.Pay(Goods.Diamonds(row.Diamond));
        (task.Status, task.Process) = (GuestErrands.Done, row.CompleteValue);
        player.SendAll<ProtoTask>();
    }

    private static (TaskData Row, ProtoTask Task) Require(Player player, RequestOperation request)
    {
        var row = Refusal.UnlessRow<TaskData>(request.I32_2);
        Refusal.If(row.TaskGroup != request.I32_1, ErrorCode.ParamError);
        return (row, player.All<ProtoTask>().Require(row.ID));
    }
}
