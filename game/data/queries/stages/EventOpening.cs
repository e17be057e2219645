using static Tideward.Data.DataTools;

namespace Tideward.Data;

/// <summary>Which timed events run, and whether they let the player in.</summary>
public static class EventOpening
{
    /// <summary>The id of the one event whose achievements and daily missions are listed with the ordinary ones.</summary>
    public const int ShadowEvent = 1;

    private const int DatesText = 10011927;
    private const int LevelText = 10011928;
    private const int StageText = 10011930;
    private const int EndText = 10011929;

    public static ActivityListData? GetActivityListData(ActivityType type) =>
        Array.Find(DatasManager.Gets<ActivityListData>(), row => row.ActivityType == type);

    /// <param name="message">Everything that keeps the player out, one reason a line.</param>
    public static bool ActivityOpen(this ActivityListData row, out string message)
    {
        message = string.Join('\n', Objections(row));
        return message == "";
    }

    /// <summary>
    /// For a page that serves several events: the first that is open. If none is, the dates and objections are those of the one
    /// that keeps the player out although it runs, or else comes next, or else was the last to end.
    /// </summary>
    public static ActivityListData? ActivitysOpen(
        out string message, out DateTime start, out DateTime end, params IEnumerable<ActivityType> types)
    {
        var now = DataCenter.Data.ServerTime;
        var events = types.Select(GetActivityListData).OfType<ActivityListData>().ToList();
        var shown = events.Find(row => row.ActivityOpen(out _))
            ?? events.Find(row => row.IsRunning)
            ?? events.Where(row => row.Window.Opens > now).MinBy(row => row.Window.Opens)
            ?? events.MaxBy(row => row.Window.Closes);
        (message, (start, end)) = (shown is null ? "Error" : "", shown?.Window ?? default);
        return shown?.ActivityOpen(out message) == true ? shown : null;
    }

    /// <summary>The greatest event that is open now.</summary>
    public static ActivityListData? GetCurrentActivityData() =>
        DatasManager.Gets<ActivityListData>().Where(row => row.ActivityOpen(out _)).MaxBy(row => row.Sort);

    /// <summary>Whether the event runs whose row a setting names.</summary>
    public static bool CheckSummerActivityOpen(string setting) =>
        DatasManager.TryGet1<ActivityListData>(GetSystemId(setting)) is { } row && row.IsRunning;

    /// <summary>Whether one of the events runs of which the player has a record.</summary>
    public static bool CheckActivityOpen() =>
        DataCenter.Data.activity.Keys.Any(id => DatasManager.TryGet1<ActivityListData>(id) is { } row && row.IsRunning);

    /// <summary>Building pieces anew, the supply days and the achievements of events have no season of their own.</summary>
    public static bool HeresyOpen() => true;

    public static bool WeeklyActivityOpen() => true;

    public static bool CheckRevozudActivityAchievement() => true;

    private static IEnumerable<string> Objections(ActivityListData row)
    {
        if (!row.IsRunning)
            yield return GetLanguageString(DatesText) + row.Dates + GetLanguageString(EndText);

        if (!row.LetsIn(DataCenter.Data.User.Level, DataTools.JudgeStageComplate))
        {
            yield return row.ActivityOpenLimitType == ActivityListData.ByStage
                ? GetLanguageString(StageText) + DatasManager.Get<StageData>(row.Limit)?.Title + GetLanguageString(EndText)
                : GetLanguageString(LevelText) + row.Limit + GetLanguageString(EndText);
        }
    }

    extension(ActivityListData row)
    {
        /// <summary>Whether it is the time of the year for it.</summary>
        public bool IsRunning => Timestamps.IsNow(row.ActivityOpenTime, row.ActivityCloseTime);

        /// <summary>Its season that runs or comes next, on the device's clock.</summary>
        public (DateTime Opens, DateTime Closes) Window => Timestamps.WindowNow(row.ActivityOpenTime, row.ActivityCloseTime);
    }
}
