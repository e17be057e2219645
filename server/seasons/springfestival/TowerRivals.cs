namespace Tideward.Server;

/// <summary>How far the people of the harbour have got in the New Year tower. Each climbs a little every day.</summary>
internal static class TowerRivals
{
    /// <summary>A player who looks in twice a day earns about ten points.</summary>
    private const int SlowestPace = 3, PacesApart = 11;

    public static long PointsOf(Player player, GuestData guest)
    {
        if (!Season.IsRunning(player, FestivalTower.EventRow)
            || DatasManager.TryGet1<ActivityListData>(FestivalTower.EventRow) is not { } entry)
            return 0;

        // The player may hear of the season's end only months later, and the rivals do not climb a tower that is gone.
        var begun = DateOnly.FromDayNumber(player.Ledger.Seasons[FestivalTower.EventRow] + 1).ToDateTime(default);
        var (opens, closes) = TimeConvert.WindowAt(begun, entry.ActivityOpenTime, entry.ActivityCloseTime);
        var days = (player.Now.Utc < closes ? player.Now.Utc : closes) - opens;
        return (long)(days.TotalDays * (SlowestPace + (guest.ID * 7 % PacesApart)));
    }
}
