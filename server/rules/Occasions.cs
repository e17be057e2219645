namespace Tideward.Server;

/// <summary>
/// The moments at which somebody ashore writes to her. Each has a name, and the letter templates say who answers to it:
/// a new letter is a row.
/// </summary>
[CountsDeeds]
internal static class Occasions
{
    private const int DaysForGoods = 30;
    private const int DaysAway = 30;

    public static void Count(Player player, Deed deed, int amount, int what)
    {
        Mark(player, $"{deed}");
        Mark(player, $"{deed}_{what}");
    }

    public static void ReachLevel(Player player, int level) => Mark(player, $"Level_{level}");

    public static void EarnStars(Player player, int areaId, int stars)
    {
        foreach (var chest in StarChest.Of(areaId).Where(chest => chest.Stars <= stars))
            Mark(player, chest.Letter.Name);
    }

    /// <param name="days">Since she was last here.</param>
    public static void Visit(Player player, int days)
    {
        Mark(player, $"Day_{player.Ledger.DaysPlayed}");
        if (player.Ledger.DaysPlayed > 1 && days >= DaysAway)
            Mark(player, "Return", again: true);
        var (today, birthday) = (player.Now.WallClock, player.Profile.BirthDay);
        if (player.Ledger.DaysPlayed > 1 && (today.Month, today.Day) == (birthday.Month, birthday.Day))
            Mark(player, "Birthday", again: true);
    }

    private static void Mark(Player player, string moment, bool again = false)
    {
        if (Array.Find(DatasManager.Gets<MailTemplateData>(), row => row.Name == moment) is not { } words)
            return;
        if (player.Ledger.Letters.Add(words.ID) || again)
            player.Post(words.Title, Goods.In(words.Items), DaysForGoods, words.Content);
    }
}
