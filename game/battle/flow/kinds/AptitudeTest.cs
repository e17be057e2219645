namespace Tideward.Battles.Flow;

/// <summary>In the ability test a boss keeps its wounds from one attempt to the next, and helpers get buffs.</summary>
internal static class AptitudeTest
{
    private static bool IsOn => Battle.SceneType == SceneType.AbilityTest;

    /// <summary>0 for a monster that the row does not list.</summary>
    public static int GetBossHp(AptitudeTestDescData? descData, int monsterID) =>
        descData?.BossHP.Chunk(2).FirstOrDefault(pair => pair is [var id, _] && id == monsterID)?[1] ?? 0;

    public static void ResetMonsterBossHpData(MonsterUnit boss)
    {
        if (!IsOn)
            return;
        var row = DatasManager.TryGet1<AptitudeTestDescData>(Battle.instance.battleLevelData.StageData?.ID ?? 0);
        var total = GetBossHp(row, boss.monsterID);
        if (total <= 0)
            return;
        var dealt = UICommonData.ATBossView?.MonserDamageInfo.GetValueOrDefault(boss.monsterID) ?? 0;
        boss.propertys.SetProperty("总耐久", total);
        boss.HPData.InitHP(total);
        boss.HPData.SetCurrentHP(total - dealt);
        Battle.instance.battleStatistic.RecordBossHp(boss.HPData.HP, total);
    }

    public static void AddAptitudeTestBuff(BaseUnit p)
    {
        if (!IsOn || UICommonData.ATBossView is not { } room)
            return;
        foreach (var id in DatasManager.Get<AptitudeTestBornData>(room.BornRuleID)?.BuffEffect ?? [])
        {
            if (DatasManager.Has<BuffData>(id))
                SceneBuffs.Give(p, id);
            else
                Log.Error($"找不到BuffID为 {id} 的数据！");
        }
    }
}
