namespace Tideward.Features.AbilityTest;

/// <summary>
/// The player's own ability test. Its bosses have a life of their own, and it is won when the server says that none is left.
/// </summary>
public class AbilityTestSortie(StageData stage, Squads squads, int group, int mode) : Sortie(stage, squads)
{
    public override bool IsDamageRace => true;
    public override bool MayCallForHelp => true;

    public override HttpManager.Operation Begin() => ServerManager.ATChallengeBattleStart(group, mode, Squads.TeamId);

    public override void Meet(MonsterUnit boss) => GiveLife(Stage, boss, DealtBefore(boss));

    /// <summary>Gives the boss of an exam the life that its row names; other enemies keep their own.</summary>
    /// <param name="dealtBefore">The damage that it has taken in earlier battles.</param>
    public static void GiveLife(StageData stage, MonsterUnit boss, int dealtBefore = 0)
    {
        var total = GetBossHp(DatasManager.TryGet1<AptitudeTestDescData>(stage.ID), boss.monsterID);
        if (total <= 0)
            return;
        boss.propertys.SetProperty("总耐久", total);
        boss.HPData.InitHP(total);
        boss.HPData.SetCurrentHP(total - dealtBefore);
        Battle.instance.battleStatistic.RecordBossHp(boss.HPData.HP, total);
    }

    public override HttpManager.Operation Report(Outcome outcome) =>
        ServerManager.ATChallengeBattleEnd(
            outcome.IsWon, DamageOf(outcome), outcome.Tally.Kills, outcome.Tally.HardestHit, outcome.Tally.Damage, skillCount: 1);

    public override bool Settle(Outcome outcome) => DataCenter.Data.protoATPlayer.PreBossUuid == -1;

    public override void PreLoad() => OLUIPage.PreLoadPage<AbilityTestPage>();

    public override IEnumerator<Wait> Return(bool won) => Show<AbilityTestPage>();

    protected static Dictionary<int, int> DamageOf(Outcome outcome) => outcome.Statistic?.TotalDamageDicToBossByMonsterID ?? [];

    /// <summary>The damage that the boss has taken in earlier battles.</summary>
    protected virtual int DealtBefore(MonsterUnit boss) => 0;

    /// <summary>0 for a monster that the row does not list.</summary>
    private static int GetBossHp(AptitudeTestDescData? row, int monsterID) =>
        row?.BossHP.Chunk(2).FirstOrDefault(pair => pair is [var id, _] && id == monsterID)?[1] ?? 0;
}

/// <summary>Help with another player's boss: it keeps its wounds from one helper to the next, and helpers get buffs.</summary>
public sealed class AssistanceSortie : AbilityTestSortie
{
    private readonly ATBossView room;

    public AssistanceSortie(StageData stage, Squads squads, ATBossView room)
        : base(stage, squads, group: 0, mode: 0)
    {
        this.room = room;
        PilotBuffs = [.. (DatasManager.TryGet1<AptitudeTestBornData>(room.BornRuleID)?.BuffEffect ?? []).Where(Exists)];
    }

    public override bool MayCallForHelp => false;

    public override HttpManager.Operation Begin() => ServerManager.ATAssistBattleStart(room.Id, Squads.TeamId);

    public override HttpManager.Operation Report(Outcome outcome) =>
        ServerManager.ATAssistBattleEnd(
            room.Id, DamageOf(outcome), outcome.Tally.Kills, outcome.Tally.HardestHit, outcome.Tally.Damage, skillCount: 1);

    public override bool Settle(Outcome outcome) => outcome.IsWon;

    protected override int DealtBefore(MonsterUnit boss) => room.MonserDamageInfo.GetValueOrDefault(boss.monsterID);

    private static bool Exists(int buff)
    {
        if (DatasManager.Has<BuffData>(buff))
            return true;
        Log.Error($"找不到BuffID为 {buff} 的数据！");
        return false;
    }
}
