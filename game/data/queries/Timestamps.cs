namespace Tideward.Data;

/// <summary>Timestamps are milliseconds since 1970 UTC. A date without a word on its clock is on the device's.</summary>
public static class Timestamps
{
    public static bool IsPast(long ms) => DataTools.DeltaTime(ms) >= TimeSpan.Zero;

    /// <summary>Whether the server's time lies between two dates of the tables. An empty one sets no limit.</summary>
    public static bool IsNow(string opening, string closing) => IsWithin(DataCenter.Data.UTCServerTime, opening, closing);

    public static bool IsWithin(DateTime utc, string opening, string closing)
    {
        var (opens, closes) = TimeConvert.WindowAt(utc, opening, closing);
        return opens <= utc && utc < closes;
    }

    /// <summary>The same for what is still to be had at the very moment at which it closes.</summary>
    public static bool IsOnOffer(DateTime utc, string opening, string closing) =>
        IsWithin(utc, opening, closing) || IsWithin(utc.AddTicks(-1), opening, closing);

    /// <summary>The time between two dates of the tables that is running or comes next, on the device's clock.</summary>
    public static (DateTime Opens, DateTime Closes) WindowNow(string opening, string closing)
    {
        var (opens, closes) = TimeConvert.WindowAt(DataCenter.Data.UTCServerTime, opening, closing);
        return (TimeConvert.UtcToLocal(opens), TimeConvert.UtcToLocal(closes));
    }

    extension(DataTools)
    {
        public static DateTime UTCFromUnixTimestamp(long ms) => DateTime.UnixEpoch + TimeSpan.FromMilliseconds(ms);

        public static DateTime FromUnixTimestamp(long ms) => TimeConvert.UtcToLocal(UTCFromUnixTimestamp(ms));

        public static long ToUnixTimestamp(DateTime dateTime) =>
            (TimeConvert.LocalToUtc(dateTime) - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerMillisecond;

        /// <summary>Reads a date of the tables, which are written at UTC+8.</summary>
        public static DateTime ToDateTime(string text) =>
            TimeConvert.UtcToLocal(TimeConvert.StringToUTCTime(text, DataCenter.Data.UTCServerTime));

        /// <summary>The server's time since a timestamp; negative for one that is still to come.</summary>
        public static TimeSpan DeltaTime(long ms) => DataCenter.Data.UTCServerTime - UTCFromUnixTimestamp(ms);

        public static bool JudgeTimeInToday(long ms) => FromUnixTimestamp(ms).Date == DataCenter.Data.ServerTime.Date;

        /// <summary>When the server's next week begins; never today.</summary>
        public static DateTime GetNextServerLocalTimeMondayStartClientLocalTime()
        {
            var today = DataCenter.Data.ServerLocalTime.Date;
            var daysSinceMonday = ((int)today.DayOfWeek + 6) % 7;
            return DataCenter.Data.ServerTimeToLocalTime(today.AddDays(7 - daysSinceMonday));
        }

        public static string ToDateString(long ms) => ToDateString(FromUnixTimestamp(ms));

        public static string ToDateString(DateTime dateTime) => $"{dateTime.Year}/{dateTime.Month:00}/{dateTime.Day:00}";

        /// <summary>Whole days are left out, and a negative count shows as zero.</summary>
        public static string ToTimeString(long seconds) => ToTimeString(DateTime.MinValue.AddSeconds(Math.Max(seconds, 0)));

        public static string ToTimeString(DateTime dateTime) => $"{dateTime.Hour:00}:{dateTime.Minute:00}:{dateTime.Second:00}";
    }
}
