namespace Tideward.Battles.AI;

/// <summary>Chooses the nearest opponent within the reach of a weapon or skill, else the nearest of all.</summary>
public sealed class GetSkillRangeEnemy : TargetFind
{
    public EquipPartType equipType;
    public Shared<int> skillIndex = 0;

    protected override BaseUnit? FindTarget() =>
        unit.GetClosestOpponentIn(unit.GetRangeData(equipType, skillIndex.Value))
        ?? Battle.Finder.GetClosestOpponentUnitInRange(
            unit.position, role.camp, radius.Value, UnitFinderOptions.ExcludeInvincible);
}
