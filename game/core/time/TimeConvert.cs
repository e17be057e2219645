using System.Globalization;

namespace Tideward.Core;

/// <summary>Converts between UTC, the device's clock and seconds since 1970, by the zone's rules at that moment.</summary>
public static class TimeConvert
{
    /// <summary>The zone in which the dates of the tables are written.</summary>
    private const int TableZoneHours = 8;

    private const int LeapYear = 2000;

    public static DateTime UtcToLocal(DateTime utc) =>
        TimeZoneInfo.ConvertTimeFromUtc(DateTime.SpecifyKind(utc, DateTimeKind.Utc), Device.Clock.LocalTimeZone);

    // The zone's own conversion throws for the hour that summer time skips.
    public static DateTime LocalToUtc(DateTime local) => DateTime.SpecifyKind(
        local - Device.Clock.LocalTimeZone.GetUtcOffset(DateTime.SpecifyKind(local, DateTimeKind.Unspecified)), DateTimeKind.Utc);

    public static double ConvertToUnixOfTime(DateTime utc) => Math.Floor((utc - DateTime.UnixEpoch).TotalSeconds);

    public static DateTime StampToDateTime(long seconds) => UtcToLocal(DateTime.UnixEpoch + TimeSpan.FromSeconds(seconds));

    public static int ConvertDateTimeInt(DateTime local) => (int)(LocalToUtc(local) - DateTime.UnixEpoch).TotalSeconds;

    public static DateTime ConvertIntDatetime(double seconds) =>
        UtcToLocal(DateTime.UnixEpoch.AddSeconds(seconds)).AddHours(TableZoneHours);

    /// <summary>A moment by the clock of the tables, for dates that are written out.</summary>
    public static DateTime UtcToTables(DateTime utc) => utc.AddHours(TableZoneHours);

    /// <summary>Reads a date as the tables write it. One without a year lies in the year of the moment that is asked about.</summary>
    public static DateTime StringToUTCTime(string timeString, DateTime utc) =>
        Read(timeString, IsYearly(timeString) ? YearAt(utc) : 0);

    /// <summary>
    /// The time between two dates of the tables that is running at a moment, or else comes next; after the last one, that. Dates
    /// without a year come back each year, and the time between them may cross New Year. An empty one sets no limit.
    /// </summary>
    public static (DateTime Opens, DateTime Closes) WindowAt(DateTime utc, string opening, string closing)
    {
        for (var year = YearAt(utc) - 1; ; year++)
        {
            var opens = opening == "" ? DateTime.MinValue : Read(opening, year);
            var closes = closing == "" ? DateTime.MaxValue : Read(closing, year);
            if (IsYearly(closing) && closes <= opens)
                closes = Read(closing, year + 1);
            if (utc < closes || !IsYearly(closing))
                return (opens, closes);
        }
    }

    private static int YearAt(DateTime utc) => utc.AddHours(TableZoneHours).Year;

    /// <summary>Whether it is written as month and day alone.</summary>
    private static bool IsYearly(string date) => date.Split(' ')[0].Count(letter => letter == '/') == 1;

    // In a year without a 29th of February that day is the 28th.
    private static DateTime Read(string date, int year)
    {
        var wallClock = IsYearly(date)
            ? DateTime.Parse($"{LeapYear}/{date}", CultureInfo.InvariantCulture).AddYears(year - LeapYear)
            : DateTime.Parse(date, CultureInfo.InvariantCulture);
        return DateTime.SpecifyKind(wallClock.AddHours(-TableZoneHours), DateTimeKind.Utc);
    }
}
