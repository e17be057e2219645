namespace Tideward.Server;

/// <summary>
/// The server has no timers: whatever has fallen due is worked off before each operation. A clock that is set back begins
/// no day twice.
/// </summary>
internal static class PassingTime
{
    public static void CatchUp(Player player)
    {
        if (player.Now.Day > player.Ledger.Day)
            BeginDay(player);
        Attempts.TurnWeekday(player);
        Missions.Renew(player);
        Shops.ResetDueLimits(player);
    }

    private static void BeginDay(Player player)
    {
        if (player.Now.Week > player.Ledger.Week)
            WeeklyStages.TurnWeek(player);
        player.Ledger.Day = player.Now.Day;
        player.Ledger.Week = player.Now.Week;
        player.Ledger.DaysPlayed++;
        player.All<ProtoSevenLogin>().Find(player.Ledger.DaysPlayed)?.SevenSigninStatus = RewardGetState.Completed;
        player.Profile.DailyHotMissionCompleteCount = 0;
        Attempts.Restore(player);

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
}
