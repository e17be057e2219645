namespace Tideward.Data;

/// <summary>
/// What makes a special effect fire. The owner is the unit that has it. Parameters stand in <c>SkillTriggerrPara</c>, which the
/// first condition reads too.
/// </summary>
public enum EffectTriggerEvent
{
    /// <summary>Nothing: the effect applies as soon as it is switched on.</summary>
    None,

    /// <summary>The battle begins, or runs already.</summary>
    BattleStart,

    /// <summary>The owner was hurt.</summary>
    GetHurt,

    /// <summary>She has hurt an enemy.</summary>
    HurtEnemy,

    /// <summary>She is about to hurt an enemy, so that the effect can still change the hit.</summary>
    HitTarget,

    /// <summary>Again and again: milliseconds.</summary>
    TimeInterval,

    /// <summary>She has landed a critical hit.</summary>
    Critical,

    /// <summary>She has taken one.</summary>
    GetCritical,

    /// <summary>She has dodged.</summary>
    Dodge,

    /// <summary>She has brought a unit down.</summary>
    KillUnit,

    /// <summary>A unit of her camp has died. Summons don't count.</summary>
    AllyDead,

    /// <summary>She gains a buff or a layer. The effect ends when a loss leaves the conditions unmet.</summary>
    BuffChange,

    /// <summary>Her life changes, and its share is as asked: comparison, share. The effect ends when it no longer is.</summary>
    HpChange,

    /// <summary>The skill of this effect has healed somebody.</summary>
    TreatTarget,

    /// <summary>She was given a buff.</summary>
    AddBuff,

    /// <summary>A cast has ended: any of a pilot's, but of a monster's only that of this effect's skill.</summary>
    SkillCastEnd,

    /// <summary>She has fired a bullet.</summary>
    NormalAttack,

    /// <summary>She has lost a buff. It is heard also while the effect is switched off.</summary>
    BuffEnd,

    /// <summary>Her weapon has fired without a break: milliseconds.</summary>
    ContinuousAttack,

    /// <summary>One of these special effects has fired.</summary>
    FollowEffect,

    /// <summary>She has hit a friend.</summary>
    HitAlly,

    /// <summary>She is about to take a hit that would bring her down.</summary>
    GetDeadlyAttack,

    /// <summary>Her life falls through a share: share.</summary>
    HpRatioBelow,

    /// <summary>One of her summons has hurt an enemy.</summary>
    SummonHurtEnemy,

    /// <summary>Somebody of her team was attacked, she herself included.</summary>
    AllyGetAttack,

    /// <summary>Somebody of her team has lost a buff.</summary>
    AllyBuffEnd,

    /// <summary>One of her skills has reached the moment at which it is cast.</summary>
    SkillAnimationNode,

    /// <summary>She was attacked, whether it hurt or not.</summary>
    GetAttack,

    /// <summary>She has died.</summary>
    SelfDie,

    /// <summary>A unit of another camp has died.</summary>
    EnemyUnitDie,

    /// <summary>The number of buffs that she has cast on anybody has changed.</summary>
    BuffNumChange,

    /// <summary>Another unit has healed her, or given her a good buff. What a halo lends is no good deed.</summary>
    GoodDeed,
}
