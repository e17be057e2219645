namespace Tideward.Battles.ActionTree;

/// <summary>Holds its targets in some states.</summary>
public sealed class UnitStateChange : HoldingAction
{
    public UnitStates[] states = [UnitStates.SuperArmor];

    /// <summary>Seconds on the caster's clock; 0 lasts until the parent ends the node.</summary>
    public float lifeTime;

    private float time;

    public override void OnStart()
    {
        time = 0;
        base.OnStart();
    }

    public override ActionStatus OnUpdate()
    {
        time += actionData.Caster.BattleTime.GetDeltaTime(false);
        return RunsFor(lifeTime, time);
    }

    public override string ToString() => $"状态{string.Join('|', states)}";

    protected override void Hold(BaseUnit unit)
    {
        foreach (var state in states)
            unit.stateManager.AddStateFlag(state, this);
    }

    protected override void Release(BaseUnit unit)
    {
        foreach (var state in states)
            unit.stateManager.RemoveStateFlag(state, this);
    }
}
