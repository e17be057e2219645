namespace Tideward.Battles.ActionTree;

/// <summary>Takes the unit a set way along the stage and into its depth. Nobody can steer it meanwhile.</summary>
public sealed class UnitMoveXZ : UnitAction
{
    public float moveTime = 0.5f;
    public UnitXMoveDirection xDirection = UnitXMoveDirection.TowardTarget;
    public float xDistance;

    /// <summary>How much speed it loses each second. It starts faster to make up for that.</summary>
    public float resistance;
    public UnitZMoveDirection zDirection = UnitZMoveDirection.TowardTarget;
    public float zDistance;

    /// <summary>It turns to where it goes, and walks on at its own pace if it has not arrived in time.</summary>
    public bool faceToTargetPosition;

    private float speed, time;

    private BaseUnit Unit => actionData.Target;

    public override void OnStart()
    {
        status = ActionStatus.Running;
        time = 0;
        var way = Unit.Heading(xDirection, zDirection, ClosestOpponent(Unit)) * new Vector3(xDistance, 0, zDistance);
        speed = way.Length() / moveTime + resistance * moveTime / 2;
        Unit.moveManager.SetTempSpeed(this, speed);
        if (faceToTargetPosition)
            Unit.faceDirectionManager.SetDirection(Unit.Position.X + way.X, true);
        Unit.moveManager.MoveTo(Unit.Position + way, ignoreCondition: true);
        Unit.moveManager.IsLocked = true;
    }

    public override ActionStatus OnUpdate()
    {
        time += UnitDelta;
        if (resistance > 0)
            Unit.moveManager.SetTempSpeed(this, speed = MathF.Max(0, speed - resistance * UnitDelta));
        return IsUnderWay(Unit) && speed > 0 ? RunsFor(moveTime, time) : ActionStatus.Success;
    }

    public override void OnEnd()
    {
        Unit.moveManager.RemoveTempSpeed(this);
        Unit.moveManager.IsLocked = false;
        if (!faceToTargetPosition)
            Unit.moveManager.StopMove();
    }

    public override string ToString() => "前进XZ";
}
