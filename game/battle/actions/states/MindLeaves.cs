namespace Tideward.Battles.ActionTree;

/// <summary>Keeps its targets from thinking while it runs; then they go on where they were.</summary>
public sealed class UnitPauseAI : HoldingAction
{
    public override string ToString() => "AI暂停";

    protected override void Hold(BaseUnit unit)
    {
        // Without its AI the unit would keep firing.
        if (unit.aiManager.BehaviorState == AIManager.AIState.Running)
            unit.aiManager.unitAction.StopAttack();
        unit.aiManager.DisableAI(this);
    }

    protected override void Release(BaseUnit unit) => unit.aiManager.RemoveDisable(this);
}

/// <summary>Halts everybody but the player's side while it runs.</summary>
public sealed class StopAllUnitAI : UnitAction
{
    private const string Key = nameof(StopAllUnitAI);

    public override void OnStart()
    {
        status = ActionStatus.Running;
        Battle.instance.unitManager.SetMonstersControlable(false, invincible: false, keyString: Key);
    }

    public override ActionStatus OnUpdate() => ActionStatus.Running;

    public override void OnEnd() =>
        Battle.instance.unitManager.SetMonstersControlable(true, invincible: false, keyString: Key);

    public override string ToString() => "停止所有单位AI";
}

/// <summary>Breaks off what the unit is casting.</summary>
public sealed class UnitStopSkill : UnitAction
{
    public override void OnStart()
    {
        status = ActionStatus.Success;
        actionData.Target.skillManager.StopCurrentSkills();
    }
}

/// <summary>Fills the gauge of the skill whose tree this is.</summary>
public sealed class ResetActiveSkillCD : SkillAction
{
    public BattleTargetType targetType = BattleTargetType.BuffTarget;

    public override void OnStart()
    {
        status = ActionStatus.Success;
        var id = actionData.SkillInfo?.ID ?? 0;
        using var targets = actionData.GetTargets(targetType);
        foreach (var unit in targets)
        {
            if (unit.skillManager.GetSkillBySubSkillID(id) is { } skill)
                skill.CoolDownImmediately();
            else
                Log.Error($"{unit}没有子技能ID为{id}的主干技能！");
        }
    }
}
