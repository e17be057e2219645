namespace Tideward.Data;

/// <summary>The day of supply stages and challenges, which turns in the early morning and not at midnight.</summary>
public static class GameDay
{
    /// <summary>How long after midnight it begins.</summary>
    public static TimeSpan Turn => TimeSpan.Parse(DataTools.GetSystemData<string>("DailyStageReFresh"));

    extension(DataTools)
    {
        /// <summary>The time of that day: its date and weekday are the ones that count.</summary>
        public static DateTime GetToday() => DataCenter.Data.ServerLocalTime - Turn;
    }
}
