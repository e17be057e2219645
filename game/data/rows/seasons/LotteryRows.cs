namespace Tideward.Data;

/// <summary>A mission of a season that has a lottery. The season's record keeps its wins and stars, under this row's id.</summary>
public sealed class ActivityRevozudData : BaseData
{
    [RefersTo(typeof(ActivityListData))] public int ActivityID;
    public RevozudMissionType RevozudMissionType;
    [Localized] public string MissionName = "";

    /// <summary>Its name once every pool is empty, when it can be fought again and again.</summary>
    [Localized] public string EmptyMissionName = "";

    [Localized] public string MissionTitle = "";
    [Localized] public string MissionDesc = "";

    /// <summary>What it looks like on the page.</summary>
    public string MissionIcon = "";

    /// <summary>How hard it is, from 0.</summary>
    public int Degree;

    [LeadsTo(typeof(StageData))] public int StageID;

    /// <summary>The stage that is fought once every pool is empty.</summary>
    [LeadsTo(typeof(StageData))] public int EmptyStageID;

    /// <summary>The mission that opens it; 0 for one that is open from the first day.</summary>
    [RefersTo(typeof(ActivityRevozudData))] public int PreMission;

    /// <summary>Given with its first win, apart from what its stage drops.</summary>
    [Goods] public int[,] ItemReward = { };
}

/// <summary>A pool of a season's lottery: a stock of prizes that draws use up, until the next one takes its place.</summary>
public sealed class ActivityPoolInfoData : BaseData
{
    [RefersTo(typeof(ActivityListData))] public int ActivityID;

    /// <summary>Its number within the season.</summary>
    public int JackpotID;

    /// <summary>The item that pays for a draw, and how many of them.</summary>
    [Cost] public int[] DrawNeed = [];

    /// <summary>The great prize: an item or a piece, by <see cref="StuffType"/>.</summary>
    public int RewadPre;

    public StuffType StuffType;

    /// <summary>Of a great prize that is a piece: a member of <see cref="WidgetQualityType"/>.</summary>
    public string QualityType = "";

    /// <summary>The <see cref="JackpotID"/> of the pool that follows; 0 after the last.</summary>
    public int NextPoolID;

    [Localized] public string Desc = "";
}

/// <summary>One kind of prize in a pool.</summary>
public sealed class RevozudJackpotData : BaseData
{
    [RefersTo(typeof(ActivityListData))] public int ActivityID;
    public int JackpotID;
    [LeadsTo(typeof(ItemData), typeof(WidgetData))] public int StuffID;
    public StuffType StuffType;

    /// <summary>How many are in the pool.</summary>
    public int StuffAmount = 1;

    /// <summary>How much likelier each of them is than one of weight 1.</summary>
    public int Weight = 1;

    /// <summary>Of a piece: a member of <see cref="WidgetQualityType"/>. With RandomQuality, the best that it can have.</summary>
    public string WidgetQualityType = "";
    public WidgetQualityGetType WidgetQualityGetType;
}

/// <summary>A gift for reaching a number of points. Its id travels as a byte.</summary>
public sealed class RevozudPointsData : BaseData
{
    [RefersTo(typeof(ActivityListData))] public int ActivityID;
    public int ActivityPoints;
    [LeadsTo(typeof(ItemData), typeof(WidgetData))] public int StuffID;
    public StuffType StuffType;
    public int StuffAmount = 1;

    /// <summary>Of a piece: a member of <see cref="WidgetQualityType"/>. With RandomQuality, the best that it can have.</summary>
    public string WidgetQualityType = "";
    public WidgetQualityGetType WidgetQualityGetType;
}

/// <summary>A task that a season sets every day.</summary>
public sealed class RevozudDailyData : BaseData
{
    [RefersTo(typeof(ActivityListData))] public int ActivityID;
    public RevozudDailyMissionType RevozudDailyMissionType;

    /// <summary>How often it is to be done. Before it, with a comma, the item or the stage that it is about.</summary>
    public string DailyMissionPara = "1";

    [Localized] public string DailyMissionName = "";
    [Localized] public string DailyMissionDesc = "";
    [Goods] public int[] ItemReward = [];

    public int Target => int.Parse(DailyMissionPara.Split(',')[^1]);

    public bool IsAbout(int thing) => DailyMissionPara.StartsWith($"{thing},", StringComparison.Ordinal);
}

/// <summary>An achievement of a season.</summary>
public sealed class RevozudAchieveData : BaseData
{
    [RefersTo(typeof(ActivityListData))] public int ActivityID;
    public RevozudAchieveType RevozudAchieveType;

    /// <summary>The mission that it is about; empty for any.</summary>
    public string RevozudAchievePara = "";

    public int RevozudCompleteCount = 1;
    public string RevozudAchieveIcon = "";
    [Localized] public string RevozudAchieveName = "";
    [Localized] public string RevozudAchieveDesc = "";
    [Goods] public int[,] ItemReward = { };
}

/// <summary>Something that a season gives for its points.</summary>
public sealed class PointConversionData : BaseData
{
    [RefersTo(typeof(ActivityListData))] public int ActivityID;
    [Localized] public string ExchangeName = "";

    /// <summary>The good, and how many of it an exchange gives.</summary>
    [Goods] public int[] ContentID = [];

    /// <summary>How often it can be exchanged for points.</summary>
    public int Frequency;

    /// <summary>The points of one exchange.</summary>
    public int Consume;

    /// <summary>The item, and how many of it each exchange costs after that.</summary>
    [Cost] public int[] PurchaseConsumption = [];
}
