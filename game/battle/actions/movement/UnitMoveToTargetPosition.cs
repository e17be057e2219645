namespace Tideward.Battles.ActionTree;

/// <summary>Dashes to a target in a set time. Nobody can steer the unit on the way.</summary>
public sealed class UnitMoveToTargetPosition : UnitAction
{
    private const float BlindDash = 10;

    /// <summary>With the caster as target, the dash goes by <see cref="offset"/> in the direction that it faces.</summary>
    public BattleTargetType targetType = BattleTargetType.SelectedTarget;

    /// <summary>Takes <see cref="offset"/> as a place in the scene.</summary>
    public bool useScenePosition;
    public float delayTime;
    public float moveTime = 0.5f;

    /// <summary>A positive x stops short of the target.</summary>
    public Float3 offset;
    public bool faceToTargetPosition;

    private Vector3 targetPosition;
    private float time;
    private bool isMoveStarted;

    private BaseUnit Unit => actionData.Target;

    public override void OnStart()
    {
        status = ActionStatus.Running;
        time = 0;
        isMoveStarted = false;
        targetPosition = Destination();
        Unit.moveManager.SetTempSpeed(this, Vector3.Distance(targetPosition, Unit.Position) / moveTime);
        if (faceToTargetPosition)
            Unit.faceDirectionManager.SetDirection(targetPosition.X, true);
    }

    public override ActionStatus OnUpdate()
    {
        time += UnitDelta;
        if (time <= delayTime)
            return ActionStatus.Running;
        if (!isMoveStarted)
        {
            Unit.moveManager.MoveTo(targetPosition, true, 0);
            Unit.moveManager.IsLocked = isMoveStarted = true;
            Unit.eventDispatcher.DispatchEvent(UnitEvent.START_SKILL_RUSH, targetPosition);
        }

        return IsUnderWay(Unit) ? RunsFor(delayTime + moveTime, time) : ActionStatus.Success;
    }

    public override void OnEnd()
    {
        Unit.moveManager.RemoveTempSpeed(this);
        Unit.moveManager.IsLocked = false;
        Unit.moveManager.StopMove();
    }

    public override string ToString() => "前进到指定目标";

    private Vector3 Destination()
    {
        if (useScenePosition)
            return offset;
        if (targetType == BattleTargetType.Caster)
            return Unit.Position + (Vector3)offset * (int)Unit.Direction;
        var aimed = actionData.GetSpecPosition(targetType)
            ?? (actionData.GetTarget(targetType) ?? ClosestOpponent(Unit))?.Position;
        return aimed is { } point
            ? point + new Vector3(point.X > Unit.Position.X ? -offset.x : offset.x, offset.y, offset.z)
            : Unit.Position + Mirrored(Vector3.UnitX * BlindDash, Unit);
    }
}
