namespace Tideward.Data;

/// <summary>A capsule draw of an event.</summary>
public sealed class GacyaData : BaseData
{
    public BikiniGacyaType BikiniGacyaType;
    public int ActivityID;
    [Localized] public string GacyaName = "";
    public int Number;
    public int[] OnceNeed = [];
    public int GacyaRandom;
    public string ResourceName = "";
    public string ShowGirl = "";
    public string ShowItem = "";
}

/// <summary>One prize of a capsule draw.</summary>
public sealed class GacyaLibraryData : BaseData
{
    public int GacyaLibraryID;
    public int ItemID;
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
    public string GirlList = "";
    public string UpGirl = "";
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
    [Goods] public int[,] RecruitNeed = { };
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
