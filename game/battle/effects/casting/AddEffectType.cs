namespace Tideward.Battles.Effects;

/// <summary>
/// The kinds of game effect, with the parameters of each in their order. Properties are ids of <see cref="PropertyData"/>. The
/// class that <see cref="GameEffect"/> makes for a kind says more.
/// </summary>
public enum AddEffectType
{
    /// <summary>Nothing.</summary>
    None,

    /// <summary>Buffs, for as long as the effect lasts: the buffs.</summary>
    AddBuff,

    /// <summary>Adds to properties for as long as it lasts: pairs of property and value.</summary>
    PassivePropertyBonus,

    /// <summary>A bonus for the hit at hand: pairs of property and value.</summary>
    LivePropertyBonus,

    /// <summary>Fills the gauge of the main skill: share of the gauge, points.</summary>
    GainPower,

    /// <summary>Takes all good buffs.</summary>
    DispelPositive,

    /// <summary>Takes all harmful buffs.</summary>
    PurgeNegative,

    /// <summary>Stands a fallen unit up: share of life, above 0 if that is a share of the caster's, a buff.</summary>
    Revive,

    /// <summary>Sends damage back: share.</summary>
    ReflectDamage,

    /// <summary>Sends the buff that has just come back to whoever cast it.</summary>
    ReflectDebuff,

    /// <summary>Heals the caster by a share of the damage that she has dealt: share.</summary>
    LifeSteal,

    /// <summary>Makes the target cast the skill of this effect, which summons somebody.</summary>
    Summon,

    /// <summary>
    /// A hit: property of the caster, ratio, property of the target, ratio, above 0 to pass by the formula, radius.
    /// </summary>
    Damage,

    /// <summary>The less life, the more of a property: property, value for each percent that is missing.</summary>
    HpLinked,

    /// <summary>A bonus for each living enemy: pairs of property and value.</summary>
    EnemyCountLinked,

    /// <summary>The same for each living friend, the target among them.</summary>
    AllyCountLinked,

    /// <summary>Heals the caster by a share of the damage that she has taken: share.</summary>
    AbsorbHeal,

    /// <summary>Nothing hurts or kills for a time: milliseconds.</summary>
    ImmuneDeath,

    /// <summary>Moves a share of a property to the caster: property, share, the buff that carries it.</summary>
    StealProperty,

    /// <summary>Takes life without an attacker: share of the whole, number, share of what is left.</summary>
    LoseHp,

    /// <summary>Starts the time of all harmful buffs again.</summary>
    RefreshDebuff,

    /// <summary>Multiplies the hit at hand: pairs of factor and weight, of which one is drawn.</summary>
    DamageMultiply,

    /// <summary>Some buffs by lot: pairs of number and weight, then the buffs.</summary>
    AddRandomBuffs,

    /// <summary>Takes buffs away: the buffs.</summary>
    RemoveBuff,

    /// <summary>A bonus against whoever is in a state: state, then pairs of property and value.</summary>
    TargetStatePropertyBonus,

    /// <summary>Lets buffs stack higher: pairs of buff and further layers.</summary>
    AddBuffLayers,

    /// <summary>Takes buffs and keeps them off: seconds (0 for as long as it lasts), the buffs.</summary>
    ForbidBuff,

    /// <summary>Keeps special effects from firing: seconds, the effects.</summary>
    ForbidPassive,

    /// <summary>Buffs while the target has not been hurt for a time: seconds, the buffs.</summary>
    DamageLinkedBuff,

    /// <summary>A bonus for each percent of life that the other one of a hit is missing: pairs of property and value.</summary>
    TargetHpLinkedProperty,

    /// <summary>Lowers the hit at hand: share, number.</summary>
    ReduceCurrentDamage,

    /// <summary>Ends the oldest summons: how many.</summary>
    RemoveSummons,

    /// <summary>A bonus for each summon: pairs of property and value.</summary>
    SummonCountLinkedProperty,

    /// <summary>Buffs, by chance several times: the buffs.</summary>
    AddBuffRandomTimes,

    /// <summary>Starts the time of buffs again: the buffs.</summary>
    RefreshBuff,

    /// <summary>
    /// A bonus for the hit at hand, once (0, 0) or for each layer of a buff (1, buff): then pairs of property and value.
    /// </summary>
    LiveMultiPropertyBonus,

    /// <summary>Buffs that the target casts last longer, as long as this does: pairs of buff and seconds.</summary>
    ExtendBuff,

    /// <summary>Makes the target cast a skill: the skill.</summary>
    CastSkill,

    /// <summary>A buff for the life that is left: pairs of share, the highest first, and buff.</summary>
    HpRatioLinkedBuff,

    /// <summary>A buff, and others once it has enough layers: buff, then pairs of layers and buff.</summary>
    AddBuffByLayers,

    /// <summary>Heals: share of the whole, number, how far from the caster.</summary>
    RecoverHp,

    /// <summary>
    /// Longer time for buffs that are there, or else the buffs: pairs of buff and seconds, or seconds for all good ones.
    /// </summary>
    ExtendOrAddBuff,

    /// <summary>Buffs for all around: an <see cref="EffectTargetType"/>, the buffs.</summary>
    AddHalo,

    /// <summary>Adds layers, or takes them: pairs of buff and change.</summary>
    ChangeBuffLayers,

    /// <summary>A bonus for the hit at hand for each layer of one of the caster's buffs: 1, buff, property, value.</summary>
    DamageByOtherParams,

    /// <summary>As many layers as the target has cast of another buff: buff, other buff.</summary>
    ChangeBuffLayersByBuffCount,
}
