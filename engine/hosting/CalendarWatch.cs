namespace Tideward.Engine.Hosting;

/// <summary>
/// Notices when the machine's calendar and the program's own watch part. On Linux the watch stands while the computer sleeps.
/// </summary>
public sealed class CalendarWatch
{
    private static readonly TimeSpan LongestDifference = TimeSpan.FromSeconds(1);

    /// <summary>When the watch has begun, by the calendar.</summary>
    private DateTime? beginning;

    public void Check(DateTime calendar, TimeSpan watch)
    {
        var wasKnown = beginning is not null;
        if (beginning is { } known && (calendar - watch - known).Duration() <= LongestDifference)
            return;
        beginning = calendar - watch;
        if (wasKnown)
            App.ReportLostTime();
    }
}
