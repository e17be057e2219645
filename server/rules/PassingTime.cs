namespace Tideward.Server;

/// <summary>
/// The server has no timers: everything that has fallen due is worked off before each operation, each at its own moment. So ten
/// hours away have the same result as ten visits, one each hour. A clock that is set back a little never begins a day twice.
/// </summary>
internal static class PassingTime
{
    private static readonly TimeSpan Day = TimeSpan.FromDays(1);

    public static void CatchUp(Player player) => WrongClock.Watch(player, () => PassTime(player));

    private static void PassTime(Player player)
    {
        ForgetWrongClock(player);
        var daysAway = player.Now.Day - player.Ledger.Day;
        if (player.Ledger.DaysPlayed > 0)
            Letters.Wait(player, daysAway - 1);

        Advances.Settle(player, () =>
        {
            // What came and went before yesterday was never seen.
            var earliest = player.Now + -Day;
            while (NextDue(player) is var due && due <= player.Now)
                player.At(due <= earliest ? earliest : due, WorkOff);
            WorkOff(player);
            WeeklyShops.Renew(player);
        });
        Harbour.CatchUp(player);
        if (daysAway > 0)
            CountVisit(player, daysAway);
    }

    /// <summary>Only things whose result would differ if they were worked off later need to be named here.</summary>
    private static Moment NextDue(Player player) =>
        player.Now with { Milliseconds = Recurring.All.Min(each => each.NextDue(player)) };

    /// <summary>Does nothing when nothing is due.</summary>
    private static void WorkOff(Player player)
    {
        if (player.Now.Day > player.Ledger.Day)
            BeginDay(player);

        // The game asks for the board only once, and must not find it empty the next morning or in an area that has just opened.
        player.At(player.Now, Board.Fill);
        foreach (var each in Recurring.All)
            each.Renew(player);
        DailyTasks.Renew(player);
        WeeklyTasks.Renew(player);
        Shops.ResetDueLimits(player);
        FerryCounter.ResetDueLimits(player);
        TimedPacks.Withdraw(player);
        Letters.DropExpired(player);
        Neighbours.WorkOff(player);
    }

    private static void BeginDay(Player player)
    {
        if (player.Now.Week > player.Ledger.Week)
        {
            foreach (var each in Recurring.All)
                each.BeginWeek(player);
            WeeklyTasks.BeginWeek(player);
            Occasions.EndWeek(player);
        }

        DailyTasks.BeginDay(player);
        Neighbours.BeginDay(player, player.Now.Day - player.Ledger.Day);
        Board.BeginDay(player);
        player.Ledger.Day = player.Now.Day;
        player.Ledger.Week = player.Now.Week;
        player.Base()?.LowCostInfo?.HaveUsedHours = 0;
        foreach (var each in Recurring.All)
            each.BeginDay(player);

        var totals = player.Only<ProtoTodayTotalInfo>();
        totals.TodayTotalExp = 0;
        totals.TodayTotalCoin = 0;

        var sheet = player.Only<ProtoSignInMonth>();
        var today = player.Now.WallClock;
        if ((sheet.Year, sheet.Month) != (today.Year, today.Month))
        {
            sheet.Year = today.Year;
            sheet.Month = today.Month;
            sheet.Count = 0;
            sheet.SignDay = 0;
        }
    }

    private static void CountVisit(Player player, int daysAway)
    {
        // With a clock that is set ahead and back, she could come back from the same absence again and again.
        if (Math.Abs(player.Now.Day - player.Ledger.LastReturn) < daysAway)
            daysAway = 1;
        if (daysAway > 1)
            player.Ledger.LastReturn = player.Now.Day;
        player.Ledger.DaysPlayed++;
        SeriesLogins.Begin(player, daysAway);
        LoginEvents.Visit(player);
        TimedPacks.Visit(player, daysAway);
        if (player.All<ProtoSevenLogin>()
            .Find(player.Ledger.DaysPlayed) is { SevenSigninStatus: RewardGetState.Uncompleted } gift)
            gift.SevenSigninStatus = RewardGetState.Completed;
        Occasions.Visit(player, daysAway);
        Neighbours.Visit(player);
    }

    /// <summary>
    /// A single visit under a clock that was years ahead must not stop the calendar until then. So a date that not even a visit
    /// tomorrow could have written is forgotten.
    /// </summary>
    private static void ForgetWrongClock(Player player)
    {
        var (ledger, tomorrow) = (player.Ledger, player.Now + Day);
        if (ledger.Day > tomorrow.Day)
            (ledger.Day, ledger.Week) = (player.Now.Day - 1, player.Now.Week - 1);
        foreach (var each in Recurring.All)
            each.ForgetBeyond(player, tomorrow);
        Neighbours.ForgetBeyond(player, tomorrow);
        Harbour.ForgetBeyond(player, tomorrow);
        foreach (var pilot in player.All<ProtoGirl>())
            pilot.BirthdayPresentGetYear = Math.Min(pilot.BirthdayPresentGetYear, player.Now.WallClock.Year);
        TakenPlace.ForgetBeyond(player, tomorrow);
    }
}
