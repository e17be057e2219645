namespace Tideward.Server;

/// <summary>
/// A machine's clock can be set to any year and back. The visit to the wrong year looks like a long absence. Once the clock is
/// right again, what the leap did is taken back: seasons that ended go on, letters return, stores are full. What she did on that
/// visit stays, and what was written down there moves back by as much as the clock did. A day that she had there is her next one.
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
        var (now, latest) = (player.Now.Milliseconds, player.Ledger.LastRequest);
        var today = latest > 0 && IsLeap(latest, now) ? SetRight(player) : [];
        Action passTime = today is [] ? catchUp : () => Advances.GoOnWithToday(player, today, catchUp);
        if (player.Ledger.LastRequest is > 0 and var last && IsLeap(last, now))
            Remember(player, last, isSetRight: last != latest, passTime);
        else
            passTime();
        player.Ledger.LastRequest = now;
    }

    private static bool IsLeap(long from, long to) => Math.Abs(to - from) > Day;

    private static void Remember(Player player, long last, bool isSetRight, Action catchUp)
    {
        var sheet = player.Only<ProtoSignInMonth>();
        var absence = new Absence
        {
            Id = last,
            Return = player.Now.Milliseconds,
            Sheet = [sheet.Year, sheet.Month, sheet.Count, sheet.SignDay],
            Present = player.Profile.LastGetMonthCardRewardTime,
            Places = TakenPlace.Of(player),
        };
        WrittenMoments.Replace(player, moment =>
        {
            absence.Moments.Add(moment);
            return moment;
        });

        // Time never runs back, so this is her next day. Perhaps the clock has been ahead for as long as she plays. If she only
        // visits the past, this too is taken back. By whole days, since much ends with the day.
        var back = absence.Leap < 0 ? (player.Now.Day - (player.Now with { Milliseconds = last }).Day - 1) * Day : 0;
        player.All<Absence>().RemoveAll(other => other.Id == last);
        player.All<Absence>().Add(absence);
        player.All<Absence>().SkipLast(AbsencesKept).ToList().ForEach(player.All<Absence>().Remove);

        // Until all that fell due is worked off, the clock has not leapt any further.
        absence.Return = last + back;
        absence.Changes = Change.MadeBy(player, Kinds, () =>
        {
            if (back < 0)
                WrittenMoments.Move(player, back);
            if (!isSetRight)
                TakenPlace.Hold(player, last + back);
            catchUp();
        });
        absence.Return = player.Now.Milliseconds;
    }

    /// <summary>Without a memory of the time before, the rules themselves forget what cannot be.</summary>
    /// <returns>What she has used up of today, if she has had it under the wrong clock.</returns>
    private static List<Change> SetRight(Player player)
    {
        var (now, ledger) = (player.Now.Milliseconds, player.Ledger);
        var wrong = TakenBackBy(now - ledger.LastRequest, player);
        if (wrong is [])
            return [];

        var (first, seasons) = (wrong[^1], ledger.Seasons.ToDictionary());
        var before = first.LedgerBefore ?? ledger;
        var (passed, played) = (player.Now.Day - before.Day, ledger.DaysPlayed - before.DaysPlayed);

        // When she made her last request by the right clock, at the earliest and at the latest. If more days have passed than she
        // has played, it was not today.
        var last = player.Now with { Milliseconds = Math.Min(now, ledger.LastRequest - wrong.Sum(absence => absence.Leap)) };
        var ahead = ledger.LastRequest - Math.Max(last.Milliseconds, now - (Math.Max(0, passed - played) * Day));

        var today = passed > 0 && passed <= played ? Advances.UsedSince(player, wrong[0]) : [];
        List<List<Change>> used =
            [.. wrong.Index().Select(absence => TakeBack(player, absence.Item, wasHerDay: wrong.Count - absence.Index < passed))];
        wrong.ForEach(player.All<Absence>().Remove);
        foreach (var (day, changes) in Enumerable.Reverse(used).Index())
            Advances.Add(player, changes, isOver: day < passed);

        foreach (var season in Recurring.All.OfType<Season>())
            season.EndUnlessRunning(player, seasons);
        var older = Job.AllOf(player).Where(job => first.Moments.Contains(job.Start)).Select(job => job.Id).ToHashSet();
        WrittenMoments.Replace(player, moment => first.Moments.Contains(moment) ? moment : moment - ahead);
        TakenPlace.SetRight(player, first.Places, older);
        player.At(player.Now with { Milliseconds = first.Id }, then =>
        {
            Shops.ReckonEnds(then, first.Moments);
            FerryCounter.ReckonEnds(then, first.Moments);
        });
        SetRight(player.Only<ProtoSignInMonth>(), first.Sheet);
        Neighbours.SetRight(player);

        // A present that she took there is that of her next day, too.
        if (player.Profile.LastGetMonthCardRewardTime != first.Present)
            player.Profile.LastGetMonthCardRewardTime = Math.Max(first.Present + Day, last.Milliseconds);
        (ledger.LastRequest, ledger.Day, ledger.Week, ledger.StageDay) = (first.Id, before.Day, before.Week, before.StageDay);
        return today;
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
    /// What the leap has brought goes, also out of its letters. What she has spent of it, she owes. But if it has ended a season, all
    /// stays as it is: one that pays at its end must not end twice.
    /// </summary>
    /// <param name="player">Whose clock is right again.</param>
    /// <param name="absence">The leap.</param>
    /// <param name="wasHerDay">She has had no other that day, so what a friend has left for her team is hers.</param>
    private static bool GiveBack(Player player, Absence absence, bool wasHerDay)
    {
        Dictionary<int, long> counts = [];
        if (wasHerDay)
            Count(Settings.FriendPresent.Id, Neighbours.ThanksFoundAfter(player, absence));
        foreach (var change in absence.Changes)
        {
            if (change.Kind == nameof(ProtoItem))
            {
                Count(int.Parse(change.Id), CountIn(change.Before) - CountIn(change.After));
            }
            else if (change is { Kind: nameof(ProtoMail), Before: null, After: { } letter }
                && player.All<ProtoMail>().Find(change.Id) is null)
            {
                foreach (var goods in Goods.In(ProtoUtils.Decode<ProtoMail>(letter)).Where(goods => goods.IsItem))
                    Count(goods.Id, -goods.Count);
            }
        }

        if (absence.HasEndedSeason && counts.Any(count => player.CountOf(count.Key) + count.Value < 0))
            return false;
        foreach (var (id, count) in counts)
            Add(player, id, count);
        return true;

        void Count(int id, long count) => counts[id] = counts.GetValueOrDefault(id) + count;

        static int CountIn(byte[]? item) => item is null ? 0 : ProtoUtils.Decode<ProtoItem>(item).Num;
    }

    /// <summary>What she has spent of it, she owes.</summary>
    private static void Add(Player player, int id, long count)
    {
        var item = player.All<ProtoItem>().FindOrAdd(new() { Id = id });
        if (item.Num + count < 0)
            player.Ledger.Owed[id] = player.Ledger.Owed.GetValueOrDefault(id) - (int)(item.Num + count);
        item.Num = int.CreateSaturating(Math.Max(0, item.Num + count));
        if (item.Num == 0)
            player.All<ProtoItem>().Remove(item);
    }

    /// <summary>The supplies that she has taken out of a room since the leap lie there again.</summary>
    private static void PutBack(Player player, ProtoMCVRoom filled)
    {
        if (player.All<ProtoMCVRoom>().Find(filled.Id) is not { ProduceSourceInfo.haveProduced: var left } room
            || room.RoomID != filled.RoomID || filled.ProduceSourceInfo is not { } made)
            return;
        var taken = made.haveProduced.Where(supply => supply.Value > left.GetValueOrDefault(supply.Key)).ToList();
        if (taken.Count == 0)
            return;
        taken.ForEach(supply => Add(player, supply.Key, left.GetValueOrDefault(supply.Key) - supply.Value));
        (room.ProduceSourceInfo, room.ProduceStatus) = (made, filled.ProduceStatus);
    }

    /// <summary>
    /// How fresh her pilots would be without the leap. Those who have worked off orders in that time stay tired, unless the
    /// orders still lie there, and so will be worked off again.
    /// </summary>
    private static List<(ProtoGirl Pilot, int Energy)> EnergiesWithout(Player player, Absence absence)
    {
        var workers = StatesOf<ProtoMCVRoom>()
            .Where(room => room.After.ProduceOrderInfo is { } orders && player.All<ProtoMCVRoom>().Find(room.After.Id) is { } now
                && !Reversal.AreSame(orders.OrderList, now.ProduceOrderInfo?.OrderList))
            .SelectMany(room => room.After.DispatchedGirls.Keys).ToHashSet();
        return
        [
            .. from change in StatesOf<ProtoGirl>()
               let pilot = player.All<ProtoGirl>().Find(change.After.Id)
               where pilot is not null
               let energy = workers.Contains(pilot.Id) ? pilot.Energy : pilot.Energy + change.Before.Energy - change.After.Energy
               select (pilot, Math.Clamp(energy, 0, DatasManager.Get<GirlData>(pilot.Id)!.EnergyLimit)),
        ];

        IEnumerable<(T Before, T After)> StatesOf<T>() where T : class => absence.Changes
            .Where(change => change.Kind == typeof(T).Name && change is { Before: not null, After: not null })
            .Select(change => (ProtoUtils.Decode<T>(change.Before!), ProtoUtils.Decode<T>(change.After!)));
    }

    /// <returns>What she has used up since of what the leap had brought.</returns>
    private static List<Change> TakeBack(Player player, Absence absence, bool wasHerDay)
    {
        // The numbers of letters, pieces and posts are never given twice.
        var (serial, posts) = (player.Ledger.LastSerial, player.Ledger.Posts);
        var canGo = GiveBack(player, absence, wasHerDay);
        var energies = EnergiesWithout(player, absence);
        foreach (var change in absence.Changes.Where(change => change.Kind is not (nameof(ProtoItem) or nameof(ProtoSignInMonth))))
        {
            if (canGo && change is { Kind: nameof(ProtoMCVRoom), Before: not null, After: { } filled })
                PutBack(player, ProtoUtils.Decode<ProtoMCVRoom>(filled));
            if (canGo && change.Kind == nameof(TodaysWork))
                change.ExchangeWith(player);
            else if (canGo || change.Kind == nameof(Advance))
                change.Before = change.TakeBack(player);
        }

        if (canGo)
        {
            foreach (var (pilot, energy) in energies)
                pilot.Energy = energy;
        }

        (player.Ledger.LastSerial, player.Ledger.Posts) = (serial, posts);
        return absence.Changes.FindAll(change => !canGo || change.Kind != nameof(ProtoItem));
    }
}
