namespace Tideward.Battles.ActionTree;

/// <summary>Puts the unit somewhere at once.</summary>
public sealed class UnitMoveImmediately : UnitAction
{
    public BattleTargetType targetPositionType = BattleTargetType.SelectedTarget;

    /// <summary>Its x is mirrored with the unit's facing.</summary>
    public Float3 offset;
    public bool faceToTarget = true;

    public override void OnStart()
    {
        status = ActionStatus.Success;
        var unit = actionData.Target;
        var place = actionData.GetTargetPosition(targetPositionType);
        if (faceToTarget)
            unit.faceDirectionManager.SetDirection(place.X, true);
        unit.moveManager.MoveToPositionImmediately(place with { Y = Battle.groundY } + Mirrored(offset, unit));
    }

    public override string ToString() => "瞬移";
}

/// <summary>Gives the unit another speed while it runs; 0 holds it where it is.</summary>
public sealed class UnitChangeMoveSpeed : HoldingAction
{
    public float speed;

    public override string ToString() => $"设置速度:{speed}";

    protected override void Hold(BaseUnit unit) => unit.moveManager.SetTempSpeed(this, speed);

    protected override void Release(BaseUnit unit) => unit.moveManager.RemoveTempSpeed(this);
}

/// <summary>Pushes the unit forward while it runs, or until it has slowed down to nothing.</summary>
public sealed class UnitMoveToward : UnitAction
{
    /// <summary>Below 0 it is the unit's own.</summary>
    public float speed = -1;

    /// <summary>What it loses of that each second, and after how many seconds that begins.</summary>
    public float resistance, resistanceDelayTime;

    private float currentSpeed, time;

    private UnitMoveManager Legs => actionData.Target.moveManager;

    public override void OnStart()
    {
        status = ActionStatus.Running;
        time = 0;
        currentSpeed = speed;
        if (speed >= 0)
            Legs.SetTempSpeed(this, speed);
    }

    public override ActionStatus OnUpdate()
    {
        time += UnitDelta;
        if (speed >= 0 && resistance > 0 && time > resistanceDelayTime)
        {
            currentSpeed = MathF.Max(0, currentSpeed - resistance * UnitDelta);
            Legs.SetTempSpeed(this, currentSpeed);
            if (currentSpeed == 0)
                return ActionStatus.Success;
        }

        Legs.MoveToward(Vector2.UnitX * (int)actionData.Target.Direction, ignoreCondition: true);
        return ActionStatus.Running;
    }

    public override void OnEnd()
    {
        Legs.RemoveTempSpeed(this);
        Legs.StopMove();
    }

    public override string ToString() => $"前进 速度:{speed}";
}

/// <summary>Chases the enemy who is nearest at the start, until the unit has reached it.</summary>
public sealed class UnitFollowTarget : UnitAction
{
    /// <summary>Above 0, in place of the unit's own.</summary>
    public float speed = -1;

    /// <summary>The timeout in seconds; 0 for none.</summary>
    public float followTime;

    private BaseUnit? followed;
    private float time;

    private UnitMoveManager Legs => actionData.Target.moveManager;

    public override void OnStart()
    {
        status = ActionStatus.Running;
        time = 0;
        followed = ClosestOpponent(actionData.Target);
        if (speed > 0)
            Legs.SetTempSpeed(this, speed);
    }

    public override ActionStatus OnUpdate()
    {
        if (!followed.IsAlive())
            return ActionStatus.Success;
        Legs.IsLocked = false;
        Legs.MoveTo(followed.Position, ignoreCondition: true);
        Legs.IsLocked = true;
        actionData.Target.faceDirectionManager.SetDirection(followed.Position.X, true);
        time += UnitDelta;
        return IsUnderWay(actionData.Target) ? RunsFor(followTime, time) : ActionStatus.Success;
    }

    public override void OnEnd()
    {
        Legs.RemoveTempSpeed(this);
        Legs.IsLocked = false;
        Legs.StopMove();
        followed = null;
    }

    public override string ToString() => "持续跟随";
}
