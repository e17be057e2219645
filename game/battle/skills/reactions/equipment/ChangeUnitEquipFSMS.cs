namespace Tideward.Battles.Skills;

/// <summary>Does something to every machine of a unit, and something else when it is reversed. Only code can make it.</summary>
public sealed class ChangeUnitEquipFSMS(Action<BaseEquipFSM> action, Action<BaseEquipFSM> reverseAction) : PlainEffect
{
    public override void Cast(Node target) => target.Get<EquipManager>()!.SetAllEquipFSM(action);

    public override void Reverse(Node target) => target.Get<EquipManager>()!.SetAllEquipFSM(reverseAction);
}
