namespace Tideward.Server;

/// <summary>Series of gifts for logging in: to welcome players back after a long time, and at festivals.</summary>
internal static class SeriesLogins
{
    public static void Begin(Player player, int daysAway)
    {
        var series = player.All<ProtoSeriesLogin>();
        series.RemoveAll(
            running => running.EndActivityTS <= player.Now.Milliseconds
                || !DatasManager.Has<ActivitySeriesLoginData>(running.Id));
        foreach (var row in DatasManager.Gets<ActivitySeriesLoginData>().Where(row => series.Find(row.ID) is null))
        {
            if (EndOf(player, row, daysAway) is { } end)
                series.Add(new() { Id = row.ID, CurDay = 1, EndActivityTS = end.Milliseconds });
        }
    }

    private static Moment? EndOf(Player player, ActivitySeriesLoginData row, int daysAway) => row.ActivityType switch
    {
        // A player of today has not been away since the beginning of the calendar.
        SeriesLoginType.Return => player.Ledger.DaysPlayed > 1 && daysAway >= row.DaysAway
            ? player.Now + TimeSpan.FromDays(row.DaysOpen)
            : null,
        _ when DatasManager.TryGet1<ActivityListData>(row.Season) is { } season =>
            season.LetsIn(player.Profile.Level, player.HasWon)
                ? EndOf(player, season.ActivityOpenTime, season.ActivityCloseTime)
                : null,
        _ => EndOf(player, row.ActivityOpenTime, row.ActivityCloseTime),
    };

    /// <summary>Null when it isn't open now.</summary>
    private static Moment? EndOf(Player player, string opening, string closing) => player.Now.IsWithin(opening, closing)
        ? player.Now + (player.Now.WindowAt(opening, closing).Closes - player.Now.Utc)
        : null;
}
