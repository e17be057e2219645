namespace Tideward.Server;

/// <summary>
/// What goes on behind the doors of the guest harbour while it is here, and what becomes of it when it leaves.
/// </summary>
internal static class GuestRooms
{
    /// <summary>Called when the season has made its records.</summary>
    public static void Begin(Player player) => GuestErrands.BeginDay(player, DaysSinceOpening(player));

    public static void End(Player player)
    {
        AreaRepairOperations.AwardPlaces(player, SeasonOf(player));
        AreaRepairOperations.CountUnclaimed(player, SeasonOf(player));
    }

    /// <summary>
    /// Whatever the player has earned in them and not yet taken. An order on a chair counts as done, also for the tasks behind it.
    /// </summary>
    public static IEnumerable<Goods> Reached(Player player) =>
    [
        .. TechRoomOperations.Empty(player), .. GuestErrands.Reached(player), .. GuestPilotOperations.Unclaimed(player),
        .. AreaRepairOperations.Unclaimed(player, SeasonOf(player)),
        .. VestaVisit.StarPrizes(area => player.All<ProtoVestaChapter>().Find(area)).SelectMany(prize => Goods.In(prize.Award)),
    ];

    public static void BeginDay(Player player)
    {
        AreaRepairOperations.AwardPlaces(player, SeasonOf(player));
        GuestErrands.BeginDay(player, DaysSinceOpening(player));
    }

    public static void BeginWeek(Player player) => GuestErrands.BeginWeek(player);

    private static int DaysSinceOpening(Player player) =>
        (int)(player.Now.Utc - GuestTasks.OpeningAt(SeasonOf(player))).TotalDays;

    /// <summary>A moment right before the season that the player is in, from which its dates are the next to come.</summary>
    private static DateTime SeasonOf(Player player) => DateTime.SpecifyKind(
        DateOnly.FromDayNumber(player.Ledger.Seasons[GuestSeason.Visit]).ToDateTime(default), DateTimeKind.Utc);
}
