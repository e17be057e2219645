namespace Tideward.Data;

/// <summary>The days of an event, as whatever a player reads tells them: 「1/15 － 2/19」, with the last on which it is open.</summary>
public static class SeasonDates
{
    /// <summary>So many days before the last one, the end comes into sight.</summary>
    private const int LastDays = 3;

    private const int DaysLeftText = 10011727, LastDayText = 10010916;

    /// <summary>Two dates of the tables, of which the second is the day on which it is closed already.</summary>
    public static string Written(string opening, string closing) =>
        Written(TimeConvert.WindowAt(DataCenter.Data.UTCServerTime, opening, closing));

    public static string Written((DateTime Opens, DateTime Closes) window) =>
        $"{DayOf(window.Opens)} － {DayOf(window.Closes.AddSeconds(-1))}";

    /// <summary>A day by the clock of the tables.</summary>
    public static string DayOf(DateTime utc) => $"{TimeConvert.UtcToTables(utc):M'/'d}";

    extension(ActivityListData season)
    {
        /// <summary>Of the season that runs, or else comes next.</summary>
        public string Dates => Written(season.ActivityOpenTime, season.ActivityCloseTime);

        /// <summary>「剩 2 天」 or 「最後一天」; null while the end is not in sight.</summary>
        public string? Countdown
        {
            get
            {
                var now = DataCenter.Data.UTCServerTime;
                var (opens, closes) = TimeConvert.WindowAt(now, season.ActivityOpenTime, season.ActivityCloseTime);
                var days = (int)(closes - now).TotalDays;
                return now < opens || now >= closes || days > LastDays ? null
                    : DataTools.GetLanguageString(days > 0 ? DaysLeftText : LastDayText, days);
            }
        }
    }
}
