namespace Tideward.Battles.ActionTree;

/// <summary>Lets weapons that hold a pose for a skill go on.</summary>
public sealed class TriggerEquipSkillEnd : UnitAction
{
    public BattleTargetType targetType = BattleTargetType.BuffTarget;

    public override void OnStart()
    {
        using var units = actionData.GetTargets(targetType);
        foreach (var unit in units)
            unit.equipManager.GetFSMByEquipType(EquipPartType.Arm)?.SetTrigger(EquipParameterName.SkillEnd);
    }
}

/// <summary>Fails when the unit is hurt before the next tick. Under a repeater it lasts until that happens.</summary>
public sealed class UntilUnitGetHurt : UnitAction
{
    private bool getHurt;

    private Action<UnitEvent> OnHurt => field ??= _ => getHurt = true;

    public override void OnStart()
    {
        status = ActionStatus.Running;
        getHurt = false;
        actionData.Target.eventDispatcher.AddListener(UnitEvent.GET_HURT, OnHurt);
    }

    public override ActionStatus OnUpdate() => getHurt ? ActionStatus.Failure : ActionStatus.Success;

    public override void OnEnd() => actionData.Target.eventDispatcher.RemoveListener(UnitEvent.GET_HURT, OnHurt);

    public override string ToString() => "直至角色受伤";
}
