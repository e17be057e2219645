namespace Tideward.Battles.Units;

/// <summary>
/// What can be true or false of a unit. Those below 1000 are rows of <see cref="StateData"/>, which buffs impose; what stands
/// after a colon are the parameters of such a buff, <c>BuffEffectPara</c>, in their order.
/// Tables name them by number, so a new one stands at the end.
/// </summary>
public enum UnitStates
{
    /// <summary>Pairs of property and amount are added.</summary>
    ChangeProperty = 1,

    /// <summary>Heals at each tick: property, share of it.</summary>
    RatioHeal,

    /// <summary>Heals at each tick: amount.</summary>
    FixedHeal,

    /// <summary>A shield: property, share of it, life for each point that it takes, decay in a second.</summary>
    Shield,

    /// <summary>Nobody can choose or hurt the unit.</summary>
    Invincible,

    /// <summary>It takes no buff that does harm.</summary>
    ImmuneAllDebuffs,

    /// <summary>It does nothing.</summary>
    Stun,

    /// <summary>A flag alone, like the others of its kind: no rule asks for it.</summary>
    StunImmune,

    /// <summary>Slower: pairs of property and amount.</summary>
    Frost,

    FrostImmune,

    /// <summary>It fights everybody.</summary>
    Confusion,

    ConfusionImmune,

    /// <summary>Hurts at each tick: property, share of it; then switches for over time, direct, and hurt events.</summary>
    Radiation,

    RadiationImmune,

    /// <summary>The same as <see cref="Radiation"/>, by another name.</summary>
    Corrosion,

    CorrosionImmune,

    /// <summary>The same as <see cref="Radiation"/>, by another name.</summary>
    Burn,

    BurnImmune,

    /// <summary>It can't move.</summary>
    Rooted,

    RootedImmune,

    /// <summary>It does nothing.</summary>
    Paralysis,

    ParalysisImmune,

    /// <summary>A flag that conditions and bonuses ask for.</summary>
    Marked,

    /// <summary>It fights whoever has taunted it.</summary>
    Taunted,

    /// <summary>Sends a share of each hit back: share.</summary>
    ReflectDamage,

    /// <summary>Pairs of property and amount, which another unit has taken.</summary>
    DrainProperty,

    /// <summary>It can't attack.</summary>
    Disarmed,

    /// <summary>It takes none of these buffs: seconds, buffs.</summary>
    ForbidBuff,

    /// <summary>Heals with each hit taken: share of the hit, amount.</summary>
    HealOnHurt,

    /// <summary>Lends skills: their ids.</summary>
    AddSkill,

    /// <summary>Lends special effects: their ids.</summary>
    AddSkillEffect,

    /// <summary>It can't cast.</summary>
    Silenced,

    /// <summary>Gives another buff at each tick: the buff.</summary>
    AddBuff,

    /// <summary>The buff imposes no state.</summary>
    None = 999,

    /// <summary>It has fallen.</summary>
    Dead = 10000,

    /// <summary>A permission, as are the next three: true until somebody holds it.</summary>
    CanMove,

    CanCastSkill,

    CanAttack,

    CanTurn,

    /// <summary>A permission for all four at once.</summary>
    Controllable,

    /// <summary>Its pieces move. A permission, which takes control along.</summary>
    AnimationPlay,

    /// <summary>Nothing throws or staggers it.</summary>
    SuperArmor,

    /// <summary>It stands still where it is, in the midst of whatever it did.</summary>
    StopAction,

    /// <summary>Whether finders see it. A permission.</summary>
    Selectable,

    /// <summary>Whether it may turn between two motions. A permission.</summary>
    TurnOnAnimationChange,

    /// <summary>It reels from a blow.</summary>
    Hurting,

    /// <summary>Others walk through it.</summary>
    DisableUnitHit,

    /// <summary>After a deadly blow it stands there, and falls only when this ends.</summary>
    CorpseHit,

    /// <summary>Blows don't stagger it.</summary>
    StaggerImmune,

    /// <summary>The same for a moment after it was staggered.</summary>
    StaggerProtect,

    /// <summary>Hits take no life.</summary>
    DamageImmune,

    /// <summary>It walks backwards rather than turn.</summary>
    NoTurnOnMove,

    /// <summary>The trees of monsters can ask for it.</summary>
    Berserk,

    /// <summary>It fights on without life, and falls only when this ends.</summary>
    DeathImmune,

    /// <summary>Nothing pushes it out of its place.</summary>
    Moored,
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
