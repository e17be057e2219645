namespace Tideward.Data;

/// <summary>
/// The two seasons with a road of stages and a board of prizes: the village at the critical mark, and the moon that works late.
/// Their records look the same and never exist at the same time.
/// </summary>
public static class CriticalPoints
{
    /// <summary>Their rows in the registry.</summary>
    public const int Mark = 11, Moon = 18;

    public const int MostDraws = 10;

    /// <summary>The fights for tokens that a day brings.</summary>
    public static int MostChallenges => DataTools.GetSystemId("活动体力上限");

    /// <summary>In diamonds, for as many again.</summary>
    public static int ChallengesPrice => DataTools.GetSystemId("体力购买价格");

    /// <summary>In tokens.</summary>
    public static int DrawPrice => DataTools.GetSystemId("每次抽取所需代币数量");

    /// <summary>In diamonds, for another board.</summary>
    public static int BoardPrice => DataTools.GetSystemId("晶石重置奖池");

    /// <summary>At which the next board is the best.</summary>
    public static int MostLuck => DataTools.GetSystemId("幸运值最大值");

    public static int TokenOf(int season) =>
        DataTools.GetMoneyId(season == Moon ? MoneyType.LunarToken : MoneyType.RazavivToken);

    public static IEnumerable<ActivityCriticalPointData> MissionsOf(int season) =>
        DatasManager.Gets<ActivityCriticalPointData>().Where(mission => mission.ActivityID == season);

    /// <summary>The pilots who find more tokens, and by how many percent.</summary>
    public static IEnumerable<(int Pilot, int Percent)> BonusesOf(int season) =>
        Goods.In(MissionsOf(season).FirstOrDefault()?.GirlBuff ?? new int[0, 0]).Select(bonus => (bonus.Id, bonus.Count));

    /// <summary>
    /// How many draws go into one: as many as the player can pay for and as are left. Ten when there can be none.
    /// </summary>
    public static int DrawsAtOnce(int tokens, int left) => left > 0 && tokens >= DrawPrice
        ? Math.Min(tokens / DrawPrice, Math.Min(MostDraws, left))
        : MostDraws;

    extension(IReadOnlyCollection<CriticalPointRewardPoolCell> board)
    {
        public int DrawsLeft =>
            DataTools.GetRazavivMaxLuckDrawCount(board) - DataTools.GetRazavivCurLuckDrawCount(board);
    }
}
