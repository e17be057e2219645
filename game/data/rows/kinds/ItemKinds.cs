/*
 * Sorts items by tab, rarity, purpose, effect when used, kind of gift and way of earning a title.
 * No member sets a number, so each enum counts from 0 in the order written, and moving a name
 * changes its value.
 */
namespace Tideward.Data;

/// <summary>The backpack tab of an item.</summary>
public enum ItemClassify
{
    None,
    Material,
    Consumable,
    Other,
}

/// <summary>An item's rarity.</summary>
public enum ItemQualityType
{
    /// <summary>
    /// With no None here, a field left unset reads as N; the values rise with rarity, from 0 to 4
    /// at UR.
    /// </summary>
    N,
    R,
    SR,
    SSR,
    UR,
}

/// <summary>What an item is for.</summary>
public enum ItemType
{
    /// <summary>
    /// An unset ItemType is Currency, not an empty kind.
    /// </summary>
    Currency,
    PilotExp,
    SkillExp,
    CurrencyItem,
    PilotItem,
    PilotFragment,
    RandomChest,
    RecruitItem,
    SpeedUpItem,
    GoodwillGift,
    RecruitBlueprint,
    PilotSkin,
    StarUpItem,
    SkillUpItem,
    EventItem,
    WidgetPreview,
    TestItem,
    PersonalStoryDevelopItem,
    TaskRefreshItem,
    BaseCarIntelItem,
    BaseCarRecycleItem,
    BaseCarItem,
    BaseCarSkillBook,
    ChristmasEventItem,
    HeresyBreakItem,
    PropertyRerollItem,
    SpringFestivalEventItem,
    AptitudeTestItem,
    TitleItem,
    CustomGift,
    OptionalGift,
    /// <summary>
    /// This is 31; a name put in above it would shift it to 32.
    /// </summary>
    MonthCardItem,
}

/// <summary>What using an item does.</summary>
public enum UsedGetType
{
    None,
    OpenPilotPage,
    GetItem,
    GetPilot,
    DropItems,
    UnlockPilotSkin,
    GetCorpsExp,
    GetAttackExp,
    GetDefenceExp,
    GetEscortExp,
    GetLeaderExp,
    ItemPreview,
    AddGoodwill,
    UnlockPilotSkinAndBackground,
    UnlockBackground,
    RandomPropertyWidget,
    Goodwill,
    GetTowerEnergy,
    AptitudeTestEnergyRestore,
    GetTitle,
    CollaborationCommon,
    ChooseCustomGift,
    ChooseOptionalGift,
    ActivateMonthCard,
}

/// <summary>The kind of a gift for a pilot.</summary>
public enum KindnessGift
{
    None,
    Gem,
    Book,
    Weapon,
    Clothing,
    Food,
    Toy,
    General,
}

/// <summary>How a title is earned.</summary>
public enum TitleType
{
    None,
    BountyTitle,
    ItemTitle,
}
