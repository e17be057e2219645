namespace Tideward.Features.Weekly;

/// <summary>A weekly stage, whose boss may grow each time it is beaten.</summary>
public sealed class WeeklySortie : Sortie
{
    private readonly WeeklyBossLevelData? bossLevel;

    public WeeklySortie(StageData stage, Squads squads)
        : base(stage, squads)
    {
        if (DatasManager.TryGet1<WeeklyStageData>(stage.ID) is { DifficultyNum: 1 }
            && DataCenter.Data.protoWeeklyStages.TryGetValue(stage.ID, out var record))
            bossLevel = DatasManager.Get<WeeklyBossLevelData>(record.MaxStartCount + 1);
    }

    public override float GrowthOf(MonsterData monster, string property) => (monster.MonsterType, property) switch
    {
        (MonsterType.BOSS, "基础耐久") => bossLevel?.LevelUpHP,
        (MonsterType.BOSS, "基础攻击") => bossLevel?.LevelUpATK,
        (MonsterType.BOSS, "基础护甲") => bossLevel?.LevelUpDEF,
        _ => null,
    } ?? 1;

    public override IEnumerator<Wait> Return(bool won) => throw new NotImplementedException("the weekly map");
}
