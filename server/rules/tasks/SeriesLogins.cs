namespace Tideward.Server;

/// <summary>Series of gifts for logging in: to welcome players back after a long time, and at festivals.</summary>
internal static class SeriesLogins
{
    public static void Begin(Player player, int daysAway)
    {
        var series = player.All<ProtoSeriesLogin>();
        foreach (var over in series.Where(running => running.EndActivityTS <= player.Now.Milliseconds || IsReplaced(running)).ToList())
        {
            // The gift that was ready when the player was last here. Those of later days were never offered to her.
            if ((player.Now with { Milliseconds = over.LastRecievedTS }).Day < player.Now.Day - daysAway && GiftOf(over) is { } gift)
                Occasions.LeaveSeason(player, DatasManager.TryGet1<ActivitySeriesLoginData>(over.Id)?.Season ?? 0, Goods.In(gift.Award));
            series.Remove(over);
        }

        series.RemoveAll(running => !DatasManager.Has<ActivitySeriesLoginData>(running.Id));
        foreach (var row in DatasManager.Gets<ActivitySeriesLoginData>().Where(row => series.Find(row.ID) is null))
        {
            if (EndOf(player, row, daysAway) is { } end)
                series.Add(new() { Id = row.ID, CurDay = 1, EndActivityTS = end.Milliseconds });
        }

        // Whoever was away long enough is welcomed anew.
        bool IsReplaced(ProtoSeriesLogin running) =>
            DatasManager.TryGet1<ActivitySeriesLoginData>(running.Id) is { ActivityType: SeriesLoginType.Return } row
            && EndOf(player, row, daysAway) is not null;
    }

    /// <summary>The next that the player can take; null after the last.</summary>
    public static ActivitySeriesLoginAwardData? GiftOf(ProtoSeriesLogin series) => Array.Find(
        DatasManager.Gets<ActivitySeriesLoginAwardData>(), gift => (gift.ActivityID, gift.Day) == (series.Id, series.CurDay));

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
