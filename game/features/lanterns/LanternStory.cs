namespace Tideward.Features.Lanterns;

/// <summary>
/// A story told one chapter a day. A player who comes in hears that of the day; a missed one waits in the list.
/// </summary>
public static class LanternStory
{
    private const string ChaptersKey = "HalloweenText";

    /// <summary>Holds the player and the day of the last chapter that began by itself.</summary>
    private const string ToldKey = "HalloweenStoryInfo";

    public static IReadOnlyList<(string Title, int Scene)> Chapters => DatasManager.GetSysdata(ChaptersKey) is { Value: var text }
        ? [.. text.Split(';').Select(chapter => chapter.Split(',')).Select(chapter => (chapter[0], int.Parse(chapter[1])))]
        : [];

    /// <summary>0 on the first day, and negative before it.</summary>
    public static int Day
    {
        get
        {
            if (EventOpening.GetActivityListData(ActivityType.HalloweenCarnival) is not { } season)
                return -1;
            var now = DataCenter.Data.UTCServerTime;
            var (opens, _) = TimeConvert.WindowAt(now, season.ActivityOpenTime, season.ActivityCloseTime);
            return (TimeConvert.UtcToLocal(now).Date - TimeConvert.UtcToLocal(opens).Date).Days;
        }
    }

    private static string Today => $"{DataCenter.Data.User.UserId}{DataCenter.Data.ServerTime:yyyy'/'MM'/'dd}";

    /// <summary>Only a chapter that was heard to its end counts as told.</summary>
    public static void TellToday()
    {
        if (Preferences.GetString(ToldKey) == Today || Day < 0 || Day >= Chapters.Count)
            return;
        DialogPage.ShowDialogPage(Chapters[Day].Scene, endAction: () => Preferences.Set(ToldKey, Today));
    }
}
