namespace Tideward.Battles.Units;

/// <summary>Sends the unit to a point, whatever holds it. It has finished when the unit is there, or can get no further.</summary>
public sealed class UnitMoveCommand : UnitCommand
{
    public Vector3 destination;
    public string animationName = "";

    /// <summary>0 keeps the unit's own.</summary>
    public float moveSpeed;

    public static UnitMoveCommand GetInstance(BaseUnit unit, Vector3 destination, string animationName, float moveSpeed) =>
        unit.Node.Add(new UnitMoveCommand
        {
            destination = destination,
            animationName = animationName,
            moveSpeed = moveSpeed,
        });

    protected override void Effect()
    {
        if (unitThis is not { } unit)
        {
            Log.Error($"{this}要执行命令的角色为null!");
            Finish();
            return;
        }

        var legs = unit.moveManager;
        if (moveSpeed > 0)
            legs.SetTempSpeed(this, moveSpeed);
        unit.aiManager.DisableAI(this);

        // The machines would play their own motions, and stop a unit that nobody steers.
        unit.equipManager.SetAllEquipFSMEnabled(false);
        unit.faceDirectionManager.SetDirection(destination.X, ignoreStateControl: true);
        legs.MoveTo(destination, ignoreCondition: true);
        legs.IsLocked = true;
        if (animationName.Length > 0)
            unit.equipManager.PlayAnimation(animationName, loop: true);
    }

    protected override void UpdateCommand()
    {
        if (unitThis!.moveManager.HasArrived)
            Finish();
    }

    protected override void CancelEffect()
    {
        if (unitThis is not { IsGone: false } unit)
            return;
        unit.moveManager.IsLocked = false;
        unit.moveManager.StopMove();
        unit.moveManager.RemoveTempSpeed(this);
        unit.equipManager.PlayAnimation(UnitAnimation.IDLE, loop: true);
        unit.equipManager.SetAllEquipFSMEnabled(true);
        unit.aiManager.RemoveDisable(this);
    }
}
