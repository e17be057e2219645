/*
 * Fills one cell of the task list from a stage. The loop list hands data to OnDataChange, which
 * passes it to SetData; as a cell can be filled again with another stage, SetData writes each
 * element for both outcomes and leaves nothing from the stage before. The click belongs to the
 * list's owner, who sets it on the button.
 */
namespace Tideward.Features.Chapters;

/// <summary>One stage in the task list: its kind, level, name, stars or time left, and what it mainly drops.</summary>
public sealed class TaskCell : Component, ILoopCell
{
    private const int BossLineText = 10011711, HarbourText = 10012469;

    private static readonly Color StoryColor = Palette.Coral;
    /// <summary>
    /// Indexed by GetDifficulty, which must stay within 0 to 2 for stages outside the story.
    /// </summary>
    private static readonly Color[] diffColor = [Color.FromHex(0x8E97AB), Color.FromHex(0x3C9AD9), Color.FromHex(0x9A62E8)];

    [Part] private Image bgc = null!;
    [Part] private Label taskType = null!, taskTitle = null!, taskName = null!, flag1 = null!;
    [Part] private LitStars stars = null!;
    [Part("bgc/icon")] private ChapterStageIcon icon = null!;
    [Part] private MissionCountdown timeText = null!;
    [Part] private BackPackCell dropItem = null!;
    [Part] private Node clearFlag = null!;

    [Part(".")] public Button button { get; private set; } = null!;

    public void OnDataChange(object item) => SetData((StageData)item);

    public void SetData(StageData stage)
    {
        var isStory = stage.SceneType == SceneType.StoryMission;
        bgc.Color = ColorOf(stage);
        taskType.Text = stage.GetTaskTypeDisplayName();
        // The boss line wins; the level and area show only when BossLine returns null.
        taskTitle.Text = BossLine(stage) ?? LevelLine(stage);
        taskName.Text = isStory ? $"{stage.StoryTitleNum} {stage.Name}" : stage.Name;
        stars.Node.Active = isStory;
        clearFlag.Active = isStory && DataTools.JudgeStageComplate(stage.ID);
        // Reads the flag set just above, so it must follow it.
        bgc.Alpha = clearFlag.Active ? 0.5f : 1;
        flag1.Text = stage.SceneType switch
        {
            SceneType.StoryMission or SceneType.UrgentBounty => "",
            SceneType.MobileBasePreMission => DataTools.GetLanguageString(HarbourText),
            _ => stage.GetSceneSubTypeName(),
        };
        stars.Show(stage.GetStageStar());
        icon.SetIcon(stage);
        timeText.Show(stage);

        // First-time goods are searched before the usual ones, and the first with a non-zero Id
        // wins. If none has one, the Id is 0 and the drop is hidden.
        var drop = Goods.Promised(stage.FirstAwardProview.Take(1), stage.FirstDrop)
            .Concat(Goods.Promised(stage.AwardProview.Take(1), stage.Drop)).FirstOrDefault(goods => goods.Id != 0);
        dropItem.Node.Active = drop.Id != 0;
        dropItem.ShowDropItem(drop.Id, quality: drop.Quality);
    }

    /// <summary>Red for the story; missions have one for each difficulty.</summary>
    public static Color ColorOf(StageData stage) =>
        stage.SceneType == SceneType.StoryMission ? StoryColor : diffColor[stage.GetDifficulty()];

    /// <summary>
    /// An area without a row adds nothing, which leaves the level alone.
    /// </summary>
    private static string LevelLine(StageData stage) =>
        $"<color={ChapterStageLevel.GetLevelColor(stage.GetLevel(), dark: true)}>Lv.{stage.GetLevel()}</color> "
        + DatasManager.TryGet1<AreaData>(stage.AreaID)?.Name;

    /// <summary>
    /// A stage without a dungeon looks up ID 0. If no pilot is found, the null makes SetData use
    /// LevelLine.
    /// </summary>
    private static string? BossLine(StageData stage) =>
        DatasManager.TryGet1<GirlData>(StageStart.DungeonOf(stage)?.BossID ?? 0) is { } boss
            ? DataTools.GetLanguageString(BossLineText, boss.Name)
            : null;
}
