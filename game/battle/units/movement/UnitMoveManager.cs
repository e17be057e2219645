namespace Tideward.Battles.Units;

/// <summary>
/// Moves a unit over the ground: along a path, in a direction, or by force. After each frame it puts the unit's node where
/// the unit has got to.
/// </summary>
public sealed class UnitMoveManager : Component, IComponent, IUnitStartListener
{
    private const float RadiusOfWidth = 1.4f;

    public bool faceToMoveTarget = true;

    /// <summary>When off, the unit takes part in the crowd only once it has moved by itself.</summary>
    public bool useAvoid;

    private readonly HashSet<object> walkFlags = [];
    private readonly MoveSpeed moveSpeed = new();
    private UnitMove? forcedMove;
    private readonly PositionOffset positionOffset = new();

    public BaseUnit UnitThis { get; private set; } = null!;

    public UnitMoveToPosition UnitMove { get; private set; } = null!;

    public Avoidancer avoidancer { get; private set; } = null!;

    /// <summary>A locked manager refuses every request, except those that say they are forced.</summary>
    public bool IsLocked { get; set; }

    public bool avoidEnable { get; set; } = true;

    /// <summary>Writing it ignores the lock.</summary>
    public Vector3 Position
    {
        get => UnitThis.Position;
        set => UnitMove.MoveToPositionImmediately(value);
    }

    public bool IsNavMeshAgentEnable
    {
        get => UnitMove.IsOnGround;
        set => UnitMove.SetNavEnabled(value && useAvoid);
    }

    public float Speed => moveSpeed.Speed;
    public float DefaultMoveSpeed => moveSpeed.DefaultSpeed;
    public float SpeedRatio => moveSpeed.Ratio;
    public float DataSpeedRatio { get; private set; } = 1;

    /// <summary>The legs walk as they do while firing.</summary>
    public bool isForceWalk => walkFlags.Count > 0;
    public bool IsMoving => UnitMove.isMoving;
    public bool HasArrived => UnitMove.hasArrived;

    /// <summary>-1 left, 1 right, 0 when the unit stands or moves in depth only.</summary>
    public int moveDirection => UnitMove.moveDirection;
    public Vector3 moveVector => UnitMove.moveVector;
    public Vector3? destination => UnitMove.destination;

    /// <summary>In units a second.</summary>
    public Vector3 velocity => !IsMoving || destination is not { } goal ? Vector3.Zero
        : (moveVector != Vector3.Zero ? moveVector : (goal - Position).Normalized()) * UnitMove.speed;

    private bool IsShifting => positionOffset.IsShifting;

    public void Init(BaseUnit unit)
    {
        UnitThis = unit;
        UnitMove = new UnitMoveToPosition(unit, Battle.instance.navMeshManager.CreateNavMeshAgent($"Nav_{unit.Node.Name}"));
        avoidancer = new Avoidancer(this);
        unit.eventDispatcher.AddListener(UnitEvent.STATE_CHANGE, StateChanged);
        unit.eventDispatcher.AddListener(UnitEvent.PROPERTY_CHANGE, PropertyChanged);
    }

    /// <summary>Adds the forced moves ahead of their first use.</summary>
    public void PrepareMoves()
    {
        Node.Add(new MoveBeatBack { Enabled = false });
        Node.Add(new LinearMove { Enabled = false });
    }

    public void Reset()
    {
        IsLocked = false;
        forcedMove?.DestroyMove();
        UnitMove.StopMove();
        avoidancer.Reset(UnitThis.mainSubCollider.bounds.Extents.X * RadiusOfWidth);
    }

    public void OnUnitInited() => positionOffset.Follow(UnitThis.equipManager.GetBone(UnitBone.POS, false));

    public void OnUnitStart() => ReadSpeedRatio();

    public void MoveTo(Vector3 target, bool ignoreCondition = false, float minDistance = 0)
    {
        if (MayMove(ignoreCondition))
            UnitMove.SetDestination(target, minDistance);
    }

    /// <summary>Keeps going that way, given as x and depth, until it is stopped.</summary>
    public void MoveToward(Vector2 direction, bool ignoreCondition = false)
    {
        if (IsShifting)
            StopMove();
        else if (MayMove(ignoreCondition))
            UnitMove.MoveToward(direction);
    }

    public void StopMove(bool ignoreLock = false)
    {
        if (ignoreLock || !IsLocked)
            UnitMove.StopMove();
    }

    /// <summary>Stops, and leaves the crowd.</summary>
    public void Stop()
    {
        StopMove();
        IsNavMeshAgentEnable = false;
    }

    public void MoveToPositionImmediately(Vector3 position)
    {
        if (!IsLocked)
            Position = position;
    }

    /// <summary>Starts a forced move, in place of the one that runs.</summary>
    public T AddMove<T>() where T : UnitMove, new()
    {
        forcedMove?.DestroyMove();
        var move = Node.GetOrAdd<T>();
        move.Reset(this);
        forcedMove = move;
        return move;
    }

    /// <summary>Also drops all temporary speeds.</summary>
    public void SetDefaultSpeed(float speed)
    {
        moveSpeed.Reset(speed);

        // The pace of the legs comes first, so that any speed that is imposed on it wins.
        if (UnitThis.equipManager.MoveFSM is { } legs)
            moveSpeed.SetTempSpeed(legs, speed);
    }

    public void SetTempSpeed(object key, float speed) => moveSpeed.SetTempSpeed(key, speed);

    public void RemoveTempSpeed(object key) => moveSpeed.RemoveTempSpeed(key);

    public void AddWalkFlag(object key) => walkFlags.Add(key);

    public void RemoveWalkFlag(object key) => walkFlags.Remove(key);

    public void ClearWalkFlags() => walkFlags.Clear();

    public void FaceToMoveDirection()
    {
        if (faceToMoveTarget && !IsShifting && moveDirection is var way and not 0
            && !UnitThis.stateManager[UnitStates.NoTurnOnMove])
            UnitThis.faceDirectionManager.SetFaceDirection((FaceDirectionType)way);
    }

    public void UpdateTransformPosition()
    {
        var shown = Position - positionOffset.offset + UnitThis.shake.offset;
        if (UnitThis.Node.Position != shown)
            UnitThis.Node.Position = shown;
        UnitThis.mainSubCollider.Follow();
    }

    protected override void OnStep()
    {
        UnitMove.speed = Speed * DataSpeedRatio * UnitThis.BattleTime.GetTimescale(false);
        FaceToMoveDirection();
        if (!IsShifting)
            UnitMove.StepToward();
    }

    // Between the walkers' step and the late hooks, so that bars, followers and the camera see where the unit is now.
    protected override void OnAnimate()
    {
        avoidancer.UpdatePosition();
        UnitMove.UpdatePosition();
        positionOffset.Carry(this);
        UpdateTransformPosition();
    }

    protected override void OnDisable() => UnitMove?.SetNavEnabled(false);

    protected override void OnDestroy() => UnitMove?.Nav.Node.Destroy();

    private bool MayMove(bool ignoreCondition) => !IsLocked && (ignoreCondition || UnitThis.stateManager[UnitStates.CanMove]);

    private void ReadSpeedRatio() => DataSpeedRatio = UnitThis.propertys.battleProperty.MoveSpeedRatio;

    private void StateChanged(UnitEvent change)
    {
        if (change is { state: UnitStates.CanMove, Bool: false })
            StopMove();
    }

    private void PropertyChanged(string name, BaseUnit owner, float change)
    {
        if (name.Contains("移动速度"))
            ReadSpeedRatio();
    }
}
