namespace Tideward.Battles.Skills;

/// <summary>Skills and buffs are given entities, and usually need the unit behind them.</summary>
public static class EntityUnits
{
    public static BaseUnit AsUnit(this IEntity entity) => entity.GetComponent<BaseUnit>()!;
}
