namespace Tideward.Battles.ActionTree;

/// <summary>How a leaf chooses among enemies.</summary>
public enum TargetSelectType
{
    Random,
    Closest,
}

/// <summary>Chooses the enemy that the leaves after it mean by their selected target.</summary>
public sealed class UnitSelectTarget : UnitAction
{
    public TargetSelectType selectType = TargetSelectType.Closest;

    /// <summary>Somebody who was not chosen before in this run, for as long as there is one.</summary>
    public bool differentFirst;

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
        return selectType == TargetSelectType.Closest
            ? Battle.Finder.GetClosestOpponentUnitInRange(place, camp, 0, Options, except)
            : Battle.Finder.GetRandomOpponentUnitInRange(place, camp, 0, Options, except);
    }
}

/// <summary>Has the weapons of its targets lob their shots to where the skill is aimed.</summary>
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
