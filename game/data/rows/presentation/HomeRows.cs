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

    /// <summary>How a player gets it.</summary>
    [Localized] public string GetWay = "";

    public string PublishTime = "";

    /// <summary>
    /// The biome of a scenery, or the template of a picture or a room. The first background has none: it shows where the
    /// harbour stands.
    /// </summary>
    public string BackGroundRes = "";

    /// <summary>Its place in the list.</summary>
    public int Array;

    /// <summary>The pilot whom a picture is about, and the skin whose head stands for her.</summary>
    [RefersTo(typeof(GirlData))] public int GirlID;
    [RefersTo(typeof(GirlSkinData))] public int CgGirlSkinID;
}

/// <summary>A notice that the local server hangs on the board.</summary>
public sealed class NoticeInGameData : BaseData
{
    public string NoticeName = "";

    /// <summary>In UTC+8. While any notice has one, the board opens by itself after a login, and as that day comes.</summary>
    public string PublishDate = "";

    /// <summary>The event for whose weeks it hangs there. It is dated with the first day, and news for three.</summary>
    [RefersTo(typeof(ActivityListData))] public int Season;

    public string NoticeContent = "";

    /// <summary>What hangs there in its place once the story is over.</summary>
    public string LaterContent = "";

    /// <summary>The picture above it.</summary>
    [AssetName] public string Banner = "";

    /// <summary>Its place in the list.</summary>
    public int Array;
}

/// <summary>An event that rewards the days on which the player logs in.</summary>
public sealed class ActivityAccumulateLoginData : BaseData
{
    /// <summary>In UTC+8.</summary>
    public string ActivityOpenTime = "", ActivityCloseTime = "";

    public AccumulateLoginTypes ActivityType;
    [Localized] public string ActivityNameCH = "";
    public string ActivityNameENG = "";
}

public enum AccumulateLoginTypes
{
    None,
    AnniversaryWelfare,
}

/// <summary>What one day of such an event brings.</summary>
public sealed class ActivityAccumulateLoginAwardData : BaseData
{
    [RefersTo(typeof(ActivityAccumulateLoginData))] public int ActivityID;
    public int Day;
    [LeadsTo(typeof(ItemData))] public int Award;
    public string Show = "";
}

/// <summary>Where a banner leads.</summary>
public enum LinkPage
{
    None, SkinSale, AccumulatedRecharge, Recruit, Develop, ActivityPage, MonthSeasonCard, SevenDayLogin, EvelynStory,
    SwimsuitEvent, CollaborationEvent, HalloweenCarnival, CriticalPoint, Christmas, SpringFestival, GiftShop,
    LunarSurfaceRampage, VestaCollaboration, Anniversary,
    Chart = 101,
}

/// <summary>A banner of the home page.</summary>
public sealed class BannerContentData : BaseData
{
    [Localized] public string BannerName = "";

    /// <summary>The name in Latin capitals.</summary>
    public string Ornament = "";

    /// <summary>In UTC+8. Without either of them it always shows.</summary>
    public string OpenTime = "", CloseTime = "";

    /// <summary>Only rows with 0 are shown.</summary>
    public int Device;

    [AssetName] public string PictureName = "";
    public LinkPage LinkPage;

    /// <summary>What it shows behind that door: a pilot who tells her story, or a shelf of the shop.</summary>
    public int Place;

    public bool IsShown => Device == 0 && (OpenTime == "" || CloseTime == "" || Timestamps.IsNow(OpenTime, CloseTime));
}
