/*
 * Lists the stages of one area, or of all, in four tabs, and fits the foot below to the open tab.
 * A chosen tab and the RefreshChapterMission message both lead to RefreshTaskList, which picks the
 * stages, sets head and button, and ends with RefreshFoot. The tab is static and so is shared by
 * later panels, while the area and the fold belong to this one. Show must set the area before it
 * touches the tab.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Chapters;

/// <summary>
/// The values are also the tab positions, since the panel casts between them and
/// taskTab.CurrentIndex; keep both in the same order.
/// </summary>
public enum TaskTab
{
    Open,
    Bounties,
    Daily,
    Story,
}

/// <summary>The list of what there is to do, in four tabs below a head that folds it away.</summary>
public sealed class TaskListPanel : Component
{
    private const int AreaTitleText = 10010050;
    private const int AllAreasTitleText = 10010945;
    private const int StarsText = 10011549;
    private const int RefreshText = 10011544;
    private const int RefreshTitle = 10010943;
    private const int ChanceText = 10011286, OnChartText = 10012903, NoneHereText = 10012904;
    private const float CellsASecond = 20;
    private const float UsedUp = 0.55f;
    /// <summary>
    /// Space below the list; the larger one makes room for the refresh button.
    /// </summary>
    private const float Foot = 40, FootWithButton = 82;

    private static readonly Color HasTasks = Palette.Buoy;

    /// <summary>
    /// Outlives the panel, so that the player finds the same tab again until UICommonData is
    /// cleared.
    /// </summary>
    private static TaskTab taskTabIndex;

    public Action<StageData>? stageChosen;

    [Part(".")] private StateMachine dropDownAnimator = null!;
    [Part] private Image taskHeadArrow = null!;
    [Part] private Label taskHeadName = null!, storyProgressTip = null!, limitCountText = null!, limitProcessText = null!;
    [Part] private Label storyProgressNum = null!;
    [Part("limitProcessPanel/Chance")] private Label chanceText = null!;
    [Part] private Node storyProgressPanel = null!, limitProcessPanel = null!, nothing = null!, limitUsedUp = null!;
    [Part] private Box taskListParent = null!;
    [Part] private Button leidaBtn = null!;
    [Part] private Meter storyProgressSlider = null!;
    [Part] private MissionCountdown dialyProgressNum = null!;

    /// <summary>0 lists all areas.</summary>
    private int currentTaskListAreaId;

    /// <summary>
    /// The state last asked for, with which Fold tells whether there is anything to play.
    /// </summary>
    private bool dropDownShowed;

    static TaskListPanel() => UICommonData.Cleared += () => taskTabIndex = TaskTab.Open;

    [Part] public LoopList taskList { get; private set; } = null!;
    [Part] public ToggleTools taskTab { get; private set; } = null!;

    public void Show(int areaId, bool unfolded)
    {
        currentTaskListAreaId = areaId;
        Node.Active = true;
        dropDownShowed = unfolded;
        // Starts the state at its end, so that the panel stands open or folded at once; Fold plays
        // the same states in motion.
        dropDownAnimator.Play(unfolded ? "Open" : "Close", 0, 1);
        taskTab.CurrentIndex = (int)taskTabIndex;
    }

    public void Fold(bool unfolded)
    {
        if (unfolded != dropDownShowed)
            dropDownAnimator.Play(unfolded ? "Open" : "Close");
        dropDownShowed = unfolded;
    }

    /// <summary>
    /// Searches only the stages of the open tab. Without data or a match, Seek receives null.
    /// </summary>
    public Node? FindCell(Func<StageData, bool> wanted) =>
        taskList.Seek(taskList.data?.Cast<StageData>().FirstOrDefault(wanted));

    protected override void OnCreate()
    {
        leidaBtn.OnClick = _ => CostRefreshTask();
        taskTab.SetAction(_ => RefreshTaskList((TaskTab)taskTab.CurrentIndex));
        // Cells are used for changing stages, so the click is set anew each time. The callback is
        // read at the click, so the owner may set it after creation.
        taskList.DataChangeCallback = (cell, stage) =>
            cell.Get<TaskCell>()!.button.OnClick = _ => stageChosen?.Invoke((StageData)stage);
    }

    /// <summary>
    /// Paired with OnDisable, so that a hidden panel does not refill its list.
    /// </summary>
    protected override void OnEnable() => MessageCenter.AddListener(MsgType.RefreshChapterMission, RefreshMissions);

    protected override void OnDisable() => MessageCenter.RemoveListener(MsgType.RefreshChapterMission, RefreshMissions);

    /// <summary>
    /// The order here is the order on screen. Story stages are asked for with area 0, so they
    /// appear whichever area is shown, and unlock missions named in lockStageIds are left out.
    /// </summary>
    private static List<StageData> OpenStages(int area) =>
    [
        .. DataTools.GetStages(area, SceneType.AreaUnlockMission, noFinish: true, reverse: true),
        .. DataTools.GetStages(0, SceneType.StoryMission, noFinish: true, reverse: true),
        .. DataTools.GetAreaStages(area, SceneType.GuideMission),
        .. DataTools.GetStages(area, SceneType.UnlockMission, noFinish: true, reverse: true)
            .ExceptBy(UICommonData.lockStageIds, stage => stage.ID),
        .. DataTools.GetPromotionStage() is { } promotion && DataTools.CheckShowPromotionStage(promotion)
            ? [promotion]
            : Array.Empty<StageData>(),
        .. DataTools.GetAreaStages(area, SceneType.UrgentBounty, reverse: true),
        .. DataTools.GetAreaStages(area, SceneType.DailyMission, reverse: true),
        .. DataTools.GetStages(area, SceneType.PersonalDungeon, reverse: true),
        .. DataTools.GetMCVPreTaskStageList(),
    ];

    /// <summary>The hardest that she is up to comes first: she may have been sent here because she is too weak elsewhere.</summary>
    private static List<StageData> Bounties(int area)
    {
        // False sorts before true and OrderBy is stable, so stages within her power come first and
        // each group keeps its order. If A and C are too hard and B and D are not, A, B, C, D
        // becomes B, D, A, C.
        var power = DataTools.CombatEffectivenessValue(WayUp.FirstTeam);
        return
        [
            .. DataTools.GetAreaStages(area, SceneType.None, normalTask: true, reverse: true)
                .Where(stage => !UICommonData.hideStageIds.Contains(stage.ID))
                .OrderBy(stage => StagePower.IsTooWeak(power, stage.GetRecommendedPower())),
        ];
    }

    /// <summary>While the list lies open, missions run out and others take their place.</summary>
    private void RefreshMissions() => RefreshTaskList(taskTabIndex);

    private void RefreshTaskList(TaskTab tab)
    {
        var area = currentTaskListAreaId;
        // Needed on each tab, because the arrow in the head tells whether anything is open even
        // when another tab is shown.
        var open = OpenStages(area);
        // Kept for RefreshMissions, which fills the same tab again when the missions change.
        taskTabIndex = tab;
        taskHeadArrow.Color = open.Count > 0 ? HasTasks : Color.White;
        // When no area row is found, the title for all areas is used.
        taskHeadName.Text = DatasManager.TryGet1<AreaData>(area) is { } row
            ? row.Name + GetLanguageString(AreaTitleText)
            : GetLanguageString(AllAreasTitleText);

        taskList.data = tab switch
        {
            TaskTab.Open => open,
            TaskTab.Bounties => Bounties(area),
            TaskTab.Daily => DataTools.GetAreaStages(area, SceneType.DailyMission, reverse: true),
            _ => DataTools.GetStages(area, SceneType.StoryMission, reverse: true),
        };
        nothing.Active = taskList.data.Count == 0;
        // Uses the empty notice set just above. The button needs the bounty tab, at least one
        // listed stage, and at least one other bounty that could come.
        leidaBtn.Node.Active = tab == TaskTab.Bounties && !nothing.Active
            && DataExt.GetOtherBounties(area, StageObstacle.Player, DataCenter.Data.protoAreaMission.ContainsKey).Any();
        var foot = leidaBtn.Node.Active ? FootWithButton : Foot;
        // Only the lower edge moves: 82 with the button, 40 without.
        taskListParent.SetOffsets(taskListParent.LowerOffset with { Y = foot }, taskListParent.UpperOffset);
        taskList.ResetPosition();
        taskList.PlayCellShowAnim(CellsASecond);
        RefreshFoot(tab, DataCenter.Data.User);
    }

    /// <summary>The chart watches the missions, and plays the change when the answer comes.</summary>
    private void CostRefreshTask()
    {
        // The setting must hold exactly an item and a count; anything else makes the press do
        // nothing.
        if (GetSystemDatas<int>("章节任务手动刷新消耗") is not [var item, var count])
            return;
        // Only the callback given to the page sends the request, and it uses the area that is
        // current when it runs.
        OLUIPage.ShowPage<UseItemAlertPage>(new UseItemData(
            item, count, GetLanguageString(RefreshText, DatasManager.Get<ItemData>(item)?.Name, count),
            () => ServerManager.RefreshChapterMission(currentTaskListAreaId), GetLanguageString(RefreshTitle)));
    }

    private void RefreshFoot(TaskTab tab, ProtoPlayer player)
    {
        storyProgressPanel.Active = tab == TaskTab.Story;
        limitProcessPanel.Active = tab is TaskTab.Open or TaskTab.Bounties;
        // The parent is switched, so what lies beside the countdown goes with it.
        dialyProgressNum.Node.Parent!.Active = tab == TaskTab.Daily;
        dialyProgressNum.CountTo(player.SixHourMissionRefreshTime);
        // A count above the daily number is used up too.
        var isUsedUp = player.DailyHotMissionCompleteCount >= DataExt.UrgentMissionsPerDay;
        limitProcessPanel.Get<Group>()!.Alpha = isUsedUp ? UsedUp : 1;
        limitUsedUp.Active = isUsedUp;
        limitCountText.Text = $"{player.DailyHotMissionCompleteCount}/{DataExt.UrgentMissionsPerDay}";
        var chance = DataExt.GetUrgentChance(currentTaskListAreaId, StageObstacle.Player, DataCenter.Data.protoAreaMission.Values);
        var isOnChart = DataTools.GetAreaStages(currentTaskListAreaId, SceneType.UrgentBounty).Any();
        // A chance above zero comes first, then an urgent bounty already on the chart; only when
        // both are missing does it say that there is none here.
        chanceText.TextId = chance > 0 ? ChanceText : isOnChart ? OnChartText : NoneHereText;
        limitProcessText.SetNumber(chance, "0%");

        var stars = DataTools.GetStarCount(currentTaskListAreaId);
        var total = DataTools.GetStarTotal(currentTaskListAreaId);
        storyProgressTip.Text = GetLanguageString(StarsText, stars, total);
        // With 12 of 48 stars the meter is at 0.25 and the label reads 25%. A total of 0 is
        // divided as 1, which avoids NaN.
        storyProgressSlider.Value = stars / (float)Math.Max(total, 1);
        storyProgressNum.SetNumber(storyProgressSlider.Value, "0%");
    }
}
