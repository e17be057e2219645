namespace Tideward.Server;

/// <summary>
/// What goes on behind the doors of the guest harbour while it is here, and what becomes of it when it leaves.
/// </summary>
internal static class GuestRooms
{
    private const int DaysForGoods = 30;

    /// <summary>Called when the season has made its records.</summary>
    public static void Begin(Player player) => GuestErrands.BeginDay(player, DaysSinceOpening(player));

    /// <summary>
    /// Called before the season clears its records. Whatever she had earned and not yet taken comes after her in a letter.
    /// </summary>
    public static void End(Player player)
    {
        AreaRepairOperations.AwardPlaces(player, SeasonOf(player));
        var left = TechRoomOperations.Empty(player).Concat(GuestErrands.End(player))
            .GroupBy(goods => goods.Id).Select(same => new Goods(same.Key, same.Sum(goods => goods.Count))).ToList();
        if (left.Count > 0 && DatasManager.Gets<MailTemplateData>().FirstOrDefault(row => row.Name == "SeasonLeft_21") is { } words)
            player.Post(words.Title, left, DaysForGoods, words.Content);
    }

    public static void BeginDay(Player player)
    {
        AreaRepairOperations.AwardPlaces(player, SeasonOf(player));
        GuestErrands.BeginDay(player, DaysSinceOpening(player));
    }

    public static void BeginWeek(Player player) => GuestErrands.BeginWeek(player);

    private static int DaysSinceOpening(Player player) =>
        (int)(player.Now.Utc - GuestTasks.OpeningAt(SeasonOf(player))).TotalDays;

    /// <summary>A moment right before the season that she is in, from which its dates are the next to come.</summary>
    private static DateTime SeasonOf(Player player) => DateTime.SpecifyKind(
        DateOnly.FromDayNumber(player.Ledger.Seasons[GuestSeason.Visit]).ToDateTime(default), DateTimeKind.Utc);
}
