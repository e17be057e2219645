namespace Tideward.Server;

/// <summary>The notices on the board. Those of a season hang there as long as it runs, for whoever is let in.</summary>
internal static class Notices
{
    private static readonly TimeSpan News = TimeSpan.FromDays(3);

    /// <summary>
    /// When the newest was published; 0 while none has a date, which keeps the board closed after a login. A season is news on its
    /// first days only.
    /// </summary>
    public static long VersionFor(Player player) => DatasManager.Gets<NoticeInGameData>()
        .Where(row => IsUp(row, player))
        .Select(row => (row.Season, Time: PublishedAt(row, player)))
        .Where(notice => notice.Season == 0 || player.Now.Milliseconds < notice.Time + News.TotalMilliseconds)
        .Select(notice => notice.Time)
        .DefaultIfEmpty()
        .Max();

    /// <summary>Null instead of an empty list, which would open an empty board.</summary>
    /// <param name="player">Null before the login, when no season has begun for anybody.</param>
    public static List<WebNoticeObject>? All(Player? player) =>
        DatasManager.Gets<NoticeInGameData>().Where(row => IsUp(row, player)).ToList() is { Count: > 0 } rows
            ? rows.ConvertAll(row => new WebNoticeObject
            {
                title = row.NoticeName,
                text = row.LaterContent != "" && player?.HasFinishedStory() == true ? row.LaterContent : row.NoticeContent,
                bar = row.Banner,
                sort = row.Array,
                t = PublishedAt(row, player),
            })
            : null;

    private static bool IsUp(NoticeInGameData row, Player? player) => row.Season == 0
        || (player is not null && DatasManager.Get<ActivityListData>(row.Season) is { } season
            && player.Now.IsWithin(season.ActivityOpenTime, season.ActivityCloseTime)
            && season.LetsIn(player.Profile.Level, player.HasWon));

    private static long PublishedAt(NoticeInGameData row, Player? player)
    {
        var time = player is not null && DatasManager.TryGet1<ActivityListData>(row.Season) is { } season
            ? player.Now.WindowAt(season.ActivityOpenTime, season.ActivityCloseTime).Opens
            : row.PublishDate == "" ? DateTime.UnixEpoch
            : TimeConvert.StringToUTCTime(row.PublishDate, DateTime.UnixEpoch);
        return (long)(time - DateTime.UnixEpoch).TotalMilliseconds;
    }
}
