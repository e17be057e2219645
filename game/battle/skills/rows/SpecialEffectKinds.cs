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

/// <summary>Whom a special effect is cast on.</summary>
public enum EffectTargetType
{
    None,
    HitTarget,
    Self,
    SelectedTarget,
    AllEnemies,
    AllTeammates,
    RandomTeammates,
    LowestHpTeammate,
    TriggerTarget,
    Attacker,
    RandomEnemies,
    Boss,
    OtherAllies,
    LowestHpRatioTeammate,
    AllSummons,
    HighestPropertyTeammate,
    LowestPropertyTeammate,
    MostHpLostTeammate,

    /// <summary>The enemy whom the player has pointed out to all; without one, the attacker.</summary>
    MarkedEnemyOrAttacker,
}
