/*
 * Copies the figures out of a BattleStatistic when constructed, so that later events do not change
 * them, and derives totals over all pilots on demand.
 */
namespace Tideward.Battles.Flow;

/// <summary>The summary of a finished battle, which outlives it. Arrays have an entry for each pilot.</summary>
public sealed class BattleStatisticResult(BattleStatistic statistic)
{
    public float Time { get; } = statistic.GetTime();
    public int EnemyKilledNum { get; } = statistic.GetKillEnemyNumber();
    public int SkillCastTimes { get; } = statistic.GetSkillCastTimes();
    public int[] MaximumDamages { get; } = statistic.GetMaximumDamages();
    public int[] TotalDamagesByGirl { get; } = statistic.GetTotalDamagesOfEachGirl();
    public int[] TotalHurtValueByGirl { get; } = statistic.GetTotalHurtValueOfEachGirl();
    public int[] TotalTreatValueEachGirl { get; } = statistic.GettotalTreatValueEachGirl();
    /// <summary>
    /// Copied here because the getter returns the dictionary that is still being counted in.
    /// </summary>
    public Dictionary<int, int> TotalDamageDicToBossByMonsterID { get; } = new(statistic.GetDamageToBossDic());

    public int GetTotalDamages() => TotalDamagesByGirl.Sum();

    public int GetTotalHurtValueByGirl() => TotalHurtValueByGirl.Sum();

    /// <summary>
    /// The appended 0 keeps Max from throwing when the line-up was empty.
    /// </summary>
    public int GetMaximumDamages() => MaximumDamages.Append(0).Max();
}
