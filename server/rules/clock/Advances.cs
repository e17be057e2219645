namespace Tideward.Server;

/// <summary>
/// Settles what she has had in advance. What begins anew need not be named here: it is whatever time makes of her records again
/// as it did under the wrong clock.
/// </summary>
internal static class Advances
{
    private const int LongestPeriod = 31;

    /// <summary>These have rules of their own, or nothing in them begins anew.</summary>
    private static readonly string[] Others =
    [
        nameof(Ledger), nameof(Advance), nameof(ProtoMail), nameof(ProtoSignInMonth), nameof(ProtoMCVRoom), nameof(ProtoGirl),
    ];

    /// <summary>What comes back by the hour has come back after a day, whatever the clock said.</summary>
    private static readonly string[] Hourly =
        [nameof(ProtoItem), nameof(ProtoATPlayer), nameof(ProtoTower), nameof(ProtoVestaBase)];

    /// <param name="player">Whose clock is right again.</param>
    /// <param name="changes">What a leap had done to her records, and she has changed since.</param>
    /// <param name="isOver">Whether the day before that leap has ended meanwhile.</param>
    public static void Add(Player player, IEnumerable<Change> changes, bool isOver)
    {
        var used = changes.Where(change => change is { Before: not null, After: not null })
            .Where(change => !Others.Contains(change.Kind) && !(isOver && Hourly.Contains(change.Kind)))
            .Where(change => change.Kind != nameof(ProtoAreaDailyMission) || !DailyTasks.IsDrawn(int.Parse(change.Id)))
            .Select(change => change.WithoutMoments())
            .Where(change => !change.IsNothing)
            .ToList();
        if (used.Count == 0)
            return;
        player.All<Advance>().Add(new()
        {
            Id = player.Ledger.NewId('v'),
            Changes = used,
            LastDay = player.Ledger.DaysPlayed + LongestPeriod,
            IsOver = isOver,
        });
    }

    /// <summary>All of her records as she has left them, and as the leap had made them; null where it did nothing.</summary>
    public static List<Change> UsedSince(Player player, Absence leap) =>
    [
        .. from kind in WrongClock.Kinds
           where !Others.Contains(kind.Name) && kind != typeof(ProtoItem)
           from record in player.ShelfOf(kind).Copy()
           select new Change
           {
               Kind = kind.Name,
               Id = record.Key,
               Before = record.Value,
               After = leap.Changes.Find(change => (change.Kind, change.Id) == (kind.Name, record.Key))?.After,
           },
    ];

    /// <summary>The day that she has had under the wrong clock was today, which begins by the right one only now.</summary>
    /// <param name="player">Whose clock is right again.</param>
    /// <param name="used">What she has used up today.</param>
    /// <param name="passTime">Does nothing when it is called again.</param>
    public static void GoOnWithToday(Player player, List<Change> used, Action passTime)
    {
        var renewed = Change.MadeBy(player, WrongClock.Kinds, passTime)
            .ToDictionary(change => (change.Kind, change.Id), change => change.After);
        foreach (var change in used)
        {
            change.After ??= renewed.GetValueOrDefault((change.Kind, change.Id));
            if (change.After is not null)
                change.WithoutMoments().TakeBack(player);
        }

        passTime();
    }

    /// <summary>Whatever begins anew now is used up as far as she has had it already.</summary>
    /// <param name="player">Who may have had something in advance.</param>
    /// <param name="passTime">Does nothing when it is called again.</param>
    public static void Settle(Player player, Action passTime)
    {
        if (player.All<Advance>().Count == 0 && player.Ledger.Owed.Count == 0)
        {
            passTime();
            return;
        }

        var kinds = player.All<Advance>().SelectMany(advance => advance.Changes).Select(change => change.Kind).ToHashSet();
        List<Change> changes = [];
        PayOwed(player, () => changes = Change.MadeBy(player, WrongClock.Kinds.Where(kind => kinds.Contains(kind.Name)), passTime));
        var renewed = changes.ToDictionary(change => (change.Kind, change.Id), change => change.After);
        foreach (var advance in player.All<Advance>().ToList())
        {
            foreach (var change in advance.Changes)
            {
                if (renewed.GetValueOrDefault((change.Kind, change.Id)) is { } record)
                    change.Before = advance.IsOver ? change.LeftBy(record) : change.TakeBack(player);
            }

            advance.Changes.RemoveAll(change => change.IsNothing);
            if (advance.Changes.Count == 0 || advance.LastDay < player.Ledger.DaysPlayed)
                player.All<Advance>().Remove(advance);
        }

        passTime();
    }

    /// <summary>Items that she owes are taken from those that this brings.</summary>
    public static void PayOwed(Player player, Action income)
    {
        var owed = player.Ledger.Owed;
        var had = owed.Keys.ToDictionary(item => item, player.CountOf);
        income();
        foreach (var (item, count) in had)
        {
            var paid = Math.Clamp(player.CountOf(item) - count, 0, owed[item]);
            if (paid > 0)
                player.All<ProtoItem>().Require(item).Num -= paid;
            owed[item] -= paid;
            if (owed[item] == 0)
                owed.Remove(item);
        }
    }
}
