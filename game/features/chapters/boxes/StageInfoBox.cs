/*
 * Fills the stage panel from four kinds of source: a plain stage, the weekly point on the map, a
 * weekly stage and an activity mission. The overloads of RefreshData write the head, choose the
 * middle panel and then show the drops, replacing what the box showed before. ShowHead and
 * ShowDrops do the shared work, so special wording is written after them. A page calls OfferStart
 * to give the start button its step, its state and its caption.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Chapters;

/// <summary>
/// The side panel that describes a stage: its name, what it asks and what it drops. The page that holds it owns the start button.
/// </summary>
public sealed partial class StageInfoBox : BaseUI
{
    private const int WeeklyText = 10010623;
    private const int WeeklyPrefixText = 10011700;
    private const int WeeklyDropsText = 10010878;
    private const int TakenDropsText = 10010874;
    private const int FirstDropsText = 10010875;
    private const int FirstFallText = 10012657;
    private const int SeparatorText = 10011698;
    private const int DropsText = 10012673;
    private const int TakenText = 10013999;
    private const int RepeatDropsText = 10010876;
    private const int BossAwardText = 10014000;
    private const int HardDifficulty = 2;
    private const int StartText = 10019179, GoOnText = 10019180;

    private static readonly Color HardColor = new(1, 210 / 255f, 0);

    [Part] public Button startBtn = null!, mopUpButton = null!;
    /// <summary>
    /// The same node as startBtn, reached through another component: this one handles the grey
    /// state, while startBtn takes the click handler.
    /// </summary>
    [Part("startBtn")] private GreyButton start = null!;
    [Part("startBtn/Text")] private Label startText = null!;
    [Part] private Button dropPreViewBtn = null!, postcard = null!;
    [Part] private Label taskType = null!, dropTitle = null!;
    [Part] private UITextEffect taskId = null!, taskName = null!, taskDesc = null!;
    [Part("taskName")] private Label nameLabel = null!;
    [Part] private StagePicture Mapicon = null!;
    [Part] private Image difficulty = null!;
    [Part] private Node firstAwardDesc = null!;
    [Part] private BackPackCell dropItem = null!;
    [Part] private ScrollView dropList = null!;

    public void RefreshData(StageData? stage)
    {
        if (stage is null)
            return;
        Node.Active = true;
        ShowHead(stage, stage.Title, stage.Name, stage.Disc);
        ShowTasks(stage);

        var isWon = DataTools.JudgeStageComplate(stage.ID);
        // The first match decides the drops: the task's own rewards, the first win's, the
        // repeatable ones, or none. SpringFestival2019 skips the first win's drops and shows the
        // repeatable ones even when Drop is 0.
        if (stage.SceneType == SceneType.MobileBasePreMission)
            ShowDrops(DropsText, Promised(DatasManager.TryGet1<MCVPreTaskStageData>(stage.ID)?.ItemReward ?? new int[0, 0]));
        else if (stage.FirstDrop > 0 && stage.SceneType != SceneType.SpringFestival2019)
            ShowDrops(isWon ? TakenText : DropsText, Goods.Promised(stage.FirstAwardProview, stage.FirstDrop), taken: isWon);
        else if (stage.Drop > 0 || stage.SceneType == SceneType.SpringFestival2019)
            ShowDrops(DropsText, Goods.Promised(stage.AwardProview, stage.Drop));
        else
            ShowNoDrops();
        // Has to come last, because ShowDrops turns this caption off. It takes the title's place
        // until the stage is won.
        ShowFirstAwardCaption(!isWon && stage.FirstDrop > 0);
    }

    /// <summary>The point of the chapter map that leads to the weekly stages.</summary>
    public void RefreshData(WeeklyMapData? point)
    {
        if (point is null)
            return;
        Node.Active = true;
        taskType.Text = GetLanguageString(WeeklyText);
        // The point has no level of its own: 0 serves to pick the colour, and question marks stand
        // where the number would be.
        taskId.Change(LevelTag(ChapterStageLevel.GetLevelColor(0, dark: false), "???", point.WeeklyStageName));
        taskName.Change(GetLanguageString(WeeklyPrefixText) + point.WeeklyStageName);
        nameLabel.Color = difficulty.Color = HardColor;
        taskDesc.Change(point.WeeklyStageDisc);
        Mapicon.AssetName = point.WeeklyStageIcon;
        Mapicon.ShowMonsters(null);
        dropPreViewBtn.Interactable = false;
        postcard.Node.Active = false;
        ShowPanel(weekly);
        // The countdown may hold the same second as before, so clearing it makes OnStep write the
        // text once the weekly panel is active.
        secondsShown = null;
        ShowDrops(WeeklyDropsText, Goods.Promised(point.WeeklyDrop));
    }

    /// <summary>
    /// Does not activate the box, unlike the two overloads above. A DifficultyNum above 0 means a
    /// boss, which shows no stars won and has an award of its own.
    /// </summary>
    public void RefreshData(WeeklyStageData weekly, ProtoWeeklyStage record, StageData? stage)
    {
        if (stage is null)
            return;
        ShowHead(stage, stage.Title, stage.Name, stage.GetDescription());
        ShowStars(stage, weekly.DifficultyNum > 0 ? 0 : record.StarMark);

        // A boss has a level of its own, which its description tells.
        if (weekly.DifficultyNum > 0)
            taskId.Change(stage.Title);

        var isWon = DataTools.JudgeStageComplate(stage.ID);
        if (weekly.DifficultyNum > 0)
            ShowDrops(BossAwardText, weekly.GetBossAward());
        else if (stage.FirstDrop > 0)
            ShowDrops(isWon ? TakenDropsText : FirstDropsText, Goods.Promised(stage.AwardProview, stage.Drop), taken: isWon);
        else if (stage.Drop > 0)
            ShowDrops(RepeatDropsText, Goods.Promised(stage.AwardProview, stage.Drop));
        else
            ShowNoDrops();
    }

    public void RefreshData(ActivityCriticalPointData mission, ProtoCriticalPointMission record, StageData? stage)
    {
        if (stage is null)
            return;
        ShowHead(
            stage,
            LanguageTools.GetTextByID(mission.MissionName),
            LanguageTools.GetTextByID(mission.MissionTitle),
            LanguageTools.GetTextByID(mission.MissionDesc));
        ShowStars(stage, record.StarMark);

        // The goods come from the mission and not from the stage: the first fall until it has been
        // completed once, then the repeatable reward.
        var (title, goods) = record.CompleteCount == 0
            ? (FirstFallText, mission.FirstFall)
            : (RepeatDropsText, mission.ItemReward);
        ShowDrops(title, Promised(goods));
    }

    /// <summary>What the red button does. While that is not possible it is grey, and the same step says why.</summary>
    /// <param name="isRunning">The player has begun the stage already, and goes on with it.</param>
    public void OfferStart(Action step, bool isOpen = true, bool isRunning = false)
    {
        // The step is handed over even when the stage is closed, because the grey button uses it
        // to give the reason.
        start.Offer(step, isOpen);
        startText.Text = GetLanguageString(isRunning ? GoOnText : StartText);
    }

    /// <summary>
    /// Only the IDs are passed on, so amounts in the table do not appear among the drops.
    /// </summary>
    private static Goods[] Promised(int[,] goods) => Goods.Promised(Goods.In(goods).Select(each => each.Id));

    /// <summary>
    /// The level is an object so that a number or question marks can be given. Level 30 with title
    /// A reads [Lv.30] A, with the bracket coloured.
    /// </summary>
    private static string LevelTag(string color, object level, string title) =>
        $"<color={color}>[<size=16>Lv.</size>{level}]</color> {title}";

    private void ShowHead(StageData stage, string title, string name, string description)
    {
        var level = stage.GetLevel();
        taskType.Text = stage.GetTaskTypeDisplayName();
        taskId.Change(LevelTag(ChapterStageLevel.GetLevelColor(level, dark: false), level, title));
        // Reads back the type's name from the label, so taskType must be set first.
        taskName.Change(taskType.Text + GetLanguageString(SeparatorText) + name);
        nameLabel.Color = stage.GetDifficulty() == HardDifficulty ? HardColor : Color.White;
        difficulty.Color = TaskCell.ColorOf(stage);
        taskDesc.Change(description);
        Mapicon.AssetName = stage.Image;
        Mapicon.ShowMonsters(stage);
        // The preview can be opened if there is a first award to show or anything that falls.
        dropPreViewBtn.Interactable = stage.FirstAwardProview.Length > 0 || stage.WhatFalls().Any();
        postcard.Node.Active = true;
        // Both handlers hold this stage and are replaced at the next refresh, so the pages open
        // for the stage on display.
        postcard.OnClick = _ => OLUIPage.ShowPage<LevelInfoPage>(new LevelInfoPage.Card(stage));
        dropPreViewBtn.OnClick = _ => OLUIPage.ShowPage<StageItemPreviewAlertPage>(stage);
    }

    private void ShowDrops(int titleText, Goods[] goods, bool taken = false)
    {
        // Brings the title back in case the last stage had left the first award's caption in its
        // place.
        ShowFirstAwardCaption(false);
        dropTitle.Text = GetLanguageString(titleText);
        // Returns to the start of the list, which may have been scrolled for an earlier stage.
        dropList.Position = Vector2.Zero;
        BackPackCell.Fill(dropList.Content.Node, dropItem, goods, taken);
    }

    private void ShowNoDrops()
    {
        // An empty list clears the cells of the stage before. The title can be blanked only
        // afterwards, as this call writes one.
        ShowDrops(DropsText, []);
        dropTitle.Text = "";
    }

    private void ShowFirstAwardCaption(bool shown)
    {
        // Caption and title exclude each other, so exactly one of the two nodes is active after a
        // call.
        firstAwardDesc.Active = shown;
        dropTitle.Node.Active = !shown;
    }
}
