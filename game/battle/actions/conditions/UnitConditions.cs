namespace Tideward.Battles.ActionTree;

/// <summary>The unit is in a state.</summary>
public sealed class IsTargetInState : UnitFactCondition
{
    public UnitStates state = UnitStates.Stun;

    protected override bool Fact => actionData.Target.stateManager[state];

    public override string ToString() => $"目标是否{state}";
}

/// <summary>The unit's armour is broken.</summary>
public sealed class IsTargetArmorBreaded : UnitFactCondition
{
    protected override bool Fact => actionData.Target.armorEnduranceManager.IsBreaked;

    public override string ToString() => "目标是否破甲";
}

/// <summary>The unit is near to, or far from, the target of its AI. Without one, the answer is no.</summary>
public sealed class TargetDistanceCondition : ConditionAction
{
    public CompareType compareType = CompareType.Less;
    public float targetDistance = 1;

    protected override bool Holds => actionData.Target.aiManager.target is { } target && AIBehaviorTools.CompareNumber(
        Vector3.Distance(actionData.Target.Position, target.Position), compareType, targetDistance);

    public override string ToString() => "目标距离";
}

/// <summary>The player steers the caster herself, so the tree may wait for her hands.</summary>
public sealed class IsSteered : ConditionAction
{
    /// <summary>Only for as long as she tilts the stick.</summary>
    public bool byStick;

    protected override bool Holds => actionData.Input is { } hands && (!byStick || hands.Stick != Vector2.Zero);

    public override string ToString() => "由玩家操控";
}

/// <summary>Compares how many summons the caster has.</summary>
public sealed class CheckSumonersNumber : ConditionAction
{
    public CompareType compareType;
    public int num;

    protected override bool Holds =>
        AIBehaviorTools.CompareNumber(actionData.Caster.SummonManager.CurrentSummonsNumber, compareType, num);

    public override string ToString() => $"检查召唤物个数是否{compareType} {num}";
}

/// <summary>
/// Asks whether a unit is a monster of one of the given types. A pilot is of no type, and neither is a missing unit.
/// </summary>
public sealed class CheckMonsterType : ConditionAction
{
    public BattleTargetType targetType = BattleTargetType.CasterTarget;
    public CheckType checkType;
    public MonsterType[] monsterTypes = [];

    public enum CheckType
    {
        InTypes,
        NotInTypes,
    }

    protected override bool Holds
    {
        get
        {
            var isOne = actionData.GetTarget(targetType) is MonsterUnit monster
                && monsterTypes.Contains(monster.monsterData.MonsterType);
            return isOne == (checkType == CheckType.InTypes);
        }
    }

    public override string ToString() => $"{checkType}";
}

/// <summary>Waits until a piece of the unit enters a state that is not among these.</summary>
public sealed class SuccesWhenEquipNotInState : UnitAction
{
    public EquipPartType equipType = EquipPartType.Arm;
    public List<EquipStates> equipStates = [EquipStates.ShootWindUp, EquipStates.ShootCharge];

    private EquipStates? entered;

    public override void OnStart()
    {
        status = ActionStatus.Running;
        entered = null;
    }

    public override ActionStatus OnUpdate()
    {
        // A piece that the unit lacks is in no state, and would be waited for without end.
        if (actionData.Target.equipManager.GetFSMByEquipType(equipType) is not { state: var current })
            return ActionStatus.Failure;
        var isNew = current != (entered ??= current);
        entered = current;
        return isNew && !equipStates.Contains(current) ? ActionStatus.Success : ActionStatus.Running;
    }

    public override string ToString() => "装备不在状态成功";
}
