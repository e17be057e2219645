namespace Tideward.Battles.Skills;

/// <summary>Builds the trigger that a special effect's row asks for.</summary>
public static class Trigger
{
    /// <summary>The trigger starts switched off. There is none for an effect that waits for no event.</summary>
    public static AbstractUnitTrigger? CreatTrigger(IEntity unitEntity, TriggerCreation creation) =>
        KindOf(creation.type)?.Init(creation, unitEntity);

    private static AbstractUnitTrigger? KindOf(EffectTriggerEvent type) => type switch
    {
        EffectTriggerEvent.BattleStart => new BattleStartTrigger(),
        EffectTriggerEvent.GetHurt => new GetHurtTrigger(),
        EffectTriggerEvent.HurtEnemy => new HurtEnemyTrigger(),
        EffectTriggerEvent.HitTarget => new ToHurtEnemyTrigger(),
        EffectTriggerEvent.TimeInterval => new TimeIntervalTrigger(),
        EffectTriggerEvent.Critical => new CriticalTrigger(),
        EffectTriggerEvent.GetCritical => new GetCriticalTrigger(),
        EffectTriggerEvent.Dodge => new DodgeTrigger(),
        EffectTriggerEvent.KillUnit => new KillEnemyTrigger(),
        EffectTriggerEvent.AllyDead => new AllyDeadTrigger(),
        EffectTriggerEvent.BuffChange => new UnitBuffChangeTrigger(),
        EffectTriggerEvent.HpChange => new HpRatioTrigger(),
        EffectTriggerEvent.TreatTarget => new TreatTargetTrigger(),
        EffectTriggerEvent.AddBuff => new UnitAddBuffTrigger(),
        EffectTriggerEvent.SkillCastEnd => new CastActiveSkillOverTrigger(),
        EffectTriggerEvent.NormalAttack => new CreateBulletTrigger(),
        EffectTriggerEvent.BuffEnd => new UnitBuffEndTrigger(),
        EffectTriggerEvent.ContinuousAttack => new ContinuousAttackTrigger(),
        EffectTriggerEvent.FollowEffect => new FollowTargetSpecialEffectTrigger(),
        EffectTriggerEvent.HitAlly => new HitAllyTrigger(),
        EffectTriggerEvent.GetDeadlyAttack => new GetDeadlyAttackTrigger(),
        EffectTriggerEvent.HpRatioBelow => new HPRatioBelowTrigger(),
        EffectTriggerEvent.SummonHurtEnemy => new SummerHurtEnemyTrigger(),
        EffectTriggerEvent.AllyGetAttack => new AllyGetAttackTrigger(),
        EffectTriggerEvent.AllyBuffEnd => new AllyBuffEndTrigger(),
        EffectTriggerEvent.SkillAnimationNode => new SkillAnimationNodeTrigger(),
        EffectTriggerEvent.GetAttack => new GetAttackTrigger(),
        EffectTriggerEvent.SelfDie => new DieTrigger(),
        EffectTriggerEvent.EnemyUnitDie => new EnemyUnitDieTrigger(),
        EffectTriggerEvent.BuffNumChange => new UnitBuffNumChangeTrigger(),
        _ => null,
    };
}
