namespace Tideward.Data;

/// <summary>A good in a dungeon's shop.</summary>
public sealed class DungeonShopData : BaseData
{
    public int ShopID;
    public int ItemID;
    public int Count;
    public GoodsOpenType GoodsOpenType;
    public string GoodsOpenPara = "";
    public MoneyType MoneyType;
    public PriceType PriceType;
    public int PricePara;
    public int Price;
    public BuyLimitType BuyLimitType;
    public string BuyLimitPara = "";
    public int BuyLimitNum;
    public string MarkType = "";

    /// <summary>Its place in the list.</summary>
    public int Array;
}

/// <summary>A good of a shop.</summary>
public sealed class ShopData : BaseData
{
    public int ShopID;
    public ShopSubtagType ShopSubtagType;
    [Localized] public string ShopSubtagName = "";
    [LeadsTo(typeof(ItemData))] public int ItemID;
    [AssetName] public string Icon = "";
    public int Count = 1;
    public GoodsOpenType GoodsOpenType;

    /// <summary>The pilot or the level that <see cref="GoodsOpenType"/> asks for.</summary>
    public string GoodsOpenPara = "";

    /// <summary>
    /// The level that the player needs. A good with a level is sold once, and such goods form a chain, each after the last.
    /// </summary>
    public int OpenLevel;

    /// <summary>The good that must have been bought before.</summary>
    public int PrepositionedCommodityID;

    public MoneyType MoneyType;
    public PriceType PriceType;

    /// <summary>The <see cref="ShopPriceGrowData.PriceGrowID"/> of a price that grows.</summary>
    public int PricePara;

    public int Price;
    public BuyLimitType BuyLimitType;

    /// <summary>The days of a periodic limit.</summary>
    public string BuyLimitPara = "";

    public int BuyLimitNum;
    public bool IfDisplay;

    /// <summary>"热销" for what everybody buys, "首冲" for a first purchase.</summary>
    public string MarkType = "";

    /// <summary>What its shop says of it, where it has something to say.</summary>
    [Localized] public string Note = "";

    /// <summary>Its place in the list.</summary>
    public int Array;

    /// <summary>What the clothes shop says of an outfit.</summary>
    [RefersTo(typeof(SkinShopData))] public int GirlSkinShopID;

    /// <summary>What comes with it.</summary>
    [Goods] public int[,] GiftItem = { };

    /// <summary>The event during which it is on sale.</summary>
    [RefersTo(typeof(ActivityListData))] public int Season;

    /// <summary>
    /// When it is on sale; "0" for always, or as long as its event runs. One of an event may come later, but ends with it.
    /// </summary>
    public string AndOpenTime = "0", AndCloseTime = "";

    /// <summary>Whether it is kept for a player for some days. Her record of it says which.</summary>
    public bool IsTimed => ShopSubtagType is ShopSubtagType.NewbiePack or ShopSubtagType.ReturnPack;
}

/// <summary>An outfit as the clothes shop shows it. Its price and its item are those of its <see cref="ShopData"/>.</summary>
public sealed class SkinShopData : BaseData
{
    [Localized] public string SkinName = "";

    /// <summary>Such as "30%"; empty for none.</summary>
    public string Discount = "";

    [RefersTo(typeof(GirlData))] public int CorrespondingRoles;

    /// <summary>Its place in the recommended order.</summary>
    public int Recommendation;

    /// <summary>Whether it is sold here. If not, <see cref="GetWay"/> says how to get it.</summary>
    public bool IsOpen;

    [Localized] public string GetWay = "";
    public SkinShopItemType SkinShopItemType;
}

/// <summary>One shop, and the currency that it takes.</summary>
public sealed class ShopListData : BaseData
{
    /// <summary>The <see cref="ShopData.ShopID"/> of its goods.</summary>
    public int ShopID;

    [Localized] public string ShopName = "";
    public ShopOpenType ShopOpenType;

    /// <summary>The level or the stage.</summary>
    public int ShopOpenPara;

    [RefersTo(typeof(ItemData))] public int MoneyID;
}

/// <summary>A product that is ordered at the ferry line's counter instead of being bought in the game's own currencies.</summary>
public sealed class RechargeData : BaseData
{
    public RechargeType RechargeType;
    [Localized] public string RechargeNameDruvel = "";

    /// <summary>The trade coupons that it brings.</summary>
    public int TicketGet;

    public int ExtraTicket;

    /// <summary>Items that come with it, of which the first is its pack.</summary>
    [LeadsTo(typeof(ItemData))] public int[] ItemGet = [];

    /// <summary>In hundredths.</summary>
    public int RechargeCostDruvel;

    /// <summary>How often it can be bought in a period; -1 or 0 for no limit.</summary>
    public int RechargeTimes = -1;

    /// <summary>1 for a daily limit, 2 for a weekly one; otherwise the limit is never renewed.</summary>
    public int ResetType;

    /// <summary>How long a ticket runs.</summary>
    public int Days;

    /// <summary>When a pack is on offer; empty for always.</summary>
    public string StartDate = "", EndDate = "";

    [Localized] public string RechargeDes = "";
    [Localized] public string ExtraDes = "";

    /// <summary>Whether it is in the list of the shop.</summary>
    public bool IfScreen;

    public bool IfHot;

    /// <summary>Its place in the list.</summary>
    public int Array;
}

/// <summary>The factor on a growing price for a range of purchases, the first of which is 1.</summary>
public sealed class ShopPriceGrowData : BaseData
{
    public int PriceGrowID;
    public int BuyLower;
    public int BuyUpper;
    public float PriceGrowPara;
}

/// <summary>A good that is bought with another item.</summary>
public sealed class ExchangeShopData : BaseData
{
    public int CommodityOrder;
    [RefersTo(typeof(ItemData))] public int ItemID;
    [RefersTo(typeof(GirlData))] public int UnlockGirlID;
    [RefersTo(typeof(ItemData))] public int NeedItemID;
    public int NeedItembBasicNumber;
}

/// <summary>How the price grows over a range of exchanges.</summary>
public sealed class ExchangeNumberData : BaseData
{
    public int ExchangeLower;
    public int ExchangeUpper;
    public float NumberIncrease;
}

/// <summary>A reward for the total that a player has paid.</summary>
[LocalizedName]
public sealed class SumRechargeData : BaseData
{
    /// <summary>In hundredths of a diamond.</summary>
    public int SumRecharge;
    public int Day;
    public int StuffID;
    public StuffType StuffType;
    public int StuffAmount;
    public int WidgetLevel;
    public int WidgetUseLevel;
    public WidgetQualityGetType WidgetQualityGetType;
    public string WidgetQualityType = "";
}

/// <summary>The price of refreshing a weekly shop.</summary>
public sealed class WeeklyShopData : BaseData
{
    public int ReflashNum;
    public int DiamondNum;
    public int WeeklyMapId;
}
