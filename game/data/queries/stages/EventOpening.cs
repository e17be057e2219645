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
        var (opens, closes) = (DataTools.ToDateTime(row.ActivityOpenTime), DataTools.ToDateTime(row.ActivityCloseTime));
        var pattern = GetLanguageString(DatePattern);
        if (!Timestamps.IsNow(row.ActivityOpenTime, row.ActivityCloseTime))
            yield return $"{GetLanguageString(DatesText)}{opens.ToString(pattern)} - {closes.ToString(pattern)}</color>";

        var limit = int.TryParse(row.ActivityOpenLimitPara, out var number) ? number : 0;
        if (row.ActivityOpenLimitType == ActivityListData.ByStage && !DataTools.JudgeStageComplate(limit))
            yield return GetLanguageString(StageText) + DatasManager.Get<StageData>(limit)?.Title + GetLanguageString(EndText);
        if (row.ActivityOpenLimitType == ActivityListData.ByLevel && !DataTools.CheckLevelOpenState(limit))
            yield return GetLanguageString(LevelText) + limit + GetLanguageString(EndText);
    }
}
