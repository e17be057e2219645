namespace Tideward.Server;

/// <summary>
/// A machine's clock can be set to any year and back. The visit to the wrong year looks like a long absence. Once the clock is
/// right again, what the leap did is taken back: seasons that ended go on, letters return, stores are full. What she did on that
/// visit stays, and what was written down there moves back by as much as the clock did.
/// </summary>
internal static class WrongClock
{
    private const long Day = 86_400_000;
    private const int AbsencesKept = 20;

    /// <summary>All records that a player can have.</summary>
    public static readonly Type[] Kinds =
    [
        .. new[] { typeof(IStoredRecord).Assembly, typeof(WrongClock).Assembly }.SelectMany(assembly => assembly.GetTypes())
            .Where(type => type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(IStoredRecord)))
            .Where(type => type != typeof(Absence)),
    ];

    /// <summary>Remembers what the passing of time does to a player who was away for long.</summary>
    /// <param name="player">Who is here now.</param>
    /// <param name="catchUp">Works off what has fallen due.</param>
    public static void Watch(Player player, Action catchUp)
    {
        var now = player.Now.Milliseconds;
        if (player.Ledger.LastRequest > 0 && IsLeap(player.Ledger.LastRequest, now))
            SetRight(player);
        if (player.Ledger.LastRequest is > 0 and var last && IsLeap(last, now))
            Remember(player, last, catchUp);
        else
            catchUp();
        player.Ledger.LastRequest = now;
    }

    private static bool IsLeap(long from, long to) => Math.Abs(to - from) > Day;

    private static void Remember(Player player, long last, Action catchUp)
    {
        var sheet = player.Only<ProtoSignInMonth>();
        var absence = new Absence
        {
            Id = last,
            Return = player.Now.Milliseconds,
            Sheet = [sheet.Year, sheet.Month, sheet.Count, sheet.SignDay],
            Present = player.Profile.LastGetMonthCardRewardTime,
        };
        WrittenMoments.Replace(player, moment =>
        {
            absence.Moments.Add(moment);
            return moment;
        });
        var before = Kinds.ToDictionary(kind => kind, kind => player.ShelfOf(kind).Copy());

        // Perhaps the clock has been ahead for as long as she plays. If she only visits the past, this too is taken back. By whole
        // days, so that what she has had today stays of today.
        if (absence.Leap < 0)
            WrittenMoments.Move(player, (player.Now.Day - (player.Now with { Milliseconds = last }).Day) * Day);
        catchUp();

        foreach (var (kind, had) in before)
        {
            var has = player.ShelfOf(kind).Copy();
            absence.Changes.AddRange(
                from id in had.Keys.Union(has.Keys)
                let change = new Change
                {
                    Kind = kind.Name,
                    Id = id,
                    Before = had.GetValueOrDefault(id),
                    After = has.GetValueOrDefault(id),
                }
                where change.Before is null || change.After is null || !change.Before.SequenceEqual(change.After)
                select change);
        }

        player.All<Absence>().RemoveAll(other => other.Id == last);
        player.All<Absence>().Add(absence);
        player.All<Absence>().SkipLast(AbsencesKept).ToList().ForEach(player.All<Absence>().Remove);
    }

    /// <summary>Without a memory of the time before, the rules themselves forget what cannot be.</summary>
    private static void SetRight(Player player)
    {
        var (now, ledger) = (player.Now.Milliseconds, player.Ledger);
        var wrong = TakenBackBy(now - ledger.LastRequest, player);
        if (wrong is [])
            return;

        var (first, ahead) = (wrong[^1], ledger.LastRequest - now);

        // What her last request would have been by the right clock.
        var last = player.Now with { Milliseconds = Math.Min(now, ledger.LastRequest - wrong.Sum(absence => absence.Leap)) };
        var seasons = ledger.Seasons.ToDictionary();
        foreach (var absence in wrong)
        {
            if (GiveBack(player, absence))
                TakeBack(player, absence);
            player.All<Absence>().Remove(absence);
        }

        foreach (var season in Recurring.All.OfType<Season>())
            season.EndUnlessRunning(player, seasons);
        WrittenMoments.Replace(player, moment => first.Moments.Contains(moment) ? moment : moment - ahead);
        SetRight(player.Only<ProtoSignInMonth>(), first.Sheet);

        // A present that she took there is that of her next day, too.
        if (player.Profile.LastGetMonthCardRewardTime != first.Present)
            player.Profile.LastGetMonthCardRewardTime = Math.Max(first.Present + Day, last.Milliseconds);
        (ledger.LastRequest, ledger.Day, ledger.Week, ledger.StageDay) = (first.Id, last.Day, last.Week, last.OfStages.Day);
    }

    /// <summary>What she has signed for under the wrong clock are her next days under the right one.</summary>
    private static void SetRight(ProtoSignInMonth sheet, int[] before)
    {
        var signed = sheet.Count - ((sheet.Year, sheet.Month) == (before[0], before[1]) ? before[2] : 0);
        (sheet.Year, sheet.Month, sheet.SignDay) = (before[0], before[1], before[3] + signed);
        sheet.Count = Math.Min(before[2] + signed, SignInSheet.RewardsOf(sheet.Year, sheet.Month).Count);
    }

    /// <summary>
    /// The last of her absences, newest first, if the clock was wrong since then. An honest absence looks the same, so what counts is
    /// how long she would have been away in all: time never runs back, and the shortest time is the likeliest.
    /// </summary>
    private static List<Absence> TakenBackBy(long leap, Player player)
    {
        var absences = player.All<Absence>().Reverse().ToList();
        var (away, shortest, wrong) = (leap, Math.Abs(leap) / 2, 0);
        foreach (var (index, absence) in absences.Index())
        {
            away += absence.Leap;
            if (away > -Day && Math.Abs(away) < shortest)
                (shortest, wrong) = (Math.Abs(away), index + 1);
        }

        return absences[..wrong];
    }

    /// <summary>
    /// What the leap has brought goes, also out of its letters. If she has spent it, all stays as it is: a season that pays at its
    /// end must not end twice.
    /// </summary>
    private static bool GiveBack(Player player, Absence absence)
    {
        Dictionary<int, long> counts = [];
        foreach (var change in absence.Changes)
        {
            if (change.Kind == nameof(ProtoItem))
            {
                Add(int.Parse(change.Id), CountIn(change.Before) - CountIn(change.After));
            }
            else if (change is { Kind: nameof(ProtoMail), Before: null, After: { } letter }
                && player.All<ProtoMail>().Find(change.Id) is null)
            {
                foreach (var goods in Goods.In(ProtoUtils.Decode<ProtoMail>(letter)).Where(goods => goods.IsItem))
                    Add(goods.Id, -goods.Count);
            }
        }

        if (counts.Any(count => player.CountOf(count.Key) + count.Value < 0))
            return false;
        foreach (var (id, count) in counts)
        {
            var item = player.All<ProtoItem>().FindOrAdd(new() { Id = id });
            item.Num = int.CreateSaturating(item.Num + count);
            if (item.Num == 0)
                player.All<ProtoItem>().Remove(item);
        }

        return true;

        void Add(int id, long count) => counts[id] = counts.GetValueOrDefault(id) + count;

        static int CountIn(byte[]? item) => item is null ? 0 : ProtoUtils.Decode<ProtoItem>(item).Num;
    }

    private static void TakeBack(Player player, Absence absence)
    {
        // The numbers of letters, pieces and posts are never given twice.
        var (serial, posts) = (player.Ledger.LastSerial, player.Ledger.Posts);
        foreach (var change in absence.Changes.Where(change => change.Kind is not (nameof(ProtoItem) or nameof(ProtoSignInMonth))))
        {
            if (Array.Find(Kinds, kind => kind.Name == change.Kind) is { } kind)
                player.ShelfOf(kind).TakeBack(change.Id, change.Before, change.After);
        }

        (player.Ledger.LastSerial, player.Ledger.Posts) = (serial, posts);
    }
}
