namespace Tideward.Battles.AI;

/// <summary>Holds while the unit has a target.</summary>
public sealed class HasTarget : UnitConditional
{
    protected override bool Holds() => unit.target != null;
}

/// <summary>Holds while an opponent that can be hurt is within the range; 0 stands for anywhere.</summary>
public sealed class HasTargetInView : UnitConditional
{
    public Shared<float> range = 0;

    protected override bool Holds() =>
        Battle.Finder.GetClosestOpponentUnitInRange(
            unit.position, role.camp, range.Value, UnitFinderOptions.ExcludeInvincible) != null;
}

/// <summary>Holds while the target is nearer than a weapon or skill likes it.</summary>
public sealed class IsNeedAvoid : UnitConditional
{
    public EquipPartType equipType;
    public Shared<int> skillIndex = 0;

    protected override bool Holds() => unit.CheckAvoid(unit.target, unit.GetRangeData(equipType, skillIndex.Value));
}
