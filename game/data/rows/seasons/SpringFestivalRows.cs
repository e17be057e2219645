namespace Tideward.Data;

/// <summary>What a floor of the New Year tower holds.</summary>
public enum SpringFestivalTierStageType
{
    Normal,
    Boss,
    FinalBoss,
}

/// <summary>What an achievement or a ranking of the New Year tower goes by.</summary>
public enum SpringFestivalActivityType
{
    Kill,
    Integral,
    FinalBoss,
}

/// <summary>A floor of the New Year tower.</summary>
[LocalizedName]
public sealed class SpringFestivalTowerData : BaseData
{
    public ActivityType ActivityType;

    /// <summary>Counted from 1.</summary>
    public int Tier;

    public SpringFestivalTierStageType SpringFestivalTierStageType;
    [LeadsTo(typeof(StageData))] public int[] StageIds = [];

    /// <summary>On the top floor, the last boss.</summary>
    [LeadsTo(typeof(StageData))] public int[] ExtraStageIds = [];

    public bool IsCanSweep;

    /// <summary>Seconds for each run.</summary>
    public int SweepCycle;

    public int NormalEnergyCost;
    public int EXEnergyCost;
}

/// <summary>A boss on the top floor, in its different strengths.</summary>
public sealed class SpringFestivalStageExpandData : BaseData
{
    /// <summary>The name of the place, and its first stage.</summary>
    [RefersTo(typeof(StageData))] public int StageId;

    /// <summary>From the hardest to the easiest.</summary>
    [LeadsTo(typeof(StageData))] public int[] StageIds = [];
}

/// <summary>A property that a floor's boss has for a day.</summary>
public sealed class SpringFestivalPropertyData : BaseData
{
    /// <summary>Of two properties of one group, only one can come at a time.</summary>
    public int GroupIndex;

    /// <summary>Above 0 the player's side has the buff, else the enemy's.</summary>
    public int PlayerBuff;

    [RefersTo("BuffData")] public int BuffIndex;
    [AssetName] public string Icon = "";
    [Localized] public string BuffIllstration = "";
    [Localized] public string BuffValueIllstration = "";
    [Localized] public string BuffUnfoldIllstration = "";
}

/// <summary>What the places of a ranking of the tower are worth.</summary>
public sealed class SpringFestivalRankingData : BaseData
{
    public SpringFestivalActivityType SpringFestivalActivityType;

    /// <summary>The first and the last place, with a semicolon between them.</summary>
    public string Ranking = "";

    public int FontSize;
    [Goods] public int[,] RankingAward = { };
}

/// <summary>An achievement of the tower.</summary>
public sealed class SpringFestivalAchievementData : BaseData
{
    public int ActivityID;
    public SpringFestivalActivityType SpringFestivalActivityType;

    /// <summary>The order of the kinds, and the order within each.</summary>
    public int AchieveGroup;
    public int AchieveArray;

    public int PreAchievementID;
    public int NextAchievementID;
    public string SpringFestivalAchievementParameter = "";
    public int SpringFestivalCompleteCount;
    [Localized] public string SpringFestivalAchieveDesc = "";
    [Goods] public int[,] ItemReward = { };
}

/// <summary>One of the great things that the tower has to give.</summary>
public sealed class SpringFestivalAwardData : BaseData
{
    /// <summary>0 for equipment.</summary>
    public int SpringFestivalAwardShowType;

    public int DisplayOrder;
    [RefersTo(typeof(ItemData))] public int Goods;
}
