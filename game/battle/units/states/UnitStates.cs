namespace Tideward.Battles.Units;

/// <summary>
/// What can be true or false of a unit. Those below 1000 are rows of <see cref="StateData"/>, which buffs impose.
/// </summary>
public enum UnitStates
{
    ChangeProperty = 1, RatioHeal, FixedHeal, Shield, Invincible, ImmuneAllDebuffs, Stun, StunImmune, Frost, FrostImmune,
    Confusion, ConfusionImmune, Radiation, RadiationImmune, Corrosion, CorrosionImmune, Burn, BurnImmune, Rooted, RootedImmune,
    Paralysis, ParalysisImmune, Marked, Taunted, ReflectDamage, DrainProperty, Disarmed, ForbidBuff, HealOnHurt, AddSkill,
    AddSkillEffect, Silenced, AddBuff,

    None = 999,

    Dead = 10000, CanMove, CanCastSkill, CanAttack, CanTurn, Controllable, AnimationPlay, SuperArmor, StopAction, Selectable,
    TurnOnAnimationChange, Hurting, DisableUnitHit, CorpseHit, StaggerImmune, StaggerProtect, DamageImmune, NoTurnOnMove,
    Berserk, DeathImmune,
}

/// <summary>A state that buffs impose. Its id is its number in <see cref="UnitStates"/>.</summary>
public sealed class StateData : BaseData
{
    /// <summary>A state that lists itself can have only one holder at a time.</summary>
    public int[] StateExclusion = [];

    /// <summary>
    /// What it takes away: 1 moving, 2 skills, 3 attacks, 4 turning, 5 control, 6 animation, 10 turning in animations.
    /// </summary>
    public int[] ForbiddenAbility = [];
}
