namespace Tideward.Battles.Skills;

/// <summary>Flags a state on a unit until it is reversed.</summary>
public sealed class ChangeUnitStateEffect(UnitStates unitState) : PlainEffect
{
    public override void Cast(Node target) => target.Get<BaseUnit>()!.stateManager.AddStateFlag(unitState, this);

    public override void Reverse(Node target) => target.Get<BaseUnit>()!.stateManager.RemoveStateFlag(unitState, this);

    /// <summary>The state to flag.</summary>
    public sealed class ChangeUnitStateEffectData : EffectData
    {
        public UnitStates unitState;

        protected override IEffect CreateEffect(Node owner) => new ChangeUnitStateEffect(unitState);
    }
}
