namespace Tideward.Battles.Skills;

/// <summary>The hit came from the bullet with this place in its volley.</summary>
public sealed class BulletGroupIndexCondition(TriggerInfo info, int groupIndex) : ICondition
{
    public bool IsTrue => info.lastHit?.bulletGroupIndex == groupIndex;
}

/// <summary>The hit came from behind, or did not.</summary>
public sealed class IsBackAtatckCondition(TriggerInfo info, bool isBackAttack) : ICondition
{
    public bool IsTrue => info.lastHit?.isBackAttack == isBackAttack;
}

/// <summary>The number of units that the bullet has hit.</summary>
public sealed class HitTargetNumCondition(TriggerInfo info, Threshold hits) : ICondition
{
    public bool IsTrue => info.lastHit?.hittedUnitsNum is { } count && hits.IsMetBy(count);
}

/// <summary>The weapon has fired without a break for longer than a number of seconds.</summary>
public sealed class ContinuousAttackDurationCondition(TriggerInfo info, float duration) : ICondition
{
    public bool IsTrue => info.trigger is ContinuousAttackTrigger attack && attack.Time > duration;
}

/// <summary>The target is a monster of one of these ranks.</summary>
public sealed class MonsterTypeCondition(TriggerInfo info, int[] monsterTypes) : ICondition
{
    public bool IsTrue =>
        info.GetTarget(isCaster: false)?.AsUnit() is MonsterUnit monster && monsterTypes.Contains((int)monster.monsterData.MonsterType);
}

/// <summary>The damage came from one of these special effects.</summary>
public sealed class DamageSourceSkillIDCondition(TriggerInfo info, int[] skillIDs) : ICondition
{
    public bool IsTrue
    {
        get
        {
            if (info.lastHit is { SourceData: null })
                Log.Error("伤害没有伤害来源！");
            return info.lastHit?.SourceData is { } source && skillIDs.Contains(source.skillSpecialEffectID);
        }
    }
}
