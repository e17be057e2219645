namespace Tideward.Data;

/// <summary>An area of the campaign, which the chapter page shows as one chapter.</summary>
[LocalizedName]
public sealed class AreaData : BaseData
{
    [Localized] public string Desc = "";

    /// <summary>What is true once the story is over, where that differs.</summary>
    [Localized] public string LaterDesc = "";

    /// <summary>Its number in words, and the Latin capitals that follow its name in titles.</summary>
    [Localized] public string Chapter = "";
    public string Ornament = "";

    /// <summary>The template of its map.</summary>
    public string RegionMap = "";

    [RefersTo(typeof(AreaBlockData))] public int[] BlockID = [];
    public int ExpeditionQueue;

    /// <summary>The scene behind the home page while this is the newest area.</summary>
    public string ChapterScene = "";
}

/// <summary>A part of an area's map, opened by an unlock mission.</summary>
[LocalizedName]
public sealed class AreaBlockData : BaseData
{
    [Localized] public string Desc = "";

    /// <summary>The missions to win here for the block to count as explored.</summary>
    public int MissionNum;

    /// <summary>Its node in the area's map.</summary>
    public string Asset = "";

    public int[] RegionMapLocation = [];
}

/// <summary>
/// A stage that may be offered as a bounty, an urgent or a daily mission. Its kind and its place are the stage's.
/// </summary>
public sealed class RandomMissionData : BaseData
{
    [LeadsTo(typeof(StageData))] public int StageID;
    /// <summary>0 for one that comes only in place of another, when a ticket draws anew.</summary>
    public int RandomWeight = 1;

    /// <summary>Minutes for which it stays on offer; 0 for no end.</summary>
    public int LimitTime;

    public int NeedAttack;
    public int NeedDefence;
    public int NeedProtect;
    public int NeedLeadership;
}

/// <summary>The stages of one day of the week, one for each difficulty.</summary>
public sealed class DailyStageData : BaseData
{
    /// <summary>The weekday that the row belongs to; 0 is Sunday.</summary>
    public int OpenTime;

    /// <summary>The weekdays on which it can be played.</summary>
    public int[] IntoTime = [];

    [LeadsTo(typeof(StageData))] public int[] StageID = [];
    public int[] StageIcon = [];
    public int DailyChallenge;

    /// <summary>The most attempts in a day, bought ones included.</summary>
    public int DailyChallengeMax;

    [Localized] public string StageName = "";
    [Localized] public string StageDesc = "";
}

/// <summary>What a bonus raises.</summary>
public enum UpTypes
{
    PlayerExp,
    GirlExp,
    Coin,
    DropRate,
    DailyMaxExp,
    DailyMaxCoin,
    None = 99,
}

/// <summary>A time in which battles pay more.</summary>
public sealed class MapActivitiesData : BaseData
{
    [Localized] public string ActivityName = "";
    [Localized] public string ActivityDesc = "";

    /// <summary>Rows of an <see cref="UpTypes"/> number and a fraction: 0.1 is ten percent more.</summary>
    public float[,] ActivityOpenContent = { };

    /// <summary>A date, or a time of day such as 20:00 for a bonus of every day. Empty for no bound.</summary>
    public string ActivityOpenTime = "";
    public string ActivityCloseTime = "";

    public string ActivityIcon = "";
    public string MercenaryCorpsIcon = "";
    public string PilotIcon = "";
    public string GoldCoinIcon = "";
    public string IntegratedMachineIcon = "";
    public string CorpsExpLimitIcon = "";
    public string GoldCoinLimitIcon = "";
}
