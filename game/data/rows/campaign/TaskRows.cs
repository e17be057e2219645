namespace Tideward.Data;

/// <summary>A task of the day.</summary>
public sealed class DailyMissionData : BaseData
{
    /// <summary>The tasks of one area are drawn together.</summary>
    public int AreaID = 1;

    public DailyMissionType DailyMissionType;

    /// <summary>The hour from which a <see cref="DailyMissionType.TimeReached"/> is done.</summary>
    public int DailyMissionPara;

    public int DailyMissionValue = 1;

    /// <summary>The pilot who asks for it, what she says, and the room where she says it.</summary>
    [RefersTo(typeof(GirlData))] public int DailyMissionRole;

    [Localized] public string Line = "";
    [AssetName] public string Room = "";

    /// <summary>A row without weight comes every day.</summary>
    public int Weight;

    [Localized] public string DailyMissionName = "";

    /// <summary>"{0}" stands for the target.</summary>
    [Localized] public string DailyMissionDesc = "";

    /// <summary>Of the pairs, the first is shown as the reward.</summary>
    [Goods] public int[] DailyMissionReward = [];

    public DailyMissionLimit DailyMissionOpen;
    public int DailyMissionOpenNum;
    public DailyMissionLimit DailyMissionClose;
    public int DailyMissionCloseNum;
}

/// <summary>A task of the newcomer's handbook. The first of a chapter also carries what the chapter itself has.</summary>
[LocalizedName]
public sealed class RookieTaskData : BaseData
{
    /// <summary>The chapter, and the place in it.</summary>
    public int RookieTaskID;
    public int RookieTaskNum;

    /// <summary>"{0}" stands for the level that is asked for, or else for the target.</summary>
    [Localized] public string RookieTaskDesc = "";

    public RookieTaskType RookieTaskType;
    public int RookieTaskPara = 1;
    public int RookieTaskPara2;
    [Goods] public int[] RookieTaskShow = [];

    /// <summary>The chapter's name, its prize, and where its two pilots stand.</summary>
    [Localized] public string Chapter = "";
    [Goods] public int[] RookieTaskTarget = [];
    public string RookieTaskBackground = "";
    [RefersTo(typeof(GirlSkinData))] public int RookieTaskSpine, RookieTaskSpine2;

    /// <summary>What they say when it opens, while it runs, and when it is done.</summary>
    [RefersTo(typeof(NormalChatData))] public int[] RookieTaskChat1 = [], RookieTaskChat2 = [], RookieTaskChat3 = [];
}

/// <summary>A step of an achievement. Those of one group follow each other.</summary>
[LocalizedName]
public sealed class AchievementData : BaseData
{
    public AchievementType AchievementType;
    public AchievementSubType AchievementSubType;
    public int AchieveGroup;
    public int AchieveArray;
    [AssetName] public string Icon = "";

    /// <summary>"{0}" stands for the target.</summary>
    [Localized] public string Desc = "";

    /// <summary>What is counted, and of which kind if there are several.</summary>
    public Achievement Counts;
    public int CountsWhat;
    public int CompleteCount;

    /// <summary>The points first, then the reward.</summary>
    [Goods] public int[,] Award = { };
}

/// <summary>The reward of one sign-in. The rows of a month follow each other; one without a month serves them all.</summary>
public sealed class MonthlyCheckInData : BaseData
{
    public int Month;
    [Goods] public int[] Reward = [];

    /// <summary>0 for a plain square, else how much better than that: 1 to 3.</summary>
    public int BorderStyle;

    /// <summary>The handwritten note on it, and its writer.</summary>
    [RefersTo(typeof(GirlData))] public int Writer;
    [Localized] public string Note = "";
}

/// <summary>A gift of the first seven days.</summary>
[LocalizedName]
public sealed class SevenDayData : BaseData
{
    public int Day;
    [Goods] public int[] Reward = [];

    /// <summary>Who has left it, and what is written on it.</summary>
    [RefersTo(typeof(GirlData))] public int Giver;
    [Localized] public string Note = "";
}

/// <summary>What a series of logins is for.</summary>
public enum SeriesLoginType
{
    None,

    /// <summary>Somebody who has been away for a long time.</summary>
    Return,

    /// <summary>A festival, between its dates.</summary>
    SevenDays,
}

/// <summary>A gift a day, for as many days as the player comes.</summary>
public sealed class ActivitySeriesLoginData : BaseData
{
    public SeriesLoginType ActivityType;

    /// <summary>In UTC+8. Empty for a return, and where a season says it.</summary>
    public string ActivityOpenTime = "", ActivityCloseTime = "";

    /// <summary>The event with which it begins and ends; 0 for none.</summary>
    [RefersTo(typeof(ActivityListData))] public int Season;

    /// <summary>How long the player must have been away, and for how many days it stays open then.</summary>
    public int DaysAway, DaysOpen;
}

/// <summary>One day of a series of logins.</summary>
[LocalizedName]
public sealed class ActivitySeriesLoginAwardData : BaseData
{
    [RefersTo(typeof(ActivitySeriesLoginData))] public int ActivityID;
    public int Day;
    [Goods] public int[,] Award = { };

    /// <summary>Who has left it, and what is written on it.</summary>
    [RefersTo(typeof(GirlData))] public int Giver;
    [Localized] public string Note = "";
}
