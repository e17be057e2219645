namespace Tideward.Server;

/// <summary>
/// The experience and the gold of a won battle: raised by the bonuses in force, and thinned above the day's caps.
/// </summary>
internal static class Earnings
{
    /// <summary>The dates in the tables are written in this zone.</summary>
    private const int TableZone = 8;

    public static void Pay(Player player, IStageRun run, BattleValueData values, IEnumerable<ProtoGirl> pilots)
    {
        int Raised(int amount, UpTypes kind) => (int)MathF.Round(amount * (1 + Bonus(player, kind)));

        var today = player.Only<ProtoTodayTotalInfo>();
        var expRoom = Raised(Settings.ExpPerDay, UpTypes.DailyMaxExp) - today.TodayTotalExp;
        var goldRoom = Raised(Settings.GoldPerDay, UpTypes.DailyMaxCoin) - today.TodayTotalCoin;
        var exp = Thinned(Raised(values.UserEXP, UpTypes.PlayerExp), expRoom, Settings.ExpShareAboveCap);
        var gold = Thinned(Raised(values.GoldReward, UpTypes.Coin), goldRoom, Settings.GoldShareAboveCap);
        today.TodayTotalExp += exp;
        today.TodayTotalCoin += gold;
        run.TotalExp += exp;
        run.TotalCoin += gold;

        // The player first: her level is the ceiling of her pilots'.
        player.GainExp(exp);
        player.Receive(new(Settings.GoldItem, gold));
        foreach (var pilot in pilots)
            player.Train(pilot, Raised(values.GirlEXP, UpTypes.GirlExp));
    }

    private static int Thinned(int amount, int room, float shareAboveCap)
    {
        var inFull = Math.Clamp(room, 0, amount);
        return inFull + (int)((amount - inFull) * shareAboveCap);
    }

    private static float Bonus(Player player, UpTypes kind)
    {
        var now = player.Now.Utc.AddHours(TableZone);
        var bonus = player.Profile.MonthCardTimeout > player.Now.Milliseconds ? Settings.MonthCardBonus(kind) : 0;
        foreach (var activity in DatasManager.Gets<MapActivitiesData>().Where(row => IsOpen(row, now)))
        {
            var effects = activity.ActivityOpenContent;
            bonus += Enumerable.Range(0, effects.GetLength(0))
                .Where(row => effects[row, 0] == (int)kind).Sum(row => effects[row, 1]);
        }

        return bonus;
    }

    private static bool IsOpen(MapActivitiesData activity, DateTime now) =>
        (activity.ActivityOpenTime == "" || DateTime.Parse(activity.ActivityOpenTime) <= now)
        && (activity.ActivityCloseTime == "" || now <= DateTime.Parse(activity.ActivityCloseTime));
}
