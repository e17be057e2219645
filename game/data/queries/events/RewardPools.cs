namespace Tideward.Data;

/// <summary>
/// The pools of a season's lottery. Each holds a fixed stock of prizes; once all of them are drawn, the next pool takes its place.
/// </summary>
public static class RewardPools
{
    public const int MostDraws = 10;

    private const string LevelsKey = "奖池装备等级";

    extension(ProtoActivity season)
    {
        /// <summary>Null for a pool that new content no longer has.</summary>
        public ActivityPoolInfoData? Pool => season.CurrentRewardPool is { PoolId: var pool }
            ? DataTools.GetActivityPoolInfoData(season.Id, pool)
            : null;

        public IEnumerable<RevozudJackpotData> Prizes => DatasManager.Gets<RevozudJackpotData>()
            .Where(prize => prize.ActivityID == season.Id && prize.JackpotID == season.CurrentRewardPool?.PoolId);

        public int DrawsLeft => DataTools.GetTotalLuckDrawCount(season) - DataTools.GetCurrentLuckDrawCount(season);

        /// <summary>Every pool is empty: there is nothing left to draw before the next year.</summary>
        public bool IsDrawnOut => season.Pool is { NextPoolID: 0 } && season.DrawsLeft == 0;

        /// <summary>How many of a prize have been drawn.</summary>
        public int DrawnOf(RevozudJackpotData prize) =>
            Math.Clamp(season.CurrentRewardPool?.RewardList.GetValueOrDefault(prize.ID) ?? 0, 0, prize.StuffAmount);
    }

    /// <summary>
    /// How many draws go into one: as many as the player can pay for and as there are, ten at most. Ten too when not even two are
    /// possible, for the button that she can't press yet.
    /// </summary>
    public static int DrawsAtOnce(int tickets, int price, int left)
    {
        var most = price > 0 && tickets / price is var paid and >= 2 ? Math.Min(paid, MostDraws) : MostDraws;
        return left >= 2 ? Math.Min(left, most) : most;
    }

    extension(DataTools)
    {
        public static ActivityPoolInfoData? GetActivityPoolInfoData(int season, int pool) =>
            Array.Find(DatasManager.Gets<ActivityPoolInfoData>(), row => row.ActivityID == season && row.JackpotID == pool);

        public static int GetTotalLuckDrawCount(ProtoActivity? season) => season?.Prizes.Sum(prize => prize.StuffAmount) ?? 0;

        public static int GetCurrentLuckDrawCount(ProtoActivity? season) => season?.Prizes.Sum(season.DrawnOf) ?? 0;

        public static bool JudgePoolDataEmpty(int season) =>
            DataCenter.Data.activity.GetValueOrDefault(season)?.IsDrawnOut == true;

        /// <summary>The levels of which the player chooses one for all pieces that a pool or its points give.</summary>
        public static int[] GetAwardLevels() => DatasManager.GetSysdata(LevelsKey) is { Value: var levels }
            ? Array.ConvertAll(levels.Split(';'), level => int.Parse(level.Split(',')[0]))
            : [];

        /// <summary>0 for a position outside the list.</summary>
        public static int SelectLevelByIndex(int index) => DataTools.GetAwardLevels().ElementAtOrDefault(index);
    }
}
