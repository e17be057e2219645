namespace Tideward.Server;

/// <summary>
/// The moments at which somebody ashore writes to the player. Each has a name, and the letter templates say which of them they
/// answer, so a new letter is just a row.
/// </summary>
[CountsDeeds]
internal static class Occasions
{
    private const string TasksLeft = "TasksLeft";
    private const int DaysForGoods = 30;
    private const int DaysAway = 30;
    private const int DaysMissed = 3;
    private const int DaysOfWarning = 3;

    public static void Count(Player player, Deed deed, int amount, int what)
    {
        Mark(player, $"{deed}");
        Mark(player, $"{deed}_{what}");
    }

    /// <summary>A week in which the player has put out no lamp brings no letter.</summary>
    public static void EndWeek(Player player)
    {
        var lamps = player.Ledger.Statistics.GetValueOrDefault(DisplayType.EnemiesKilled);
        var (put, mightBoard) = (lamps - (player.Ledger.LampsBeforeThisWeek ?? lamps), Rankings.Of(player, Rankings.Might));
        player.Ledger.LampsBeforeThisWeek = lamps;
        if (put <= 0)
            return;
        Mark(player, "BountyWeek", again: true, number: put);

        // The goods are for each place from the last one up.
        if (mightBoard.Find(row => row.Id == player.Id) is { Rank: > 0 and var rank })
            Mark(player, "RankWeek", again: true, number: rank, times: mightBoard.Count - rank + 1);
    }

    public static void ReachLevel(Player player, int level) => Mark(player, $"Level_{level}");

    public static void EarnStars(Player player, int areaId, int stars)
    {
        foreach (var chest in StarChest.Of(areaId).Where(chest => chest.Stars <= stars))
            Mark(player, chest.Letter.Name);
    }

    /// <summary>The last line names the way there.</summary>
    public static void BeginSeason(Player player, ActivityListData season, string dates) =>
        Mark(player, $"Season_{season.ID}", again: true, lastLine: WayTo("Season", season.ActivityName, dates));

    /// <summary>
    /// What the player has done before a day or a week turned, and not fetched. She finds all of it in one letter in the morning.
    /// </summary>
    public static void LeaveTasks(Player player, IEnumerable<Goods> reached)
    {
        var goods = Summed(reached);
        if (goods.Count == 0)
            return;
        player.At(player.Now + -player.Now.WallClock.TimeOfDay, morning =>
        {
            if (WordsOf(TasksLeft) is not { } words || !Letters.Enclose(morning, words.Title, goods))
                Mark(morning, TasksLeft, again: true, enclosed: goods);
        });
    }

    /// <param name="left">The tokens that the player still had. The goods are for them.</param>
    public static void EndSeason(Player player, int row, IReadOnlyCollection<Goods> left)
    {
        var moment = $"SeasonOver_{row}";
        Mark(player, moment, again: true, times: WordsOf(moment)?.SharesFor(left) ?? 0);
    }

    /// <param name="reached">Rewards not fetched. Without words of the season's own, the harbour's clerk sends them.</param>
    public static void LeaveSeason(Player player, int row, IEnumerable<Goods> reached)
    {
        var goods = Summed(reached);
        var own = $"SeasonLeft_{row}";
        var moment = WordsOf(own) is null ? "SeasonLeft" : own;
        if (goods.Count > 0)
            Mark(player, moment, again: true, enclosed: goods);
    }

    public static void PassExam(Player player) => Mark(player, "ExamPassed");

    public static void EndExam(Player player, string moment, IEnumerable<Goods> awards, int rank = 0) =>
        Mark(player, moment, again: true, number: rank, enclosed: awards);

    /// <summary>Beginners have the gifts, but hear no report yet.</summary>
    public static void BeginAnniversary(Player player, string dates) => Mark(
        player, player.HasWon(DataTools.StageBeforeSeasons) ? "Anniversary" : "AnniversaryGifts", again: true,
        lastLine: WayTo("Anniversary", dates));

    /// <param name="left">Gifts that the player has not taken.</param>
    public static void EndAnniversary(Player player, List<Goods> left) =>
        Mark(player, "AnniversaryOver", again: true, enclosed: left);

    /// <summary>In a base that has run dry meanwhile nobody goes back to work.</summary>
    public static void EndPowerSaving(Player player, Goods yield) => Mark(
        player, player.RequireBase().LeakSourceInfo!.IsLeakSourceStatus ? "PowerSavedDry" : "PowerSaved", again: true,
        enclosed: yield.Count > 0 ? [yield] : []);

    /// <param name="days">Since the player was last here.</param>
    public static void Visit(Player player, int days)
    {
        Mark(player, $"Day_{player.Ledger.DaysPlayed}");
        if (player.Ledger.DaysPlayed > 1 && days >= DaysAway)
            Mark(player, "Return", again: true);
        if (player.Ledger.DaysPlayed > 1 && days >= DaysMissed)
            player.TellNeighbours("player_back");
        if (MonthCard.DaysLeft(player) is > 0 and <= DaysOfWarning and var left
            && player.Ledger.WarnedOfTicket != player.Profile.MonthCardTimeout)
        {
            player.Ledger.WarnedOfTicket = player.Profile.MonthCardTimeout;
            Mark(player, "TicketEnding", again: true, number: left);
        }

        if (player.Ledger.DaysPlayed > 1 && Birthdays.IsToday(player.Profile.BirthDay, player.Now.WallClock))
            Mark(player, "Birthday", again: true);
    }

    private static List<Goods> Summed(IEnumerable<Goods> goods) =>
    [
        .. goods.GroupBy(each => each with { Count = 0 })
            .Select(same => same.Key with { Count = int.CreateSaturating(same.Sum(each => (long)each.Count)) }),
    ];

    private static string WayTo(string place, params ReadOnlySpan<object?> values) =>
        string.Format(WordsOf($"{place}Way")?.Content ?? "", values);

    private static MailTemplateData? WordsOf(string moment) =>
        DatasManager.Gets<MailTemplateData>().FirstOrDefault(words => words.Name == moment);

    /// <param name="number">Stands in the title where it has a place for it.</param>
    /// <param name="times">As often its own goods are in it.</param>
    /// <param name="enclosed">What else is in it.</param>
    /// <param name="lastLine">Stands under its text.</param>
    private static void Mark(
        Player player, string moment, bool again = false, int number = 0, int times = 1, IEnumerable<Goods>? enclosed = null,
        string lastLine = "")
    {
        foreach (var words in DatasManager.Gets<MailTemplateData>().Where(row => row.Name == moment))
        {
            List<Goods> goods =
            [
                .. Goods.In(words.Items).Select(each => each with { Count = each.Count * times }).Where(each => each.Count > 0),
                .. enclosed ?? [],
            ];
            if (player.Ledger.Letters.Add(words.ID) || again)
                player.Post(words, goods, DaysForGoods, number, lastLine == "" && goods.Count > 0 ? words.GoodsLine : lastLine);
        }
    }
}
