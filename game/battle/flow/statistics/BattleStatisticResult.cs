namespace Tideward.Battles.Flow;

/// <summary>The summary of a finished battle, which outlives it. Arrays have an entry for each pilot.</summary>
public sealed class BattleStatisticResult(BattleStatistic statistic)
{
    public float Time { get; } = statistic.GetTime();
    public int EnemyKilledNum { get; } = statistic.GetKillEnemyNumber();
    public int SkillCastTimes { get; } = statistic.GetSkillCastTimes();
    public int[] MaximumDamages { get; } = [.. statistic.statisticData.maximumDamages];
    public int[] TotalDamagesByGirl { get; } = [.. statistic.statisticData.totalDamagesEachGirl];
    public int[] TotalHurtValueByGirl { get; } = [.. statistic.statisticData.totalHurtValueEachGirl];
    public int[] TotalTreatValueEachGirl { get; } = [.. statistic.statisticData.totalTreatValueEachGirl];
    public Dictionary<int, int> TotalDamageDicToBossByMonsterID { get; } = new(statistic.statisticData.damageToBossByID);

    public int GetTotalDamages() => TotalDamagesByGirl.Sum();

    public int GetTotalHurtValueByGirl() => TotalHurtValueByGirl.Sum();

    public int GetMaximumDamages() => MaximumDamages.Append(0).Max();
}
