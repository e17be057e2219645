namespace Tideward.Battles.Skills;

/// <summary>Skills and buffs are handed entities, and mostly want the unit behind one.</summary>
public static class EntityUnits
{
    public static BaseUnit AsUnit(this IEntity entity) => entity.GetComponent<BaseUnit>()!;
}
