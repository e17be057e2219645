namespace Tideward.Battles.AI;

/// <summary>Casts a pilot's main skill, and keeps her within reach of its target for as long as it lasts.</summary>
public sealed class UnitCastActiveSkill : UnitTask
{
    // The close-up comes first. A cast that is broken off during it never begins, and must not hold the tree for good.
    private const float LongestWaitForStart = 4;

    private float waitForSkillStart;

    protected override void OnStart()
    {
        unit.FaceSkillAim();
        waitForSkillStart = unit.SpellSkill(0) && !unit.IsCanMoveWhenCastingSkill(0) ? LongestWaitForStart : 0;
    }

    protected override TreeStatus OnTick()
    {
        if (!unit.isCastingSkill)
        {
            waitForSkillStart -= unit.TickDelta;
            return SucceedIf(waitForSkillStart <= 0);
        }

        waitForSkillStart = 0;
        if (role.aiManager.isAIEnabled && unit.isInControl && unit.GetRangeData(EquipPartType.None) is { } range)
            Pursue(range);
        return TreeStatus.Running;
    }

    private void Pursue(RangeData range)
    {
        var ai = role.aiManager;
        var prey = ai.GetLiveSkillTarget()
            ?? (ai.skillTarget = Battle.Finder.GetBestOpponentUnitsByRangeData(
                role, range, UnitFinderOptions.ExcludeInvincible, false, false));
        if (prey == null)
            return;
        unit.SetFaceDirection(prey.Position);
        unit.MoveTo(Battle.LimitPositionInScene(range.GetNearestAttackPoint(prey, unit.position, Approach.ReachMargin)));
    }
}
