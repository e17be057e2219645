namespace Tideward.Data;

/// <summary>A mission of the critical point and lunar events.</summary>
public sealed class ActivityCriticalPointData : BaseData
{
    [RefersTo(typeof(ActivityListData))] public int ActivityID;
    public CriticalPointMissionType CriticalPointMissionType;

    /// <summary>Its place on its line, from 1.</summary>
    public int StagePos;

    [TextId] public string MissionName = "";
    [TextId] public string MissionTitle = "";
    [TextId] public string MissionDesc = "";
    public string MissionIcon = "";
    [Localized] public string Degree = "";
    [LeadsTo(typeof(StageData))] public int StageID;
    [RefersTo(typeof(ActivityCriticalPointData))] public int PreMission, NextMission;
    public string StageIcon = "";
    [Goods] public int[,] FirstFall = { };

    /// <summary>The tokens among what drops with every win.</summary>
    [Goods] public int[,] ItemReward = { };

    /// <summary>
    /// Rows of a pilot and the percentage by which she finds more tokens. The first mission has those of the season.
    /// </summary>
    public int[,] GirlBuff = { };

    public string ItemBuff = "";
    public string GirlBuffPic = "";
}

public enum CriticalPointMissionType
{
    None,
    Story,
    Quest,
}

/// <summary>An achievement of the critical point and lunar events.</summary>
public sealed class CriticalPointAchieveData : BaseData
{
    [RefersTo(typeof(ActivityListData))] public int ActivityID;
    public CriticalPointAchieveType CriticalPointAchieveType;
    public string CriticalPointAchieveIcon = "";
    public string CriticalPointAchieveBg = "";
    public int AchieveGroup;
    public int AchieveArray;
    [RefersTo(typeof(CriticalPointAchieveData))] public int PreAchievementID, NextAchievementID;

    /// <summary>The mission or the board that it is about; empty for any.</summary>
    public string CriticalPointAchievePara = "";

    /// <summary>How often, or in how many seconds.</summary>
    public int CriticalPointCompleteCount;
    [TextId] public string CriticalPointAchieveName = "";
    [TextId] public string CriticalPointAchieveDesc = "";
    [Goods] public int[,] ItemReward = { };

    public bool IsAboutTime => CriticalPointAchieveType
        is CriticalPointAchieveType.ClearWithinFiveMinutes or CriticalPointAchieveType.ClearWithinThreeMinutes;
}

public enum CriticalPointAchieveType
{
    None,
    ClearStage,
    ThreeStarStage,
    ClearWithinFiveMinutes,
    DrawCount,
    ClearWithinThreeMinutes,

    /// <summary>Every prize of a board has been drawn.</summary>
    EmptyBoard,
}

/// <summary>What may lie on a prize board.</summary>
public sealed class CriticalPointJackpotData : BaseData
{
    [RefersTo(typeof(ActivityListData))] public int ActivityID;
    public JackpotID JackpotID;
    [LeadsTo(typeof(ItemData))] public int StuffID;
    public CriticalPointJackpotType CriticalPointJackpotType;
    public int Weight;
}

public enum CriticalPointJackpotType
{
    Rare,
    HighValue,
    MidValue,
    LowValue,
}
