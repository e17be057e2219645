namespace Tideward.Battles.AI;

/// <summary>Fires the arm's weapon whenever the target is within its reach; charges and releases those that need it.</summary>
public sealed class UnitAttackBySkill : UnitTask
{
    // A target that slips out of reach for a moment should not break a burst.
    private const float ShortestStopDelay = 0.4f;

    /// <summary>Seconds of attacking after which the task ends; 0 for never.</summary>
    public Shared<float> limitTime = 5;

    private EquipArmData? arm;
    private float time;

    private float StopDelay => MathF.Max(arm?.stopFireTime ?? 0, ShortestStopDelay);

    protected override void OnStart()
    {
        arm = unit.GetArmData(EquipPartType.Arm);
        time = 0;
    }

    protected override TreeStatus OnTick()
    {
        WorkTrigger();
        if (!unit.IsAttacking || unit.target == null)
            return TreeStatus.Running;
        time += unit.TickDelta;
        if (limitTime.Value > 0 && time > limitTime.Value)
            return TreeStatus.Success;
        unit.FaceTarget();
        return TreeStatus.Running;
    }

    protected override void OnEnd() => unit.DelayStopAttack(StopDelay);

    private void WorkTrigger()
    {
        var inRange = IsInRange();
        var charge = unit.GetShooter(EquipPartType.Arm)?.AccumulatingRatio ?? 0;
        var releases = arm is { releaseToAttack: true }
            && (Battle.IsOutBattle || unit.approach.avoidingZ != 0 || (charge >= 1 && inRange));
        if (unit.approach.avoidAttacking || releases)
            unit.StopAttack();
        else if (inRange || charge is > 0 and < 1)
            unit.Attack();
        else
            unit.DelayStopAttack(StopDelay);
    }

    private bool IsInRange()
    {
        if (arm?.rangeData is not { } range)
            return false;
        if (unit.isGatherPlayer && !range.NeedSelectTarget() && unit.HasOpponentIn(range))
            return true;
        return unit.target is { isInvincible: false } target && unit.CheckRange(target, range, ignoreDirection: true);
    }
}
