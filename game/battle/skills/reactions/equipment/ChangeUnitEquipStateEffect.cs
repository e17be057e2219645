namespace Tideward.Battles.Skills;

/// <summary>Keeps the machines of a unit in one state until it is reversed: walking, running, firing, or a pose.</summary>
public sealed class ChangeUnitEquipStateEffect(EquipStates state) : PlainEffect
{
    public override void Cast(Node target) => target.Get<EquipManager>()!.KeepState(state);

    public override void Reverse(Node target) => target.Get<EquipManager>()!.LeaveState(state);

    /// <summary>The state to keep.</summary>
    public sealed class ChangeUnitEquipStateEffectData : EffectData
    {
        public EquipStates state;

        protected override IEffect CreateEffect(Node owner) => new ChangeUnitEquipStateEffect(state);
    }
}
