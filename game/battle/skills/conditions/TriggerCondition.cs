namespace Tideward.Battles.Skills;

/// <summary>Builds the condition that a row's kind and parameters describe.</summary>
public static class TriggerCondition
{
    /// <summary>Null for a kind that tests nothing. Too few parameters are an <see cref="ArgumentException"/>.</summary>
    public static ICondition? Create(TriggerCreation creation, EffectImpactCondition conditionType, IReadOnlyList<double> p)
    {
        if (conditionType == EffectImpactCondition.BuffExists && p.Count == 0)
        {
            Log.Error("【是否存在BUFF】条件没有参数！");
            return null;
        }

        if (p.Count < ParametersOf(conditionType))
        {
            throw new ArgumentException(
                $"技能:{creation.skillID} 触发条件参数数量不正确,应为{ParametersOf(conditionType)}个。参数个数：{p.Count}");
        }

        var info = creation.triggerInfo;
        int[] n = [.. p.Select(value => (int)value)];
        return conditionType switch
        {
            EffectImpactCondition.TargetHp => new HpRatioCondion(info, new(n[0], (float)p[1]), isSelf: false),
            EffectImpactCondition.SelfHp => new HpRatioCondion(info, new(n[0], (float)p[1]), isSelf: true),
            EffectImpactCondition.AllyCount => new UnitNumberCondition(info, new(n[0], n[1]), isAlly: true),
            EffectImpactCondition.EnemyCount => new UnitNumberCondition(info, new(n[0], n[1]), isAlly: false),
            EffectImpactCondition.UnderControl => new IsUnitHeldCondition(info),
            EffectImpactCondition.UnderDebuff => new IsUnitHasBuffCondition(info, BuffEffectType.Harmful),
            EffectImpactCondition.BulletIndex => new BulletGroupIndexCondition(info, n[0]),
            EffectImpactCondition.Facing => new IsBackAtatckCondition(info, n[0] == 1),
            EffectImpactCondition.HitUnitCount => new HitTargetNumCondition(info, new(n[0], n[1])),
            EffectImpactCondition.BuffStacks => new StampNumberCondition(info, n[0] == 0, n[1], n[2], n[3]),
            EffectImpactCondition.ContinuousAttackTime => new ContinuousAttackDurationCondition(info, (float)p[0] / 1000),
            EffectImpactCondition.TriggerBuffID => new TriggerBuffIDCondition(info, n),
            EffectImpactCondition.TargetHasBuff => new HasBuffCondition(info, n, isSelf: false),
            EffectImpactCondition.SelfHasBuff => new HasBuffCondition(info, n, isSelf: true),
            EffectImpactCondition.SummonCount => new SummonUnitNumberCondition(info, new(n[0], n[1])),
            EffectImpactCondition.CasterID => new CasterIDCondition(info, Wanted(n, "角色ID条件缺少ID数据！")),
            EffectImpactCondition.WearsEquipSubType => new HasEquipSubTypeCondition(info, Wanted(n, "缺少指定装备类型数据！")),
            EffectImpactCondition.BuffStacksMultiple => new StampIsTimesOfNumberCondition(info, n[0], n[1]),
            EffectImpactCondition.TargetHasShield => new IsTargetHasSheildCondition(info),
            EffectImpactCondition.StageID => new StageIDCondition(n),
            EffectImpactCondition.PilotOnStage => new IsGirlOnStageCondition(n),
            EffectImpactCondition.TriggerPilotID => new TriggerGirlIDCondition(info, n),
            EffectImpactCondition.TargetMonsterType => new MonsterTypeCondition(info, n),
            EffectImpactCondition.ArmorActive => new IsArmorActiveCondition(info),
            EffectImpactCondition.DamageSourceSkill => new DamageSourceSkillIDCondition(info, n),
            EffectImpactCondition.TargetPilotCamp => new GirlCampCondition(info, n),
            EffectImpactCondition.CampPilotsAlive => new GirlNumOfCampCondition(n[0], new(n[1], n[2])),
            EffectImpactCondition.BuffExists => new CheckBuffExistCondition(info, n[0] == 0, n[1] == 0, n[2..]),
            EffectImpactCondition.HarmOfOthers => new HarmOfOthersCondition(info),
            _ => null,
        };
    }

    /// <summary>The unit that the event was about, whichever target an effect is looking at.</summary>
    public static IEntity? GetTatget(TriggerInfo info) =>
        info.beatedUnit ?? info.beTreatedUnit ?? info.triggerUnit ?? info.caster;

    private static int ParametersOf(EffectImpactCondition type) => type switch
    {
        EffectImpactCondition.BulletIndex or EffectImpactCondition.Facing or EffectImpactCondition.ContinuousAttackTime => 1,
        EffectImpactCondition.TargetHp or EffectImpactCondition.SelfHp or EffectImpactCondition.AllyCount
            or EffectImpactCondition.EnemyCount or EffectImpactCondition.HitUnitCount or EffectImpactCondition.SummonCount
            or EffectImpactCondition.BuffStacksMultiple or EffectImpactCondition.BuffExists => 2,
        EffectImpactCondition.CampPilotsAlive => 3,
        EffectImpactCondition.BuffStacks => 4,
        _ => 0,
    };

    private static int[] Wanted(int[] ids, string complaint)
    {
        if (ids.Length == 0)
            Log.Error(complaint);
        return ids;
    }
}
