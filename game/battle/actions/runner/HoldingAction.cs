namespace Tideward.Battles.ActionTree;

/// <summary>A leaf that keeps a change on its targets until its parent ends it, and then takes it off those same units.</summary>
public abstract class HoldingAction : UnitAction
{
    public BattleTargetType targetType = BattleTargetType.BuffTarget;

    private readonly List<BaseUnit> held = [];

    public override void OnStart()
    {
        status = ActionStatus.Running;
        using var targets = actionData.GetTargets(targetType);
        held.AddRange(targets.Items);
        foreach (var unit in targets)
            Hold(unit);
    }

    public override ActionStatus OnUpdate() => ActionStatus.Running;

    public override void OnEnd()
    {
        using var released = BattleInstancePool.Copy(held);
        held.Clear();
        foreach (var unit in released)
        {
            if (unit.IsAlive())
                Release(unit);
        }
    }

    protected abstract void Hold(BaseUnit unit);

    protected abstract void Release(BaseUnit unit);
}
