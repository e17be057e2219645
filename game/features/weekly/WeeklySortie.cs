namespace Tideward.Features.Weekly;

/// <summary>
/// A weekly stage, whose boss grows each time it is beaten. The player's pilots have what the wins of this week have brought.
/// </summary>
public sealed class WeeklySortie : Sortie
{
    private readonly WeeklyBossLevelData? bossLevel;

    public WeeklySortie(StageData stage, Squads squads)
        : base(stage, squads)
    {
        if (DatasManager.TryGet1<WeeklyStageData>(stage.ID) is { DifficultyNum: 1 } weekly)
            bossLevel = DatasManager.Get<WeeklyBossLevelData>(weekly.GetBossLevel());
        if (WeeklyExt.MapOf(stage.ID) is { } map)
            PilotBuffs = [.. map.GetBuffs().Where(buff => buff.ChallengeNum <= map.GetWins()).SelectMany(buff => buff.BuffID)];
    }

    public override float GrowthOf(MonsterData monster, string property) => (monster.MonsterType, property) switch
    {
        (MonsterType.BOSS, "基础耐久") => bossLevel?.LevelUpHP,
        (MonsterType.BOSS, "基础攻击") => bossLevel?.LevelUpATK,
        (MonsterType.BOSS, "基础护甲") => bossLevel?.LevelUpDEF,
        _ => null,
    } ?? 1;

    public override void PreLoad() => OLUIPage.PreLoadPage<WeeklyPage>();

    public override IEnumerator<Wait> Return(bool won) => Show<WeeklyPage>(Stage);
}
