namespace Tideward.Data;

/// <summary>The tasks of the guest harbour, as its pages and the server both find them.</summary>
public static class GuestTasks
{
    /// <summary>The boards on which they hang: <see cref="TaskData.TaskFunction"/>.</summary>
    public const int Daily = 0, Weekly = 1, Achievement = 2, Challenge = 3;

    private const int Guests = 1;

    public static IEnumerable<TaskData> All => DatasManager.Gets<TaskData>().Where(row => row.RelateFuntion == Guests);

    /// <summary>The challenge of a day, the first of which is 0.</summary>
    public static TaskData[] OfDay(int day) =>
        [.. All.Where(row => row.TaskFunction == Challenge && row.OpenDelayDay == day).OrderBy(row => row.TaskOrder)];

    /// <summary>When the season opens that runs at that moment, or comes next.</summary>
    public static DateTime OpeningAt(DateTime utc) => EventOpening.GetActivityListData(ActivityType.VestaOverall) is { } season
        ? TimeConvert.WindowAt(utc, season.ActivityOpenTime, season.ActivityCloseTime).Opens
        : utc;

    /// <summary>From then on a task can be finished for diamonds.</summary>
    public static DateTime DeadlineOf(TaskData task, DateTime utc) =>
        TimeConvert.StringToUTCTime(task.FinishTime, OpeningAt(utc));
}
