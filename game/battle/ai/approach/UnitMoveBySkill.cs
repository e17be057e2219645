namespace Tideward.Battles.AI;

/// <summary>
/// Walks into attack position for a weapon or skill: within reach, not too close, and at a spot of the unit's own.
/// Pilots also keep with their squad and, when told to, out of enemy skill areas.
/// </summary>
public sealed partial class UnitMoveBySkill : UnitTask
{
    private const float SamePlace = 0.5f;
    private const float OrderedMoveSlack = 1.2f;

    /// <summary>The weapon whose reach counts; with none named, the skill's.</summary>
    public EquipPartType equipType;

    public Shared<int> skillIndex = 0;

    /// <summary>A monster farther away than this closes in along the field before it changes lane. Below 0: never.</summary>
    public Shared<float> onlyXMoveDistance = 50;

    /// <summary>Whether it steps back from, or around, a target that is too close.</summary>
    public Shared<bool> enableAvoid = true;

    /// <summary>Seconds between two such retreats, at least 1.</summary>
    public Shared<float> avoidCD = 0;

    /// <summary>This close to an end of the field, it goes around the target instead of backing off.</summary>
    public Shared<float> leftTurnEdge = 10;
    public Shared<float> rightTurnEdge = 10;

    public Shared<bool> lookToTarget = true;
    public Shared<bool> neverFinish = false;

    /// <summary>The timeout in seconds; 0 for none.</summary>
    public Shared<float> limitTime = 0;

    /// <summary>Whether giving up counts as success.</summary>
    public Shared<bool> returnSuccess = true;

    public Shared<float> minTime = 0;

    /// <summary>Seconds between two ends without a step, because the target is in reach already. Below 0: never.</summary>
    public Shared<float> consecutiveCD = 0;

    /// <summary>Goes behind a target that is busy with somebody else.</summary>
    public Shared<bool> attackFromBack = false;

    private float time;

    private enum Flanking
    {
        No,
        OnTheWay,
        Behind,
    }

    private Approach Way => unit.approach;

    private bool IsCharging =>
        unit.GetShooter(equipType) is { HasAccumulatingState: true, AccumulatingRatio: > 0 and < 1 } shooter
        && shooter.equip.equipInfo.EquipSubType != EquipSubType.LauncherWeapon;

    protected override void OnStart()
    {
        time = 0;
        Way.Begin();
    }

    protected override TreeStatus OnTick()
    {
        time += unit.TickDelta;
        Way.waitEndTime -= unit.TickDelta;
        role.moveManager.faceToMoveTarget = false;
        role.moveManager.RemoveWalkFlag(this);
        if (unit.isCastingSkill)
            return TreeStatus.Running;
        if (equipType == EquipPartType.None && role.aiManager.moveTargetPosition is { } ordered)
            return GoAsOrdered(Battle.LimitPositionInScene(ordered));

        var range = unit.GetRangeData(equipType, skillIndex.Value);
        Way.avoidAttacking = false;
        if (Dodge() || KeepWithSquad(range))
            return TreeStatus.Running;
        Way.avoidAttacking = Way.comesCloser = IsOutOfPicture();
        if (limitTime.Value > 0 && time > limitTime.Value && !IsCharging && !unit.IsAttacking)
            return returnSuccess.Value ? TreeStatus.Success : TreeStatus.Failure;

        // If the foe falls to whom a pilot was walking, her skill is for the next.
        if (role.aiManager.needToCastActiveSkill)
            unit.target ??= role.aiManager.FindBestSkillTarget(checkRange: false, sameBattleLine: true);
        if (unit.target is not { } target)
            return SucceedIf(!IsCharging);
        if (range != null)
            return CloseIn(target, range);
        Log.Error(Node.Name + "技能范围未填写");
        return Finish();
    }

    protected override void OnEnd()
    {
        Way.ChooseAnotherSpot();
        if (Way.avoiding != 0)
            Way.prevAvoildTime = Battle.Time;
        role.moveManager.RemoveWalkFlag(this);
        unit.StopMove();
    }

    private TreeStatus Finish()
    {
        if (time >= minTime.Value && !neverFinish.Value)
            return TreeStatus.Success;
        OnEnd();
        return TreeStatus.Running;
    }

    private TreeStatus GoAsOrdered(Vector3 place)
    {
        var distance = Battle.GetGroundDistance(unit.position, place);
        if (Way.waitEndTime is { } left && (left <= 0 || (!unit.isMoving && distance <= 1)))
            return TreeStatus.Success;
        if (Way.waitEndTime == null || !unit.isMoving)
            unit.MoveTo(place);
        // Set only once, so that an unreachable place cannot hold the skill back for good.
        Way.waitEndTime ??= distance / unit.GetMoveSpeed() * OrderedMoveSlack;
        unit.SetFaceDirection(place, isForced: true);
        return TreeStatus.Running;
    }

    private TreeStatus CloseIn(BaseUnit target, RangeData range)
    {
        var flanking = FlankingOf(target, range);
        if (flanking != Flanking.OnTheWay && MayStayPut(target, range))
        {
            Way.lastConsecutiveTime = AIUnitAction.LevelTime;
            unit.FaceTarget(isForced: true);
            return Finish();
        }

        // Each shot halts a pilot, also halfway past a foe who stands beside her.
        var isHalted = role.playerManager is not null && Way.avoiding != 0 && unit.CheckAvoid(target, range);
        var isOverdue = Way.waitEndTime <= 0;
        if (Way.waitEndTime != null
            && ((unit.hasArrived && !isHalted) || (isOverdue && unit.CheckRange(target, range, ignoreDirection: true))))
            return Finish();
        var spot = StandClear(ChooseSpot(target, range, flanking), target, range);
        if (IsThreatened(spot))
            return Finish();

        if (lookToTarget.Value)
            unit.SetFaceDirection(unit.IsAttacking || role.IsReload() ? target.Position : spot);
        var isHeadedThere = role.moveManager.destination is { } goal && Vector3.Distance(goal, spot) <= SamePlace;
        if (isOverdue || (!isHeadedThere && unit.DistanceFrom(spot) > SamePlace))
            unit.MoveTo(spot);
        if (flanking == Flanking.OnTheWay && !unit.isMoving && Way.waitEndTime != null)
            Way.ChooseAnotherSpot();
        Way.waitEndTime ??= Battle.GetGroundDistance(unit.position, spot) / unit.GetMoveSpeed();
        return TreeStatus.Running;
    }

    private bool MayStayPut(BaseUnit target, RangeData range) =>
        Way.waitEndTime == null
        && !Way.comesCloser
        && consecutiveCD.Value >= 0
        && AIUnitAction.LevelTime >= Way.lastConsecutiveTime + consecutiveCD.Value
        && unit.CheckRange(target, range, useAvoidDistance: true, ignoreDirection: true)
        && !HidesSteered(unit.position);

    private Flanking FlankingOf(BaseUnit target, RangeData range)
    {
        if (!attackFromBack.Value || target.aiManager.target == role || !Battle.IsInSceneLimit(target.GetBackPosition(range)))
            return Flanking.No;
        var isToItsRight = target.GetBounds().Center.X < unit.position.X;
        return isToItsRight == (target.Direction == FaceDirectionType.Left) ? Flanking.Behind : Flanking.OnTheWay;
    }
}
