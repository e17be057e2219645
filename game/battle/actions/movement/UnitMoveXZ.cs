namespace Tideward.Battles.ActionTree;

/// <summary>Takes the unit a set way along the stage and into its depth. Nobody can steer it meanwhile.</summary>
public sealed class UnitMoveXZ : UnitAction
{
    public float moveTime = 0.5f;
    public UnitXMoveDirection xDirection = UnitXMoveDirection.TowardTarget;
    public float xDistance;

    /// <summary>What it loses of its speed each second. It starts the faster for it.</summary>
    public float resistance;
    public UnitZMoveDirection zDirection = UnitZMoveDirection.TowardTarget;
    public float zDistance;

    /// <summary>It turns to where it goes, and walks on at its own pace if it has not arrived in time.</summary>
    public bool faceToTargetPosition;

    private float speed, time;

    public enum UnitXMoveDirection
    {
        None,
        Left,
        Right,
        TowardTarget,
        AwayFromTarget,
        Ahead,
        Behind,
    }

    public enum UnitZMoveDirection
    {
        None,
        Up,
        Down,
        TowardTarget,
        AwayFromTarget,
    }

    private BaseUnit Unit => actionData.Target;

    public override void OnStart()
    {
        status = ActionStatus.Running;
        time = 0;
        var way = new Vector3(xDistance * XSign(), 0, zDistance * ZSign());
        speed = way.Length() / moveTime + resistance * moveTime / 2;
        Unit.moveManager.SetTempSpeed(this, speed);
        if (faceToTargetPosition)
            Unit.faceDirectionManager.SetDirection(Unit.Position.X + way.X, true);
        Unit.moveManager.MoveTo(Unit.Position + way, ignoreCondition: true);
        Unit.moveManager.IsLocked = true;
    }

    public override ActionStatus OnUpdate()
    {
        time += Unit.BattleTime.GetDeltaTime();
        if (resistance > 0)
            Unit.moveManager.SetTempSpeed(this, speed = MathF.Max(0, speed - resistance * Clock.Delta));
        return Unit.moveManager.IsMoving && speed > 0 ? RunsFor(moveTime, time) : ActionStatus.Success;
    }

    public override void OnEnd()
    {
        Unit.moveManager.RemoveTempSpeed(this);
        Unit.moveManager.IsLocked = false;
        if (!faceToTargetPosition)
            Unit.moveManager.StopMove();
    }

    public override string ToString() => "前进XZ";

    private static int Sign(float difference) => difference > 0 ? 1 : -1;

    private int XSign() => xDirection switch
    {
        UnitXMoveDirection.Left => -1,
        UnitXMoveDirection.Right => 1,
        UnitXMoveDirection.Ahead => (int)Unit.Direction,
        UnitXMoveDirection.Behind => -(int)Unit.Direction,
        UnitXMoveDirection.TowardTarget when ClosestOpponent(Unit) is { } foe => Sign(foe.Position.X - Unit.Position.X),
        UnitXMoveDirection.AwayFromTarget when ClosestOpponent(Unit) is { } foe => -Sign(foe.Position.X - Unit.Position.X),
        _ => 0,
    };

    private int ZSign() => zDirection switch
    {
        UnitZMoveDirection.Up => 1,
        UnitZMoveDirection.Down => -1,
        UnitZMoveDirection.TowardTarget when ClosestOpponent(Unit) is { } foe => Sign(foe.Position.Z - Unit.Position.Z),
        UnitZMoveDirection.AwayFromTarget when ClosestOpponent(Unit) is { } foe => -Sign(foe.Position.Z - Unit.Position.Z),
        _ => 0,
    };
}
