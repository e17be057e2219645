/*
 * Answers the player's requests about the roads, boards and achievements of these seasons; I32_1
 * names the season where one is needed. Roads and boards exist from a season's Begin to its Clear,
 * and buying, drawing or resetting without them is refused. Tokens pay for draws, PrizeBoard picks
 * the prizes, and CriticalPointProgress counts the draws towards achievements, which are claimed
 * one at a time.
 */
namespace Tideward.Server;

/// <summary>The road, the board and the achievements of the critical mark and of the moon.</summary>
[Operations]
internal static class CriticalPointOperations
{
    /// <summary>Like the two other lists, also answered between the seasons.</summary>
    public static void GetRazavivActivityInfo(Player player, RequestOperation request) =>
        player.SendAll<ProtoCriticalPointStage>();

    public static void GetRazavivJackpotInfo(Player player, RequestOperation request) =>
        player.SendAll<ProtoCriticalPointJackpot>();

    public static void GetRazavivAchiInfo(Player player, RequestOperation request)
    {
        // A road stands for a season that has begun and has not been cleared, so this does not
        // bring back achievements that End has removed.
        foreach (var road in player.All<ProtoCriticalPointStage>())
            CriticalPointProgress.Begin(player, road.Id);
        player.SendAll<ProtoCriticalPointAchievement>();
    }

    /// <summary>All that she pays for come on top of what is left.</summary>
    public static void BuyRazavivActivityChallengeCount(Player player, RequestOperation request)
    {
        var road = CriticalPointSeason.RoadOf(player, request.I32_1);
        Refusal.If(road.ChallengeTimes >= CriticalPoints.MostChallenges, ErrorCode.CriticalPointChallengeTimesLimit);
        player.Pay(Goods.Diamonds(CriticalPoints.ChallengesPrice));
        // If MostChallenges were 5, a player with 2 left would have 7, and NewDay would keep the
        // 7. No refresh is pending until a win takes her below 5.
        road.ChallengeTimes += CriticalPoints.MostChallenges;
        road.ChallengeRefreshTime = 0;
    }

    public static void ExchangeRewardRazavivActivity(Player player, RequestOperation request)
    {
        var (board, draws) = (BoardOf(player, request.I32_1), request.I32_2);
        // The lower bound also keeps the price below from being zero or negative.
        Refusal.If(draws is < 1 or > CriticalPoints.MostDraws, ErrorCode.ParamError);
        Refusal.If(draws > board.CurrentRewardPool.DrawsLeft, ErrorCode.PoolEmpty);
        player.Pay(new Goods(CriticalPoints.TokenOf(board.Id), draws * CriticalPoints.DrawPrice), ErrorCode.TicketNotEnough);
        foreach (var item in PrizeBoard.Draw(board, draws, player.Dice))
            player.Receive(new(item, 1));

        CriticalPointProgress.Count(player, board.Id, CriticalPointAchieveType.DrawCount, 0, draws);
        // Only the request that takes the last prize gets here, since the next one is refused with
        // PoolEmpty, so a board is counted once.
        if (board.CurrentRewardPool.DrawsLeft == 0)
            CriticalPointProgress.Count(player, board.Id, CriticalPointAchieveType.EmptyBoard, (int)board.JackpotType, 1);
    }

    /// <summary>An empty board is replaced for nothing. So is any, once a day.</summary>
    public static void ResetRazavivActivityRewardPool(Player player, RequestOperation request)
    {
        var board = BoardOf(player, request.I32_1);
        // LayOutNext numbers the next board by the sum of both counters plus one, so each way
        // raises one of them first. The first reset gives board 2, of silver, and the second board
        // 3, of gold, unless luck is full.
        switch ((ECriticalPointRest)request.Byte_1)
        {
            case ECriticalPointRest.System:
                Refusal.If(board.CurrentRewardPool.DrawsLeft > 0, ErrorCode.ActivityRewardPoolNotEmpty);
                board.RewardPoolFreeResetTimes++;
                break;
            case ECriticalPointRest.FreeTimes:
                Refusal.If(!board.IsHaveFreeResetTimes, ErrorCode.CriticalPointHaveNoFreeReset);
                board.IsHaveFreeResetTimes = false;
                board.RewardPoolFreeResetTimes++;
                break;
            case ECriticalPointRest.Crystal:
                player.Pay(Goods.Diamonds(CriticalPoints.BoardPrice));
                board.RewardPoolGoldResetTimes++;
                break;
            default:
                throw new Refusal(ErrorCode.ParamError);
        }

        PrizeBoard.LayOutNext(board);
    }

    public static void GetRazavivActivityAchiReward(Player player, RequestOperation request)
    {
        var record = player.All<ProtoCriticalPointAchievement>().Find(request.I32_2);
        // The pattern also fails on null, so an unknown record is refused like an uncompleted or
        // already received one.
        Refusal.If(record is not { RewardState: RewardGetState.Completed }, ErrorCode.NotGetCriticalPointAchiReward);
        record.RewardState = RewardGetState.Received;
        player.ReceiveAll(Goods.In(Refusal.UnlessRow<CriticalPointAchieveData>(record.Id).ItemReward));
    }

    private static ProtoCriticalPointJackpot BoardOf(Player player, int season) =>
        player.All<ProtoCriticalPointJackpot>().Find(season) ?? throw new Refusal(ErrorCode.NotInActivityTime);
}
