namespace Tideward.Battles.Units;

// The pilot's active skill. The player's own casts happen at once; a pilot who fights by herself first walks into range.
public partial class PlayerUnit
{
    private const int ActiveSkillIndex = 0;

    /// <summary>Whether the pilot may cast by herself. The player's choice is kept from battle to battle.</summary>
    public bool autoSkill
    {
        get => !LocalUserStorage.IsDisableAutoSkillByGirl.ContainsKey(GirlID);
        set
        {
            var switchedOff = LocalUserStorage.IsDisableAutoSkillByGirl;
            if (value ? switchedOff.Remove(GirlID) : switchedOff.TryAdd(GirlID, true))
                LocalUserStorage.Flush();
        }
    }

    public void CastActiveSkill()
    {
        if (skillManager.IsSkillCasting(ActiveSkillIndex) || skillManager.ActiveSkill?.ActionSkill?.Info is not { } info)
            return;
        if (NeedsNoApproach(info.AttackRangeData))
            CastOnTheSpot();
        else
            WalkIntoRange(info);
    }

    /// <summary>Calls off a cast for which the pilot is still walking into range.</summary>
    public void StopActiveSkill()
    {
        if (!aiManager.needToCastActiveSkill)
            return;
        StopMoveToTarget();
        aiManager.needToCastActiveSkill = false;
        aiManager.StopAI();
        equipManager.SetAllEquipFSMSState(EquipStates.Idle);
        aiManager.StartAI();
    }

    public void StopMoveToTarget()
    {
        if (aiManager.needToCastActiveSkill)
            skillArea?.Hide();
    }

    private bool NeedsNoApproach(RangeData range) =>
        !aiManager.isAIEnabled
        || range.IsFullScreen()
        || range.attackType is RangeData.AttackType.LockedTarget or RangeData.AttackType.ChosenArea
        || (aiManager.moveTargetPosition is null
            && (Battle.IsOutBattle || range.selectUnitType != RangeData.SelectUnitType.Enemies));

    private void CastOnTheSpot()
    {
        if (!isInControl)
            return;
        if ((aiManager.targetPosition ?? aiManager.skillTarget?.Position) is { } aim)
            faceDirectionManager.SetDirection(aim.X, true);
        skillManager.CastSkill(ActiveSkillIndex);
    }

    // The player has taken the controls while the pilot was on her way to a cast.
    private void CastWhereTakenOver()
    {
        if (!isInControl || !Battle.instance.levelController.IsLevelRunningAndNoTimePaused)
            return;
        if (aiManager.moveTargetPosition is null)
            aiManager.AutoSelectSkillTarget();
        aiManager.needToCastActiveSkill = false;
        CastActiveSkill();
    }

    private void WalkIntoRange(ActionSkillInfo info)
    {
        var best = aiManager.FindBestSkillTarget(checkRange: false, sameBattleLine: true);
        if ((best?.Position ?? aiManager.moveTargetPosition) is not { } goal)
            return;

        aiManager.unitAction.StopMove();
        aiManager.unitAction.StopAttack();
        aiManager.StopAI(paused: false, clear: false);
        aiManager.skillTargets.Clear();
        aiManager.needToCastActiveSkill = true;
        aiManager.unitAction.target = best;
        faceDirectionManager.SetDirection(goal.X, false);
        aiManager.StartAI();
        if (!info.Data.showSkillArea || skillArea is not { isShow: false })
            return;

        skillArea.HideMoveTarget();
        skillArea.FollowTargetArea(info.AttackRangeData, stopWhenShot: false);
    }
}
