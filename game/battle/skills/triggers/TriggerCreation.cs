namespace Tideward.Battles.Skills;

/// <summary>Everything that a trigger is built from.</summary>
public sealed class TriggerCreation
{
    public readonly TriggerInfo triggerInfo = new();

    /// <summary>Which damage counts.</summary>
    public SourceType sourceType = SourceType.All;

    public EffectTriggerEvent type;
    public EffectImpactCondition conditionType, conditionType2;
    public double[] conditionParams = [], conditionParams2 = [];
    public float probability = 1;
    public bool addSkillProbability;

    /// <summary>In seconds.</summary>
    public float triggerCD;

    public int triggerTimes;

    /// <summary>The main skill that owns the effect; 0 for none.</summary>
    public int skillID;
}
