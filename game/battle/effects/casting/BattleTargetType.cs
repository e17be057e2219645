namespace Tideward.Battles.Effects;

/// <summary>
/// Whom, or which point, an effect or a leaf of an action tree is meant for. Where somebody is chosen by life or by a property,
/// the damaged go first. A second parameter above 0 leaves the caster out of that choice.
/// </summary>
public enum BattleTargetType
{
    /// <summary>Nobody.</summary>
    None,

    /// <summary>The holder of the buff that the event is about.</summary>
    BuffTarget,

    /// <summary>The caster herself.</summary>
    Caster,

    /// <summary>Whom she fights at present.</summary>
    CasterTarget,

    /// <summary>Whom her main skill is aimed at.</summary>
    SelectedTarget,

    /// <summary>The unit that was hit or healed.</summary>
    HitTarget,

    /// <summary>Who has attacked.</summary>
    Attacker,

    /// <summary>All of her side, herself included.</summary>
    OwnSide,

    /// <summary>All enemies.</summary>
    EnemySide,

    /// <summary>So many of her side by lot, perhaps herself.</summary>
    RandomAlly,

    /// <summary>Those of her side with the least life left, perhaps herself: how many.</summary>
    LowestHpAlly,

    /// <summary>A fallen pilot.</summary>
    RandomDeadAlly,

    /// <summary>One of her side who holds a buff that does harm, perhaps herself.</summary>
    RandomDebuffedAlly,

    /// <summary>One enemy by lot.</summary>
    RandomEnemy,

    /// <summary>The enemies with the least life left: how many.</summary>
    LowestHpEnemy,

    /// <summary>All others of her side but summons, and never herself.</summary>
    AllTeammates,

    /// <summary>The point to which she goes. Only action trees know it.</summary>
    MoveTargetPoint,

    /// <summary>The point at which the skill is aimed. Only action trees know it.</summary>
    AttackTargetPoint,

    /// <summary>Who has raised the event.</summary>
    EventTrigger,

    /// <summary>So many enemies by lot.</summary>
    RandomEnemies,

    /// <summary>The same as <see cref="RandomAlly"/>.</summary>
    RandomAllies,

    /// <summary>The point that an earlier leaf has noted. Only action trees know it.</summary>
    RecordedPoint,

    /// <summary>All bosses.</summary>
    AllBosses,

    /// <summary>Those of her side with the smallest share of life left, perhaps herself: how many.</summary>
    LowestHpRatioAlly,

    /// <summary>Her summons.</summary>
    AllSummons,

    /// <summary>Who of her side has most of a property, perhaps herself: the property's id.</summary>
    HighestPropertyAlly,

    /// <summary>Who of her side has least of it, perhaps herself: the property's id.</summary>
    LowestPropertyAlly,

    /// <summary>Those of her side who have lost most life, perhaps herself: how many.</summary>
    MostHpLostAlly,

    /// <summary>The enemy whom the player has pointed out to all; without one, the attacker.</summary>
    MarkedEnemyOrAttacker,
}
