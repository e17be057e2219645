namespace Tideward.Data;

/// <summary>A port where pilots are recruited, or an order for equipment, and what one of them costs.</summary>
public sealed class RecruitData : BaseData
{
    public RecruitType RecruitType;
    public RecruitSubType RecruitSubType;

    /// <summary>The port's number on the chart, or the order's place among the buttons.</summary>
    public int RecruitOrder;

    [Localized] public string RecruitName = "";
    [Localized] public string RecruitSecondTile = "";
    [AssetName] public string RecruitImage = "";

    /// <summary>The ticket or the parts, then the gold, then whatever else one piece needs.</summary>
    [Cost] public int[,] RecruitNeed = { };

    /// <summary>Comes with each piece.</summary>
    [Goods] public int[] RecruitGet = [];

    /// <summary>The pilots or pieces in the window.</summary>
    [RefersTo(typeof(GirlData), typeof(WidgetData))] public int[] RecruitPrew = [];

    /// <summary>The rates on show. The content build prints these three from the weights of the library.</summary>
    [Localized] public string ProbabilityPrew = "";

    public string UpGirl = "";
    public string GirlList = "";

    /// <summary><see cref="ProbabilityPrew"/> as a player reads it.</summary>
    public string PrintedRates => ProbabilityPrew.Replace(",", " ").Replace(";", "　");

    /// <summary>It makes pieces of certain suits only, at the chances that it names.</summary>
    public bool IsLimitedBuild => RecruitSubType is RecruitSubType.LimitedPartBuild or RecruitSubType.TimedPartBuild;

    /// <summary>It can bring the best kind of piece, so it counts towards a certain one.</summary>
    public bool HasBar => Array.Exists(
        DatasManager.Gets<RecruitLibraryData>(), entry => entry.Pool == ID && entry.Quality >= WidgetQualityType.SSR);
}

/// <summary>One possible result of a recruit or a build, and how long it takes.</summary>
public sealed class RecruitLibraryData : BaseData
{
    /// <summary>The RecruitData row, or the library of a ten-recruit, that draws it.</summary>
    public int Pool;

    [LeadsTo(typeof(ItemData), typeof(WidgetData))] public int StuffID;
    public int Weight;

    /// <summary>The quality of a piece. It comes at the player's own level.</summary>
    public WidgetQualityType Quality;

    public int Minutes;

    /// <summary>What ends the wait at once.</summary>
    [Cost] public int[] Acceleration = [];

    /// <summary>The pilot is not met before this area is reached.</summary>
    [RefersTo(typeof(AreaData))] public int Area;
}

/// <summary>One place in the waiting room or in the yard, and the diamonds that open it.</summary>
public sealed class RecruitQueueData : BaseData
{
    public QueueType QueueType;
    public int QueueOrder;
    public int DiamondsNeed;
}

/// <summary>One piece of a pilot's own gear at one level, and what it is made of.</summary>
public sealed class RoleDevelopData : BaseData
{
    /// <summary>
    /// The <see cref="RoleDevelopFrontData.RoleDevelopFrontID"/> of its set, or its
    /// <see cref="RoleDevelopFrontData.RoleDevelopKeyID"/>.
    /// </summary>
    public int RoleDevelopParent;

    public int RoleDevelopGrade;

    /// <summary>1 chest, 2 legs, 3 back, 4 weapon. A set has all four at a level, or none.</summary>
    public int RoleDevelopPos;

    /// <summary>The pieces that it may become, each with its quality.</summary>
    [RefersTo(typeof(WidgetData))] public int[,] RoleDevelopShow = { };

    [Cost] public int[,] RoleDevelopCost = { };

    /// <summary>Every piece at every level of a set, which is named as in <see cref="RoleDevelopParent"/>.</summary>
    public static RoleDevelopData[] Of(int set) =>
        Array.FindAll(DatasManager.Gets<RoleDevelopData>(), row => row.RoleDevelopParent == set);
}

/// <summary>A set of own gear, as a pilot's story page offers it.</summary>
public sealed class RoleDevelopFrontData : BaseData
{
    [RefersTo(typeof(GirlData))] public int RoleStageSub;

    /// <summary>Its pieces, as <see cref="RoleDevelopData.RoleDevelopParent"/> calls them.</summary>
    public int RoleDevelopFrontID;

    /// <summary>The same pieces, made with the key sheet: always in the best quality.</summary>
    public int RoleDevelopKeyID;

    [Localized] public string RoleDevelopFrontTitle = "";
    [AssetName] public string RoleDevelopFrontPic = "";
    [RefersTo(typeof(ItemData))] public int[] RoleDevelopFrontShow = [];

    /// <summary>The stage that has to be won first.</summary>
    [RefersTo(typeof(StageData))] public int RoleDevelopNeed;
}

/// <summary>A capsule draw of an event.</summary>
public sealed class GacyaData : BaseData
{
    public BikiniGacyaType BikiniGacyaType;
    public int ActivityID;
    [Localized] public string GacyaName = "";
    [Localized] public string GacyaDesc = "";
    public int Number;
    [Cost] public int[] OnceNeed = [];
    public int GacyaRandom;
    public string ResourceName = "";
    public string ShowGirl = "";
    public string ShowItem = "";
}

/// <summary>One prize of a capsule draw.</summary>
public sealed class GacyaLibraryData : BaseData
{
    public int GacyaLibraryID;
    [LeadsTo(typeof(ItemData), typeof(WidgetData))] public int ItemID;
    public int ItemAmount;
}

/// <summary>One step of a ten-pilot recruit.</summary>
public sealed class TenRecruitData : BaseData
{
    public int TenRecruitID;
    public int TenRecruitTime;
    public int[] TenRecruitNeed = [];
    public int TenRandomLibraryID;
    public AwardType AwardType;
    public string Award = "";
    public int RandomLibraryID;
    public int[] OnceCost = [];
    [Localized] public string Desc = "";
    [Localized] public string ProbabilityPrew = "";

    /// <summary>The rates of the tenth, where she is drawn from a library of her own. Printed like the others.</summary>
    [Localized] public string LastProbabilityPrew = "";

    public string GirlList = "";
}

/// <summary>When a limited recruit is open.</summary>
[LocalizedName]
public sealed class TenRecruitTimeData : BaseData
{
    public RecruitActivityType RecruitActivityType;
    public string IosOpenTime = "";
    public string IosCloseTime = "";
    public string AndOpenTime = "";
    public string AndCloseTime = "";
    public string ResourceName = "";
    public int ListOrder;
    public int LibraryID;
}

/// <summary>A limited development of equipment.</summary>
public sealed class SuitDevelopData : BaseData
{
    public int GroupId;
    [Localized] public string RecruitName = "";
    [Cost] public int[,] RecruitNeed = { };
    public int RecruitMoney;
    public int RecruitCoolDown;
    public int[] AccelerateDiamond = [];
    public int NormalRandom;
    public int RecruitPrew;
    public int SourceWidgetId;
    public int[] RecruitStages = [];
    public int[] RecruitShopOpens = [];
    public string ProbabilityPrew = "";
}

/// <summary>A group of limited developments.</summary>
public sealed class SuitDevelopGroupData : BaseData
{
    public int IsOpen;
    public int RecruitPrew;
    public int TestBattleId;
    public int GirlList;
}

/// <summary>One possible result of a limited development.</summary>
public sealed class SuitDevelopLibraryData : BaseData
{
    public int RandomLibraryID;
    public int StuffID;
    public StuffType StuffType;
    public WidgetQualityGetType WidgetQualityGetType;
    public int[] WidgetQualityType = [];
}
