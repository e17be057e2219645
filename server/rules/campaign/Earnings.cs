namespace Tideward.Server;

/// <summary>
/// The experience and the gold of a won battle: raised by the bonuses in force, and thinned above the day's caps.
/// </summary>
internal static class Earnings
{
    /// <param name="pilots">Those who fought. The others learn a part of it.</param>
    public static (int Exp, int Gold) Pay(Player player, BattleValueData values, IReadOnlyCollection<ProtoGirl> pilots)
    {
        int Raised(int amount, UpTypes kind) => (int)MathF.Round(amount * (1 + player.Bonus(kind)));

        var today = player.Only<ProtoTodayTotalInfo>();
        var expRoom = Raised(Settings.ExpPerDay, UpTypes.DailyMaxExp) - today.TodayTotalExp;
        var goldRoom = Raised(Settings.GoldPerDay, UpTypes.DailyMaxCoin) - today.TodayTotalCoin;
        var exp = Thinned(Raised(values.UserEXP, UpTypes.PlayerExp), expRoom, Settings.ExpShareAboveCap);
        var gold = Thinned(Raised(values.GoldReward, UpTypes.Coin), goldRoom, Settings.GoldShareAboveCap);
        today.TodayTotalExp += exp;
        today.TodayTotalCoin += gold;

        // The player first: her level is the ceiling of her pilots'.
        player.GainExp(exp);
        player.Receive(new(ItemIds.Gold, gold));
        var lesson = Raised(values.GirlEXP, UpTypes.GirlExp);
        foreach (var pilot in player.All<ProtoGirl>().Where(pilot => !player.IsTrained(pilot)))
        {
            var share = Learning.ShareOf(pilot.Level, player.Profile.Level, hasFought: pilots.Contains(pilot));
            player.Train(pilot, (int)(lesson * share));
        }

        return (exp, gold);
    }

    private static int Thinned(int amount, int room, float shareAboveCap)
    {
        var inFull = Math.Clamp(room, 0, amount);
        return inFull + (int)((amount - inFull) * shareAboveCap);
    }
}
