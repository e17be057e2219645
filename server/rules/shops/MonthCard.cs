namespace Tideward.Server;

/// <summary>The harbour's month ticket: a present a day, and a little more from every battle while it runs.</summary>
internal static class MonthCard
{
    private static readonly TimeSpan Length = TimeSpan.FromDays(30);

    public static bool IsRunning(Player player) => player.Profile.MonthCardTimeout > player.Now.Milliseconds;

    public static void Begin(Player player) => player.Profile.MonthCardTimeout = (player.Now + Length).Milliseconds;

    public static void Claim(Player player)
    {
        Refusal.If(!IsRunning(player), ErrorCode.MonthCardTimeout);
        var last = player.Now with { Milliseconds = player.Profile.LastGetMonthCardRewardTime };
        Refusal.If(last.Day == player.Now.Day, ErrorCode.TodayGetedMonthCardReward);
        player.Profile.LastGetMonthCardRewardTime = player.Now.Milliseconds;
        foreach (var present in Goods.In(DataTools.GetSystemDatas<int>("MonthCardAward")))
            player.Receive(present);
    }
}
