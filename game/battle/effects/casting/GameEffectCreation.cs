namespace Tideward.Battles.Effects;

/// <summary>What a special effect does, and to whom. One record serves every cast of it.</summary>
public sealed class GameEffectCreation
{
    public AddEffectType skillAssistType;
    public IReadOnlyList<double> paramArray = [];
    public BattleTargetType targetType;

    /// <summary>A count or a property id; then, when above 0, that sorted selections pass over the caster.</summary>
    public IReadOnlyList<int> targetTypeParams = [];
    public int trunkSkillID;
    public TriggerInfo? triggerInfo;

    /// <summary>A running total that the effects made from this record share.</summary>
    public float floatData;
    public int skillSpecialEffectID;
    public EffectImpactCondition targetConditionType1;
    public IReadOnlyList<double> targetConditionParams1 = [];
    public EffectImpactCondition targetConditionType2;
    public IReadOnlyList<double> targetConditionParams2 = [];
}
