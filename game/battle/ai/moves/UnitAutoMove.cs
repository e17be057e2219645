namespace Tideward.Battles.AI;

/// <summary>The way that a unit walks by itself.</summary>
public enum MoveType
{
    Forward,
    Backward,
    ToLeft,
    ToRight,
    AwayFromTarget,
    TowardTarget,
}

/// <summary>Walks some distance in a direction, by default without turning.</summary>
public sealed class UnitAutoMove : PacedAction
{
    private const float Touching = 1;

    public MoveType moveType = MoveType.TowardTarget;
    public float moveDistance = 40;

    /// <summary>Draws the distance from <see cref="range"/> each time.</summary>
    public bool randomMove;

    public RangeValue<float> range = new(10, 20);
    public bool faceToTargetPosition;

    private Vector3 destination;
    private Vector3 lastPosition;
    private float distanceLeft;
    private float timeLeft;

    private bool IsArrived =>
        timeLeft <= 0
        || distanceLeft <= 0
        || (moveType == MoveType.TowardTarget
            && (unit.target is not { } target || unit.DistanceFrom(target.Position) < Touching));

    protected override void OnStart()
    {
        base.OnStart();
        distanceLeft = randomMove ? Rng.Range(range.min, range.max) : moveDistance;
        lastPosition = unit.position;
        destination = moveType == MoveType.TowardTarget
            ? unit.target?.Position ?? lastPosition
            : lastPosition + Vector3.UnitX * (distanceLeft * Side());
        // The first tick comes at once, before any time has passed.
        timeLeft = TimeTo(destination) + unit.TickDelta;
        if (!faceToTargetPosition)
        {
            role.stateManager.AddStateFlag(UnitStates.CanTurn, this);
            role.stateManager.AddStateFlag(UnitStates.TurnOnAnimationChange, this);
        }

        unit.MoveTo(destination);
    }

    protected override TreeStatus OnTick()
    {
        if (faceToTargetPosition)
            unit.SetFaceDirection(destination);
        timeLeft -= unit.TickDelta;
        distanceLeft -= unit.DistanceFrom(lastPosition);
        lastPosition = unit.position;
        if (!IsArrived)
            return base.OnTick();
        unit.StopMove();
        return TreeStatus.Success;
    }

    protected override void OnEnd()
    {
        role.stateManager.RemoveStateFlag(UnitStates.CanTurn, this);
        role.stateManager.RemoveStateFlag(UnitStates.TurnOnAnimationChange, this);
        base.OnEnd();
    }

    private int Side() => moveType switch
    {
        MoveType.Forward => unit.faceDirection,
        MoveType.Backward => -unit.faceDirection,
        MoveType.ToLeft => -1,
        MoveType.ToRight => 1,
        _ => SideOfEscape(),
    };

    // A unit with its back to the wall breaks out past its target.
    private int SideOfEscape()
    {
        if (unit.target is not { } target)
            return 0;
        var away = target.Position.X < unit.position.X ? 1 : -1;
        return Battle.IsInSceneLimit(unit.position.X + away * distanceLeft) ? away : -away;
    }
}
