/*
 * Gives features fixed numbers, which must equal the row ids in OpenFunctionData; a name without a
 * number is one more than the name before it.
 */
namespace Tideward.Data;

/// <summary>The features that code knows by number: the ids of their rows in <see cref="OpenFunctionData"/>.</summary>
public enum ButtonOpenType
{
    Home = 1, Sortie, EventTask, PersonalCommission, PersonalStory, ChapterTask, Base, Mecha, SecondTeam, ThirdTeam,
    FourthTeam, EquipIntensify, EquipAutoChange, Pilot, PilotIntensify, PilotRemould, PilotSkill, PilotGoodwill,
    PilotBond, Recruit,
    Develop, MechaDecompose, Warehouse, Notice, Friend, Ranking, Setting, Mail, AutoBattle, TeamAutoConfig,
    KerberoEvent, Expedition, Shop, Achievement, SevenDayAward, RadarScan,
    /// <summary>
    /// Starting again at 101, the count reaches WeeklyDungeon at 112; 113 stays free because
    /// SupplyPreparation sets 114.
    /// </summary>
    SkinSale = 101, SpecialAgreement, TradeContract, SwimsuitEvent, CollaborationEvent, HalloweenCarnival, CriticalPoint,
    Christmas, SpringFestival, LunarSurfaceRampage, VestaCollaboration, WeeklyDungeon,
    SupplyPreparation = 114, AbilityTest, TalentTower,
    Collection = 201, Chat, Bounties,
}
