namespace Tideward.Data;

/// <summary>When an event of the year is open, as everything tells it that a player reads: from its first day to its last.</summary>
public static class SeasonDates
{
    /// <summary>So many days before the last one, the end comes into sight.</summary>
    public const int LastDays = 3;

    private const int DatesText = 10060112, DaysLeftText = 10011727, LastDayText = 10010916;

    /// <summary>Two dates of the tables, of which the second is the day on which it is closed already.</summary>
    public static string Written(string opening, string closing)
    {
        var (opens, closes) = TimeConvert.WindowAt(DataCenter.Data.UTCServerTime, opening, closing);
        return DataTools.GetLanguageString(DatesText, DayOf(opens), DayOf(closes.AddSeconds(-1)));

        static string DayOf(DateTime utc) => TimeConvert.UtcToTables(utc) is var day ? $"{day.Month}/{day.Day}" : "";
    }

    extension(ActivityListData season)
    {
        /// <summary>「1/15 － 2/19」: of the season that runs, or else comes next.</summary>
        public string Dates => Written(season.ActivityOpenTime, season.ActivityCloseTime);

        /// <summary>How many days follow today's; 0 on the last. Null while the end is not in sight.</summary>
        public int? DaysLeft
        {
            get
            {
                var now = DataCenter.Data.UTCServerTime;
                var (opens, closes) = TimeConvert.WindowAt(now, season.ActivityOpenTime, season.ActivityCloseTime);
                var days = (int)(closes - now).TotalDays;
                return opens <= now && now < closes && days <= LastDays ? days : null;
            }
        }

        /// <summary>「剩 2 天」; null while the end is not in sight.</summary>
        public string? Countdown =>
            season.DaysLeft is { } days ? DataTools.GetLanguageString(days > 0 ? DaysLeftText : LastDayText, days) : null;
    }
}
