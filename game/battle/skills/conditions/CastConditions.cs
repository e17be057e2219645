namespace Tideward.Battles.Skills;

/// <summary>Holds while no state keeps the unit from casting.</summary>
public sealed class SkillableCondition(UnitStateManager unitStateManager) : ICondition
{
    public bool IsTrue => unitStateManager[UnitStates.CanCastSkill];
}

/// <summary>The weapon that the unit held when this was made is of a kind.</summary>
public sealed class SkillConditionWeaponSubType(IEntity entity, EquipSubType subType) : ICondition
{
    public bool IsTrue { get; } = entity.AsUnit().equipManager.weapon?.equipInfo.subType == subType;
}

/// <summary>A chance between 0 and 1, drawn again each time.</summary>
public sealed class ProbabilityCondition(float probability) : ICondition
{
    public bool IsTrue => GameTools.Probability(probability);
}
