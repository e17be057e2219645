namespace Tideward.Battles.Units;

/// <summary>A monster's numbers: those of its row, each scaled by the battle's factor for that place of the row's list.</summary>
public sealed class MonsterProperty : UnitProperty
{
    public MonsterProperty(MonsterData monsterData)
        : base(new NonPlayerPropertyService(monsterData.ID))
    {
        var sortie = Battle.instance.sortie;
        var ratios = sortie.MonsterRatios;
        foreach (var (place, (name, value)) in monsterData.MonsterProperty.propertys.Index())
            AddProperty(name, value * sortie.GrowthOf(monsterData, name) * (place < ratios.Length ? ratios[place] : 1));

        propRatio = sortie.MonsterStrength;
        if (propRatio != 0)
            return;
        Log.Error("地图怪物属性比例为0了，你不能跟死人战斗对吧？临时设置为1，需要改正。");
        propRatio = 1;
    }
}
