namespace Tideward.Data;

/// <summary>A stage: where it lies, what opens it, its battles, its three stars and its rewards.</summary>
[LocalizedName]
public sealed class StageData : BaseData
{
    [Localized] public string Title = "";
    [Localized] public string Disc = "";

    /// <summary>How the matter ended, told when the stage is won.</summary>
    [Localized] public string DoneDisc = "";

    public string StoryTitleNum = "";
    public int NeedStars;
    public int NeedProbe;
    public int SceneLevel;
    public int AreaID;
    public int AreaBlockID;
    public int BelongBlock;
    /// <summary>An anchor of the area's chart; 0 for a stage that is not on it.</summary>
    public int RegionMapLocation;

    public SceneType SceneType;
    public SceneSubType SceneSubType;
    public SceneFunctionType SceneFunctionType;
    public string SceneFunctionPara = "";
    public int UnlockMission;
    public string Icon = "";
    public string Image = "";
    public int LimitTime;
    public GetLimitType GetLimitType;
    public string GetLimitPara = "";
    [RefersTo(typeof(StageData))] public int PreScene;
    [LeadsTo(typeof(StageData))] public int NextScene;
    [LeadsTo(typeof(StageData))] public int[] FollowScene = [];

    /// <summary>The stage that comes next in the story.</summary>
    public int ProcessID;

    public int NeedNumTeam;
    public int SenceDeadline;
    public StarRequestType StarRequest1;
    public string StarRequestCount1 = "";
    [Localized] public string StarRequest1Disc = "";
    public StarRequestType StarRequest2;
    public string StarRequestCount2 = "";
    [Localized] public string StarRequest2Disc = "";
    public StarRequestType StarRequest3;
    public string StarRequestCount3 = "";
    [Localized] public string StarRequest3Disc = "";

    /// <summary>The stage's map; 0 for a stage that is a single battle.</summary>
    [RefersTo(typeof(NavData))] public int MapID;

    [LeadsTo(typeof(BattleData))] public int[] BattleID = [];
    public int[] FirstAwardProview = [];
    public int[] AwardProview = [];
    [LeadsTo(typeof(DropData))] public int FirstDrop;
    [LeadsTo(typeof(DropData))] public int Drop;
    public int[,] RobotFighting = { };
    public int AttackEXP;
    public int DefenceEXP;
    public int ProtectEXP;
    public int LeaderEXP;
    public int[] AddBounty = [];
}

/// <summary>A battle of a stage: its script and the class of values that gives its strength and rewards.</summary>
public sealed class BattleData : BaseData
{
    [Localized] public string Desc = "";
    public BattleValueType BattleValueType;

    /// <summary>The class of BattleValueData rows.</summary>
    public int ValueClassify;

    /// <summary>The stage script.</summary>
    public int BattleCompileID;

    [RefersTo(typeof(StoryGirlData))] public int[] ScenarioGirl = [];
}

/// <summary>The enemies' strength and the rewards of a class of battles at one level; level 0 holds fixed values.</summary>
public sealed class BattleValueData : BaseData
{
    public int ValueClassify;
    public int ValueLevel;
    public float[] MonsterPara = [];
    public int RecommendAbility;
    public int UserEXP;
    public int GirlEXP;
    public int GoldReward;
    public int BattleDeadline;
    [LeadsTo(typeof(DropData))] public int Drop;
    [LeadsTo(typeof(DropData))] public int FirstDrop;
    public int[] AwardProview = [];
}

/// <summary>A mission that opens blocks of an area.</summary>
public sealed class UnlockMissionData : BaseData
{
    public int UnlockLevel;
    [RefersTo(typeof(StageData))] public int StageID;
    public string AreaName = "";
    public int AreaBlckID;
    public int AreaID;
    public int[,] LockAreaBlock = { };
    public int[,] LockBelongBlock = { };
    public int BelongBlockID;
    public int[] CountBlock1 = [];
    public int[] CountBlock2 = [];
    public int[] CountBlock3 = [];
    public int[] CountBlock4 = [];
    public int[] CountBlock5 = [];
    public int[] CountBlock6 = [];
    public int[] NoCountBlock = [];
}

/// <summary>The chance that an urgent mission appears.</summary>
public sealed class UrgentMissionData : BaseData
{
    public int UrgentMissionClear;
    public float AppearProbability;
}

/// <summary>One level of the random missions. Ids run from 1 without gaps.</summary>
public sealed class RandomMissionLevelData : BaseData
{
    public int Level;

    /// <summary>Experience to the next level; -1 on the last.</summary>
    public int UpgradeExp;

    [LeadsTo(typeof(StageData))] public int PromotionMissionID;
    public int LevelLimit;
}

/// <summary>A group of linked stages with a boss and a shop of its own.</summary>
public sealed class DungeonData : BaseData
{
    /// <summary>The levels from this one on, counted from 0, are nightmares, which also pay for the first win of each day.</summary>
    public const int FirstNightmare = 3;

    [LeadsTo(typeof(StageData))] public int[] DungeonStageGroup = [];
    [Localized] public string Title = "";
    [Localized] public string DungeonName = "";
    [Localized] public string Disc = "";
    public int DungeonShopID;
    [RefersTo(typeof(StageData))] public int UnlockStageID;
    public int BossID;
    public string SuitsResID = "";
}

/// <summary>Someone who speaks in the story; a pilot has her own id.</summary>
public sealed class DialogRoleInfoData : BaseData
{
    public string dialogRoleName = "";

    /// <summary>The ornament after the character's name.</summary>
    public string latinName = "";

    /// <summary>What the names of the character's layers begin with; empty for a voice without a face.</summary>
    public string roleImgPath = "";
    public string roleSpinePath = "";
    public string headImgPath = "";
    public int sortingOrder;
    public float offse_pos_y;
    public List<Float4> spine_mask = [];
}

/// <summary>When a stage plays a dialog.</summary>
public sealed class DialogueTriggerData : BaseData
{
    [RefersTo(typeof(StageData))] public int StageID;
    public int DialogueID;
    public int TriggerEvent1;
    public int TriggerEvent2;
    public int TriggerEvent3;

    /// <summary>Whether it plays only until the stage is won for the first time.</summary>
    public bool OnlyOnce;

    public DataTools.DialogTrigger Trigger => (DataTools.DialogTrigger)(TriggerEvent1 - 1);
}

/// <summary>The explanation of something on the stage map.</summary>
public sealed class TextOfMapData : BaseData
{
    public int ExplainType;
    public int ExplainSubtype;
    [Localized] public string ForSearch = "";
    [Localized] public string ExplainText1 = "";
    [Localized] public string ExplainText2 = "";
    [Localized] public string ExplainText3 = "";
    [Localized] public string ExplainText4 = "";
    [Localized] public string ExplainText5 = "";
    public string ExplainText6 = "";
    public string ExplainText7 = "";
}

/// <summary>
/// The step of a new player's road that is reported when she starts one of these stages. Its name is the step's.
/// </summary>
public sealed class StageFunnelData : BaseData
{
    public int[] StageID = [];
    public bool Save;

    /// <summary>The step that the player must have reached before.</summary>
    public int After;
}

/// <summary>A step of a new player's road that the result page reports: a battle fought, or a stage won.</summary>
public sealed class ResultFunnelData : BaseData
{
    public int BattleID;
    public int StageID;
}
