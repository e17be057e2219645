namespace Tideward.Server;

/// <summary>
/// The tasks of the guest harbour: of the day, of the week, its achievements, and the challenge that opens day by day. The game
/// replaces its whole list by whatever an answer brings, so all of them are sent whenever one has changed.
/// </summary>
[Operations]
[CountsDeeds]
internal static class GuestTaskOperations
{
    private const byte Running = 0, Done = 1, Taken = 2;

    public static void RecieveTaskReaward(Player player, RequestOperation request)
    {
        var (row, task) = Require(player, request);
        Refusal.If(task.Status != Done, ErrorCode.NotGetDailyReward);
        task.Status = Taken;
        player.ReceiveAll(Goods.In(row.TaskReward));

        // The next step goes on from what this one has counted.
        if (GroupOf(row).SkipWhile(step => step != row).ElementAtOrDefault(1) is { } next)
            Advance(player.All<ProtoTask>().FindOrAdd(Fresh(next)), next, task.Process);
        player.SendAll<ProtoTask>();
    }

    /// <summary>Whoever has missed the deadline of a task can pay instead.</summary>
    public static void DiamondCompleteTask(Player player, RequestOperation request)
    {
        GuestSeason.RequireRunning(player);
        var (row, task) = Require(player, request);
        Refusal.If(task.Status != Running || row.Diamond <= 0, ErrorCode.ParamError);
        Refusal.If(player.Now.Utc < GuestTasks.DeadlineOf(row, player.Now.Utc), ErrorCode.DiamondComTimeLimit);
        player.Pay(Goods.Diamonds(row.Diamond));
        (task.Status, task.Process) = (Done, row.CompleteValue);
        player.SendAll<ProtoTask>();
    }

    public static void Count(Player player, Deed deed, int amount, int what)
    {
        if (!Season.IsRunning(player, GuestSeason.Visit) || KindOf(deed) is not { } kind)
            return;
        var scene = deed == Deed.StageWon ? DatasManager.TryGet1<StageData>(what)?.SceneType : null;
        var moved = false;
        foreach (var task in player.All<ProtoTask>().Where(task => task.Status != Taken))
        {
            if (DatasManager.TryGet1<TaskData>(task.TaskId) is not { } row || row.TaskType != kind
                || (row.SceneType != SceneType.None && row.SceneType != scene))
                continue;
            Advance(task, row, amount);
            moved = true;
        }

        if (moved)
            player.SendAll<ProtoTask>();
    }

    /// <summary>The tasks of the day begin anew, and those of the challenge whose day has come begin.</summary>
    /// <param name="days">Since the season's opening.</param>
    public static void BeginDay(Player player, int days)
    {
        foreach (var row in GuestTasks.All.Where(row => row.OpenDelayDay <= days && GroupOf(row).First() == row))
            player.All<ProtoTask>().FindOrAdd(Fresh(row));
        BeginAnew(player, GuestTasks.Daily);
    }

    public static void BeginWeek(Player player) => BeginAnew(player, GuestTasks.Weekly);

    /// <summary>Ends all tasks. The rewards of those that are done are still hers.</summary>
    public static List<Goods> End(Player player)
    {
        var done = player.All<ProtoTask>().Where(task => task.Status == Done)
            .Select(task => DatasManager.TryGet1<TaskData>(task.TaskId)).OfType<TaskData>();
        var left = done.SelectMany(row => Goods.In(row.TaskReward)).ToList();
        player.All<ProtoTask>().RemoveAll(_ => true);
        return left;
    }

    private static void BeginAnew(Player player, int board)
    {
        foreach (var task in player.All<ProtoTask>())
        {
            if (DatasManager.TryGet1<TaskData>(task.TaskId)?.TaskFunction == board)
                (task.Status, task.Process) = (Running, 0);
        }

        player.SendAll<ProtoTask>();
    }

    private static (TaskData Row, ProtoTask Task) Require(Player player, RequestOperation request)
    {
        var row = Refusal.UnlessRow<TaskData>(request.I32_2);
        Refusal.If(row.TaskGroup != request.I32_1, ErrorCode.ParamError);
        return (row, player.All<ProtoTask>().Require(row.ID));
    }

    private static IEnumerable<TaskData> GroupOf(TaskData row) => GuestTasks.All.Where(step => step.TaskGroup == row.TaskGroup);

    private static ProtoTask Fresh(TaskData row) => new() { Id = row.ID, TaskId = row.ID };

    private static void Advance(ProtoTask task, TaskData row, int amount)
    {
        task.Process = int.CreateSaturating((long)task.Process + amount);
        if (task.Status == Running && task.Process >= row.CompleteValue)
            task.Status = Done;
    }

    private static TaskType? KindOf(Deed deed) => deed switch
    {
        Deed.StageWon => TaskType.StagesWon,
        Deed.EnemyDefeated => TaskType.EnemiesDefeated,
        Deed.PilotRecruited => TaskType.PilotsRecruited,
        Deed.PieceBuilt => TaskType.PiecesBuilt,
        Deed.PieceStrengthened => TaskType.PiecesStrengthened,
        Deed.VoyageFinished => TaskType.VoyagesFinished,
        Deed.GuestOrderDone => TaskType.GuestOrdersDone,
        Deed.GuestTalentLearned => TaskType.GuestTalentsLearned,
        Deed.GuestGift => TaskType.GuestGiftsGiven,
        Deed.AreaDonation => TaskType.PointsDonated,
        Deed.AreaRepaired => TaskType.AreasRepaired,
        _ => null,
    };
}
