namespace Tideward.Data;

/// <summary>A tier of the new year's tower.</summary>
public sealed class SpringFestivalTowerData : BaseData
{
    public ActivityType ActivityType;

    /// <summary>From 1.</summary>
    public int Tier;

    public SpringFestivalTierStageType SpringFestivalTierStageType;
    [RefersTo(typeof(StageData))] public int[] StageIds = [];

    /// <summary>The stages beside the way up; on the last tier, its last boss.</summary>
    [RefersTo(typeof(StageData))] public int[] ExtraStageIds = [];

    public bool IsCanSweep;

    /// <summary>The seconds that one sweep takes.</summary>
    public int SweepCycle;

    public int NormalEnergyCost;
    public int EXEnergyCost;
}

public enum SpringFestivalTierStageType
{
    Normal,
    Boss,
    FinalBoss,
}

/// <summary>A boss on the last tier, and the weaker ones that can take its place.</summary>
public sealed class SpringFestivalStageExpandData : BaseData
{
    [RefersTo(typeof(StageData))] public int StageId;
    [RefersTo(typeof(StageData))] public int[] StageIds = [];
}

/// <summary>A buff that a boss's tier has for a day.</summary>
public sealed class SpringFestivalPropertyData : BaseData
{
    public int GroupIndex;

    /// <summary>Above 0 it is the player's, else the enemies'.</summary>
    public int PlayerBuff;

    [RefersTo("BuffData")] public int BuffIndex;
    public string Icon = "";
    [Localized] public string BuffIllstration = "";
    [Localized] public string BuffValueIllstration = "";
    [Localized] public string BuffUnfoldIllstration = "";
}

/// <summary>What an achievement or a ranking of the tower counts.</summary>
public enum SpringFestivalActivityType
{
    Kill,
    Integral,
    FinalBoss,
}

/// <summary>An achievement of the tower.</summary>
public sealed class SpringFestivalAchievementData : BaseData
{
    [RefersTo(typeof(ActivityListData))] public int ActivityID;
    public SpringFestivalActivityType SpringFestivalActivityType;
    public int AchieveGroup;
    public int AchieveArray;
    [RefersTo(typeof(SpringFestivalAchievementData))] public int PreAchievementID, NextAchievementID;
    public string SpringFestivalAchievementParameter = "";
    public int SpringFestivalCompleteCount;
    [Localized] public string SpringFestivalAchieveDesc = "";
    [Goods] public int[,] ItemReward = { };
}

/// <summary>Something that the tower's window of prizes shows.</summary>
public sealed class SpringFestivalAwardData : BaseData
{
    /// <summary>0 lists it among the equipment.</summary>
    public int SpringFestivalAwardShowType;

    public int DisplayOrder;
    [RefersTo(typeof(ItemData))] public int Goods;
}

/// <summary>What a range of ranks brings.</summary>
public sealed class SpringFestivalRankingData : BaseData
{
    public SpringFestivalActivityType SpringFestivalActivityType;

    /// <summary>The first and the last rank, joined by ";".</summary>
    public string Ranking = "";

    public int FontSize;
    [Goods] public int[,] RankingAward = { };
}
