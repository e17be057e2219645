namespace Tideward.Battles.AI;

/// <summary>Holds while any opponent is within the reach of the skill.</summary>
public sealed class HasTargetInSkillFireRange : UnitConditional
{
    public Shared<int> skillIndex = 0;

    protected override bool Holds() => unit.HasOpponentIn(unit.GetRangeData(EquipPartType.None, skillIndex.Value));
}

/// <summary>Holds while the player's order to cast waits. An order that cannot be served is dropped.</summary>
public sealed class IsActiveSkillNeedToCast : UnitConditional
{
    protected override bool Holds() =>
        role.aiManager.needToCastActiveSkill &= role.skillManager.ActiveSkill is { IsEnableToCast: true };
}

/// <summary>Holds while the unit could cast that skill.</summary>
public sealed class IsSkillEnableToCast : UnitConditional
{
    public Shared<int> skillIndex = 0;

    /// <summary>Takes the number of <see cref="skillType"/> as the index.</summary>
    public Shared<bool> useSkillType = false;

    public Shared<SourceType> skillType = SourceType.None;

    protected override bool Holds() => unit.IsSkillEnabled(useSkillType.Value ? (int)skillType.Value : skillIndex.Value);
}

/// <summary>Holds while the target is within the reach of a weapon or, with no part named, of a skill.</summary>
public sealed class IsSkillInRange : UnitConditional
{
    public EquipPartType equipType;
    public Shared<int> skillIndex = 0;
    public Shared<bool> useAvoidDistance = false;

    protected override bool Holds() =>
        unit.CheckRange(unit.target, unit.GetRangeData(equipType, skillIndex.Value), useAvoidDistance.Value);
}
