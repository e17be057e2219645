using static Tideward.Data.DataTools;

namespace Tideward.Data;

/// <summary>Whether a timed event lets the player in.</summary>
public static class EventOpening
{
    /// <summary>The id of the one event whose achievements and daily missions are listed with the ordinary ones.</summary>
    public const int ShadowEvent = 1;

    private const int DatesText = 10011927;
    private const int DatePattern = 10010672;
    private const int LevelText = 10011928;
    private const int StageText = 10011930;
    private const int EndText = 10011929;

    public static ActivityListData? GetActivityListData(ActivityType type) =>
        Array.Find(DatasManager.Gets<ActivityListData>(), row => row.ActivityType == type);

    /// <param name="message">Everything that keeps her out, one reason a line.</param>
    public static bool ActivityOpen(this ActivityListData row, out string message)
    {
        message = string.Join('\n', Objections(row));
        return message == "";
    }

    private static IEnumerable<string> Objections(ActivityListData row)
    {
        var now = DataCenter.Data.UTCServerTime;
        var (opens, closes) = TimeConvert.WindowAt(now, row.ActivityOpenTime, row.ActivityCloseTime);
        if (now < opens || now >= closes)
            yield return $"{GetLanguageString(DatesText)}{Written(opens)} - {Written(closes)}</color>";

        if (!row.LetsIn(DataCenter.Data.User.Level, DataTools.JudgeStageComplate))
        {
            yield return row.ActivityOpenLimitType == ActivityListData.ByStage
                ? GetLanguageString(StageText) + DatasManager.Get<StageData>(row.Limit)?.Title + GetLanguageString(EndText)
                : GetLanguageString(LevelText) + row.Limit + GetLanguageString(EndText);
        }

        static string Written(DateTime utc) => TimeConvert.UtcToLocal(utc).ToString(GetLanguageString(DatePattern));
    }
}
