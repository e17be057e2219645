using Tideward.Features.Recruiting;

namespace Tideward.Features.Building;

/// <summary>The frame of the works: its tabs, and the counters above them.</summary>
public sealed class RecruitWidgetUI : BaseUI
{
    public const int DevelopTab = 1, QueuesTab = 2, DismantleTab = 3;

    private const int RoomText = 10011583, NoRoomText = 10011582;
    private const string SpeedUpsKey = "神秘加速装置";
    private const float MarkSeconds = 0.5f;

    /// <summary>Run once by the back button; the home page follows when there is none.</summary>
    public Action? back_Action;

    [Part] public ToggleTools toggleTools = null!;
    [Part] public Button btn_Back = null!, lingjianBtn = null!;
    [Part] public BuildYard duiliePanel = null!;
    [Part] public DismantlePanel equipDisPanel = null!;
    [Part] private Node widgetPanel = null!, duilieNewPoint = null!, parts = null!, speedUps = null!;
    [Part] public DevelopCard[] developItemBtnList = [];
    [Part] private Button kaifanjiasuBtn = null!;
    [Part] private Label lingjianTxt = null!, jiasudaojuTXT = null!, rongliang = null!;

    private float markTime;

    public int pageType { get; private set; } = -1;

    /// <summary>The orders that the buttons offer, in their order.</summary>
    public static List<RecruitData> Pools =>
    [
        .. DatasManager.Gets<RecruitData>()
            .Where(pool => pool is { RecruitType: RecruitType.MechaBuild, RecruitSubType: not RecruitSubType.TimedPartBuild })
            .OrderBy(pool => pool.RecruitOrder),
    ];

    /// <summary>Whoever waits for a piece wants to know how far it is.</summary>
    public void RefreshWindow(int tab)
    {
        if (tab is < DevelopTab or > DismantleTab)
            tab = DataCenter.Data.protoBuild.Count > 0 ? QueuesTab : DevelopTab;
        toggleTools.Click(tab, force: true);
    }

    public GirRecruitCell? GetFirstGirRecruitCell() => duiliePanel.FirstCell;

    public void RefreshLingjian()
    {
        lingjianTxt.SetNumber(DataTools.GetItemNum(ItemIds.Part));
        jiasudaojuTXT.SetNumber(DataTools.GetItemNum(ItemIds.BuildSpeedUp));
        var text = DataTools.JudgeBackPackVolume() ? NoRoomText : RoomText;
        rongliang.Text = string.Format(
            DataTools.GetLanguageString(text), DataTools.GetBackPackVolume(), DataTools.GetBackPackMaxVolume());
    }

    /// <summary>Enter presses the red button.</summary>
    public void StepOn()
    {
        if (pageType == DevelopTab)
            developItemBtnList[^1].button.Press();
        else if (pageType == QueuesTab)
            duiliePanel.btn_GetAll.Press();
        else
            equipDisPanel.btn_queDis.Press();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        toggleTools.SetAction(_ => SwitchTypeUI());
        btn_Back.OnClick = _ => GoBack();
        duiliePanel.EmptyChosen = () => toggleTools.Click(DevelopTab, force: true);
        equipDisPanel.PartsCounter = lingjianBtn.Node.Get<Box>()!;
        OfferMore(lingjianBtn, TopBarItemType.Parts, () => DatasManager.Get<ItemData>(ItemIds.Part)?.ShopID.FirstOrDefault() ?? 0);
        OfferMore(kaifanjiasuBtn, TopBarItemType.DevelopSpeedUp, () => DataTools.GetSystemId(SpeedUpsKey));
    }

    protected override void OnEnable() => MessageCenter.AddListener(MsgType.ProtoItemChanged, RefreshLingjian);

    protected override void OnDisable() => MessageCenter.RemoveListener(MsgType.ProtoItemChanged, RefreshLingjian);

    protected override void OnStep()
    {
        base.OnStep();
        markTime -= Clock.RealDelta;
        if (markTime > 0)
            return;
        markTime = MarkSeconds;
        duilieNewPoint.Active = DataTools.JudgeBuild();
    }

    private static void OfferMore(Button counter, TopBarItemType kind, Func<int> good)
    {
        counter.OnClickDown = _ => TopBarAlertUI.CreateAndSetPostion(kind, counter.Node.Get<Box>()!);
        counter.OnClick = _ => OLUIPage.ShowPage<ExChangeAlertPage>(new ExchangeData { changeId = good() });
    }

    private void GoBack()
    {
        var action = back_Action ?? (() => OLUIPage.ShowPage<MainPage>());
        back_Action = null;
        action();
    }

    private void SwitchTypeUI()
    {
        pageType = toggleTools.CurrentIndex;
        page?.data = pageType;
        widgetPanel.Active = pageType == DevelopTab;
        duiliePanel.Node.Active = speedUps.Active = pageType == QueuesTab;
        equipDisPanel.Node.Active = pageType == DismantleTab;
        parts.Active = pageType != QueuesTab;
        RefreshLingjian();
        if (pageType == DevelopTab)
            RefreshDevelopWidget();
        else if (pageType == QueuesTab)
            duiliePanel.RefreshDuiLie(animate: true);
        else
            equipDisPanel.RefreshChaijie();
    }

    private void RefreshDevelopWidget()
    {
        foreach (var (card, pool) in developItemBtnList.Zip(Pools))
            card.Show(pool);
        AnimatorUtils.PlayCellAnim(developItemBtnList[0].Node.Parent!, 0.05f, 0.1f);
    }
}
