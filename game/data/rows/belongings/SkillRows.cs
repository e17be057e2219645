namespace Tideward.Data;

/// <summary>A skill at one level: what it costs, how hard it hits and which effects it carries.</summary>
public sealed class TrunkSkillData : BaseData
{
    public string CharacterName = "";
    [RefersTo("SkillEffectData")] public int SkillActionEffect;
    [Localized] public string TrunkSkillName = "";
    [AssetName] public string TrunkSkillIcon = "";
    public int TrunkSkillLevel;
    public TrunkSkillType TrunkSkillType;
    [Localized] public string TrunkSkillDesc = "";

    /// <summary>Energy spent on a cast.</summary>
    public int PowerNeed;

    /// <summary>
    /// The power of all hits together, in multiples of the attack. A further entry holds for two targets hit at once, and so on.
    /// </summary>
    public float[] SkillAggRatio = [];

    /// <summary>Flat attack added to each hit.</summary>
    public int SkillAggValue;

    [RefersTo("SkillSpecialEffectData")] public int[] SkillSpecialEffectID = [];
    [RefersTo(typeof(PanelSkillEffectData))] public int[] PanelSkillEffectID = [];

    /// <summary>Properties that owning the skill gives.</summary>
    public PropertyValues TrunkSkillPower = new();

    public bool IfForbidden;
    public string Scripts = "";
    public string ScriptParams = "";
}

/// <summary>Ties one level (1 to 10) of a pilot's skill slot to the skill used at that level.</summary>
public sealed class SkillArrayData : BaseData
{
    public int ArrayID;
    public int SkillLevel;
    [RefersTo(typeof(TrunkSkillData))] public int SkillID;

    /// <summary>Used in place of SkillID while the pilot's own suit is activated.</summary>
    [RefersTo(typeof(TrunkSkillData))] public int ExclusiveSkillID;

    [Cost] public int[] UpgradeItem = [];
}

/// <summary>Properties that a passive skill adds, and the equipment it asks for.</summary>
public sealed class PanelSkillEffectData : BaseData
{
    public SpecialContditionType SpecialContdition;
    public int[] SpecialContditionPara = [];
    public PropertyValues PassivePropertyAdd = new();
}

/// <summary>One talent; ten make a layer. A profession's entry is kind, property id, value; kind 0 is a property.</summary>
public sealed class TalentRewardData : BaseData
{
    public const int PerLayer = 10;

    public int LayerNum;
    public bool IsCore;
    public float[] ProfessionType1 = [];
    [AssetName] public string Icon1 = "";
    public float[] ProfessionType2 = [];
    [AssetName] public string Icon2 = "";
    public float[] ProfessionType3 = [];
    [AssetName] public string Icon3 = "";
    public float[] ProfessionType4 = [];
    [AssetName] public string Icon4 = "";
    public float[] ProfessionType5 = [];
    [AssetName] public string Icon5 = "";
    public float[] ProfessionType6 = [];
    [AssetName] public string Icon6 = "";

    /// <summary>The columns are not numbered in the order of the professions.</summary>
    public float[] RewardOf(ProfessionType profession) => profession switch
    {
        ProfessionType.Guardian => ProfessionType1,
        ProfessionType.Fighter => ProfessionType2,
        ProfessionType.Shooter => ProfessionType6,
        ProfessionType.Demolisher => ProfessionType5,
        ProfessionType.Sniper => ProfessionType4,
        _ => ProfessionType3,
    };
}

/// <summary>What a talent of the same id costs and asks for.</summary>
public sealed class TalentUnlockData : BaseData
{
    [Cost] public int[] UnlockItem = [];

    /// <summary>How many of the pilot's <see cref="TalentSpecialData.SpecialItem"/> it costs.</summary>
    public int UnlockItemSpecial;

    /// <summary>Pairs of what must have grown and how far: 0 the pilot's stars, 1 her level, 2 her goodwill.</summary>
    public int[] TalentUnlock = [];
}

/// <summary>How far the talents of the pilot of this id go, and which skills they raise.</summary>
public sealed class TalentSpecialData : BaseData
{
    /// <summary>The last layer that is open to the pilot.</summary>
    public int TalentOpen;

    [RefersTo(typeof(ItemData))] public int SpecialItem;

    /// <summary>The first level of each skill that a talent can raise.</summary>
    [RefersTo(typeof(TrunkSkillData))] public int[] SkillUp = [];
}
