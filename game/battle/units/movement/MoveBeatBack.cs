namespace Tideward.Battles.Units;

/// <summary>A knock-back: the unit slides and falls, and cannot move by itself until it has come to rest.</summary>
public sealed class MoveBeatBack : UnitMove
{
    private const float Gravity = 100;

    /// <summary>From this share of a blast's radius outwards, a unit is thrown sideways at full speed.</summary>
    private const float BlastCore = 0.2f;

    private Vector3 backSpeed;
    private float deceleration;
    private float confuseTime;
    private BaseUnit? dragOwner;

    /// <param name="direction">-1 or 1; a blast pushes away from its centre instead.</param>
    /// <param name="hitBackResist">The share of the speed that is withstood. Callers deal with 1 and more themselves.</param>
    public void Play(
        BeatMoveBackStruct data, int direction, float hitBackResist = 0, BaseUnit? owner = null,
        BulletDamage.CollisionInfo? collisionInfo = null)
    {
        Vector3 speed = data.BackSpeed;
        backSpeed = data.bombMode && collisionInfo is { } touch
            ? Blast(speed, touch.hitBounds)
            : speed with { X = speed.X * direction };
        deceleration = data.Damping / 100f * backSpeed.Length();
        if (hitBackResist < 1 && !data.isForce)
            backSpeed *= 1 - hitBackResist;

        // Nothing would ever stop an undamped slide.
        if (deceleration <= 0)
            backSpeed *= Vector3.UnitY;
        confuseTime = data.confuseTime;
        dragOwner = data.dragMode ? owner : null;
        Unit.stateManager.AddStateFlag(UnitStates.CanMove, this);
    }

    public bool IsReachDragOwner(Vector3 position)
    {
        if (!dragOwner.IsAlive())
            return false;
        var reach = dragOwner.GetBounds().Extents.X + Unit.GetBounds().Extents.X;
        return backSpeed.X > 0 ? position.X + reach > dragOwner.Position.X : position.X - reach < dragOwner.Position.X;
    }

    protected override void OnStep()
    {
        var seconds = Unit.BattleTime.GetDeltaTime(true);
        var braking = deceleration * seconds;
        confuseTime -= seconds;
        backSpeed = new Vector3(Brake(backSpeed.X, braking), backSpeed.Y - Gravity * seconds, Brake(backSpeed.Z, braking));

        var position = Unit.Position + backSpeed * seconds;
        position.Y = MathF.Max(position.Y, Battle.groundY);
        var isDragged = IsReachDragOwner(position);
        if (isDragged)
            position.Y = Battle.groundY;
        Manager.MoveToPositionImmediately(position);

        var isDown = position.Y == Battle.groundY || (Manager.IsLocked && backSpeed.Y < 0);
        if (isDragged || (isDown && confuseTime <= 0 && backSpeed is { X: 0, Z: 0 }))
            DestroyMove();
    }

    protected override void Release() => Unit.stateManager.RemoveStateFlag(UnitStates.CanMove, this);

    private static float Brake(float speed, float by) => MathF.Sign(speed) * MathF.Max(MathF.Abs(speed) - by, 0);

    private Vector3 Blast(Vector3 speed, Bounds blast)
    {
        var away = ((Unit.Position - blast.Center) / Vector3.Max(blast.Extents, new Vector3(0.01f))) with { Y = 0 };
        var distance = away.Length();
        var sideways = away.Normalized().X * MathF.Min(distance / BlastCore, 1);
        return new Vector3(speed.X * sideways, speed.Y * MathF.Max(1 - distance, 0), 0);
    }
}
