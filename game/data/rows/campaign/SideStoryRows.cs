namespace Tideward.Data;

/// <summary>A timed event: when and for whom it is open, and how the chapter map announces it.</summary>
public sealed class ActivityListData : BaseData
{
    public const int Current = 1, Past = 2;
    public const int ByLevel = 1, ByStage = 2;

    public ActivityType ActivityType;

    /// <summary><see cref="Current"/> or <see cref="Past"/>; the map lists no other.</summary>
    public int ActivityType2;

    /// <summary>The highest is listed first.</summary>
    public int Sort;

    /// <summary>The large picture and that of its button, joined by a bar. Without them the map does not list it.</summary>
    public string ResourcesName = "";

    /// <summary>Name, Latin name, dates and description, joined by bars.</summary>
    [Localized] public string ActivityDesc2 = "";

    public string ActivityOpenTime = "";
    public string ActivityCloseTime = "";

    /// <summary>Whether <see cref="ActivityOpenLimitPara"/> is a level or a stage; 0 for neither.</summary>
    public int ActivityOpenLimitType;

    public string ActivityOpenLimitPara = "";
}

/// <summary>The personal story of the pilot who has the row's id.</summary>
public sealed class RoleStoryData : BaseData
{
    [Localized] public string RoleStageTypeName = "";
    [Localized] public string RoleStoryTitle = "";
    public string RoleStoryEngTitle = "";
    [Localized] public string RoleStoryDescripte = "";
    [Localized] public string RoleStoryTextTime = "";

    /// <summary>The movie behind her on the chapter map; without one, a room of the harbour shows.</summary>
    public string AssetName = "";

    [RefersTo(typeof(CriTableData))] public int ChoiceGirlBgm;
}

/// <summary>What the chapter map tells of a mission that prepares the base. Its id is the stage's.</summary>
public sealed class MCVPreTaskStageData : BaseData
{
    public int ActivityID;

    /// <summary>A heading and its text.</summary>
    [Localized] public string[] MissionStar = [];

    /// <summary>Rows of an item and a count.</summary>
    public int[,] ItemReward = { };

    public int[,] FirstFall = { };
}
