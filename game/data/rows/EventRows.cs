namespace Tideward.Data;

/// <summary>A mission of the rebuild event: pieces handed in for a reward.</summary>
public sealed class WidgetChangeData : BaseData
{
    public int MissionID;
    public int ActivityID;
    public int[] Widget = [];
    public int[] Award = [];
    public int[] FrontID = [];
    [Localized] public string WidgetName = "";
    public int[] Preview = [];
    [Localized] public string Desc = "";
}

/// <summary>A chapter of the summer event.</summary>
public sealed class BikiniChapterData : BaseData
{
    public ActivityType BikiniScene;
    public string Icon = "";
    public int[,] GirlBuff = { };
    public int FirstStage;
    public int[] ItemBuff = [];
    public int ShopID;
    public string ShowGirl = "";
}

/// <summary>A stage of the summer event.</summary>
public sealed class BikiniStageData : BaseData
{
    public int BikiniStageID;
    public int BikiniStageType;
    public int BikiniStageLevel;
    public int Chapter;
    public int[] BikiniBossTicket = [];
    public int PreStage;
    public string Icon = "";
    public string StageIcon = "";
    [Localized] public string BikiniName = "";
    public int[] FirstAwardProview = [];
    public int[] AwardProview = [];
}

/// <summary>The enemy levels of the summer event's three difficulties at one player level.</summary>
public sealed class BikiniStageLevelData : BaseData
{
    public int Level;
    public int Easy;
    public int Normal;
    public int Hard;
}

/// <summary>A task of the summer event.</summary>
public sealed class BikiniTaskData : BaseData
{
    public int BikiniTaskReset;
    [Localized] public string BikiniTaskDesc = "";
    public ActivityType BikiniTaskID;
    public BikiniTaskType BikiniTaskType;
    public int PreTask;
    public int BikiniTaskPara;
    public int BikiniTaskPara2;
    public int[] BikiniTaskReward = [];
    public int PageType;
}

/// <summary>A task that earns the summer background.</summary>
public sealed class BikiniBackgroundData : BaseData
{
    public int BikiniTaskID;
    public int BikiniTaskNum;
    [Localized] public string BikiniTaskDesc = "";
    public BikiniBackgroundType BikiniBackgroundType;
    public int BikiniTaskPara;
    public int[] BikiniTaskTarget = [];
}

/// <summary>One day of the summer sign-in.</summary>
public sealed class BikiniSevenDayData : BaseData
{
    public int Day;
    public int StuffID;
    public int StuffAmount;
}

/// <summary>A skin in one round of the summer sale.</summary>
public sealed class BikiniBigSaleData : BaseData
{
    public int Turn;
    public int Activity;
    public int GirlSkin;
    public int[] ReturnItem = [];
}

/// <summary>A pack in one round of the summer sale.</summary>
public sealed class BikiniSalePackData : BaseData
{
    public int Turn;
    public int ShopID;
    public int[,] ItemShow = { };
}

/// <summary>An opponent in beach volleyball.</summary>
public sealed class BeachVolleyballData : BaseData
{
    public int Number;
    public int ActivityID;
    public int Time;
    public int[] Award = [];
    public float Speed;
    public int EnemyID;
    [Localized] public string EnemyName = "";
    [Localized] public string Talk = "";
}
