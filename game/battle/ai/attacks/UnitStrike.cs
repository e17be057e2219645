namespace Tideward.Battles.AI;

/// <summary>Makes a monster deal one blow, and ends when that has been played out. Fails when it cannot begin.</summary>
public sealed class UnitStrike : UnitTask
{
    private const float Patience = 1;

    private float waited;
    private bool hasBegun;

    private bool IsStriking =>
        role.equipManager.GetFSMByEquipType(EquipPartType.Body)?.state
            is EquipStates.ShootWindUp or EquipStates.ShootFire or EquipStates.ShootIdle;

    protected override void OnStart()
    {
        waited = 0;
        hasBegun = false;
    }

    protected override TreeStatus OnTick()
    {
        if (IsStriking)
        {
            hasBegun = true;
            unit.StopAttack();
            return TreeStatus.Running;
        }

        if (hasBegun)
            return TreeStatus.Success;
        unit.Attack();
        waited += unit.TickDelta;
        return waited > Patience ? TreeStatus.Failure : TreeStatus.Running;
    }

    protected override void OnEnd() => unit.StopAttack();
}
