namespace Tideward.Battles.AI;

/// <summary>Takes a step towards, away from or beside the target: perhaps, and not too often.</summary>
public sealed class UnitRelativeMove : PacedAction
{
    public UnitXMoveDirection xDirection = UnitXMoveDirection.TowardTarget;
    public Shared<float> xDistance = 0;
    public UnitZMoveDirection zDirection = UnitZMoveDirection.TowardTarget;
    public Shared<float> zDistance = 0;
    public Shared<bool> useRandomDistance = false;
    public Shared<float> minXDistance = 0;
    public Shared<float> maxXDistance = 0;
    public Shared<float> minZDistance = 0;
    public Shared<float> maxZDistance = 0;

    /// <summary>A shorter step is not taken.</summary>
    public Shared<float> minAbsDistance = 0.5f;

    public Shared<float> probability = 1;

    /// <summary>Seconds that must have passed since the unit's last such step.</summary>
    public Shared<float> cdTime = 0;

    public Shared<bool> faceToTargetPosition = false;

    private float? timeLeft;

    protected override void OnStart()
    {
        timeLeft = null;
        if (unit.target is not { } target)
            return;
        var step = StepFor(target);
        var point = unit.position + step;
        if (faceToTargetPosition.Value)
            unit.SetFaceDirection(point);
        var now = AIUnitAction.LevelTime;
        var isTooSoon = now <= unit.prevRelativeMoveTime + cdTime.Value;
        if (step.Length() <= minAbsDistance.Value || Rng.Value >= probability.Value || isTooSoon)
            return;
        base.OnStart();
        unit.MoveTo(point);
        unit.prevRelativeMoveTime = now;
        timeLeft = TimeTo(point);
    }

    protected override TreeStatus OnTick()
    {
        if (timeLeft is not { } left)
            return TreeStatus.Success;
        timeLeft -= unit.TickDelta;
        return unit.target == null ? TreeStatus.Failure : SucceedIf(left <= 0 || !unit.isMoving);
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        unit.StopMove();
    }

    private Vector3 StepFor(BaseUnit target)
    {
        var x = useRandomDistance.Value ? Rng.Range(minXDistance.Value, maxXDistance.Value) : xDistance.Value;
        var z = useRandomDistance.Value ? Rng.Range(minZDistance.Value, maxZDistance.Value) : zDistance.Value;
        return unit.unit.Heading(xDirection, zDirection, target) * new Vector3(x, 0, z);
    }
}
