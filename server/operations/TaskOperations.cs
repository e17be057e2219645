/*
 * Pays out finished tasks. A method finds the player's record, refuses unless it is completed,
 * marks it as received and grants the goods of its table row. The mark is what refuses a second
 * request. Rookie tasks add a chapter state, which Handbook.Advance moves on, and Handbook.Renew
 * follows changes to it or to a single task.
 */
namespace Tideward.Server;

/// <summary>Taking the rewards of tasks.</summary>
[Operations]
internal static class TaskOperations
{
    public static void GetAreaDailyMissionReward(Player player, RequestOperation request)
    {
        // The id is in I32_2 here, while the other rewards read I32_1.
        var task = player.All<ProtoAreaDailyMission>().Require(request.I32_2);
        Refusal.If(task.RewardState != RewardGetState.Completed, ErrorCode.NotGetDailyReward);
        task.RewardState = RewardGetState.Received;
        player.Count(Deed.TaskFinished);
        player.ReceiveAll(Goods.In(Refusal.UnlessRow<DailyMissionData>(task.Id).DailyMissionReward));
    }

    public static void GetWeeklyMissionReward(Player player, RequestOperation request)
    {
        var task = player.All<ProtoWeeklyMission>().Require(request.I32_1);
        Refusal.If(task.RewardState != RewardGetState.Completed, ErrorCode.NotGetWeeklyReward);
        task.RewardState = RewardGetState.Received;
        player.ReceiveAll(Goods.In(Refusal.UnlessRow<WeeklyMissionData>(task.Id).WeeklyMissionReward));
    }

    public static void AcceptRookieTask(Player player)
    {
        // A false from Advance means the chapter was not waiting to be accepted.
        Refusal.If(
            !Handbook.Advance(player, RookieTaskState.WaitAccept, RookieTaskState.Progress), ErrorCode.CanNotAcceptRookieTask);
        Handbook.Renew(player);
        player.SendAll<ProtoRookieTask>();
    }

    public static void GetRookieTaskReward(Player player, RequestOperation request)
    {
        var task = player.All<ProtoRookieTask>().Find(request.I32_1) ?? throw new Refusal(ErrorCode.NotExistsRookieTask);
        // Both states must fit: the task itself completed, and its chapter still in progress.
        Refusal.If(
            task.SecondState != RewardGetState.Completed || task.FirstState != RookieTaskState.Progress,
            ErrorCode.RookieRewardNotComplete);
        task.SecondState = RewardGetState.Received;
        player.ReceiveAll(Goods.In(Refusal.UnlessRow<RookieTaskData>(task.Id).RookieTaskShow));
        // Runs after the task is marked, so the renewal already sees it as received.
        Handbook.Renew(player);
    }

    /// <summary>The prize of a whole chapter.</summary>
    public static void GetRookieTaskIDReward(Player player)
    {
        Refusal.If(
            !Handbook.Advance(player, RookieTaskState.Completed, RookieTaskState.Received), ErrorCode.RookieTaskIdNotComplete);
        // The chapter's prize is read from the row of the first task record alone.
        player.ReceiveAll(Goods.In(Refusal.UnlessRow<RookieTaskData>(player.All<ProtoRookieTask>().First().Id).RookieTaskTarget));
    }

    public static void GetAchievementReward(Player player, RequestOperation request)
    {
        var record = player.All<ProtoAchievement>().Require(request.I32_1);
        Refusal.If(record.AchvState != RewardGetState.Completed, ErrorCode.NotGetAchiReward);
        // Take has to mark the record as well as pay, because nothing here sets its state.
        Achievements.Take(player, record);
    }
}
