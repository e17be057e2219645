namespace Tideward.Features.Tasks;

/// <summary>A task as the page and the notices show it, whichever list it comes from.</summary>
/// <param name="Id">Of its row.</param>
/// <param name="Kind">What it counts.</param>
/// <param name="Title">A few words.</param>
/// <param name="Text">What is to be done.</param>
/// <param name="Done">How much of it is.</param>
/// <param name="Target">How much of it there is.</param>
/// <param name="State">Whether it can be claimed.</param>
/// <param name="Reward">The first is what it is done for.</param>
public sealed record TaskEntry(
    int Id, DailyMissionType Kind, string Title, string Text, int Done, int Target, RewardGetState State,
    IReadOnlyList<Goods> Reward)
{
    private const int DayText = 10011805, DaysOfWeek = 7;

    private bool isGhost;

    /// <summary>Its tab on the page.</summary>
    public int Tab { get; private init; }

    /// <summary>The wish behind it, if a pilot asks for it.</summary>
    public DailyMissionData? Wish { get; private init; }

    /// <summary>The row of the season that it belongs to, if any.</summary>
    public int Season { get; private init; }

    /// <summary>Where the work for it is done; null for nowhere.</summary>
    public ButtonOpenType? Door
    {
        get => Season == 0 ? Kind.Door() : field;
        private init;
    }

    /// <summary>The ready ones first, then those that are left, and at last what was claimed.</summary>
    public int Rank => State switch { RewardGetState.Completed => 0, RewardGetState.Uncompleted => 1, _ => 2 };

    public static TaskEntry? Of(ProtoAreaDailyMission task) => DatasManager.TryGet1<DailyMissionData>(task.Id) is { } row
        ? new(row.ID, row.DailyMissionType, row.DailyMissionName, string.Format(row.DailyMissionDesc, row.DailyMissionValue),
            task.Process, row.DailyMissionValue, task.RewardState, [.. Goods.In(row.DailyMissionReward)])
        { Wish = row }
        : null;

    public static TaskEntry? Of(ProtoWeeklyMission task) => DatasManager.TryGet1<WeeklyMissionData>(task.Id) is { } row
        ? new(row.ID, row.WeeklyMissionType.AsDaily(), row.WeeklyMissionName,
            string.Format(row.WeeklyMissionDesc, row.WeeklyMissionValue),
            task.Process, row.WeeklyMissionValue, task.RewardState, [.. Goods.In(row.WeeklyMissionReward)])
        { Tab = DailyTaskUI.WeekTab }
        : null;

    public static TaskEntry? Of(ProtoActivityDailyMission task) => DatasManager.TryGet1<RevozudDailyData>(task.Id) is { } row
        ? new(row.ID, DailyMissionType.None, row.DailyMissionName, row.DailyMissionDesc, task.Process, row.Target, task.RewardState,
            [.. Goods.In(row.ItemReward)])
        { Tab = DailyTaskUI.SeasonTab, Season = row.ActivityID, Door = ButtonOpenType.KerberoEvent }
        : null;

    public static TaskEntry? Of(ProtoGhostMission task) => DatasManager.TryGet1<RevozudDailyData>(task.Id) is { } row
        ? new(row.ID, DailyMissionType.None, row.DailyMissionName, row.DailyMissionDesc, Math.Min(task.Process, row.Target), row.Target,
            task.RewardState, [.. Goods.In(row.ItemReward)])
        { Season = row.ActivityID, Door = row.RevozudDailyMissionType.Door(), isGhost = true }
        : null;

    public static TaskEntry? Of(ProtoActivityAchievement task) => DatasManager.TryGet1<RevozudAchieveData>(task.Id) is { } row
        ? new(row.ID, DailyMissionType.None, row.RevozudAchieveName, row.RevozudAchieveDesc, task.Process, row.RevozudCompleteCount,
            task.RewardState, [.. Goods.In(row.ItemReward)])
        { Season = row.ActivityID }
        : null;

    /// <summary>For a notice of a weekly task: the day on which it appeared.</summary>
    public static string DayOf(ProtoWeeklyMission task) =>
        string.Format(DataTools.GetLanguageString(DayText), WeekActivityUI.GetDayNameChinese(task.Day % DaysOfWeek));

    public HttpManager.Operation Claim() => Tab switch
    {
        _ when isGhost => ServerManager.GetGhostMissionReward([Id]),
        DailyTaskUI.SeasonTab => ServerManager.GetActivityDailyReward(Season, Id),
        DailyTaskUI.WeekTab => ServerManager.GetWeeklyMissionReward(Id),
        _ when Season != 0 => ServerManager.GetActivityAchiReward(Season, Id),
        _ => ServerManager.GetAreaDailyMissionReward(Wish?.AreaID ?? 0, Id),
    };
}
