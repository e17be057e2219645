namespace Tideward.Battles.ActionTree;

/// <summary>Succeeds for as long as the player holds the button that casts the skill.</summary>
public sealed class KeyIsDown : UnitAction
{
    public override void OnStart()
    {
        if (actionData.ButtonType == BattleButtonType.NONE)
            Log.Error($"{this} 按键类型为:NONE! 此技能效果不是由按键触发的!");
        else
            status = ActionStatus.Running;
    }

    public override ActionStatus OnUpdate() =>
        actionData.Input?.IsButtonDown(actionData.ButtonType) == true ? ActionStatus.Success : ActionStatus.Failure;

    public override string ToString() => "技能按键按下";
}

/// <summary>Keeps the unit going until its parent ends it: where the player steers, else straight on.</summary>
public sealed class PlayerUnitMoveToward : UnitAction
{
    /// <summary>The unit's own speed when this is not a number.</summary>
    public float speed = float.NaN;

    public bool turnable = true;
    public bool faceToMoveDirection = true;

    private BaseUnit Unit => actionData.Target;

    public override void OnStart()
    {
        status = ActionStatus.Running;
        if (!float.IsNaN(speed))
            Unit.moveManager.SetTempSpeed(this, MathF.Max(0, speed));
    }

    public override ActionStatus OnUpdate()
    {
        var way = turnable && Unit is PlayerUnit pilot ? pilot.moveFSM.speed : Vector2.Zero;
        if (way == Vector2.Zero)
            way = Vector2.UnitX * (int)Unit.Direction;
        Unit.moveManager.MoveToward(way.Normalized(), ignoreCondition: true);
        if (way.X != 0 && faceToMoveDirection)
            Unit.faceDirectionManager.SetFaceDirection(way.X < 0 ? FaceDirectionType.Left : FaceDirectionType.Right, true);
        return ActionStatus.Running;
    }

    public override void OnEnd()
    {
        Unit.moveManager.RemoveTempSpeed(this);
        Unit.moveManager.StopMove();
        Unit.equipManager.MoveFSM?.StopMove();
    }

    public override string ToString() => $"控制移动:{speed}";
}
