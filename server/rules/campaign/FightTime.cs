namespace Tideward.Server;

/// <summary>When the player's last battle began, and how long it took.</summary>
internal static class FightTime
{
    /// <summary>
    /// An attempt belongs to the day, or the week, in which its battle began. If another has come since, nothing of it is used up.
    /// </summary>
    /// <param name="player">Who has won.</param>
    /// <param name="period">The day or the week of a moment.</param>
    public static bool FightCountsFor(this Player player, Func<Moment, int> period) => period(Beginning(player)) == period(player.Now);

    /// <summary>By the battle's own clock, which stands still in a pause, but never more than has passed here.</summary>
    public static int FightSeconds(this Player player)
    {
        var passed = (int)(player.Now.Utc - Beginning(player).Utc).TotalSeconds;
        return player.ReportedSeconds > 0 ? Math.Min(player.ReportedSeconds, passed) : passed;
    }

    private static Moment Beginning(Player player) => player.Now with { Milliseconds = player.Profile.BattleStartTime };
}
