namespace Tideward.Features.Tasks;

/// <summary>How long a list of tasks remains.</summary>
public static class TaskTimes
{
    private const int DaysText = 10011609;

    /// <summary>Days while there are at least two, and then the clock.</summary>
    public static string Left(TimeSpan span) => span.Days >= 2
        ? DataTools.GetLanguageString(DaysText, span.Days)
        : $"{(int)span.TotalHours:00}:{span.Minutes:00}:{span.Seconds:00}";
}
