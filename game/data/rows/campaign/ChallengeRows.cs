namespace Tideward.Data;

/// <summary>The map of a weekly dungeon.</summary>
public sealed class WeeklyMapData : BaseData
{
    public int WeeklyMapID;
    [Localized] public string WeeklyStageName = "";
    [Localized] public string WeeklyStageDisc = "";
    public string WeeklyStageIcon = "";
    public int[] UnlockType = [];
    public int AreaID;
    public int AreaBlockID;
    public string StageResources = "";
    public int RegionMapLocation;
    public string OpenTime = "";
    [LeadsTo(typeof(StageData))] public int[] BattleStageID = [];

    /// <summary>The minutes after which its shop has new goods.</summary>
    public int WeeklyRefresh;

    public int[] WeeklyDrop = [];
    public int WeeklyShopID;
    public int WeeklyHighShopID;
    public int MoneyItemId;
}

/// <summary>A stage on a weekly map.</summary>
public sealed class WeeklyStageData : BaseData
{
    public int WeeklyStageID;
    [Localized] public string WeeklyStageName = "";
    public int WeeklyMapLocation;
    public int ChallengeNum;
    [Cost] public int[] ChallengeItem = [];
    public int WeeklyStageIcon;

    /// <summary>0 for a warm-up, 1 for a boss that grows.</summary>
    public int DifficultyNum;

    /// <summary>The power that a boss asks for, level by level.</summary>
    public int[] BossPower = [];

    /// <summary>Above 0 where the fastest wins are ranked.</summary>
    public int KillCount;

    /// <summary>What a boss takes good hands. The neighbours need about as long.</summary>
    public int GoodSeconds;
}

/// <summary>A buff of a weekly map.</summary>
public sealed class WeeklyBuffData : BaseData
{
    /// <summary>What it does, in the player's words.</summary>
    [Localized] public string BuffName = "";

    /// <summary>1 for those that all the player's pilots get in battle.</summary>
    public int BuffType;
    public BuffParameterType BuffParameterType;
    public int[] BuffParameter = [];
    [RefersTo("BuffData")] public int[] BuffID = [];

    /// <summary>The wins of a week that bring it.</summary>
    public int ChallengeNum;

    public int AreaMapID;
}

/// <summary>How the weekly boss grows with its level.</summary>
public sealed class WeeklyBossLevelData : BaseData
{
    public int BossLevel;
    public float LevelUpATK;
    public float LevelUpHP;
    public float LevelUpDEF;

    /// <summary>By how much a property of the boss is multiplied; its guests stay as they are.</summary>
    public float GrowthOf(MonsterData monster, string property) => (monster.MonsterType, property) switch
    {
        (MonsterType.BOSS, "基础耐久") => LevelUpHP,
        (MonsterType.BOSS, "基础攻击") => LevelUpATK,
        (MonsterType.BOSS, "基础护甲") => LevelUpDEF,
        _ => 1,
    };
}

/// <summary>The reward for the weekly boss at one level.</summary>
public sealed class WeeklyBossGiftData : BaseData
{
    public int WeeklyStageID;
    public int BossLevel;
    [Goods] public int[] KillReward = [];
}

/// <summary>A weekly mission.</summary>
public sealed class WeeklyMissionData : BaseData
{
    public int OpenDay;
    public WeeklyMissionType WeeklyMissionType;
    public string WeeklyMissionPara = "";
    public int WeeklyMissionValue;
    public int Weight;
    [Localized] public string WeeklyMissionName = "";

    /// <summary>"{0}" stands for the target.</summary>
    [Localized] public string WeeklyMissionDesc = "";

    [Goods] public int[] WeeklyMissionReward = [];
    public DailyMissionLimit DailyReward2Limit;
    public int DailyReward2LimitNum;
    public int[] DailyMissionReward2 = [];
    public DailyMissionLimit DailyMissionOpen;
    public int DailyMissionOpenNum;
    public DailyMissionLimit DailyMissionClose;
    public int DailyMissionCloseNum;
    public string OpenTime = "";
    public string CloseTime = "";
}

/// <summary>A talent tower and the days on which it is open.</summary>
public sealed class TalentTowerData : BaseData
{
    [TextId] public string TowerName = "";
    [TextId] public string TowerDesc = "";
    [TextId] public string TowerDesc2 = "";
    public int[] OpenTime = [];

    /// <summary>Numbers of <see cref="ProfessionType"/> that are not let in.</summary>
    public int[] ProfessionLimit = [];

    public string WeekColor = "";
    public string TitleColor = "";
    [TextId] public string TowerTips = "";
    public string TitleItem = "";
    [TextId] public string TowerTips2 = "";
    public string UIEffect = "";

    /// <summary>For a player who has now been at the top of every tower in its greatest depth.</summary>
    [Goods] public int[] AllClimbed = [];
}

/// <summary>One floor of a talent tower.</summary>
public sealed class TalentTowerStageData : BaseData
{
    [RefersTo(typeof(TalentTowerData))] public int TowerId;
    public int Difficulty;
    public int Tier;
    [LeadsTo(typeof(StageData))] public int StageId;
    public int IsBoss;
    public string StageImage = "";
    public string StageBg = "";
    public string TitleDrop = "";
    public string BlurredBg = "";
    public string MonsterPreview = "";
}

/// <summary>A subject of the ability test and the days on which it is held.</summary>
public sealed class AptitudeTestData : BaseData
{
    [Localized] public string StageName = "";
    [Localized] public string StageDesc = "";

    /// <summary>Its bosses, from the easiest.</summary>
    [RefersTo(typeof(AptitudeTestDescData))] public int EasyMode, NormalMode, HardMode, HellMode, HeroMode;

    public int DailyChallenge;
    public int BuyNum;

    /// <summary>Days of the week; 0 is Sunday.</summary>
    public int[] OpenTime = [];

    [Localized] public string StageDesc2 = "";
    public int ShopID;

    /// <summary>For a player who has now passed the highest grade of every subject.</summary>
    [Goods] public int[] AllPassed = [];
}

/// <summary>A boss of the ability test. Its id is that of its stage, and ends in its grade, from 1.</summary>
public sealed class AptitudeTestDescData : BaseData
{
    [Localized] public string BossDesc = "";
    [LeadsTo(typeof(StageData))] public int StageID;

    /// <summary>The energy that it costs to help against it.</summary>
    public int CombineNum;

    public LimitConditionType LimitConditionType;

    /// <summary>The item that calls it, and how many.</summary>
    [Cost] public int[] LimitConditionNum = [];

    /// <summary>For the player who called for help, and for the one who beats the boss.</summary>
    [Goods] public int[] KillReward = [], LastKillReward = [];

    /// <summary>Pairs of a monster's id and its hit points.</summary>
    [RefersTo(typeof(MonsterData), Every = 2)] public int[] BossHP = [];

    public bool IsOpen;
}

public enum LimitConditionType
{
    Permanent,
    ItemTriggered,
}

/// <summary>The rule under which friends help against such a boss.</summary>
public sealed class AptitudeTestBornData : BaseData
{
    public int StageWeight;
    public BornBuff BornBuff;

    /// <summary>What each of the pilots gets.</summary>
    [RefersTo("BuffData")] public int[] BuffEffect = [];

    [Localized] public string BuffDesc = "";

    /// <summary>The minutes for which a call for help stands.</summary>
    public int ValidTime;
}

public enum BornBuff
{
    None,
    DamageUp,
    SpecialRewardDouble,
    AllRewardDouble,
}

/// <summary>What a share of a boss's hit points brings.</summary>
public sealed class AptitudeTestHPRewardData : BaseData
{
    [RefersTo(typeof(AptitudeTestDescData))] public int BossID;

    /// <summary>From and to, as fractions.</summary>
    public float[] DamageLimit = [];

    [Goods] public int[] Reward = [];
}

/// <summary>What a rank among those who fought a boss brings.</summary>
public sealed class AptitudeTestRankRewardData : BaseData
{
    [RefersTo(typeof(AptitudeTestDescData))] public int BossID;

    /// <summary>The first and the last rank.</summary>
    public int[] RankList = [];

    [Goods] public int[] Reward = [];
}
