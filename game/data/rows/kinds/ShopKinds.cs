namespace Tideward.Data;

/// <summary>What the player needs in order to see a good.</summary>
public enum GoodsOpenType
{
    None,
    OwnsPilot,
    VestaContributionLevel,
}

/// <summary>A base price grows with each purchase; the others stay.</summary>
public enum ShopSubtagType
{
    None,
    NewbiePack,
    ReturnPack,
    CustomPack,
    TimedPack,
    DailyPack,
    WeeklyPack,
    MonthlyPack,
}

public enum PriceType
{
    None,
    BasePrice,
    FixedPrice,
}

/// <summary>The period in which the purchases of a good are counted.</summary>
public enum BuyLimitType
{
    None,
    Periodic,
    PerAccount,
    Weekly,
    Monthly,
    WeeklyExchange,

    /// <summary>The day of the New Year tower's window, which can also be asked for new goods at once.</summary>
    SpringFestival,
}

/// <summary>What a shop waits for before it opens.</summary>
public enum ShopOpenType
{
    None,
    CorpsLevel,
    StageCleared,
}

/// <summary>The currency that pays for a good.</summary>
public enum MoneyType
{
    None,
    CommonFragment,
    Diamond,
    Gold,
    TradeCoupon,
    CommonSkillItem,
    ChallengeCoin,
    SwimsuitToken1,
    SwimsuitToken2,
    SwimsuitToken3,
    SwimsuitToken4,
    SwimsuitSpecialToken,
    WeeklyDungeonCoin,
    PartExchange1,
    PartExchange2,
    PartExchange3,
    PartExchange4,
    HalloweenToken1,
    HalloweenToken2,
    RazavivStamina,
    RazavivToken,
    RazavivGoldTicket,
    RazavivDiamondTicket,
    SpringFestivalCurrency,
    AptitudeTestToken,
    FriendPoint,
    WeeklyDungeonCoin2,
    BattleSequenceJunior,
    BattleSequenceMiddle,
    BattleSequenceSenior,
    BattleSequenceSpecial,
    VestaEventToken,
    LunarToken,
    SolsticeToken,
    SchoolToken,
}

/// <summary>The kind of the extra reward of a ten-pilot recruit.</summary>
public enum AwardType
{
    None,
}

/// <summary>The rail of the clothes shop on which an outfit hangs.</summary>
public enum SkinShopItemType
{
    None,
    LaunchCommemoration,
    SummerMemories,
}

/// <summary>The orders in which outfits can be looked at.</summary>
public enum SkinSortType
{
    Recommended,
    Popularity,
    Price,
    Newest,
    Discount,
}

/// <summary>What a product of the ferry line's counter is.</summary>
public enum RechargeType
{
    Normal = 0,

    /// <summary>The month ticket.</summary>
    Month = 1,

    /// <summary>The same for a longer time.</summary>
    Season = 2,

    /// <summary>The first one brings twice as many coupons.</summary>
    Double = 3,

    /// <summary>A pack.</summary>
    IAP = 4,
}
