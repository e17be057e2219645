/*
 * Turns one table row into the two settings objects that a running special effect is built from:
 * when it fires, and what it then does. Of looks the row up, and the constructor copies its
 * columns over, translating two of the enums through the Convert methods. Both objects hold the
 * same TriggerInfo, so what the trigger records about an event is at hand for the game effect.
 * SkillSpecialEffect.Create takes the result, and a script run there may still alter
 * EffectCreation before the first cast.
 */
namespace Tideward.Battles.Skills;

/// <summary>A special effect's row, made ready for one unit: what its trigger and its game effect are built from.</summary>
public sealed class SkillSpecialEffectInfo
{
    public SkillSpecialEffectInfo(SkillSpecialEffectData row, int trunkSkillID, SourceData sourceData)
    {
        Data = row;
        TrunkSkillID = trunkSkillID;
        // Cloned because the row's ID is written into it next; on the caller's object, rows built
        // from one source would overwrite each other's ID.
        SourceData = sourceData.Clone();
        SourceData.skillSpecialEffectID = row.ID;
        // Null when the row names no script, and SkillSpecialEffect.Init then runs none.
        scriptData = ScriptData.Of(row.Scripts, row.ScriptParams);
        // A cool-down of 1500 in the row becomes 1.5 seconds. With triggerTimes at 3 the trigger
        // destroys itself after the third firing that was not taken back; 0 sets no limit, since
        // the count is already 1 when first compared.
        TriggerCreation = new TriggerCreation
        {
            skillID = trunkSkillID,
            sourceType = ConvertSkillType2SourceType(row.EffectTriggerTypeCondition),
            type = row.EffectTriggerEvent,
            conditionType = row.EffectImpactCondition,
            conditionParams = row.SkillTriggerrPara,
            conditionType2 = row.EffectImpactCondition2,
            conditionParams2 = row.SkillTriggerrPara2,
            probability = row.SkillTriggerProb,
            addSkillProbability = row.AddSkillProb,
            triggerCD = row.SkillTriggerCD / 1000f,
            triggerTimes = row.TriggerTimes,
        };
        // Must follow TriggerCreation, whose triggerInfo it shares.
        EffectCreation = new GameEffectCreation
        {
            skillAssistType = row.AddEffectType,
            paramArray = row.AddEffectPara,
            targetType = ConvertEffectTargetType2BattleTargetType(row.EffectTargetType),
            targetTypeParams = row.EffectTargetParam,
            skillSpecialEffectID = row.ID,
            trunkSkillID = trunkSkillID,
            triggerInfo = TriggerCreation.triggerInfo,
            targetConditionType1 = row.EffectTargetCondition1,
            targetConditionParams1 = row.EffectTargetConditionPara1,
            targetConditionType2 = row.EffectTargetCondition2,
            targetConditionParams2 = row.EffectTargetConditionPara2,
        };
    }

    public SkillSpecialEffectData Data { get; }

    public int TrunkSkillID { get; }

    public SourceData SourceData { get; }

    public TriggerCreation TriggerCreation { get; }

    public GameEffectCreation EffectCreation { get; }

    public ScriptData? scriptData { get; }

    public int ID => Data.ID;

    public AddEffectType AddEffectType => Data.AddEffectType;

    /// <summary>
    /// Reads the row, so it does not show a paramArray that SetBuffIDFollowActiveSkill has replaced
    /// in EffectCreation.
    /// </summary>
    public double[] AddEffectParams => Data.AddEffectPara;

    /// <summary>Null when the table lacks the row.</summary>
    public static SkillSpecialEffectInfo? Of(int id, int trunkSkillID, SourceData sourceData) =>
        DatasManager.Get<SkillSpecialEffectData>(id) is { } row ? new(row, trunkSkillID, sourceData) : null;

    /// <summary>
    /// A type without an arm of its own becomes BuffTarget, and nothing is logged.
    /// </summary>
    public static BattleTargetType ConvertEffectTargetType2BattleTargetType(EffectTargetType type) => type switch
    {
        EffectTargetType.HitTarget => BattleTargetType.HitTarget,
        EffectTargetType.Self => BattleTargetType.Caster,
        EffectTargetType.SelectedTarget => BattleTargetType.SelectedTarget,
        EffectTargetType.AllEnemies => BattleTargetType.EnemySide,
        EffectTargetType.AllTeammates => BattleTargetType.OwnSide,
        EffectTargetType.RandomTeammates => BattleTargetType.RandomAllies,
        EffectTargetType.LowestHpTeammate => BattleTargetType.LowestHpAlly,
        EffectTargetType.TriggerTarget => BattleTargetType.EventTrigger,
        EffectTargetType.Attacker => BattleTargetType.Attacker,
        EffectTargetType.RandomEnemies => BattleTargetType.RandomEnemies,
        EffectTargetType.Boss => BattleTargetType.AllBosses,
        EffectTargetType.OtherAllies => BattleTargetType.AllTeammates,
        EffectTargetType.LowestHpRatioTeammate => BattleTargetType.LowestHpRatioAlly,
        EffectTargetType.AllSummons => BattleTargetType.AllSummons,
        EffectTargetType.HighestPropertyTeammate => BattleTargetType.HighestPropertyAlly,
        EffectTargetType.LowestPropertyTeammate => BattleTargetType.LowestPropertyAlly,
        EffectTargetType.MostHpLostTeammate => BattleTargetType.MostHpLostAlly,
        EffectTargetType.MarkedEnemyOrAttacker => BattleTargetType.MarkedEnemyOrAttacker,
        _ => BattleTargetType.BuffTarget,
    };

    /// <summary>
    /// Driver is the strict case: CompareSourceType then also wants the hit's skillID to equal the
    /// trunk skill's, so an effect of skill 7 ignores damage from skill 8. All lets any source
    /// through that is not null.
    /// </summary>
    private static SourceType ConvertSkillType2SourceType(EffectTriggerTypeCondition type) => type switch
    {
        EffectTriggerTypeCondition.Skill => SourceType.Driver,
        EffectTriggerTypeCondition.NormalAttack => SourceType.Weapon,
        _ => SourceType.All,
    };
}
