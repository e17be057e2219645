namespace Tideward.Data;

/// <summary>Questions about a board of covered prizes, each of which lies there a number of times.</summary>
public static class PrizeBoards
{
    extension(DataTools)
    {
        public static int GetRazavivCurLuckDrawCount(IEnumerable<CriticalPointRewardPoolCell> board) => board.Sum(cell => cell.Count);

        public static int GetRazavivMaxLuckDrawCount(IEnumerable<CriticalPointRewardPoolCell> board) =>
            board.Sum(cell => cell.MaxCount);

        /// <summary>The grade of a board, by which its drawings are named: 3 is the best, and 0 is none.</summary>
        public static string GetRazavivAwardPoolTypeNum(JackpotID board) => board switch
        {
            JackpotID.Diamond => "3",
            JackpotID.Gold => "2",
            JackpotID.Silver => "1",
            _ => "0",
        };
    }
}
