namespace Tideward.Data;

/// <summary>What kind of picture stands behind the home page.</summary>
public enum BackGroundType
{
    None,
    Background,
    CG,
    StaticBridge,
}

/// <summary>A background of the home page.</summary>
public sealed class BackGroundData : BaseData
{
    [Localized] public string BackGroundName = "";
    public BackGroundType BackGroundType;
    [Localized] public string BackGroundDesc = "";
    [AssetName] public string Image = "";

    /// <summary>How a player comes by it.</summary>
    [Localized] public string GetWay = "";

    public string PublishTime = "";

    /// <summary>The biome of its scenery. The first background has none: it shows where the player last fought.</summary>
    public string BackGroundRes = "";

    /// <summary>Its place in the list.</summary>
    public int Array;
}

/// <summary>Where a banner leads.</summary>
public enum LinkPage
{
    None, SkinSale, AccumulatedRecharge, Recruit, Develop, ActivityPage, MonthSeasonCard, SevenDayLogin, EvelynStory,
    SwimsuitEvent, CollaborationEvent, HalloweenCarnival, CriticalPoint, Christmas, SpringFestival, GiftShop,
    LunarSurfaceRampage, VestaCollaboration,
}

/// <summary>A banner of the home page.</summary>
public sealed class BannerContentData : BaseData
{
    [Localized] public string BannerName = "";

    /// <summary>In UTC+8. Without either of them it always shows.</summary>
    public string OpenTime = "", CloseTime = "";

    /// <summary>Only rows with 0 are shown.</summary>
    public int Device;

    [AssetName] public string PictureName = "";
    public LinkPage LinkPage;

    public bool IsShownAt(DateTime now) =>
        Device == 0 && (OpenTime.Length == 0 || CloseTime.Length == 0
            || (DataTools.ToDateTime(OpenTime) < now && now < DataTools.ToDateTime(CloseTime)));
}
