namespace Tideward.Features.Chapters;

/// <summary>The chapter page's view: the map, and over it the panel of the overview or that of an area.</summary>
public sealed class ChapterPageUI : BaseUI
{
    private const int AreaTitleText = 10011540;
    private const float LookSeconds = 1;

    [Part] private Label areaName = null!, areaOrnament = null!;
    [Part] private Label chapterTitle = null!, chaptername = null!, chapterDesc = null!, chapterStars = null!;
    [Part] private Button lastBtn = null!, nextBtn = null!, buffBtn = null!;
    [Part("Progress")] private Node progress = null!;
    [Part("Content")] private Group content = null!;

    [Part] public ChapterMap chapterMap { get; private set; } = null!;
    [Part] public Node chapterUI { get; private set; } = null!;
    [Part] public Node stageUI { get; private set; } = null!;
    [Part("chapterUI")] public SidePanels sidePanels { get; private set; } = null!;
    [Part] public Button backBtn { get; private set; } = null!;
    [Part] public Button stageBackBtn { get; private set; } = null!;
    [Part] public Node abilityTestBtn { get; private set; } = null!;
    [Part] public Node talentTowerBtn { get; private set; } = null!;
    [Part] public Button dropDownBtn { get; private set; } = null!;
    [Part] public Button weekActivityBtn { get; private set; } = null!;
    [Part] public TaskListPanel taskListPanel { get; private set; } = null!;
    [Part("StageUI")] public TaskStageInfo taskStageInfo { get; private set; } = null!;
    [Part] public StageInfoBox stageInfoBox { get; private set; } = null!;
    [Part] public BossStageInfoBox BossStagePanel { get; private set; } = null!;
    [Part] public StagePoint stagePoint { get; private set; } = null!;

    /// <summary>
    /// The area whose chart is open, what is chosen there, and whether the list of tasks is unfolded. A battle on a stage has a choice of
    /// its own.
    /// </summary>
    public override object? Place
    {
        get => (Page.zoomLevel == 1 ? UICommonData.areaId : 0, Page.ChosenId, Page.taskListShowed);
        set
        {
            if (UICommonData.stageId != 0 || Page.HasNewArea)
                return;
            var (area, chosen, isUnfolded) = ((int, int, bool))value!;
            if (Page.zoomLevel == 0 && area != 0)
                Page.ShowArea(area);
            if (area != 0 && DatasManager.TryGet1<StageData>(chosen) is { } stage)
                Page.SwitchToStage(stage);
            Page.taskListShowed = isUnfolded;
        }
    }

    public Button enterStageBtn => sidePanels.enterStageBtn;
    public LoopList taskList => taskListPanel.taskList;
    public ToggleTools taskTab => taskListPanel.taskTab;

    private ChapterPage Page => (ChapterPage)page!;

    /// <summary>Hides all that lies over the map.</summary>
    public void HidePanels()
    {
        chapterUI.Active = stageUI.Active = taskListPanel.Node.Active = false;
        stageInfoBox.Node.Active = stagePoint.Node.Active = false;
        ShowDungeonPanel(false);
    }

    public void ShowAreaPanel(AreaData area)
    {
        areaName.Text = DataTools.GetLanguageString(AreaTitleText, area.Name, area.Chapter);
        areaOrnament.Text = area.Ornament;
        stageUI.Active = true;
    }

    /// <summary>A dungeon's panel is so large that the area's progress makes way for it.</summary>
    public void ShowDungeonPanel(bool shown)
    {
        BossStagePanel.Node.Active = shown;
        progress.Active = !shown;
    }

    /// <summary>Lets the panels give way to a page that lies over the map, and come back.</summary>
    public void Recede(bool recedes)
    {
        content.Hittable = !recedes;
        content.FadeTo(recedes ? 0 : 1, 0.2f).InRealTime();
    }

    protected override void OnCreate()
    {
        chapterMap.areaChosen = RefreshAreaInfo;
        lastBtn.OnClick = _ => chapterMap.Choose(UICommonData.areaIndex - 1);
        nextBtn.OnClick = _ => chapterMap.Choose(UICommonData.areaIndex + 1);
        buffBtn.OnClick = _ => OLUIPage.ShowPage<ChapterBuffPage>();
        weekActivityBtn.OnClick = _ => OLUIPage.ShowPage<WeekActivityPage>();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Run(WatchBonuses());
    }

    /// <summary>Some come and go by the hour, while the chart lies open.</summary>
    private IEnumerator<Wait> WatchBonuses()
    {
        while (true)
        {
            buffBtn.Node.Active = DataTools.GetMapActivitiesData().Count > 0;
            yield return Wait.RealSeconds(LookSeconds);
        }
    }

    private void RefreshAreaInfo(AreaData area)
    {
        chapterTitle.Text = $"A-{area.ID:D3}  {area.Ornament}";
        chaptername.Text = DataTools.GetLanguageString(AreaTitleText, area.Name, area.Chapter);
        chapterDesc.Text = DataTools.IsStoryOver && area.LaterDesc != "" ? area.LaterDesc : area.Desc;
        chapterStars.Text = $"{DataTools.GetStarCount(area.ID)} / {DataTools.GetStarTotal(area.ID)}";
        lastBtn.Interactable = UICommonData.areaIndex > 0;
        nextBtn.Interactable = UICommonData.areaIndex < chapterMap.areaCount - 1;
        weekActivityBtn.Node.Active = WeekdayStages.Reached.Any();
        foreach (var door in chapterUI.GetAllBelow<DoorButton>(includeInactive: true))
            door.RefreshMark();
    }
}
