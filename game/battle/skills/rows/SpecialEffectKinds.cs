namespace Tideward.Data;

/// <summary>The kind of skill that a special effect was written for.</summary>
public enum SkillType
{
    None,
    ActiveTrigger,
    PassiveTrigger,
    PanelTrigger,
}

/// <summary>Which damage a trigger counts: any, its own skill's, or a weapon's.</summary>
public enum EffectTriggerTypeCondition
{
    None,
    Skill,
    NormalAttack,
}

/// <summary>
/// Whom a special effect is cast on. Parameters stand in <c>EffectTargetParam</c>; where somebody is chosen by life or by a
/// property, a second one above 0 leaves the caster out.
/// </summary>
public enum EffectTargetType
{
    /// <summary>The holder of the buff that the event is about.</summary>
    None,

    /// <summary>The unit that was hit or healed.</summary>
    HitTarget,

    /// <summary>The caster.</summary>
    Self,

    /// <summary>Whom her main skill is aimed at.</summary>
    SelectedTarget,

    /// <summary>All enemies.</summary>
    AllEnemies,

    /// <summary>All of her side, herself included. <see cref="OtherAllies"/> leaves her out.</summary>
    AllTeammates,

    /// <summary>So many of her side by lot, perhaps herself: number.</summary>
    RandomTeammates,

    /// <summary>Those of her side with the least life left, perhaps herself: number.</summary>
    LowestHpTeammate,

    /// <summary>Who has raised the event.</summary>
    TriggerTarget,

    /// <summary>Who has attacked.</summary>
    Attacker,

    /// <summary>So many enemies by lot: number.</summary>
    RandomEnemies,

    /// <summary>All bosses.</summary>
    Boss,

    /// <summary>All others of her side but summons.</summary>
    OtherAllies,

    /// <summary>Those of her side with the smallest share of life left, perhaps herself: number.</summary>
    LowestHpRatioTeammate,

    /// <summary>Her summons.</summary>
    AllSummons,

    /// <summary>Who of her side has most of a property, perhaps herself: property.</summary>
    HighestPropertyTeammate,

    /// <summary>Who of her side has least of it, perhaps herself: property.</summary>
    LowestPropertyTeammate,

    /// <summary>Those of her side who have lost most life, perhaps herself: number.</summary>
    MostHpLostTeammate,

    /// <summary>The enemy whom the player has pointed out to all; without one, the attacker.</summary>
    MarkedEnemyOrAttacker,
}
