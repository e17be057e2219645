/*
 * Keeps the month ticket as a single end time in the profile, which Begin writes and the other
 * methods read; Claim also stores its own time, so that each day number gives one present.
 */
namespace Tideward.Server;

/// <summary>The harbour's month ticket: a present a day, and a little more from every battle while it runs.</summary>
internal static class MonthCard
{
    public static bool IsRunning(Player player) => player.Profile.MonthCardTimeout > player.Now.Milliseconds;

    public static int DaysLeft(Player player) => HarbourTicket.DaysLeft(
        player.Now.WallClock, (player.Now with { Milliseconds = player.Profile.MonthCardTimeout }).WallClock);

    public static void Begin(Player player, RechargeData ticket) =>
        player.Profile.MonthCardTimeout = (player.Now + TimeSpan.FromDays(ticket.Days)).Milliseconds;

    public static void Claim(Player player)
    {
        Refusal.If(!IsRunning(player), ErrorCode.MonthCardTimeout);
        var last = player.Now with { Milliseconds = player.Profile.LastGetMonthCardRewardTime };
        // Compares day numbers, not elapsed hours: a claim late on day 10 allows the next one
        // early on day 11.
        Refusal.If(last.Day >= player.Now.Day, ErrorCode.TodayGetedMonthCardReward);
        player.Profile.LastGetMonthCardRewardTime = player.Now.Milliseconds;
        foreach (var present in HarbourTicket.SnackOf(
            HarbourTicket.TicketUntil(player.Profile.MonthCardTimeout, player.All<ProtoCharge>())))
            player.Receive(present);
    }
}
