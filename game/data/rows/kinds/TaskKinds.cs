namespace Tideward.Data;

/// <summary>What a daily mission counts. <see cref="WeeklyMissionType"/> has the same names.</summary>
public enum DailyMissionType
{
    None,
    BountyMissions,
    UrgentMissions,
    DungeonMissions,
    DailyStageMissions,
    Recruit,
    Develop,
    Expedition,
    AllOtherDailies,
    EnhanceParts,
    PersonalStoryStages,
    HeresyStages,
    CollectBaseRoomResources,
    TimeReached,
    CoopStages,
    TalentStages,
}

/// <summary>What a task of the newcomer's handbook counts.</summary>
public enum RookieTaskType
{
    None,
    EquipDevelopCount,
    PilotsToLevel,
    PilotRecruitCount,
    BountyValue,
    AttackMissionLevel,
    ExpeditionSuccessCount,
    EquipDecomposeCount,
    StageCleared,
    PilotSkillLevelUpCount,
    PilotsToStar,
    PartStrengthenCount,
    PartsToLevel,
    RPilotCount,
    LoginCount,
    CollectionPilotCount,
    QuickRecruitCount,
    QuickBuildCount,
    PersonalStoryExploreCleared,
    MercenaryCorpsLevel,
    EventStageCleared,
    SRPartCount,
    BountyMissionCount,
    DailyMissionCount,
    SRPilotCount,
    TenDrawCount,
    UrgentMissionCount,
    ExpeditionGreatSuccessCount,
    SuitCollected,
    SpecialEquipDevelopCount,
}

/// <summary>The tabs of the achievements.</summary>
public enum AchievementType
{
    None,
    Novice,
    CombatPower,
    Exploration,
    Social,
    Collection,
}

/// <summary>The tabs within a tab of the achievements.</summary>
public enum AchievementSubType
{
    None,
    Beginner,
    Familiar,
    Mastery,
    Character,
    Equipment,
    MainStory,
    Task,
    Friend,
    CharacterStory,
    Expedition,
    AreaExploration,
    Pilot,
    MassProducedMecha,
    CustomMecha,
}

/// <summary>The bookmarks of the welfare page.</summary>
public enum RechargeActivePageName
{
    NoviceTask,
    SpecialAgreement,
    TradeContract,
    SevenDayLogin,
    SkinOffer,
    SummerInvitation,
    CustomMachineRebuild,
    SignInAward,
    ReturnSignIn,
    SevenDaySignIn,
    AccumulatedSignIn,
    None,
    SevenDayChallenge,
}
