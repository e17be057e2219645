namespace Tideward.Data;

/// <summary>The properties of an enemy, before its stage scales them.</summary>
public sealed class NonPlayerPropertyService : BasePropSource
{
    public NonPlayerPropertyService(int monsterID) => InitDataSource(DatasManager.Get<MonsterData>(monsterID));
}
