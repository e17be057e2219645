namespace Tideward.Battles.Skills;

/// <summary>The kind of owner that a main skill's row was written for.</summary>
public enum SkillSourceType
{
    None,
    Driver,
    Widget,
    MechArmor,
    Monster,
}

/// <summary>A main skill's row as the battle sees it.</summary>
public sealed class TrunkSkillInfo(TrunkSkillData data, SourceType sourceType)
{
    public SourceData SourceData { get; } = new() { sourceType = sourceType, skillID = data.ID };

    public ScriptData? scriptData { get; } = ScriptData.Of(data.Scripts, data.ScriptParams);

    /// <summary>The first digit of the id tells.</summary>
    public SkillSourceType SkillSourceType { get; } = $"{data.ID}"[0] switch
    {
        '1' or '9' => SkillSourceType.Driver,
        '3' => SkillSourceType.Monster,
        '4' => SkillSourceType.Widget,
        _ => SkillSourceType.None,
    };

    public int ID => data.ID;

    public int Level => data.TrunkSkillLevel;

    public int PowerNeed => data.PowerNeed;

    public TrunkSkillType TrunkSkillType => data.TrunkSkillType;

    public int SkillAcitonID => data.SkillActionEffect;

    public int[] SkillEffectIDs => data.SkillSpecialEffectID;

    public bool IfForbidden => data.IfForbidden;

    public string Name => data.TrunkSkillName;

    public string CharacterName => data.CharacterName;

    public string Icon => data.TrunkSkillIcon;
    public string TrunkSkillDesc => data.GetTrunkSkillDesc("#C8B700");

    public InjuryData InjuryData => new() { powers = data.SkillAggRatio, extraAttack = data.SkillAggValue };
}
