namespace Tideward.Battles.AI;

/// <summary>In the tree of one piece of equipment: holds while its fire area has noticed somebody.</summary>
public sealed class HasTargetInEquipShootRange : ConditionTask
{
    private FireArea? fireArea;

    protected override void OnWake() => fireArea = Node.Get<FireArea>();

    protected override bool Holds() => fireArea?.target != null;
}

/// <summary>In the tree of one piece of equipment: fires it until the tree moves on.</summary>
public sealed class EquipAttack : TreeTask
{
    private UnitEquip equip = null!;

    protected override void OnWake() => equip = Node.Get<UnitEquip>()!;

    protected override TreeStatus OnTick()
    {
        foreach (var machine in equip.FSMs)
            machine.Fire();
        return TreeStatus.Running;
    }

    protected override void OnEnd()
    {
        foreach (var machine in equip.FSMs)
            machine.StopFire();
    }
}
