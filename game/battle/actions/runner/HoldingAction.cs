namespace Tideward.Battles.ActionTree;

/// <summary>A leaf that keeps a change on its targets until its parent ends it, and then takes it off those same units.</summary>
public abstract class HoldingAction : UnitAction
{
    public BattleTargetType targetType = BattleTargetType.BuffTarget;

    private List<BaseUnit> held = [];

    public override void OnStart()
    {
        status = ActionStatus.Running;
        held = actionData.GetTargets(targetType);
        foreach (var unit in held)
            Hold(unit);
    }

    public override ActionStatus OnUpdate() => ActionStatus.Running;

    public override void OnEnd()
    {
        foreach (var unit in held)
        {
            if (unit.IsAlive())
                Release(unit);
        }
        held = [];
    }

    protected abstract void Hold(BaseUnit unit);

    protected abstract void Release(BaseUnit unit);
}
