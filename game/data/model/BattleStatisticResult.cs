namespace Tideward.Data;

/// <summary>The summary of a finished battle, which outlives it. Arrays have an entry for each pilot.</summary>
public sealed class BattleStatisticResult
{
    public float Time { get; init; }
    public int EnemyKilledNum { get; init; }
    public int SkillCastTimes { get; init; }
    public int[] MaximumDamages { get; init; } = [];
    public int[] TotalDamagesByGirl { get; init; } = [];
    public int[] TotalHurtValueByGirl { get; init; } = [];
    public int[] TotalTreatValueEachGirl { get; init; } = [];
    public Dictionary<int, int> TotalDamageDicToBossByMonsterID { get; init; } = [];

    public int GetTotalDamages() => TotalDamagesByGirl.Sum();

    public int GetTotalHurtValueByGirl() => TotalHurtValueByGirl.Sum();

    public int GetMaximumDamages() => MaximumDamages.Append(0).Max();
}
