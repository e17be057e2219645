namespace Tideward.Data;

/// <summary>A mission of the rebuild event: pieces handed in for a reward.</summary>
public sealed class WidgetChangeData : BaseData
{
    public int MissionID;
    public int ActivityID;
    [RefersTo(typeof(WidgetData))] public int[] Widget = [];
    [Goods] public int[] Award = [];
    public int[] FrontID = [];
    [Localized] public string WidgetName = "";
    [RefersTo(typeof(WidgetData))] public int[] Preview = [];
    [Localized] public string Desc = "";
}

/// <summary>A stop of the summer line, with its stages and its shop.</summary>
[LocalizedName]
public sealed class BikiniChapterData : BaseData
{
    public ActivityType BikiniScene;
    public string Icon = "";

    /// <summary>Pilots, and the percent that each adds to <see cref="ItemBuff"/>.</summary>
    public int[,] GirlBuff = { };

    public int FirstStage;

    /// <summary>The goods, with their count, that grow by the percent of the pilots who fight.</summary>
    [Goods] public int[] ItemBuff = [];

    [RefersTo(typeof(ShopListData))] public int ShopID;

    /// <summary>Outfits and the templates that show them: "outfit,template;outfit,template".</summary>
    public string ShowGirl = "";
}

/// <summary>A stage of the summer event.</summary>
public sealed class BikiniStageData : BaseData
{
    [LeadsTo(typeof(StageData))] public int BikiniStageID;
    public int BikiniStageType;
    public int BikiniStageLevel;
    public int Chapter;
    [Cost] public int[] BikiniBossTicket = [];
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
    [Goods] public int[] BikiniTaskReward = [];
    public int PageType;
}

/// <summary>
/// A task of one of the reporter's days. One row of each day has the day's prize, its name and the reporter's words.
/// </summary>
[LocalizedName]
public sealed class BikiniBackgroundData : BaseData
{
    public int BikiniTaskID;
    public int BikiniTaskNum;
    [Localized] public string BikiniTaskDesc = "";
    public BikiniBackgroundType BikiniBackgroundType;
    public int BikiniTaskPara;
    [Goods] public int[] BikiniTaskTarget = [];

    /// <summary>What the reporter says on that day, and when it is done.</summary>
    [Localized] public string Talk = "", Report = "";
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
    [RefersTo(typeof(ItemData))] public int GirlSkin;
    [Goods] public int[] ReturnItem = [];
}

/// <summary>A pack in one round of the summer sale.</summary>
public sealed class BikiniSalePackData : BaseData
{
    public int Turn;
    [RefersTo(typeof(ShopData))] public int ShopID;
    [Goods] public int[,] ItemShow = { };
}

/// <summary>An opponent in beach volleyball.</summary>
public sealed class BeachVolleyballData : BaseData
{
    public int Number;
    public int ActivityID;
    public int Time;
    [Goods] public int[] Award = [];
    public float Speed;
    [RefersTo(typeof(GirlData))] public int EnemyID;
    [Localized] public string EnemyName = "";

    /// <summary>The opponent's line before the match, and after it when she has lost or won.</summary>
    [Localized] public string Talk = "", Lost = "", Won = "";
}
