namespace Tideward.Server;

/// <summary>
/// What goes on behind the doors of the guest harbour while it is here, and what becomes of it when it leaves.
/// </summary>
internal static class GuestRooms
{
    private const int DaysForGoods = 30;
    private const string LeftLetter = "SeasonLeft_21";

    private static int Money => DataTools.GetSystemId("VestaShopMoney");

    /// <summary>Called when the season has made its records.</summary>
    public static void Begin(Player player) => GuestErrands.BeginDay(player, DaysSinceOpening(player));

    /// <summary>
    /// Called before the season clears its records. Whatever she had earned and not yet taken comes after her in a letter, but
    /// for the shop's money, which the season's own letter pays for.
    /// </summary>
    public static void End(Player player)
    {
        var season = SeasonOf(player);
        AreaRepairOperations.AwardPlaces(player, season);
        IEnumerable<Goods> earned =
        [
            .. TechRoomOperations.Empty(player), .. GuestErrands.End(player), .. GuestPilotOperations.Unclaimed(player),
            .. AreaRepairOperations.Unclaimed(player, season),
        ];
        var left = earned.GroupBy(goods => goods.Id)
            .Select(same => new Goods(same.Key, same.Sum(goods => goods.Count))).ToLookup(goods => goods.Id == Money);
        foreach (var money in left[true])
            player.Stow(money);
        if (left[false].Any() && DatasManager.Gets<MailTemplateData>().FirstOrDefault(row => row.Name == LeftLetter) is { } words)
            player.Post(words, left[false], DaysForGoods);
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
