namespace Tideward.Data;

/// <summary>One level of the player. Ids run from 1 without gaps.</summary>
public sealed class UserLevelData : BaseData
{
    public int UserLevel;

    /// <summary>Experience to the next level; -1 on the last.</summary>
    public int UserExp;
}

/// <summary>A title that the player may wear.</summary>
public sealed class BountyLevelData : BaseData
{
    /// <summary>The bounty that earns it.</summary>
    public int Bouty;

    [Localized] public string BoutyTitle = "";
    public string TitleImage = "";
    public TitleType TitleType;
    public string TitleBG = "";
}

/// <summary>When a feature opens.</summary>
public sealed class OpenFunctionData : BaseData
{
    public const int Closed = 0, ByLevel = 1, ByStage = 2;

    /// <summary>The key by which buttons ask for the feature.</summary>
    public string Remarks = "";

    /// <summary><see cref="Closed"/>, <see cref="ByLevel"/>, <see cref="ByStage"/>, or anything else for always open.</summary>
    public int OpenCondition;

    /// <summary>The level or the stage.</summary>
    public int Value;

    public bool IsOpen(int level, Func<int, bool> hasWon) => OpenCondition switch
    {
        Closed => false,
        ByLevel => level >= Value,
        ByStage => hasWon(Value),
        _ => true,
    };
}

/// <summary>An item: a currency, a material or something to use.</summary>
[LocalizedName]
public sealed class ItemData : BaseData
{
    [Localized] public string Description = "";
    [AssetName] public string Icon = "";
    public string Background = "";
    public ItemClassify ItemClassify;
    public ItemType ItemType;
    public bool IsCountBag;
    public ItemQualityType ItemQualityType;
    public bool IfCanUse;
    public bool IfCanAutoUse;
    public int[] UsePrice = [];
    public UsedGetType UsedGetType;
    public int[] UsedGetPara = [];
    public bool IfCanSall;

    /// <summary>Nobody is given it any more. Whoever still has some can sell them.</summary>
    public bool IsRetired;
    public int Price;

    /// <summary>The most that the player can hold.</summary>
    public int OverlyingLimit;

    public bool IfCanCompose;
    [LeadsTo(typeof(ItemData))] public int ComposeGet;
    public int ComposeNeedAmount;
    public int SortingPrior;

    /// <summary>The good that sells it and how many come with one purchase, for a player who is short of it.</summary>
    [RefersTo(typeof(ShopData), Every = 2)] public int[] ShopID = [];

    public KindnessGift Gift;
}

/// <summary>The tip of a currency in the top bar; its id is the bar item's number.</summary>
[LocalizedName]
public sealed class TopItemDiscData : BaseData
{
    [Localized] public string Description = "";
    public string Icon = "";
}

/// <summary>A task with its goal and its reward.</summary>
public sealed class TaskData : BaseData
{
    public int RelateFuntion;
    public ActivityType ActivityType;
    public int TaskFunction;
    public int OpenDelayDay;
    public int TaskGroup;
    public int TaskOrder;
    public int ViewPriority;
    [Localized] public string TaskName = "";
    [Localized] public string TaskDesc = "";
    public TaskType TaskType;

    /// <summary>The only kind of stage that counts; left out, all do.</summary>
    public SceneType SceneType;

    public SceneSubType SceneSubType;
    public GirlQualityType GirlQualityType;
    public EquipType EquipType;
    public string ExtraParam = "";
    public int CompleteValue;
    public int LevelCond;
    public int[] PreTaskGroup = [];
    public int[] PosTaskGroup = [];
    [Goods] public int[,] TaskReward = { };
    public int Diamond;
    public string FinishTime = "";
}

/// <summary>What a returning player gets on one day.</summary>
public sealed class ComeBackAwardData : BaseData
{
    public int Day;
    [Goods] public int[,] Award = { };
    public string Show = "";
}

/// <summary>The sections of the career list.</summary>
public enum PlayerInfoType
{
    None,
    ExplorationCareer,
    BountyCareer,
    SocialCareer,
}

/// <summary>The groups within a section of the career list.</summary>
public enum PlayerInfoSubType
{
    None,
    Missions,
    Collection,
    Training,
    Arena,
    Friends,
    Guild,
}

/// <summary>One line of the career list in the profile.</summary>
public sealed class PlayerInfoData : BaseData
{
    public PlayerInfoType PlayerInfoType;
    public PlayerInfoSubType PlayerInfoSubType;
    [Localized] public string DisplayName = "";
    public DisplayType DisplayType;

    /// <summary>Only rows with 1 are listed.</summary>
    public int IsShow;
}
