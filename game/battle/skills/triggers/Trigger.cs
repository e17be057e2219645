/*
 * Maps a row's event type to a new trigger object and initialises it with the row's conditions,
 * cool-down and owner. SkillSpecialEffect.Init calls it once the caster is recorded, then
 * subscribes to the trigger's events; nothing is listened for until Enabled is set. A null result
 * is a normal outcome: the effect then has no trigger and casts as soon as it is switched on.
 */
namespace Tideward.Battles.Skills;

/// <summary>Builds the trigger that a special effect's row asks for.</summary>
public static class Trigger
{
    /// <summary>The trigger starts switched off. There is none for an effect that waits for no event.</summary>
    public static AbstractUnitTrigger? CreatTrigger(IEntity unitEntity, TriggerCreation creation) =>
        KindOf(creation.type)?.Init(creation, unitEntity);

    /// <summary>
    /// Makes a new object on each call, because a trigger keeps its own firing count, conditions
    /// and owner and cannot serve two effects. The Label is what ToString gives, and so what
    /// SkillSpecialEffect.Break logs when a cast fails; a kind without one shows its class name
    /// unless it overrides ToString. A new event type needs an arm here: without it the type falls
    /// to null, and its effect is cast once at each switching on instead of waiting for the event.
    /// </summary>
    private static AbstractUnitTrigger? KindOf(EffectTriggerEvent type) => type switch
    {
        EffectTriggerEvent.BattleStart => new BattleStartTrigger { Label = "战斗开始触发" },
        EffectTriggerEvent.GetHurt => new GetHurtTrigger { Label = "受到伤害触发" },
        EffectTriggerEvent.HurtEnemy => new HurtEnemyTrigger { Label = "伤害敌人时触发" },
        EffectTriggerEvent.HitTarget => new ToHurtEnemyTrigger { Label = "命中敌人时触发" },
        EffectTriggerEvent.TimeInterval => new TimeIntervalTrigger(),
        EffectTriggerEvent.Critical => new CriticalTrigger { Label = "暴击触发" },
        EffectTriggerEvent.GetCritical => new GetCriticalTrigger { Label = "被暴击触发" },
        EffectTriggerEvent.Dodge => new DodgeTrigger { Label = "闪避触发" },
        EffectTriggerEvent.KillUnit => new KillEnemyTrigger { Label = "击杀敌人触发" },
        EffectTriggerEvent.AllyDead => new AllyDeadTrigger { Label = "阵营单位死亡触发" },
        EffectTriggerEvent.BuffChange => new UnitBuffChangeTrigger { Label = "Buff添加删除触发" },
        EffectTriggerEvent.HpChange => new HpRatioTrigger(),
        EffectTriggerEvent.TreatTarget => new TreatTargetTrigger { Label = "治疗目标触发" },
        EffectTriggerEvent.AddBuff => new UnitAddBuffTrigger { Label = "Buff添加触发" },
        EffectTriggerEvent.SkillCastEnd => new CastActiveSkillOverTrigger { Label = "主动技能释放结束加触发" },
        EffectTriggerEvent.NormalAttack => new CreateBulletTrigger { Label = "生成子弹时触发" },
        EffectTriggerEvent.BuffEnd => new UnitBuffEndTrigger { Label = "Buff移除触发" },
        EffectTriggerEvent.ContinuousAttack => new ContinuousAttackTrigger(),
        EffectTriggerEvent.FollowEffect => new FollowTargetSpecialEffectTrigger(),
        EffectTriggerEvent.HitAlly => new HitAllyTrigger { Label = "命中友军时触发" },
        EffectTriggerEvent.GetDeadlyAttack => new GetDeadlyAttackTrigger { Label = "受致命攻击触发" },
        EffectTriggerEvent.HpRatioBelow => new HPRatioBelowTrigger { Label = "血量低于指定比例触发" },
        EffectTriggerEvent.SummonHurtEnemy => new SummerHurtEnemyTrigger(),
        EffectTriggerEvent.AllyGetAttack => new AllyGetAttackTrigger { Label = "友军受到攻击时触发" },
        EffectTriggerEvent.AllyBuffEnd => new AllyBuffEndTrigger { Label = "友方BUFF移除触发" },
        EffectTriggerEvent.SkillAnimationNode => new SkillAnimationNodeTrigger { Label = "主动技能动画节点触发" },
        EffectTriggerEvent.GetAttack => new GetAttackTrigger { Label = "被攻击触发" },
        EffectTriggerEvent.SelfDie => new DieTrigger { Label = "自己死亡触发" },
        EffectTriggerEvent.EnemyUnitDie => new EnemyUnitDieTrigger { Label = "敌方单位死亡触发" },
        EffectTriggerEvent.BuffNumChange => new UnitBuffNumChangeTrigger { Label = "Buff数改变" },
        EffectTriggerEvent.GoodDeed => new GoodDeedTrigger { Label = "受队友帮助触发" },
        _ => null,
    };
}
