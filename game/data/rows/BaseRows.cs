namespace Tideward.Data;

/// <summary>A post on the expedition board, with its comments and rewards.</summary>
public sealed class ExpeditionMissionData : BaseData
{
    [Localized] public string MissionName = "";
    [Localized] public string MissionSender = "";
    public int MissionType;
    public int MissionAreaType;
    public int MCVType;
    public int Weight;
    public int NeedTime;
    public int[] RewardPreview = [];
    public int[,] GirlNatureEXP = { };
    public int GirlEXP;
    public int LevelLimit;
    public int NeedRoleNum;
    public int[] ProfessionLimit = [];
    [Localized] public string MissionDesc = "";
    [Localized] public string NoFunctionReviewer1 = "";
    [Localized] public string NoFunctionReview1 = "";
    [Localized] public string NoFunctionReviewer2 = "";
    [Localized] public string NoFunctionReview2 = "";
    [Localized] public string NoFunctionReviewer3 = "";
    [Localized] public string NoFunctionReview3 = "";
    [Localized] public string NoFunctionReviewer4 = "";
    [Localized] public string NoFunctionReview4 = "";
    [Localized] public string NoFunctionReviewer5 = "";
    [Localized] public string NoFunctionReview5 = "";
    [Localized] public string StartMissionReviews = "";
    [Localized] public string FinishMissionReviews = "";
    [Goods] public int[,] BasicReward = { };
    public string BigRewardReviews = "";
    public string Answer1 = "";
    public int[] BasicReward1 = [];
    public string Answer2 = "";
    public int[] BasicReward2 = [];
    [Goods] public int[,] BigReward = { };
    public int BigNeedGev;
    public int[,] BigNeedTech = { };
    public bool IsFirst;
}

/// <summary>One level of a node of the base's tech tree. Its id is the node's digits followed by the level's.</summary>
public sealed class MCVTechTreeLevelData : BaseData
{
    public int TechLevel;
    public int TechId;
    [Cost] public int[,] ItemCost = { };

    /// <summary>The base level that it needs.</summary>
    public int MCVlevel;

    public int Effect;
    public int VestaTechLevel;
}

/// <summary>The base skill that a pilot learns at one level of a nature.</summary>
public sealed class MCVNatureUnlockSkillData : BaseData
{
    [RefersTo(typeof(GirlData))] public int GirlID;
    public int NatureID;
    public int NatureLevel;
    public int SkillID;
}

/// <summary>One effect of a pilot's base skill or of a level of the tech tree. Its type says what the parameters mean.</summary>
public sealed class MCVGirlSkillEffectData : BaseData
{
    [Localized] public string EffectDesc = "";
    public int EffectType;
    public int Param1, Param2, Param3, Param4;
    public int RoomTypeCond;
    public int OrderTypeCond;

    /// <summary>What a pilot must wear for an effect of type 151; <see cref="EquipSubType.None"/> asks for nothing.</summary>
    public EquipSubType EquipSubType;

    public PropertyValues GirlProperty = new();
    public string BuffIconType = "";

    /// <summary>The kind of battle in which the properties count; left out, they count everywhere.</summary>
    public SceneType SceneType;
}
