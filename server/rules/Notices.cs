namespace Tideward.Server;

/// <summary>The notices on the board.</summary>
internal static class Notices
{
    /// <summary>When the newest was published; 0 while none has a date, which keeps the board closed after a login.</summary>
    public static long Version => DatasManager.Gets<NoticeInGameData>().Select(PublishedAt).DefaultIfEmpty().Max();

    /// <summary>Null instead of an empty list, which would open an empty board.</summary>
    public static List<WebNoticeObject>? All() => DatasManager.Gets<NoticeInGameData>() is { Length: > 0 } rows
        ? [.. rows.Select(Publish)]
        : null;

    private static WebNoticeObject Publish(NoticeInGameData row) =>
        new() { title = row.NoticeName, text = row.NoticeContent, bar = row.Banner, sort = row.Array, t = PublishedAt(row) };

    private static long PublishedAt(NoticeInGameData row) => row.PublishDate == ""
        ? 0
        : 1000 * (long)TimeConvert.ConvertToUnixOfTime(TimeConvert.StringToUTCTime(row.PublishDate, DateTime.UnixEpoch));
}
