namespace Tideward.Battles.AI;

/// <summary>Casts a skill and stays with it. However the task ends, the skill ends with it.</summary>
public sealed class UnitCastSkillSustained : UnitTask
{
    public Shared<int> skillIndex = 0;
    public Shared<bool> checkRange = false;

    /// <summary>Seconds for which the skill goes on even if its target has left.</summary>
    public Shared<float> minSustainedTime = 0;

    public Shared<bool> lookToTarget = false;
    public Shared<bool> returnFailtureWhenFailed = false;

    /// <summary>Makes that monster cast instead of this unit.</summary>
    public Shared<int> monsterId = 0;

    private AIUnitAction? caster;
    private bool wasCast;
    private float startTime;

    protected override void OnStart()
    {
        startTime = Battle.Time;
        caster = monsterId.Value == 0 ? unit : Battle.Finder.GetUnitByMonsterId(monsterId.Value)?.aiManager.unitAction;
        if (lookToTarget.Value)
            caster?.FaceSkillAim();
        wasCast = caster is { isCastingSkill: false }
            && (!checkRange.Value || caster.IsTargetInSkillRange(skillIndex.Value))
            && caster.SpellSkill(skillIndex.Value);
    }

    protected override TreeStatus OnTick()
    {
        if (caster == null || !wasCast)
            return returnFailtureWhenFailed.Value ? TreeStatus.Failure : TreeStatus.Success;
        var index = skillIndex.Value;
        var hasLostTarget = checkRange.Value && caster.CheckNeedStopSkill(index)
            && Battle.Time - startTime >= minSustainedTime.Value;
        return SucceedIf(hasLostTarget || !caster.IsSkillCasting(index) || caster.IsCanMoveWhenCastingSkill(index));
    }

    protected override void OnEnd() => caster?.StopSkill(skillIndex.Value);
}
