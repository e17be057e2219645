using System.Globalization;

namespace Tideward.Core;

/// <summary>Converts between UTC, the device's clock and seconds since 1970, by the zone's rules at that moment.</summary>
public static class TimeConvert
{
    /// <summary>The zone in which the dates of the tables are written.</summary>
    private const int TableZoneHours = 8;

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

    /// <summary>Reads a date as the tables write it.</summary>
    public static DateTime StringToUTCTime(string timeString) => DateTime.SpecifyKind(
        DateTime.Parse(timeString, CultureInfo.InvariantCulture).AddHours(-TableZoneHours), DateTimeKind.Utc);
}
