namespace Tideward.Battles.ActionTree;

/// <summary>
/// A leaf that keeps a change on its targets until its time is up or its parent ends it, and then takes it off those same units.
/// </summary>
public abstract class HoldingAction : UnitAction
{
    public BattleTargetType targetType = BattleTargetType.BuffTarget;

    private readonly List<BaseUnit> held = [];
    private float time;

    /// <summary>Seconds; 0 leaves the end to the parent.</summary>
    protected virtual float Limit => 0;

    /// <summary>On whose clock they pass.</summary>
    protected virtual BaseUnit Timekeeper => actionData.Target;

    protected bool HoldsNobody => held.Count == 0;

    public override void OnStart()
    {
        status = ActionStatus.Running;
        time = 0;
        using var targets = actionData.GetTargets(targetType);
        held.AddRange(targets.Items);
        foreach (var unit in targets)
            Hold(unit);
    }

    public override ActionStatus OnUpdate()
    {
        if (Limit > 0)
            time += Timekeeper.BattleTime.GetDeltaTime(false);
        return RunsFor(Limit, time);
    }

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
