/*
 * Lets the player fight the boss of the day and buy tickets for it. VestaBossBattleStart only
 * checks that a challenge or ticket is there; VestaBossBattleEnd takes it, once Fight.End has
 * accepted the result, and opens the next difficulty. Both work on ProtoVestaBase, where
 * ChallengedTimes is what is left and LimitBossDic holds the highest open difficulty of a boss,
 * counted from 0.
 */
namespace Tideward.Server;

/// <summary>The boss whom the guests bring along, another one each day. It takes a challenge, or a ticket when there is none.</summary>
[Operations]
internal static class GuestBossOperations
{
    public static void VestaBossBattleStart(Player player, RequestOperation request)
    {
        GuestSeason.RequireRunning(player);
        // The request counts difficulties from 1, the stages and LimitBossDic from 0.
        var (boss, difficulty, visit) = (Today(player), request.I32_2 - 1, player.Only<ProtoVestaBase>());
        // On a day without a boss the comparison with null fails too, so boss is set from here on.
        Refusal.If(boss?.ID != request.I32_1, ErrorCode.VestaBossIsNotOpenDay);
        Refusal.If(
            difficulty < 0 || difficulty > visit.LimitBossDic.GetValueOrDefault(boss.ID), ErrorCode.VestaBossDifficultyLeak);
        Refusal.If(boss.Stages()[difficulty] != request.I32_3, ErrorCode.StageAndBattleNotMatch);
        Refusal.If(visit.ChallengedTimes < 1 && player.CountOf(Ticket) < 1, ErrorCode.VestaChallengeTimesLeak);
        Fight.Begin(player, Refusal.UnlessRow<StageData>(request.I32_3), request.I32_4, Fight.PilotsOf(player, request.I32_5));
    }

    /// <summary>Another day may have begun during the battle, and the next boss have come.</summary>
    public static void VestaBossBattleEnd(Player player, RequestOperation request)
    {
        var stage = player.Ledger.Fight?.StageId ?? 0;
        // Found by the stage fought, not by the day, so a battle that runs past midnight still
        // counts for its own boss.
        var boss = Array.Find(DatasManager.Gets<VestaBossStageData>(), row => row.Stages().Contains(stage));
        Refusal.If(boss is null, ErrorCode.NotInBattle);
        if (!Fight.End(player, request) || !Season.IsRunning(player, GuestSeason.Visit))
            return;

        // Challenges that have come back since the battle began are for the next ones.
        var visit = player.Only<ProtoVestaBase>();
        if (player.Profile.BattleStartTime >= visit.LastRecoverChallengeTimesTS)
        {
            // Tickets are touched only when no challenge is left.
            if (visit.ChallengedTimes > 0)
                visit.ChallengedTimes--;
            else if (player.CountOf(Ticket) > 0)
                player.Pay(new Goods(Ticket, 1));
        }

        var (beaten, hardest) = (Array.IndexOf(boss.Stages(), stage), boss.Stages().Length - 1);
        // Beating index 0 opens 1; with 3 stages, beating index 2 gives Min(3, 2) = 2, which keeps
        // the index within Stages(). Max prevents an easier battle from closing what is open.
        visit.LimitBossDic[boss.ID] =
            Math.Max(visit.LimitBossDic.GetValueOrDefault(boss.ID), Math.Min(beaten + 1, hardest));
        player.Count(Deed.StageWon, what: stage);
    }

    public static void BuyVestaBossTicket(Player player, RequestOperation request)
    {
        GuestSeason.RequireRunning(player);
        var (count, visit) = (request.I32_1, player.Only<ProtoVestaBase>());
        Refusal.If(count < 1, ErrorCode.ParamError);
        // With a limit of 5 and 3 bought, 2 more pass and 3 are refused as a whole.
        Refusal.If(
            count > DataTools.GetSystemData<int>("VestaBossTimesBuy") - visit.BoughtTicketTimes, ErrorCode.VestaBuyTimesLeak);
        player.Pay(Goods.Diamonds(count * DataTools.GetSystemData<int>("VestaBossTimesPrice")));
        visit.BoughtTicketTimes += count;
        player.Receive(new(Ticket, count));
    }

    private static int Ticket => DataTools.GetSystemId("VestaBossTicket");

    /// <summary>
    /// The weekday follows the player's WallClock, not Utc.
    /// </summary>
    private static VestaBossStageData? Today(Player player) => VestaVisit.BossOf(player.Now.WallClock.DayOfWeek);
}
