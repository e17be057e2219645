namespace Tideward.Battles.Units;

/// <summary>A monster's numbers: those of its row, each scaled by the battle's factor for that place of the row's list.</summary>
public sealed class MonsterProperty : UnitProperty
{
    public MonsterProperty(MonsterData monsterData)
        : base(new NonPlayerPropertyService(monsterData.ID))
    {
        var ratios = Battle.instance.battleLevelData.GetMonsterPropBattleRatio();
        var weekly = monsterData.MonsterType == MonsterType.BOSS ? WeeklyBossLevel() : null;
        foreach (var (place, (name, value)) in monsterData.MonsterProperty.propertys.Index())
            AddProperty(name, value * GrowthOf(name, weekly) * (place < ratios.Length ? ratios[place] : 1));

        propRatio = DataCenter.Data.ClientData.mapEnemyBuffvalues;
        if (propRatio != 0)
            return;
        Log.Error("地图怪物属性比例为0了，你不能跟死人战斗对吧？临时设置为1，需要改正。");
        propRatio = 1;
    }

    /// <summary>A weekly boss grows with every time it has been beaten.</summary>
    private static WeeklyBossLevelData? WeeklyBossLevel() =>
        DatasManager.TryGet1<WeeklyStageData>(Battle.instance.battleLevelData.StageData?.ID ?? 0) is { DifficultyNum: 1 } stage
        && DataCenter.Data.protoWeeklyStages.TryGetValue(stage.ID, out var record)
            ? DatasManager.Get<WeeklyBossLevelData>(record.MaxStartCount + 1)
            : null;

    private static float GrowthOf(string property, WeeklyBossLevelData? level) => property switch
    {
        "基础耐久" => level?.LevelUpHP,
        "基础攻击" => level?.LevelUpATK,
        "基础护甲" => level?.LevelUpDEF,
        _ => null,
    } ?? 1;
}
