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

    /// <summary>Whoever comes late hears a later chapter first, and needs this one to understand it.</summary>
    public static bool LacksBeginning => Chapters is [var (_, first), ..] && !LocalUserStorage.heardScenes.Contains(first);

    /// <summary>Only a chapter that was heard to its end counts as told.</summary>
    public static void TellToday(Action told)
    {
        if (Preferences.GetString(ToldKey) == Today || Day < 0 || Day >= Chapters.Count)
            return;
        Tell(Chapters[Day].Scene, () =>
        {
            Preferences.Set(ToldKey, Today);
            told();
        });
    }

    public static void Tell(int scene, Action told) => DialogPage.ShowDialogPage(scene, endAction: () =>
    {
        if (!LocalUserStorage.heardScenes.Contains(scene))
        {
            LocalUserStorage.heardScenes.Add(scene);
            LocalUserStorage.Flush();
        }

        told();
    });
}
