namespace Tideward.Server;

/// <summary>
/// Twelve prizes, each of which lies there a number of times. Every draw takes one of what is left and brings luck, and enough of
/// it the best board.
/// </summary>
internal static class PrizeBoard
{
    private const int GoldEvery = 3;

    public static void LayOut(ProtoCriticalPointJackpot board, JackpotID grade)
    {
        board.JackpotType = grade;
        board.RewardIndexList = [];
        board.CurrJackpotDrawTimes = 0;
        board.CurrentRewardPool =
        [
            .. DatasManager.Gets<CriticalPointJackpotData>()
                .Where(prize => prize.ActivityID == board.Id && prize.JackpotID == grade)
                .Select(prize => new CriticalPointRewardPoolCell
                {
                    Id = prize.ID,
                    ItemId = prize.StuffID,
                    MaxCount = StockOf(prize),
                }),
        ];
    }

    /// <summary>Full luck is spent on the best board. Without it, every third one is of gold.</summary>
    public static void LayOutNext(ProtoCriticalPointJackpot board)
    {
        var isLucky = board.LuckyValue >= CriticalPoints.MostLuck;
        if (isLucky)
            board.LuckyValue = 0;
        var number = board.RewardPoolFreeResetTimes + board.RewardPoolGoldResetTimes + 1;
        LayOut(board, isLucky ? JackpotID.Diamond : number % GoldEvery == 0 ? JackpotID.Gold : JackpotID.Silver);
    }

    /// <summary>Answers with the items, in the order in which they are drawn.</summary>
    public static List<int> Draw(ProtoCriticalPointJackpot board, int draws, Random dice)
    {
        board.RewardIndexList = [];
        for (var draw = 0; draw < draws; draw++)
        {
            var (place, prize) = dice.Draw([.. board.CurrentRewardPool.Index()], cell => WeightOf(cell.Item));
            prize.Count++;
            board.RewardIndexList.Add(place);
        }

        board.CurrJackpotDrawTimes += draws;
        board.LuckyValue = Math.Min(board.LuckyValue + draws, CriticalPoints.MostLuck);
        return [.. board.RewardIndexList.Select(place => board.CurrentRewardPool[place].ItemId)];
    }

    private static double WeightOf(CriticalPointRewardPoolCell prize) =>
        (prize.MaxCount - prize.Count) * (DatasManager.TryGet1<CriticalPointJackpotData>(prize.Id)?.Weight ?? 1);

    private static int StockOf(CriticalPointJackpotData prize) => prize.CriticalPointJackpotType switch
    {
        CriticalPointJackpotType.Rare => 1,
        CriticalPointJackpotType.HighValue => 2,
        CriticalPointJackpotType.MidValue => 5,
        _ => 10,
    };
}
