namespace Tideward.Battles.Effects;

/// <summary>Whom, or which point, an effect or a leaf of an action tree is meant for.</summary>
public enum BattleTargetType
{
    None,
    BuffTarget,
    Caster,
    CasterTarget,
    SelectedTarget,
    HitTarget,
    Attacker,
    OwnSide,
    EnemySide,
    RandomAlly,
    LowestHpAlly,
    RandomDeadAlly,
    RandomDebuffedAlly,
    RandomEnemy,
    LowestHpEnemy,
    AllTeammates,
    MoveTargetPoint,
    AttackTargetPoint,
    EventTrigger,
    RandomEnemies,
    RandomAllies,
    RecordedPoint,
    AllBosses,
    LowestHpRatioAlly,
    AllSummons,
    HighestPropertyAlly,
    LowestPropertyAlly,
    MostHpLostAlly,

    /// <summary>The enemy whom the player has pointed out to all; without one, the attacker.</summary>
    MarkedEnemyOrAttacker,
}
