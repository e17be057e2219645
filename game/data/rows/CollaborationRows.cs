namespace Tideward.Data;

/// <summary>A stage of the collaboration event. Unless it is an area's first, it opens after the row with the id before it.</summary>
public sealed class VestaStageData : BaseData
{
    [LeadsTo(typeof(StageData))] public int StageID;

    /// <summary>How often a day it can be won, on the hardest level.</summary>
    public int BattleTimes;

    /// <summary>The difficulty, from 1 to 3.</summary>
    public int Level;

    public int Chapter;
    public int Order;

    /// <summary>2 for a stage with a boss of its own.</summary>
    public int Icon;

    public int EnergyCost;
    public int Banner;
}

/// <summary>The event's timed boss, at three strengths.</summary>
public sealed class VestaBossStageData : BaseData
{
    /// <summary>Its weekdays; 0 is Sunday.</summary>
    public int[] OpenTime = [];

    [LeadsTo(typeof(StageData))] public int SimpleLvl, NormalLvl, HardLvl;
    [Localized] public string MainDesc = "";
}

/// <summary>The reward for a number of stars in a chapter of the event.</summary>
public sealed class VestaAreaStarsData : BaseData
{
    public int Chapter;

    /// <summary>The difficulty.</summary>
    public int Class;

    public int Star;
    [Goods] public int[] Award = [];
    public string Desc = "";
}

/// <summary>An area that the players' donations repair.</summary>
public sealed class VestaAreaRepairData : BaseData
{
    [Localized] public string AreaName = "";

    /// <summary>Stands below its name.</summary>
    [Localized] public string AreaDesc = "";

    public int MaxDonation;
    [Goods] public int[,] Reward = { };
    public string OpenTime = "";
    public string CloseTime = "";
}

/// <summary>One level of a player's donations.</summary>
public sealed class VestaDonationLevelData : BaseData
{
    public int Level;
    public int Point;
    [Goods] public int[,] Award = { };
}

/// <summary>The price of the event's energy.</summary>
public sealed class VestaBuyEnergyData : BaseData
{
    public int Energy;
    public int Price;
}

/// <summary>One step of friendship with a guest pilot.</summary>
public sealed class VestaPilotFriendshipData : BaseData
{
    [RefersTo(typeof(GirlData))] public int Pilot;
    public int FriendShip;
    [Goods] public int[,] Award = { };

    /// <summary>What the pilot says from then on.</summary>
    [Localized] public string Chat = "";
}

/// <summary>The reward for a range of ranks.</summary>
public sealed class VestaRankAwardData : BaseData
{
    public int RankGreater;
    public int RankLess;
    [Goods] public int[,] TaskReward = { };
}

/// <summary>A job of the event's tech room.</summary>
public sealed class VestaTechData : BaseData
{
    [Localized] public string TaskName = "";
    public int EffectType;
    public int Times;
    public int LevelLimit;
    [Cost] public int[] CostItem = [];

    /// <summary>In minutes.</summary>
    public int CostTime;

    [Goods] public int[,] Award = { };
}

/// <summary>One level of the event's tech room.</summary>
public sealed class VestaTechLevelData : BaseData
{
    /// <summary>What it takes to finish the level; 0 at the top.</summary>
    public int Exp;

    /// <summary>How many orders can lie in the room from this level on.</summary>
    public int PlaceUnlock;

    /// <summary>What the level brings, with a comma between two things.</summary>
    [Localized] public string Preview = "";
}

/// <summary>Something that the radio hears with an order, or a picture and text that explain a rule.</summary>
[LocalizedName]
public sealed class InformationDesData : BaseData
{
    public int OrderId;
    public string Pic = "";
    [TextId] public string InfoName = "";
    [TextId] public string Des = "";
}
