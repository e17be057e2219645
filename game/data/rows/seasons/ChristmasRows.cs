namespace Tideward.Data;

/// <summary>A map of the solstice board.</summary>
[LocalizedName]
public sealed class ChristmasMapData : BaseData
{
    public int CellCount;

    /// <summary>What its last cell brings.</summary>
    [Goods] public int[,] ItemIndex = { };

    /// <summary>The view that draws it.</summary>
    [AssetName] public string Scene = "";

    [Localized] public string Description = "";
}

/// <summary>A cell of a map. Its id is the map's times 1000, and its place from 0, without a gap.</summary>
public sealed class ChristmasCellData : BaseData
{
    public ChristmasEventType ChristmasEventType;

    /// <summary>What the event needs: goods, or a number of steps.</summary>
    public int[] Para = [];
}

/// <summary>What happens on a cell of the solstice board.</summary>
public enum ChristmasEventType
{
    None,
    SantaBlessing,
    GoodDeedRewarded,
    MysteryGift,
    PartnerEncouragement,
    RoadsideGift,
    MischievousSanta,
    FateCell,
    Battle,
    Hibernate,
    Slacking,
    TurtlePossessed,
    DiligentEvelyn,
    Start,
    Finish,
    MeetVillain,
    Dazed,
    WealthGod,
    Sleepwalk,
    ChristmasGift,
}

/// <summary>How such an event is told.</summary>
[LocalizedName]
public sealed class ChristmasEventData : BaseData
{
    public ChristmasEventType ChristmasEventType;
    [Localized] public string Description = "";
    [Localized] public string Effect = "";
    [Localized] public string Dialog = "";
    [AssetName] public string Texture = "";

    /// <summary>Of its line in the history, without the "#".</summary>
    public string Color = "";

    [Localized] public string Text = "";
}

/// <summary>What a number of taps brings.</summary>
public sealed class ChristmasBattleAwardData : BaseData
{
    public int Count;
    [Goods] public int[] AwardItem = [];
}

/// <summary>What a number of steps brings.</summary>
public sealed class ChristmasAwardByDiceCountData : BaseData
{
    public int Count;
    [Goods] public int[] ItemIndex = [];
}

/// <summary>A task of the solstice.</summary>
public sealed class ChristmasTaskData : BaseData
{
    public ChristmasTaskType ChristmasTaskType;
    public int TaskGroup;

    /// <summary>The number that the description names.</summary>
    public int Param;

    /// <summary>The target.</summary>
    public int ExParam;

    [Goods] public int[] Award = [];

    /// <summary>"？？？" stands for <see cref="Param"/>.</summary>
    [Localized] public string Description = "";
}

/// <summary>Where such a task is done.</summary>
public sealed class ChristmasTaskPageData : BaseData
{
    public ChristmasTaskType ChristmasTaskType;

    /// <summary>The page's name or class, as <see cref="PageData"/> knows it.</summary>
    public string PageName = "";

    /// <summary>What the page is given; 0 for nothing.</summary>
    public int Param;
}

/// <summary>What a task of the solstice counts.</summary>
public enum ChristmasTaskType
{
    None,
    DevelopEquipment,
    RecruitPilot,
    ExpeditionSuccess,
    DismantleEquipment,
    DedicatedMechaStage,
    UpgradePilotSkill,
    EnhancePart,
    QuickRecruit,
    QuickManufacture,
    BountyMission,
    UrgentMission,
    DevelopSpecialEquipment,
    SpecialRecruit,
    KillEnemies,
    StarUp,
}
