namespace Tideward.Data;

/// <summary>
/// A mission of an event that keeps points, missions and pools: the lights or the training. The event's record keeps its wins
/// under this row's id.
/// </summary>
public sealed class ActivityRevozudData : BaseData
{
    [RefersTo(typeof(ActivityListData))] public int ActivityID;
    public RevozudMissionType RevozudMissionType;
    [Localized] public string MissionName = "";

    /// <summary>Its name once there is nothing left to draw.</summary>
    [Localized] public string EmptyMissionName = "";

    [Localized] public string MissionTitle = "";
    [Localized] public string MissionDesc = "";
    public string MissionIcon = "";
    [Localized] public string Degree = "";
    [RefersTo(typeof(StageData))] public int StageID;

    /// <summary>The stage that is fought instead once there is nothing left to draw.</summary>
    [RefersTo(typeof(StageData))] public int EmptyStageID;

    [RefersTo(typeof(ActivityRevozudData))] public int NeedMission, PreMission, NextMission;
    public int MissionLevel;
    [Goods] public int[,] ItemReward = { };
    public int SpecialAwards;
}

public enum RevozudMissionType
{
    None,
    Main,
    Repeat,
}

/// <summary>A daily mission of an event.</summary>
public sealed class RevozudDailyData : BaseData
{
    [RefersTo(typeof(ActivityListData))] public int ActivityID;

    public int RevozudDailyMissionType;

    /// <summary>The target; where the type needs more, parts joined by commas, of which the second is the target.</summary>
    public string DailyMissionPara = "";

    [Localized] public string DailyMissionName = "";
    [Localized] public string DailyMissionDesc = "";
    [Goods] public int[] ItemReward = [];
}

/// <summary>An achievement of an event.</summary>
public sealed class RevozudAchieveData : BaseData
{
    [RefersTo(typeof(ActivityListData))] public int ActivityID;
    public RevozudAchieveType RevozudAchieveType;
    public string RevozudAchieveIcon = "";
    public int AchieveGroup;
    public int AchieveArray;
    [RefersTo(typeof(RevozudAchieveData))] public int PreAchievementID, NextAchievementID;

    /// <summary>What it is about, such as a mission.</summary>
    public string RevozudAchievePara = "";

    public int RevozudCompleteCount;
    [Localized] public string RevozudAchieveName = "";
    [Localized] public string RevozudAchieveDesc = "";
    [Goods] public int[,] ItemReward = { };
}

public enum RevozudAchieveType
{
    None,
    ClearStage,
    ClearStageThreeStars,
    ClearStageInFiveMinutes,
    LuckDrawCount,
}

/// <summary>What a number of points brings. Claims travel as bytes: ids go from 1 to 255.</summary>
public sealed class RevozudPointsData : BaseData
{
    [RefersTo(typeof(ActivityListData))] public int ActivityID;
    public int ActivityPoints;
    [RefersTo(typeof(ItemData), typeof(WidgetData))] public int StuffID;
    public StuffType StuffType;
    public int StuffAmount;
    public int[] WidgetLevelChoose = [];
    public WidgetQualityGetType WidgetQualityGetType;

    /// <summary>The <see cref="Data.WidgetQualityType"/> of a piece, by name.</summary>
    public string WidgetQualityType = "";
}

/// <summary>A pool of an event. It holds a fixed number of each prize.</summary>
public sealed class ActivityPoolInfoData : BaseData
{
    /// <summary>The pool's number within its event.</summary>
    public int JackpotID;

    /// <summary>What one draw costs: the ticket and how many.</summary>
    [Goods] public int[] DrawNeed = [];

    /// <summary>The prize that it advertises.</summary>
    [RefersTo(typeof(ItemData), typeof(WidgetData))] public int RewadPre;

    /// <summary>The pool that follows it; 0 after the last.</summary>
    public int NextPoolID;

    /// <summary>The quality of an advertised piece, by name.</summary>
    public string QualityType = "";

    public StuffType StuffType;
    [RefersTo(typeof(ActivityListData))] public int ActivityID;
}

/// <summary>One kind of prize in a pool. The pool's record counts its draws under this row's id.</summary>
public sealed class RevozudJackpotData : BaseData
{
    [RefersTo(typeof(ActivityListData))] public int ActivityID;
    public int JackpotID;
    [RefersTo(typeof(ItemData), typeof(WidgetData))] public int StuffID;
    public int Weight;
    public StuffType StuffType;

    /// <summary>How many of it the pool holds.</summary>
    public int StuffAmount;

    public int[,] WidgetLevelChoose = { };
    public WidgetQualityGetType WidgetQualityGetType;
    public string WidgetQualityType = "";
}

/// <summary>What an event's points buy.</summary>
public sealed class PointConversionData : BaseData
{
    [Localized] public string ExchangeName = "";

    /// <summary>The good and how many come at once.</summary>
    [Goods] public int[] ContentID = [];

    /// <summary>How often it can be had for points alone, and for how many.</summary>
    public int Frequency, Consume;

    public int DailyRefresh;
    public int NumberOfPurchases;
    public int PurchaseCap;

    /// <summary>What each further exchange costs.</summary>
    [Goods] public int[] PurchaseConsumption = [];

    public int ItemOrder;
}
