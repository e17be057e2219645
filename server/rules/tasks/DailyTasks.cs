namespace Tideward.Server;

/// <summary>
/// The tasks of the day: some come every day, and others are drawn, no two of the same kind and none of yesterday's. Of each kind
/// those from pilots who are aboard come first.
/// </summary>
internal static class DailyTasks
{
    /// <summary>Clears the board. Answers with the rewards of what the player has done and not fetched.</summary>
    public static List<Goods> End(Player player)
    {
        var tasks = player.All<ProtoAreaDailyMission>();
        var done = tasks.Where(task => task.RewardState == RewardGetState.Completed)
            .Select(task => DatasManager.TryGet1<DailyMissionData>(task.Id)).OfType<DailyMissionData>().ToList();
        player.Ledger.LastTasks = [.. tasks.Select(task => task.Id)];
        tasks.RemoveAll(_ => true);
        if (done.Count > 0)
            player.Count(Deed.TaskFinished, done.Count);
        return [.. done.SelectMany(row => Goods.In(row.DailyMissionReward))];
    }

    /// <summary>
    /// The noon gun and the evening lamp are for whoever comes on that day, at any hour. Who has left before finds them in the next
    /// morning's letter.
    /// </summary>
    /// <param name="player">Whose last day on the board is one on which she was here.</param>
    /// <param name="hour">Of that day; 24 if it is over.</param>
    public static void Attend(Player player, int hour)
    {
        foreach (var task in player.All<ProtoAreaDailyMission>().Where(task =>
            DatasManager.TryGet1<DailyMissionData>(task.Id) is { DailyMissionType: DailyMissionType.TimeReached } row
            && hour >= row.DailyMissionPara))
            Move(task, 1);
    }

    /// <summary>A place that opens during the day may bring another task at once.</summary>
    public static void Renew(Player player)
    {
        var tasks = player.All<ProtoAreaDailyMission>();
        tasks.RemoveAll(task => !DatasManager.Has<DailyMissionData>(task.Id));
        foreach (var row in DatasManager.Gets<DailyMissionData>().Where(row => row.Weight == 0 && IsFor(player, row)))
            Add(tasks, row);

        var dice = Dice.Of(player.Now.Day, (int)player.Id);
        while (Rows(player).Count(row => row.Weight > 0) < Settings.DrawnTasks && Draw(player, dice) is { } drawn)
            Add(tasks, drawn);

        CountAll(player);
    }

    public static void Advance(Player player, DailyMissionType kind, int amount)
    {
        foreach (var task in player.All<ProtoAreaDailyMission>().Where(task => RowOf(task).DailyMissionType == kind))
            Move(task, amount);
        CountAll(player);
    }

    private static DailyMissionData RowOf(ProtoAreaDailyMission task) => DatasManager.Get<DailyMissionData>(task.Id)!;

    private static IEnumerable<DailyMissionData> Rows(Player player) => player.All<ProtoAreaDailyMission>().Select(RowOf);

    private static void Add(Shelf<ProtoAreaDailyMission> tasks, DailyMissionData row) =>
        tasks.FindOrAdd(new() { Id = row.ID, AreaId = row.AreaID, MissionNo = tasks.Count + 1 });

    private static void Move(ProtoAreaDailyMission task, int amount) =>
        (task.Process, task.RewardState) = Errands.Move(task.Process, task.RewardState, amount, RowOf(task).DailyMissionValue);

    /// <summary>Tasks that the clock completes are no work, so the last task of the day does not wait for them.</summary>
    private static void CountAll(Player player)
    {
        var tasks = player.All<ProtoAreaDailyMission>();
        if (tasks.FirstOrDefault(task => RowOf(task).DailyMissionType == DailyMissionType.AllOtherDailies) is not { } last)
            return;
        var done = tasks.Count(task => task.RewardState != RewardGetState.Uncompleted && RowOf(task).Weight > 0);
        Move(last, done - last.Process);
    }

    private static bool IsFor(Player player, DailyMissionData row) =>
        Errands.HasWork(player, row.DailyMissionType, row.DailyMissionValue)
        && player.Meets(row.DailyMissionOpen, row.DailyMissionOpenNum)
        && (row.DailyMissionClose == DailyMissionLimit.None || !player.Meets(row.DailyMissionClose, row.DailyMissionCloseNum));

    private static DailyMissionData? Draw(Player player, Random dice)
    {
        var kinds = Rows(player).Select(row => row.DailyMissionType).ToHashSet();
        var fitting = DatasManager.Gets<DailyMissionData>()
            .Where(row => row.Weight > 0 && !kinds.Contains(row.DailyMissionType) && IsFor(player, row)).ToList();
        var fresh = fitting.FindAll(row => !player.Ledger.LastTasks.Contains(row.ID));

        // The kind comes first, or a small crew would ask for the same few things every day.
        var kind = dice.Draw(
            (fresh.Count > 0 ? fresh : fitting).GroupBy(row => row.DailyMissionType), rows => rows.Max(row => row.Weight))?.ToList();
        var known = kind?.FindAll(row => player.All<ProtoGirl>().Find(row.DailyMissionRole) is not null);
        return dice.Draw(known is { Count: > 0 } ? known : kind ?? [], row => row.Weight);
    }
}
