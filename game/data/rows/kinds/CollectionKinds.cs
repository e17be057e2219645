namespace Tideward.Data;

/// <summary>The faction that makes a piece.</summary>
public enum WidgetCamp
{
    None,
    Normal,
    Blacark,
    Paranoid,
    HHED,
    Haxel,
    Arita,
    Kegha,
    NoGenera,
    Arkon,
}

/// <summary>The series of a machine in the collection book.</summary>
public enum WidgetSeries
{
    Resister,
    AXPrototype,
    RNTestType,
    LongTuskLion,
    Moonlight,
    IceBird,
    BanditGang,
    Spaceman,
    Peacemaker,
    DesertCutter,
    Physics,
    GreenCrab,
    ManiaKing,
    ShellGuard,
    Goshawk,
    TigerShark,
    Hammerhead,
    Pioneer,
    Judge,
    Punisher,
    Suppressor,
    DarkNight,
    DesertStorm,
    StrangeRain,
    SummerMemories,
    SourceCode,
    ChristmasSet,
    PostmanSet,
    HappySet,
}

/// <summary>A machine's weight class, as each of four traditions calls it.</summary>
public enum WeightSeries
{
    EliteLight,
    KnightMedium,
    BishopHeavy,
    LordSuperHeavy,
    PopeColossal,
    MonarchDreadnought,
    Class4Light,
    Class3Medium,
    Class2Heavy,
    Class1SuperHeavy,
    Class0Colossal,
    SpecialDreadnought,
    StreamLight,
    SwampMedium,
    StormHeavy,
    DesertSuperHeavy,
    PolarNightColossal,
    WitchDreadnought,
    Light,
    Medium,
    Heavy,
    SuperHeavy,
    Colossal,
    Dreadnought,
}
