namespace Tideward.Server;

/// <summary>
/// The tasks of the guest harbour: of the day, of the week, its achievements, and the challenge that opens day by day. The game
/// replaces its whole list by whatever an answer brings, so all of them are sent whenever one has changed.
/// </summary>
[CountsDeeds]
internal static class GuestErrands
{
    public const byte Running = 0, Done = 1, Taken = 2;

    public static IEnumerable<TaskData> StepsOf(TaskData row) => GuestTasks.All.Where(step => step.TaskGroup == row.TaskGroup);

    /// <param name="process">What has been done for it already.</param>
    public static void Begin(Player player, TaskData row, int process) =>
        Advance(player.All<ProtoTask>().FindOrAdd(Fresh(row)), row, process);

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

    /// <summary>
    /// The tasks of the day begin anew, and those of the challenge whose day has come begin. What the guests teach comes to an end, and
    /// whoever has learned all of it by then has nothing left to do, so for that all counts since they came.
    /// </summary>
    /// <param name="days">Since the season's opening.</param>
    public static void BeginDay(Player player, int days)
    {
        foreach (var row in GuestTasks.All.Where(row => row.OpenDelayDay <= days && StepsOf(row).First() == row))
        {
            var task = player.All<ProtoTask>().FindOrAdd(Fresh(row));
            if (row.TaskType == TaskType.GuestTalentsLearned && task.Status == Running)
                Advance(task, row, Math.Max(0, GuestTalents.TimesLearned(player) - task.Process));
        }

        BeginAnew(player, GuestTasks.Daily);
    }

    public static void BeginWeek(Player player) => BeginAnew(player, GuestTasks.Weekly);

    /// <summary>What the player has earned and not taken yet.</summary>
    public static IEnumerable<Goods> Reached(Player player) => DoneAmong(player.All<ProtoTask>());

    private static void BeginAnew(Player player, int board)
    {
        var tasks = player.All<ProtoTask>()
            .Where(task => DatasManager.TryGet1<TaskData>(task.TaskId)?.TaskFunction == board).ToList();
        Occasions.LeaveTasks(player, DoneAmong(tasks));
        foreach (var task in tasks)
            (task.Status, task.Process) = (Running, 0);
        player.SendAll<ProtoTask>();
    }

    /// <summary>The later steps too that the same work has reached: their records begin only when the one before is taken.</summary>
    private static IEnumerable<Goods> DoneAmong(IEnumerable<ProtoTask> tasks) =>
        from task in tasks
        where task.Status == Done
        let row = DatasManager.TryGet1<TaskData>(task.TaskId)
        where row is not null
        from step in StepsOf(row).SkipWhile(step => step != row).TakeWhile(step => step == row || step.CompleteValue <= task.Process)
        from goods in Goods.In(step.TaskReward)
        select goods;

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
