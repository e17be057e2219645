namespace Tideward.Battles.Units;

/// <summary>The attack of a monster, whose one machine also walks.</summary>
public sealed class SingleMovieComData : AttackComData
{
    public override Type scriptType => typeof(SingleMovieFSM);
}

/// <summary>The one machine of a monster: a weapon that also chooses how the body walks.</summary>
public sealed class SingleMovieFSM : BaseShootFSM
{
    protected override void OnCreate()
    {
        animator = Node.GetAbove<StateMachine>();
        base.OnCreate();
    }

    protected override void OnStep()
    {
        if (!IsActiveAndEnabled)
            return;

        var moves = unitThis.moveManager;
        var isWalking = moveable && moves.IsMoving;
        moves.avoidEnable = !isWalking;
        if (!isWalking)
        {
            if (!isLocked && moves.IsMoving)
                moves.StopMove(false);

            StopMove();
            return;
        }

        equip.AnimationTimeScale = MoveSpeedRatio;
        if (moves.moveDirection == -(int)unitThis.Direction)
            StartMoveBack();
        else
            StartMove();
    }
}
