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
        bossLevel = WeeklyExt.LevelOfBoss(stage.ID);
        if (WeeklyExt.MapOf(stage.ID) is { } map)
            PilotBuffs = [.. map.GetBuffs().Where(buff => buff.ChallengeNum <= map.GetWins()).SelectMany(buff => buff.BuffID)];
    }

    public override float GrowthOf(MonsterData monster, string property) => bossLevel?.GrowthOf(monster, property) ?? 1;

    public override void PreLoad() => OLUIPage.PreLoadPage<WeeklyPage>();

    public override IEnumerator<Wait> Return(bool won) => Show<WeeklyPage>(Stage);
}
