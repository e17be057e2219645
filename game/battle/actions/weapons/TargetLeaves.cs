namespace Tideward.Battles.ActionTree;

/// <summary>How a leaf chooses among enemies.</summary>
public enum TargetSelectType
{
    Random,
    Closest,

    /// <summary>The enemy with the most life left.</summary>
    Strongest,

    /// <summary>Whom the player has pointed out to all; without one, the strongest.</summary>
    MarkedOrStrongest,
}

/// <summary>Chooses the enemy that the leaves after it mean by their selected target.</summary>
public sealed class UnitSelectTarget : UnitAction
{
    public TargetSelectType selectType = TargetSelectType.Closest;

    /// <summary>Prefers units that were not chosen before in this run.</summary>
    public bool differentFirst;

    /// <summary>Only among those whom the skill can reach. The closest is chosen from all.</summary>
    public bool inSkillRange;

    public override void OnStart()
    {
        status = ActionStatus.Success;
        var chosen = differentFirst ? actionData.excludeList : null;
        var target = Select(chosen);
        if (target is null && chosen is { Count: > 0 })
        {
            chosen.Clear();
            target = Select(chosen);
        }

        actionData.TargetEnemy = target;
        if (target is not null)
            chosen?.Add(target);
    }

    public override string ToString() => $"选择{selectType}{(differentFirst ? "优先不重复" : "")}目标";

    private BaseUnit? Select(List<BaseUnit>? except)
    {
        const UnitFinderOptions Options = UnitFinderOptions.ExcludeInvincible;
        var (place, camp) = (actionData.Caster.Position, actionData.Caster.camp);
        if (selectType == TargetSelectType.Closest)
            return Battle.Finder.GetClosestOpponentUnitInRange(place, camp, 0, Options, except);
        var found = Battle.Finder.GetOpponentUnitsInRange(place, camp, 0, Options).Without(except);
        if (inSkillRange)
            found.Keep(actionData, static (unit, data) => data.Caster.CheckRange(unit, data.AttackRangeData));
        if (selectType == TargetSelectType.MarkedOrStrongest
            && actionData.Caster.playerManager?.groupTarget is { } marked && found.Contains(marked))
            return found.Leaving(marked);
        return selectType == TargetSelectType.Random
            ? found.Leaving(found.Count > 0 ? found[Rng.Range(0, found.Count)] : null)
            : Strongest(found);
    }

    private static BaseUnit? Strongest(List<BaseUnit> found)
    {
        BaseUnit? strongest = null;
        foreach (var unit in found)
        {
            if (strongest is null || unit.HPData.HP > strongest.HPData.HP)
                strongest = unit;
        }

        return found.Leaving(strongest);
    }
}

/// <summary>Makes the weapons of its targets lob their shots to where the skill is aimed.</summary>
public sealed class SetWeaponTargetPosition : UnitAction
{
    public BattleTargetType targetType = BattleTargetType.BuffTarget;

    public override void OnStart()
    {
        status = ActionStatus.Success;
        if (actionData.TargetPosition is not { } aim)
            return;
        using var units = actionData.GetTargets(targetType);
        foreach (var unit in units)
        {
            if (unit.equipManager.GetFSMByEquipType(EquipPartType.Arm) is BaseShootFSM weapon)
                weapon.PositionLocked = aim;
        }
    }
}

/// <summary>Holds its branch until its parent ends it.</summary>
public sealed class UnitLockTarget : UnitAction
{
    public override void OnStart() => status = ActionStatus.Running;

    public override ActionStatus OnUpdate() => ActionStatus.Running;

    public override string ToString() => "目标锁定";
}
