namespace Tideward.Data;

/// <summary>A timed event.</summary>
public enum ActivityType
{
    None,
    Revozud,
    Bikini1,
    Bikini2,
    Bikini3,
    Bikini4,
    KelpraCollab,
    IntegratedMachineRebuild,
    BaseCarPrelude,
    BaseCarRelease,
    HalloweenCarnival,
    CriticalPoint,
    Christmas,
    SpringFestival1,
    SpringFestival2,
    SpringFestival3,
    SpringFestival4,
    LunarSurface,
    VestaOverall,
    VestaPhase1,
    VestaPhase2,
}

/// <summary>What a task of the guest harbour counts.</summary>
public enum TaskType
{
    None,
    StagesWon,
    EnemiesDefeated,
    PilotsRecruited,
    PiecesBuilt,
    PiecesStrengthened,
    VoyagesFinished,
    GuestOrdersDone,
    GuestTalentsLearned,
    GuestGiftsGiven,
    PointsDonated,
    AreasRepaired,
}

/// <summary>What a task of the summer event counts.</summary>
public enum BikiniTaskType
{
    None,
    StagesCleared,
    Recruits,
    EnemiesDefeated,
    BossStagesCleared,
    Developments,
    Expeditions,
    ThreeStarStages,
    ItemsObtained,

    /// <summary>Stops whose last story stage was won for the first time.</summary>
    StoriesFinished,
}

/// <summary>What a task for the summer background counts.</summary>
public enum BikiniBackgroundType
{
    None,
    SummerStagesCleared,
    Recruits,
    Developments,
    Strengthenings,
    QuickRecruits,
    EnemiesDefeated,
    ExpeditionSuccesses,
    PersonalDungeonsCleared,
    StoryExplorationsCleared,
}

/// <summary>What a weekly mission counts.</summary>
public enum WeeklyMissionType
{
    None,
    RandomTypedMissions,
    BountyMissions,
    UrgentMissions,
    DungeonMissions,
    DailyStageMissions,
    Recruit,
    Develop,
    Expedition,
    EnhanceParts,
    PersonalStoryStages,
    HeresyStages,
    CollectBaseRoomResources,
    CoopStages,
    TalentStages,
}

/// <summary>A condition on a mission, tested against the number beside it.</summary>
public enum DailyMissionLimit
{
    None,
    LevelAbove,
    LevelAtLeast,
    LevelEquals,
    LevelAtMost,
    LevelBelow,
    StageCleared,
    Disabled,
}

/// <summary>What the parameters of a weekly buff mean.</summary>
public enum BuffParameterType
{
    None,
}

/// <summary>Whether a mission of a season is won once, or again and again.</summary>
public enum RevozudMissionType
{
    None,
    Main,
    Repeat,
}

/// <summary>What a daily task of a season counts.</summary>
public enum RevozudDailyMissionType
{
    None,
    ClearAnyStageTimes,
    ClearStageTimes,
    EarnEventPoints,
    EarnItems,
    RecruitPilot,
    KillEnemies,
    ExpeditionTimes,
    DevelopWidget,
    EarnCollabPoints,
    EarnCollabTokens,
    SpendCollabPoints,
    CompleteCommission,
    ClearAnyStageOnce,
    ClearAnyStageRepeatedly,
    EarnHalloweenCandy,
    EarnHalloweenMask,
    ClearBountyStageTimes,
    KillEnemiesInBounty,
}

/// <summary>What an achievement of a season counts.</summary>
public enum RevozudAchieveType
{
    None,
    ClearStage,
    ClearStageThreeStars,
    ClearStageInFiveMinutes,
    LuckDrawCount,
}
