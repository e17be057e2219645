namespace Tideward.Features.Tasks;

/// <summary>A task as the pages and the notices show it, whichever list it comes from.</summary>
/// <param name="Id">Of its row.</param>
/// <param name="Title">A few words.</param>
/// <param name="Text">What is to be done.</param>
/// <param name="Done">How much of it is.</param>
/// <param name="Target">How much of it there is.</param>
/// <param name="State">Whether it can be claimed.</param>
/// <param name="Reward">The first is what it is done for.</param>
/// <param name="Claim">Asks for it.</param>
public sealed record TaskEntry(
    int Id, string Title, string Text, int Done, int Target, RewardGetState State, IReadOnlyList<Goods> Reward,
    Func<HttpManager.Operation> Claim)
{
    private const int DayText = 10011805, DaysOfWeek = 7;

    /// <summary>Its tab on the page of tasks.</summary>
    public int Tab { get; init; }

    /// <summary>Where the work for it is done; null for nowhere.</summary>
    public ButtonOpenType? Door { get; init; }

    /// <summary>A mission on the chart that counts for it, if there is one.</summary>
    public StageData? Mission { get; private init; }

    /// <summary>Of what it is about, printed large and pale on the ticket; none for most.</summary>
    public string Icon { get; init; } = "";

    /// <summary>The wish behind it, if a pilot asks for it.</summary>
    public DailyMissionData? Wish { get; private init; }

    /// <summary>The ready ones first, then those that are left, and at last what was claimed.</summary>
    public int Rank => State switch { RewardGetState.Completed => 0, RewardGetState.Uncompleted => 1, _ => 2 };

    public static TaskEntry? Of(ProtoAreaDailyMission task) => DatasManager.TryGet1<DailyMissionData>(task.Id) is { } row
        ? new(row.ID, row.DailyMissionName, string.Format(row.DailyMissionDesc, row.DailyMissionValue),
            task.Process, row.DailyMissionValue, task.RewardState, [.. Goods.In(row.DailyMissionReward)],
            () => ServerManager.GetAreaDailyMissionReward(row.AreaID, row.ID))
        { Door = row.DailyMissionType.Door(), Mission = row.DailyMissionType.Missions().FirstOrDefault(), Wish = row }
        : null;

    public static TaskEntry? Of(ProtoWeeklyMission task) => DatasManager.TryGet1<WeeklyMissionData>(task.Id) is { } row
        ? new(row.ID, row.WeeklyMissionName, string.Format(row.WeeklyMissionDesc, row.WeeklyMissionValue),
            task.Process, row.WeeklyMissionValue, task.RewardState, [.. Goods.In(row.WeeklyMissionReward)],
            () => ServerManager.GetWeeklyMissionReward(row.ID))
        {
            Tab = DailyTaskUI.WeekTab,
            Door = row.WeeklyMissionType.AsDaily().Door(),
            Mission = row.WeeklyMissionType.AsDaily().Missions().FirstOrDefault(),
        }
        : null;

    /// <summary>For a notice of a weekly task: the day on which it appeared.</summary>
    public static string DayOf(ProtoWeeklyMission task) =>
        DataTools.GetLanguageString(DayText, WeekActivityUI.GetDayNameChinese(task.Day % DaysOfWeek));
}
