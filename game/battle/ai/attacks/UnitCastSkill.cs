namespace Tideward.Battles.AI;

/// <summary>Turns to the target and casts a skill, without waiting for its end.</summary>
public sealed class UnitCastSkill : UnitTask
{
    public Shared<int> skillIndex = 0;
    public Shared<bool> checkRange = false;
    public Shared<bool> returnFailtureWhenFailed = false;

    protected override TreeStatus OnTick()
    {
        if (checkRange.Value && (!unit.IsTargetInSkillRange(skillIndex.Value) || unit.isCastingSkill))
            return returnFailtureWhenFailed.Value ? TreeStatus.Failure : TreeStatus.Success;
        unit.FaceTarget();
        unit.SpellSkill(skillIndex.Value);
        return TreeStatus.Success;
    }
}

/// <summary>Breaks off the cast of one of the unit's skills.</summary>
public sealed class UnitStopSkill : UnitTask
{
    public Shared<int> skillIndex = 0;

    protected override void OnStart() => unit.StopSkill(skillIndex.Value);
}
