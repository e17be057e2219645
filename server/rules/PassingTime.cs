namespace Tideward.Server;

/// <summary>
/// The server has no timers: everything that has fallen due is worked off before each operation, each at its own moment. So ten
/// hours away have the same result as ten visits, one each hour. No day begins twice, not even after a journey west.
/// </summary>
internal static class PassingTime
{
    private static readonly TimeSpan Day = TimeSpan.FromDays(1);

    public static void CatchUp(Player player)
    {
        var daysAway = player.Now.Day - player.Ledger.Day;
        if (player.Ledger.DaysPlayed > 0)
            Letters.Wait(player, daysAway - 1);
        if (daysAway > 0)
            DailyTasks.Attend(player, hour: 24);

        // What came and went before yesterday was never seen.
        var earliest = player.Now + -Day;
        while (NextDue(player) is var due && due <= player.Now)
            player.At(due <= earliest ? earliest : due, WorkOff);
        WorkOff(player);
        WeeklyShops.Renew(player);
        Harbour.CatchUp(player);
        DailyTasks.Attend(player, player.Now.WallClock.Hour);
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
        var isNewWeek = player.Now.Week > player.Ledger.Week;
        Occasions.LeaveTasks(
            player, [.. DailyTasks.End(player), .. isNewWeek ? WeeklyTasks.End(player) : [], .. DungeonStage.Reached(player)]);
        if (isNewWeek)
        {
            foreach (var each in Recurring.All)
                each.BeginWeek(player);
            Occasions.EndWeek(player);
        }

        Neighbours.BeginDay(player, player.Now.Day - player.Ledger.Day);
        Board.BeginDay(player);
        player.Ledger.Day = player.Now.Day;
        player.Ledger.Week = player.Now.Week;
        player.Ledger.MomentsToday.Clear();
        player.Base()?.LowCostInfo?.HaveUsedHours = 0;
        foreach (var each in Recurring.All)
            each.BeginDay(player);

        player.Only<ProtoDailyFlag>().FreeTenRecruitTimes = 0;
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
        player.Ledger.DaysPlayed++;
        if (player.Profile.Level >= Settings.HighestLevel && player.Ledger.DayOfHighestLevel == 0)
            player.Ledger.DayOfHighestLevel = -player.Ledger.DaysPlayed;
        SeriesLogins.Begin(player, daysAway);
        LoginEvents.Visit(player);
        TimedPacks.Visit(player, daysAway);
        if (player.All<ProtoSevenLogin>()
            .Find(player.Ledger.DaysPlayed) is { SevenSigninStatus: RewardGetState.Uncompleted } gift)
            gift.SevenSigninStatus = RewardGetState.Completed;
        Occasions.Visit(player, daysAway);
        Neighbours.Visit(player);
    }
}
