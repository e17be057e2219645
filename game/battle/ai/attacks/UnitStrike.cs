namespace Tideward.Battles.AI;

/// <summary>
/// Makes a monster deal one blow, and ends when that has been played out. Fails when it cannot begin. A mark shows the wind-up to
/// skills that answer it, and the blow leaves the monster open.
/// </summary>
public sealed class UnitStrike : UnitTask
{
    private const float Patience = 1;
    private const int WindUp = 4;

    /// <summary>The buff that the monster has after its blow; 0 for none.</summary>
    public Shared<int> opening = 2;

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
            if (!hasBegun)
                role.buffManager.Add(WindUp, role.Entity);
            hasBegun = true;
            unit.StopAttack();
            return TreeStatus.Running;
        }

        if (hasBegun)
        {
            if (opening.Value > 0)
                role.buffManager.Add(opening.Value, role.Entity);
            return TreeStatus.Success;
        }

        unit.Attack();
        waited += unit.TickDelta;
        return waited > Patience ? TreeStatus.Failure : TreeStatus.Running;
    }

    protected override void OnEnd() => unit.StopAttack();
}
