namespace Tideward.Data;

/// <summary>A special effect of a skill: when it fires, whether it may, on whom, and what it does.</summary>
public sealed class SkillSpecialEffectData : BaseData
{
    public SkillType SkillType;

    /// <summary>Without an event, the effect applies as soon as it is switched on.</summary>
    public EffectTriggerEvent EffectTriggerEvent;

    public EffectImpactCondition EffectImpactCondition;

    /// <summary>The parameters of the first condition, and of the trigger where it takes any.</summary>
    public double[] SkillTriggerrPara = [];

    public EffectImpactCondition EffectImpactCondition2;
    public double[] SkillTriggerrPara2 = [];
    public EffectTriggerTypeCondition EffectTriggerTypeCondition;
    public float SkillTriggerProb = 1;

    /// <summary>The owner's effect-hit property raises the chance.</summary>
    public bool AddSkillProb;

    /// <summary>Milliseconds between two firings.</summary>
    public int SkillTriggerCD;

    /// <summary>The most firings; 0 for no limit.</summary>
    public int TriggerTimes;

    public EffectTargetType EffectTargetType;
    public int[] EffectTargetParam = [];
    public EffectImpactCondition EffectTargetCondition1;
    public double[] EffectTargetConditionPara1 = [];
    public EffectImpactCondition EffectTargetCondition2;
    public double[] EffectTargetConditionPara2 = [];
    public AddEffectType AddEffectType;
    public double[] AddEffectPara = [];
    public string Scripts = "";
    public string ScriptParams = "";
}
