namespace Tideward.Data;

/// <summary>A pilot's rarity. The numbers are not in order: None comes before UR.</summary>
public enum GirlQualityType
{
    N,
    R,
    SR,
    SSR,
    None,
    UR,
}

/// <summary>A pilot's role. Two by two they fight in the front, the middle and the back row.</summary>
public enum ProfessionType
{
    Guardian,
    Fighter,
    Shooter,
    Demolisher,
    Sniper,
    Bomber,
}

/// <summary>The faction that a pilot belongs to.</summary>
public enum GirlCamp
{
    Unregistered,
    Pilotage,
    Drydock,
    LightService,
    FerryLine,
    Moondredgers,
    HighIsles,
    TideInstitute,
}

/// <summary>What a goodwill level gives.</summary>
public enum GoodwillRewardType
{
    None,
    RewardItem,
    UnlockSkill,
    PilotMission,
    UnlockVoice,
    BirthdayWish,
}

/// <summary>Whether a skill is cast, reacts by itself or only adds properties.</summary>
public enum TrunkSkillType
{
    None,
    Active,
    Passive,
    Panel,
}

/// <summary>What a panel skill asks of the equipment.</summary>
public enum SpecialContditionType
{
    None,
    WeaponSubType,
    WeightLimit,
}
