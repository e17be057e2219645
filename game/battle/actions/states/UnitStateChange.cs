namespace Tideward.Battles.ActionTree;

/// <summary>Holds its targets in some states.</summary>
public sealed class UnitStateChange : HoldingAction
{
    public UnitStates[] states = [UnitStates.SuperArmor];

    /// <summary>Seconds on the caster's clock; 0 lasts until the parent ends the node.</summary>
    public float lifeTime;

    protected override float Limit => lifeTime;

    protected override BaseUnit Timekeeper => actionData.Caster;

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
