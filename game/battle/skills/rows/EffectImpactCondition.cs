namespace Tideward.Data;

/// <summary>
/// A test that a trigger's event, or an effect's target, must pass. Its parameters stand in <c>SkillTriggerrPara</c>, and are
/// listed here in their order. A comparison is 0 less, 1 equal, 2 more, 3 at most, 4 at least. The target is that of the effect,
/// or else the unit that the event was about.
/// </summary>
public enum EffectImpactCondition
{
    /// <summary>Nothing is asked.</summary>
    None,

    /// <summary>The share of life that the target has left: comparison, share. So 0,0.3 is less than 30%.</summary>
    TargetHp,

    /// <summary>The same of the caster.</summary>
    SelfHp,

    /// <summary>The living units of the caster's camp, herself among them: comparison, number.</summary>
    AllyCount,

    /// <summary>The living units against it: comparison, number.</summary>
    EnemyCount,

    /// <summary>The buff just given takes control away; for other events, the unit is stunned or holds such a buff.</summary>
    UnderControl,

    /// <summary>The buff just given does harm; for other events, the unit holds such a buff.</summary>
    UnderDebuff,

    /// <summary>The hit came from that bullet of the volley: its place, from 0.</summary>
    BulletIndex,

    /// <summary>1: the hit came from behind. 0: it did not.</summary>
    Facing,

    /// <summary>How many units the bullet has hit so far: comparison, number.</summary>
    HitUnitCount,

    /// <summary>
    /// The layers of a buff: 0 on the caster or 1 on the target, buff, comparison, number; 0 is the buff's limit.
    /// </summary>
    BuffStacks,

    /// <summary>Asks nothing: no condition is built for it.</summary>
    NegativeBuff,

    /// <summary>The weapon has fired without a break for longer than so many milliseconds.</summary>
    ContinuousAttackTime,

    /// <summary>The event is about one of these buffs.</summary>
    TriggerBuffID,

    /// <summary>The unit that was hit, healed or killed holds one of these buffs.</summary>
    TargetHasBuff,

    /// <summary>The caster holds one of these buffs.</summary>
    SelfHasBuff,

    /// <summary>The caster's summons: comparison, number.</summary>
    SummonCount,

    /// <summary>The caster is one of these pilots or monsters.</summary>
    CasterID,

    /// <summary>All that the pilot wears is of these <see cref="EquipSubType"/>s.</summary>
    WearsEquipSubType,

    /// <summary>The layers of a buff on the target are a multiple: buff, number.</summary>
    BuffStacksMultiple,

    /// <summary>The target has a shield up.</summary>
    TargetHasShield,

    /// <summary>Asks nothing: no condition is built for it.</summary>
    MarkCount,

    /// <summary>The battle belongs to one of these stages.</summary>
    StageID,

    /// <summary>One of these pilots takes part in the battle.</summary>
    PilotOnStage,

    /// <summary>That pilot has raised the event.</summary>
    TriggerPilotID,

    /// <summary>The target is of one of these <see cref="MonsterType"/>s.</summary>
    TargetMonsterType,

    /// <summary>The pilot wears her own suit, and it is activated.</summary>
    ArmorActive,

    /// <summary>The damage came from one of these special effects.</summary>
    DamageSourceSkill,

    /// <summary>The target is a pilot of one of these <see cref="GirlCamp"/>s.</summary>
    TargetPilotCamp,

    /// <summary>How many pilots of a camp still stand: camp, comparison, number.</summary>
    CampPilotsAlive,

    /// <summary>0 the caster or 1 the target, 0 holds one or 1 holds none, of these buffs.</summary>
    BuffExists,

    /// <summary>The event is about a buff that another unit has given the caster, and that does her no good.</summary>
    HarmOfOthers,
}
