namespace Tideward.Features.Chapters;

/// <summary>
/// The campaign's page: the player picks an area on the overview, and on its chart a stage. It may be shown with a stage's id, or
/// with a tab of what there is to do in all areas.
/// </summary>
public sealed partial class ChapterPage : OLUIPage<ChapterPageUI>
{
    private const int SelectSound = 100100000;
    private const int NotYetText = 10010665;
    private const float PinSeconds = 0.3f, FadeSeconds = 0.3f;

    private bool taskListShowedInChapter, taskListShowedInStage;

    /// <summary>The page was led to the stage from elsewhere, so the back button leaves the area at once.</summary>
    private bool quickBack;

    /// <summary>
    /// The player came to see one stage or the bounties, and finds them again behind the pages that she opens there. A new area waits
    /// until she looks at all of them.
    /// </summary>
    private bool wasLedHere;

    static ChapterPage() => StageEntry.StageSuggested += stage => GetUIPage<ChapterPage>()?.SwitchToStage(stage);

    public ChapterPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.None) => uiPath = "Prefabs/UI/MapUI/ChapterPageUI";

    /// <summary>The overview is to show an area that has just opened.</summary>
    public bool HasNewArea { get; private set; }

    /// <summary>The stage that is chosen on the chart, or the first of the table that is; 0 for none.</summary>
    public int ChosenId => selectLevel?.GetData()?.ID ?? selectLevel?.GetWeeklyMapData()?.BattleStageID[0] ?? 0;

    public ChapterPageUI chapterPageUI => ui;
    public ChapterMap chapterMap => ui.chapterMap;

    /// <summary>0 on the overview, 1 on an area's chart.</summary>
    public int zoomLevel { get; private set; }

    /// <summary>
    /// Whether the task list is unfolded. It lies over other doors, so that it is folded again at the next visit; until then the
    /// overview and the charts each remember it.
    /// </summary>
    public bool taskListShowed
    {
        get => zoomLevel == 0 ? taskListShowedInChapter : taskListShowedInStage;
        set
        {
            (zoomLevel == 0 ? ref taskListShowedInChapter : ref taskListShowedInStage) = value;
            ui.taskListPanel.Fold(value);
        }
    }

    public bool IsTaskListOpen => taskListShowed && ui.taskListPanel.Node.Active;

    /// <summary>The charts show how much of an area is collected, and the harbour's missions as soon as there are any.</summary>
    protected override OperationCode[] Needs => DataTools.CheckButtonOpen(ButtonOpenType.Base)
        ? [OperationCode.GetCollectList, OperationCode.GetPreBaseCarInfo]
        : [OperationCode.GetCollectList];

    private static AreaData Area => DatasManager.Get<AreaData>(UICommonData.areaId)!;

    private static StageData? ChosenStage => DatasManager.TryGet1<StageData>(UICommonData.stageId);

    public static bool IsHaveTask() => DataCenter.Data.protoAreaMission.Count > 0;

    public bool IsInAreaOrMainArea(int areaId) => zoomLevel == 0 || areaId == UICommonData.areaId;

    public Node? GetFirstTaskCell() => ui.taskListPanel.FindCell(DataExt.IsNormalTask);

    public Node? GetFirstInstanceCell(int id) => ui.taskListPanel.FindCell(stage => stage.ID == id);

    public override void Awake(Node view)
    {
        base.Awake(view);
        ui.enterStageBtn.OnClick = _ => EnterOnClick();
        ui.backBtn.OnClick = _ => BackOnClick();
        ui.sidePanels.OnSceneTypeChange = ChapterMap_OnSceneTypeChange;
        ui.stageBackBtn.OnClick = _ => StageBackOnClick();
        ui.dropDownBtn.OnSwitch = _ => taskListShowed = !taskListShowed;
        ui.taskStageInfo.toporenwu.OnClick = _ => GoToPromotion();
        ui.taskListPanel.stageChosen = ui.taskStageInfo.stageChosen = SwitchToStage;
        chapterMap.tapped = MapOnClick;
    }

    public override void Active()
    {
        base.Active();
        if (OLUIRoot.Create().hidingTransition is { isRunning: true } cover)
            cover.nextFadeTime = FadeSeconds;
        ui.Recede(false);
        taskListShowedInChapter = taskListShowedInStage = false;
        if (data is int stageId)
            UICommonData.stageId = stageId;
        RefreshAreaIdByStageId();
        var ledTo = data is int ? UICommonData.stageId : 0;
        ChapterFlags.RefreshAllFlags();
        if (ledTo != 0)
            UICommonData.stageId = ledTo;
        wasLedHere = ledTo != 0 || data is TaskTab || (wasLedHere && IsComingBack);
        HasNewArea = UICommonData.newAreaIndex >= 0 && !wasLedHere;
        if (!HasNewArea && data is not TaskTab && (UICommonData.stageId != 0 || zoomLevel == 1))
            SwitchStageUI();
        else
            BackChapterUI();
        if (data is TaskTab tab)
            ShowTasks(tab);
    }

    public override void StepBack()
    {
        if (IsTaskListOpen)
            taskListShowed = false;
        else
            (zoomLevel == 0 ? ui.backBtn : ui.stageBackBtn).Press();
    }

    /// <summary>On a chart without a selected stage, the next one of the story is selected.</summary>
    public override void StepOn()
    {
        var onward = zoomLevel == 0 ? ui.enterStageBtn
            : selectLevel is null ? ui.taskStageInfo.stageTarget
            : ui.stageInfoBox.Node.Active ? ui.stageInfoBox.startBtn
            : ui.BossStagePanel.startLevelBtn;
        onward.Press();
    }

    public override void PlayBGM()
    {
        if (zoomLevel == 0 && ui?.sidePanels.Music is { } music)
            Game.instance.criManager.TryPlay(music);
        else
            base.PlayBGM();
    }

    public void ShowArea(int area)
    {
        (UICommonData.areaId, UICommonData.areaIndex) = (area, UGUITools.GetCurrentAreaIndex(area));
        SwitchStageUI();
    }

    /// <summary>Shows the stage's area and selects the stage, from wherever the page is.</summary>
    public void SwitchToStage(StageData stage)
    {
        var isShown = zoomLevel == 1 && stage.AreaID == UICommonData.areaId;
        UICommonData.stageId = stage.ID;
        quickBack |= !isShown;
        if (isShown)
            Begin(RefreshTaskLevel(skipWaiting: true));
        else if (zoomLevel == 0 && stage.AreaID != UICommonData.areaId)
            Begin(MoveAreaAndSwitchStage());
        else
            SwitchStageUI();
    }

    protected override void PreLoadChildren()
    {
        if (LocalStorage.preLoad)
            PreLoadPage<ReadinessPage>();
    }

    private static void RefreshAreaIdByStageId()
    {
        if (ChosenStage is { AreaID: not 0 and var area })
        {
            UICommonData.areaId = area;
            UICommonData.areaIndex = UGUITools.GetCurrentAreaIndex(area);
        }
        else
        {
            UICommonData.stageId = 0;
        }
    }

    private void SwitchStageUI()
    {
        RefreshAreaIdByStageId();
        if (Area.RegionMap == "")
        {
            BackChapterUI();
            UGUITools.Tell(NotYetText);
            return;
        }

        zoomLevel = 1;
        if (SidePanels.SceneType != SidePanel.None)
            ui.sidePanels.Open(SidePanel.None);
        selectLevel = null;
        chapterMap.LoadStage(Area);
        chapterMap.ShowStageUI(true);
        chapterMap.Arrive(Area, ChosenStage ?? DataTools.GetMaxStage(isComplete: false));

        ui.HidePanels();
        ui.ShowAreaPanel(Area);
        Begin(RefreshTaskLevel(skipWaiting: false));
    }

    private void BackChapterUI()
    {
        underWay?.Stop();
        zoomLevel = 0;
        selectLevel = null;
        UICommonData.stageId = 0;
        ui.HidePanels();
        ui.chapterUI.Active = true;
        chapterMap.ShowStageUI(false);
        chapterMap.RefreshSelect();
        ui.sidePanels.Open(SidePanels.SceneType);
    }

    private void ShowTasks(TaskTab tab)
    {
        ui.sidePanels.Open(SidePanel.None);
        ui.taskListPanel.taskTab.CurrentIndex = (int)tab;
        taskListShowed = true;
    }

    private void ChapterMap_OnSceneTypeChange()
    {
        if (SidePanels.SceneType == SidePanel.None && zoomLevel == 0)
            ui.taskListPanel.Show(0, taskListShowed);
        else
            ui.taskListPanel.Node.Active = false;
        PlayBGM();
    }

    private void EnterOnClick()
    {
        if (SidePanels.SceneType == SidePanel.None)
            SwitchStageUI();
        else
            ui.sidePanels.Enter();
    }

    private void BackOnClick()
    {
        if (SidePanels.SceneType == SidePanel.None)
            ClosePage(this);
        else
            ui.sidePanels.Open(SidePanel.None);
    }

    private IEnumerator<Wait> MoveAreaAndSwitchStage()
    {
        using var inputLock = OLUIRoot.LockInput();
        RefreshAreaIdByStageId();
        chapterMap.RefreshSelect();
        yield return Wait.Seconds(PinSeconds);
        SwitchStageUI();
    }

    private IEnumerator<Wait> FromStageToChapter()
    {
        using var inputLock = OLUIRoot.LockInput();
        ui.HidePanels();
        chapterMap.stage!.Depart();
        yield return Wait.For(AnimatorUtils.Play(chapterMap.stage.Node.Get<StateMachine>(), "back"));
        BackChapterUI();
    }

    private void StageBackOnClick()
    {
        if (selectLevel is null || quickBack)
            Begin(FromStageToChapter());
        else
            SelectTask(null);
        quickBack = false;
    }

    private void MapOnClick()
    {
        if (GuideUI.instance?.SpeaksAt(Input.Pointer) == true)
            return;
        quickBack = false;
        if (selectLevel is not null)
            SelectTask(null);
        else
            taskListShowed = false;
    }
}
