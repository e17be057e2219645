namespace Tideward.Data;

// Timestamps are milliseconds since 1970 UTC. A date without a word on its clock is on the device's.
public static partial class DataTools
{
    public static DateTime UTCFromUnixTimestamp(long ms) => DateTime.UnixEpoch + TimeSpan.FromMilliseconds(ms);

    public static DateTime FromUnixTimestamp(long ms) => TimeConvert.UtcToLocal(UTCFromUnixTimestamp(ms));

    public static long ToUnixTimestamp(DateTime dateTime) =>
        (TimeConvert.LocalToUtc(dateTime) - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerMillisecond;

    /// <summary>Reads a date of the tables, which are written at UTC+8.</summary>
    public static DateTime ToDateTime(string text) => TimeConvert.UtcToLocal(TimeConvert.StringToUTCTime(text));

    public static string ToDateString(long ms) => ToDateString(FromUnixTimestamp(ms));

    public static string ToDateString(DateTime dateTime) => $"{dateTime.Year}/{dateTime.Month:00}/{dateTime.Day:00}";

    /// <summary>Whole days drop out, and a negative count shows as zero.</summary>
    public static string ToTimeString(long seconds) => ToTimeString(DateTime.MinValue.AddSeconds(Math.Max(seconds, 0)));

    public static string ToTimeString(DateTime dateTime) => $"{dateTime.Hour:00}:{dateTime.Minute:00}:{dateTime.Second:00}";
}
