/*
 * Classifies a stage twice: by its kind, and by what it asks for within that kind.
 * ProtoAreaMission keeps both values as protobuf members, which are written as numbers, so
 * renumbering an entry would change what saved missions mean. A new record holds None in both
 * until they are set.
 */
namespace Tideward.Data;

/// <summary>The kinds of stage.</summary>
public enum SceneType
{
    None = 0,
    StoryMission = 1,
    UnlockMission = 2,
    NormalBounty = 3,
    EasyBounty = 4,
    HardBounty = 5,
    UrgentBounty = 6,
    PromotionMission = 7,
    DailyMission = 8,
    CharacterStory = 9,
    GuideMission = 10,
    RevozudShadow = 11,
    AreaUnlockMission = 12,
    TestStage = 13,
    PersonalDungeon = 14,
    SummerMemories = 15,
    WeeklyDungeon = 16,
    KelpraCollab = 17,
    MobileBasePreMission = 18,
    CriticalPoint = 19,
    WeekdayDungeon = 20,
    SpringFestival2019 = 21,
    AbilityTest = 22,
    TalentTower = 23,
    LunarSurfaceRampage = 24,
    VestaTimedBoss = 25,
    VestaStage = 26,
}

/// <summary>What a mission asks for, within its kind.</summary>
public enum SceneSubType
{
    /// <summary>
    /// Numbered apart from SceneType: 4 is Urgent here but EasyBounty there.
    /// </summary>
    None = 0,
    Attack = 1,
    Defence = 2,
    Protect = 3,
    Urgent = 4,
    CharacterStoryCount = 5,
    DuelChallenge = 6,
    RandomChallenge = 7,
    BossChallenge = 8,
    WeaponBreakthrough = 9,
    LoricaBreakthrough = 10,
    LegsBreakthrough = 11,
    BackBreakthrough = 12,
    ChipBreakthrough = 13,
    FullyArmed = 14,
    MultiTeamRelay = 15,
}
