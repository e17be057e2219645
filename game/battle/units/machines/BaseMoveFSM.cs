namespace Tideward.Battles.Units;

/// <summary>How fast a pair of legs goes, in units a second, and how firmly it stands.</summary>
public sealed class MoveComData : EquipComponentData
{
    public float MoveSpeed;
    public float RunSpeed;
    public float MoveBackSpeed;

    /// <summary>Hits of no more power than this do not stagger.</summary>
    public int HitGradeResist = 10;

    /// <summary>1 is never knocked back.</summary>
    public float HitBackResist;

    public float bulletResistance = 1;

    /// <summary>How visible a running figure still is. It can be hit all the same.</summary>
    public float RunAlpha = 1;

    public override Type scriptType => typeof(BaseMoveFSM);
}

/// <summary>
/// The legs: they carry the unit where the player steers, and tell all pieces whether it stands, walks or runs.
/// </summary>
public sealed class BaseMoveFSM : BaseEquipFSM, IEquipComponent
{
    /// <summary>Where the player steers.</summary>
    public Vector2 speed;

    /// <summary>While set, a change of gait leaves the unit's speed alone.</summary>
    public bool disableAnimationSpeed;

    public float WalkSpeed => data.MoveSpeed;

    public float RunAlpha => data.RunAlpha;

    private MoveComData data = new();
    private Footwork? footwork;

    public void Init(EquipComponentData data)
    {
        this.data = (MoveComData)data;
        animationEffectData = data.animationEffectData;
    }

    public override void Idle() => StopMove();

    public override void StartMove()
    {
        base.StartMove();
        unitThis.moveManager.avoidEnable = false;
        unitThis.enabledAlphaGrab = RunAlpha < 1;
        foreach (var fsm in equipManager.equipFSMs)
        {
            if (fsm != this)
                fsm.StartMove();
        }
    }

    public override void StopMove()
    {
        speed = Vector2.Zero;
        Stand();
    }

    protected override void OnEnterState(EquipStates entered)
    {
        var pace = entered switch
        {
            EquipStates.Run => data.RunSpeed,
            EquipStates.MoveForward or EquipStates.ShootForward => data.MoveSpeed,
            EquipStates.MoveBack or EquipStates.ShootBack => data.MoveBackSpeed,
            _ => 0,
        };
        if (pace > 0 && !disableAnimationSpeed)
            unitThis.moveManager.SetTempSpeed(this, pace);
    }

    protected override void OnStep()
    {
        if (!IsActiveAndEnabled || isLocked)
            return;

        if (!moveable)
            unitThis.moveManager.StopMove(false);
        else if (speed != Vector2.Zero)
            unitThis.moveManager.MoveToward(speed.Normalized(), false);
    }

    protected override void OnLateStep()
    {
        if (!IsActiveAndEnabled)
        {
            footwork?.PutDown();
            return;
        }

        footwork ??= new Footwork(equip);
        footwork.Update(isHalted: !moveable && equipManager.IsAttacking, BattleTime.GetDeltaTime());

        var moves = unitThis.moveManager;
        equip.AnimationTimeScale = moves.IsMoving ? MoveSpeedRatio : 1;
        if (!moves.IsMoving)
        {
            Stand();
            return;
        }

        moves.avoidEnable = true;
        unitThis.enabledAlphaGrab = false;
        if (moves.moveDirection == -(int)unitThis.Direction)
            StartFiringMoveBack();
        else if (equipManager.IsAttacking || moves.isForceWalk)
            StartFiringMove();
        else
            StartMove();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        footwork?.PutDown();
    }

    private void Stand()
    {
        base.StopMove();
        unitThis.moveManager.avoidEnable = true;
        unitThis.enabledAlphaGrab = false;
        foreach (var fsm in equipManager.equipFSMs)
        {
            if (fsm != this)
                fsm.StopMove();
        }
    }
}
