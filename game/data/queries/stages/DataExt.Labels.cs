/*
 * Turns a stage's type and subtype into the words, rank and description that pages show for it.
 * Most methods pick a text id by switch or table and hand it to TextOrEmpty, where 0 stands for no
 * text. GetDescription instead takes the first source that has something to say: the boss, the
 * stage, its dungeon, then its supply day. The last methods lead from a mission on offer to its
 * stage, and from a stage to its block.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Data;

// How a stage is named and ranked on the pages that offer it.
public static partial class DataExt
{
    /// <summary>
    /// Takes two arguments, in this order: the boss's level, then the recommended power.
    /// </summary>
    private const int BossText = 10060750;

    /// <summary>
    /// Both tables are indexed by the number of the SceneSubType, so their order must follow that
    /// enum. Subtype 0, or one past the end, gives id 0 and hence an empty name.
    /// </summary>
    private static readonly int[] SceneSubTypeNames = [0, 10010227, 10010688, 10010689, 10010690];
    private static readonly int[] SceneSubTypeName = [0, 10010704, 10010705, 10010706, 10010707];

    /// <summary>0 easy, 1 ordinary, 2 hard.</summary>
    public static int GetDifficulty(this StageData stage) => stage.SceneType switch
    {
        SceneType.EasyBounty => 0,
        SceneType.UnlockMission or SceneType.HardBounty or SceneType.UrgentBounty or SceneType.PromotionMission
            or SceneType.AreaUnlockMission or SceneType.PersonalDungeon => 2,
        _ => 1,
    };

    /// <summary>
    /// Types without an arm give an empty text, although GetDifficulty still ranks them.
    /// </summary>
    public static string GetDifficultyText(this StageData stage) => TextOrEmpty(stage.SceneType switch
    {
        SceneType.NormalBounty => 10011443,
        SceneType.EasyBounty => 10011442,
        SceneType.HardBounty => 10011444,
        SceneType.UrgentBounty => 10011441,
        SceneType.DailyMission => 10011440,
        _ => 0,
    });

    /// <summary>
    /// The order of the arms matters: a bounty or guide mission is named by its subtype before the
    /// later arms are tried. With subtype 0 it therefore gets an empty name, not the general text
    /// of the last arm.
    /// </summary>
    public static string GetTaskTypeDisplayName(this StageData stage) => TextOrEmpty(stage.SceneType switch
    {
        SceneType.StoryMission => 10010691,
        SceneType.UnlockMission or SceneType.AreaUnlockMission => 10010692,
        _ when stage.IsNormalTask() => SceneSubTypeNames.ElementAtOrDefault((int)stage.SceneSubType),
        SceneType.UrgentBounty => 10010690,
        SceneType.PromotionMission => 10010694,
        SceneType.DailyMission => 10010693,
        SceneType.PersonalDungeon => 10010695,
        SceneType.CharacterStory => stage.SceneSubType == SceneSubType.CharacterStoryCount ? 10011715 : 10011714,
        SceneType.MobileBasePreMission => 10012629,
        SceneType.CriticalPoint => 10013443,
        SceneType.LunarSurfaceRampage => 10050782,
        SceneType.WeeklyDungeon => 10010623,
        SceneType.SpringFestival2019 => 10034007,
        _ => 10010028,
    });

    /// <summary>
    /// The prefix is joined to the title without a separator; other types show the title alone.
    /// </summary>
    public static string GetMapInfoPageTitle(this StageData stage) => TextOrEmpty(stage.SceneType switch
    {
        SceneType.StoryMission => 10011912,
        SceneType.PromotionMission => 10011914,
        SceneType.GuideMission => 10011913,
        SceneType.AreaUnlockMission => 10010692,
        _ => 0,
    }) + stage.Title;

    /// <summary>
    /// What the stage is about, and how far its boss has grown, if it does. Those of a dungeon or of a supply day share one text.
    /// </summary>
    public static string GetDescription(this StageData stage) =>
        WeeklyExt.LevelOfBoss(stage.ID) is { } boss
            ? $"{stage.Disc}\n{GetLanguageString(BossText, boss.BossLevel, stage.GetRecommendedPower())}"
        : stage.Disc.Length > 0 ? stage.Disc
        : DatasManager.Gets<DungeonData>().FirstOrDefault(dungeon => dungeon.DungeonStageGroup.Contains(stage.ID))?.Disc
        ?? DatasManager.Gets<DailyStageData>().FirstOrDefault(line => line.StageID.Contains(stage.ID))?.StageDesc
        ?? "";

    /// <summary>Only what counts as a bounty is called one.</summary>
    public static string GetSceneSubTypeName(this StageData stage) => TextOrEmpty(
        (stage.IsBounty() ? SceneSubTypeName : SceneSubTypeNames).ElementAtOrDefault((int)stage.SceneSubType));

    /// <summary>A bounty that is always on offer in some form, as opposed to urgent and daily ones.</summary>
    public static bool IsNormalTask(this StageData stage) =>
        stage.IsBounty() || stage.SceneType == SceneType.GuideMission;

    public static AreaBlockData? GetAreaBlock(this StageData stage) => DatasManager.Get<AreaBlockData>(stage.AreaBlockID);

    /// <summary>
    /// A mission on offer has the id of its stage, so one number finds both.
    /// </summary>
    public static StageData? GetStageData(this ProtoAreaMission mission) => DatasManager.Get<StageData>(mission.Id);

    /// <summary>
    /// Without a stage this is the enum's zero value, which callers cannot tell from a real type of
    /// that value.
    /// </summary>
    public static SceneType GetSceneType(this ProtoAreaMission mission) => mission.GetStageData()?.SceneType ?? default;

    public static SceneSubType GetSceneSubType(this ProtoAreaMission mission) => mission.GetStageData()?.SceneSubType ?? default;

    /// <summary>
    /// Also serves the names of limits, where an index outside the table likewise becomes 0.
    /// </summary>
    private static string TextOrEmpty(int textId) => textId == 0 ? "" : GetLanguageString(textId);
}
