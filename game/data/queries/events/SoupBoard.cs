using static Tideward.Data.DataTools;

namespace Tideward.Data;

/// <summary>The solstice board's settings, and the rules that its page shows and the server enforces.</summary>
public static class SoupBoard
{
    /// <summary>Its row in the registry of events.</summary>
    public const int EventRow = 30;

    public const int StallID = 2014;

    public const int MoveIsPending = -1;

    /// <summary>The bit of <see cref="ProtoChristmas.StayStatus"/> that says that the player has to sit out a throw.</summary>
    public const int SitsOut = 2;

    /// <summary>What a line of the history begins with that tells of a throw. The others begin with their cell.</summary>
    public const int Throw = -1;

    public const int DieFaces = 6;

    private const int CellsAMap = 1000;

    public static int NormalDiceID => GetSystemId("ChristmasNormalDiceItemIndex");
    public static int SpecialDiceID => GetSystemId("ChristmasSpecialDiceItemIndex");

    /// <summary>For other tasks, by how often the player has asked for them today. The last price stays.</summary>
    public static int RefreshCost(int asked)
    {
        var prices = GetSystemDatas<int>("ChristmasDailyTaskRefreshCost");
        return prices[Math.Min(asked, prices.Length - 1)];
    }

    /// <summary>Up to this many steps every player has the same gifts.</summary>
    public static int DrawnFrom => GetSystemDatas<int>("圣诞节奖励库")[0];

    public static int CellId(int map, int place) => (map * CellsAMap) + place;

    /// <summary>A map's cells, in the order of the way.</summary>
    public static List<ChristmasCellData> GetChristmasCellDatas(int mapIndex) =>
        [.. DatasManager.Gets<ChristmasCellData>().Where(cell => cell.ID / CellsAMap == mapIndex).OrderBy(cell => cell.ID)];

    /// <summary>The gifts for the player's steps: those that everybody gets, and then those that were drawn for her.</summary>
    public static List<(int Steps, ChristmasAwardByDiceCountData Gift)> StepAwards(ProtoChristmas board) =>
    [
        .. DatasManager.Gets<ChristmasAwardByDiceCountData>().Where(gift => gift.Count < DrawnFrom)
            .OrderBy(gift => gift.Count).Select(gift => (gift.Count, gift)),
        .. board.CellRndPrize.Select(drawn => (drawn.Key, DatasManager.Get<ChristmasAwardByDiceCountData>(drawn.Value)!)),
    ];

    /// <summary>The first gift that the player has not fetched; null when she has them all.</summary>
    public static (int Steps, ChristmasAwardByDiceCountData Gift, bool IsReached)? NextGift(ProtoChristmas board)
    {
        var gifts = StepAwards(board);
        var next = gifts.FindIndex(gift => !board.TotalCellPrizes.Contains(gift.Steps));
        return next < 0 ? null : (gifts[next].Steps, gifts[next].Gift, board.TotalCellNum >= gifts[next].Steps);
    }

    /// <summary>The steps at which the next gift waits; what the player has walked when there is none ahead.</summary>
    public static int GoalOf(ProtoChristmas board) => StepAwards(board).Select(gift => gift.Steps)
        .Where(steps => steps > board.TotalCellNum).DefaultIfEmpty(board.TotalCellNum).Min();

    /// <summary>Whether what happened last was a throw. A cell sends the token on as well.</summary>
    public static bool HasThrown(ProtoChristmas board) => board.EventHistory.LastOrDefault()?.StartsWith($"{Throw},") == true;

    public static int PriceOf(int die) => DataTools.GetItemPrice(die, 1);
}
