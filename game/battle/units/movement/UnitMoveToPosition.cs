namespace Tideward.Battles.Units;

/// <summary>A unit's own way over the ground: a path that its walker follows, or a direction that it keeps to.</summary>
public sealed class UnitMoveToPosition(BaseUnit unit, Walker nav)
{
    private const float Epsilon = 0.01f;

    /// <summary>Says when the unit sets out for another place.</summary>
    public readonly IEventDispatcher eventDispatcher = new EventDispatcher();

    private Vector2 towardVector;

    public Walker Nav => nav;

    public bool IsOnGround => nav.IsRunning;

    public float speed
    {
        get => nav.Speed;
        set => nav.Speed = value;
    }

    public Vector3? destination { get; private set; }

    public bool hasArrived => towardVector == Vector2.Zero && (nav.IsStopped || nav.RemainingDistance <= Near);

    public bool isMoving => towardVector != Vector2.Zero || (!hasArrived && unit.BattleTime.GetTimescale(true) != 0);

    public int moveDirection => !isMoving ? 0
        : towardVector != Vector2.Zero ? MathF.Sign(towardVector.X)
        : destination?.X - unit.Position.X is { } gap and not (> -Epsilon and < Epsilon) ? MathF.Sign(gap) : 0;

    public Vector3 moveVector => new Vector3(towardVector.X, 0, towardVector.Y).Normalized();

    private float Near => nav.StoppingDistance + Epsilon;

    /// <param name="minDistance">A target this near to the unit, or to its present destination, is ignored.</param>
    public void SetDestination(Vector3 target, float minDistance)
    {
        if (towardVector != Vector2.Zero)
            StopMove();
        target = Battle.LimitPositionInScene(target);
        minDistance = MathF.Max(minDistance, Near);
        if (Battle.GetGroundDistance(unit.Position, target) <= minDistance
            || (destination is { } known && Battle.GetGroundDistance(known, target) <= minDistance))
        {
            return;
        }

        PushBackToNav();
        if (Walkable.Nearest(target with { Y = Battle.groundY }) is not { } goal || !(nav.SetDestination(goal) || WalkUpTo(goal)))
        {
            Log.Error("路径设置无效.");
            return;
        }

        destination = target;
        nav.IsStopped = false;
        eventDispatcher.DispatchEvent(UnitEvent.CHANGE_MOVE_TARGET, target);
    }

    public void MoveToward(Vector2 direction)
    {
        PushBackToNav();
        nav.IsStopped = true;
        if (direction.Length() > nav.StoppingDistance)
            towardVector = direction;
    }

    public void StopMove()
    {
        towardVector = Vector2.Zero;
        destination = null;
        nav.IsStopped = true;
    }

    public void MoveToPositionImmediately(Vector3 position)
    {
        unit.Position = Battle.LimitPositionInScene(position);
        nav.Warp(unit.GroundPosition);
    }

    /// <summary>Switched on, the walker takes the nearest place on the ground, and the unit follows it there.</summary>
    public void SetNavEnabled(bool enabled)
    {
        if (!nav.IsAlive())
            return;
        nav.Enabled = false;
        nav.Node.Position = unit.GroundPosition;
        nav.Enabled = enabled;
    }

    /// <summary>Steps in depth are longer, or they would look slower on the slanted ground.</summary>
    internal void StepToward()
    {
        if (towardVector == Vector2.Zero)
            return;
        var ratio = new Vector3(Battle.configData.playerSpeedRatioX, 0, Battle.configData.playerSpeedRatioZ);
        var wanted = Battle.LimitPositionInScene(unit.GroundPosition + moveVector * ratio * speed * Clock.Delta);
        var reached = (Walkable.Nearest(wanted) ?? wanted) with { Y = unit.Position.Y };
        destination = reached;
        MoveToPositionImmediately(reached);
    }

    internal void UpdatePosition()
    {
        if (!IsOnGround)
            return;
        if (hasArrived)
            StopMove();
        var place = nav.Node.Position with { Y = unit.Position.Y };
        if (place != unit.Position)
            unit.Position = place;
    }

    /// <summary>Walls that a pilot has raised can close the field for some seconds.</summary>
    private bool WalkUpTo(Vector3 barred) => nav.SetDestination(Walkable.Raycast(nav.Node.Position, barred).Position);

    private void PushBackToNav()
    {
        if (!nav.IsOnGround)
            SetNavEnabled(true);
    }
}
