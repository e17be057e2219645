/*
 * Switches between the tabs of the works and keeps the counters above them up to date.
 * RefreshWindow shows or hides the tabs that come and go, settles on one and clicks it in
 * toggleTools, whose action is SwitchTypeUI. That sets pageType, shows the panel of the tab and
 * refreshes it. Most other methods go by pageType, so it has to be set before the counters are
 * drawn. lastDevelopPage keeps the order tab shown last, and RefreshData clears it for a new
 * visit.
 */
using Tideward.Features.Recruiting;

namespace Tideward.Features.Building;

/// <summary>The frame of the works: its tabs, and the counters above them.</summary>
public sealed class RecruitWidgetUI : BaseUI
{
    /// <summary>
    /// These are positions in toggleTools.btn_typelist, so they have to follow the order of the
    /// buttons there.
    /// </summary>
    public const int LimitedTab = 0, DevelopTab = 1, QueuesTab = 2, DismantleTab = 3, ExchangeTab = 4, RefitTab = 5;

    private const int RoomText = 10011583, NoRoomText = 10011582;
    private const string SpeedUpsKey = "神秘加速装置";
    private const float MarkSeconds = 0.5f;

    [Part] public ToggleTools toggleTools = null!;
    [Part] public Button btn_Back = null!, lingjianBtn = null!;
    [Part] public BuildYard duiliePanel = null!;
    [Part] public DismantlePanel equipDisPanel = null!;
    [Part] private LimitDevelopPanel limitDevelopPanel = null!;
    [Part] private PartsExchange ExchangePanel = null!;
    [Part] private RecruitGaizaoUI gaizaoPanel = null!;
    [Part] private Node btn_limitDevelopToggle = null!, btn_exchange = null!, btn_gaizao = null!, Chips = null!;
    [Part("lingjianBtn/Badge/Icon")] private Image partsIcon = null!;
    [Part] private Node widgetPanel = null!, duilieNewPoint = null!, parts = null!, speedUps = null!;
    [Part] public DevelopCard[] developItemBtnList = [];
    [Part] private Button kaifanjiasuBtn = null!;
    [Part] private Label lingjianTxt = null!, jiasudaojuTXT = null!, rongliang = null!;

    /// <summary>
    /// Seconds left until the mark on the queues tab is checked again.
    /// </summary>
    private float markTime;

    /// <summary>Where the player has ordered on this visit: from the offers, or from the works.</summary>
    private int? lastDevelopPage;

    /// <summary>
    /// It is -1 until the first switch, and only SwitchTypeUI changes it.
    /// </summary>
    public int pageType { get; private set; } = -1;

    /// <summary>The orders that the buttons offer, in their order.</summary>
    public static List<RecruitData> Pools =>
    [
        .. DatasManager.Gets<RecruitData>()
            .Where(pool => pool is { RecruitType: RecruitType.MechaBuild, RecruitSubType: not RecruitSubType.TimedPartBuild })
            .OrderBy(pool => pool.RecruitOrder),
    ];

    /// <summary>What the counter above the tabs counts.</summary>
    private int PartShown => pageType == LimitedTab ? limitDevelopPanel.Currency : ItemIds.Part;

    /// <summary>The offers of limited time come first, if she can pay for one.</summary>
    private int OrdersTab => lastDevelopPage ?? (LimitDevelopPanel.IsAffordable ? LimitedTab : DevelopTab);

    public override void RefreshData(object? data)
    {
        (gaizaoPanel.Place, lastDevelopPage) = (null, null);
        // Anything but a number becomes -1, which lets RefreshWindow choose the tab.
        RefreshWindow(data as int? ?? -1);
    }

    /// <summary>
    /// A tab number that the page was opened with comes before the tab that was shown last.
    /// </summary>
    public override void ComeBack() => RefreshWindow(page!.data as int? ?? pageType);

    /// <summary>A player who is waiting for a piece first wants to see how far it is.</summary>
    public void RefreshWindow(int tab)
    {
        // The two arrays are paired by position, so a new tab that comes and goes needs an entry
        // at the same place in both.
        Node[] passing = [btn_limitDevelopToggle, btn_exchange, btn_gaizao];
        bool[] open = [LimitDevelopPanel.Events.Any(), PartsExchange.Shops.Length > 0, RecruitGaizaoUI.IsOpen];
        foreach (var (node, isOpen) in passing.Zip(open))
            node.Active = isOpen;
        // Counted after the buttons were shown or hidden, since there is one chip for each visible
        // tab: with six buttons and two of them hidden, four chips stay.
        var tabs = toggleTools.btn_typelist.Count(button => button.Node.Active);
        foreach (var (index, chip) in Chips.Children.Index())
            chip.Active = index < tabs;

        // A number outside the list, such as -1, leads to the queues if anything is being built,
        // and otherwise to the orders.
        if (tab < LimitedTab || tab >= toggleTools.btn_typelist.Count)
            tab = DataCenter.Data.protoBuild.Count > 0 ? QueuesTab : OrdersTab;
        // The tab asked for may be hidden, such as the limited one when no event runs. DevelopTab
        // is not among those hidden above, so it serves as the way out.
        if (!toggleTools.btn_typelist[tab].Node.Active)
            tab = DevelopTab;
        toggleTools.Click(tab, force: true);
    }

    /// <summary>The button that gives an order.</summary>
    public Node? CardOf(RecruitData? order) =>
        order is null ? null : developItemBtnList.ElementAtOrDefault(Pools.IndexOf(order))?.button.Node;

    public GirRecruitCell? GetFirstGirRecruitCell() => duiliePanel.FirstCell;

    /// <summary>
    /// Runs after each switch of tabs and whenever the player's items change, so it also renews
    /// what depends on them: the choice on the refit tab and the order cards.
    /// </summary>
    public void RefreshLingjian()
    {
        lingjianTxt.SetNumber(DataTools.GetItemNum(PartShown));
        jiasudaojuTXT.SetNumber(DataTools.GetItemNum(ItemIds.BuildSpeedUp));
        var text = DataTools.AreStoresFull ? NoRoomText : RoomText;
        rongliang.Text = DataTools.GetLanguageString(text, DataTools.GetBackPackVolume(), DataTools.GetBackPackMaxVolume());
        if (pageType == RefitTab)
            gaizaoPanel.ShowChoice();
        if (pageType != DevelopTab)
            return;
        // Cards and orders are paired by position and the shorter list ends the loop, so an order
        // beyond the last card isn't shown.
        foreach (var (card, pool) in developItemBtnList.Zip(Pools))
            card.Show(pool);
    }

    /// <summary>Enter presses the red button, but chooses no order for the player: all of them cost something.</summary>
    public void StepOn()
    {
        if (pageType == QueuesTab)
            duiliePanel.btn_GetAll.Press();
        else if (pageType == LimitedTab)
            limitDevelopPanel.btn_limitDevelop.Press();
        else if (pageType == RefitTab)
            gaizaoPanel.StepOn();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        toggleTools.SetAction(_ => SwitchTypeUI());
        btn_Back.OnClick = _ => OLUIPage.ClosePage(page);
        // An empty place in the queue leads to where orders are given. OrdersTab can name the
        // limited tab while its button is hidden, hence the second test.
        duiliePanel.EmptyChosen = () =>
            toggleTools.Click(toggleTools.btn_typelist[OrdersTab].Node.Active ? OrdersTab : DevelopTab, force: true);
        equipDisPanel.PartsCounter = lingjianBtn.Node.Get<Box>()!;
        // Passed as functions because the counter shows another item on another tab: they are
        // asked at the press, not when the window is created. A part without a shop entry gives 0.
        OfferMore(
            lingjianBtn, () => PartShown == ItemIds.GoldPart ? TopBarItemType.FineParts : TopBarItemType.Parts,
            () => DatasManager.Get<ItemData>(PartShown)?.ShopID.FirstOrDefault() ?? 0);
        OfferMore(kaifanjiasuBtn, () => TopBarItemType.DevelopSpeedUp, () => DataTools.GetSystemId(SpeedUpsKey));
    }

    /// <summary>
    /// Items can change while the window is open, for instance through the exchange page that the
    /// counters open. OnDisable has to remove the same method again.
    /// </summary>
    protected override void OnEnable() => MessageCenter.AddListener(MsgType.ProtoItemChanged, RefreshLingjian);

    protected override void OnDisable() => MessageCenter.RemoveListener(MsgType.ProtoItemChanged, RefreshLingjian);

    protected override void OnStep()
    {
        base.OnStep();
        // Counts real time down from 0.5, so the mark is checked about twice a second and not at
        // every step. It starts at 0, which makes the first step check at once.
        markTime -= Clock.RealDelta;
        if (markTime > 0)
            return;
        markTime = MarkSeconds;
        duilieNewPoint.Active = DataTools.JudgeBuild();
    }

    /// <summary>
    /// Pressing the counter opens its tip beside it, and the Plus button inside it opens the
    /// exchange for the good.
    /// </summary>
    private static void OfferMore(Button counter, Func<TopBarItemType> kind, Func<int> good)
    {
        counter.OnClickDown = _ => TopBarAlertUI.CreateAndSetPostion(kind(), counter.Node.Get<Box>()!);
        counter.Node.Require<Button>("Plus").OnClick = _ => OLUIPage.ShowPage<ExChangeAlertPage>(new ExchangeData { changeId = good() });
    }

    private void SwitchTypeUI()
    {
        pageType = toggleTools.CurrentIndex;
        widgetPanel.Active = pageType == DevelopTab;
        // The counter of speed-ups belongs to the queues alone, so it comes and goes with their
        // panel.
        duiliePanel.Node.Active = speedUps.Active = pageType == QueuesTab;
        equipDisPanel.Node.Active = pageType == DismantleTab;
        limitDevelopPanel.Node.Active = pageType == LimitedTab;
        ExchangePanel.Node.Active = pageType == ExchangeTab;
        gaizaoPanel.Node.Active = pageType == RefitTab;
        parts.Active = pageType is not (QueuesTab or ExchangeTab);
        if (pageType is LimitedTab or DevelopTab)
            lastDevelopPage = pageType;
        // Refreshed before PartShown is read below, because on this tab PartShown takes the
        // currency from this panel.
        if (pageType == LimitedTab)
            limitDevelopPanel.RefreshLimitDevelop();
        partsIcon.Sprite = Game.Load<Sprite>(DatasManager.Get<ItemData>(PartShown)!.Icon);
        // Needs the new pageType. On the develop tab it also fills the order cards, so it comes
        // before their animation starts.
        RefreshLingjian();
        if (pageType == DevelopTab)
            AnimatorUtils.PlayCellAnim(developItemBtnList[0].Node.Parent!, 0.05f, 0.1f);
        else if (pageType == QueuesTab)
            duiliePanel.RefreshDuiLie(animate: true);
        else if (pageType == DismantleTab)
            equipDisPanel.RefreshChaijie();
        else if (pageType == ExchangeTab)
            ExchangePanel.RefreshExChange(reset: true);
        else if (pageType == RefitTab)
            gaizaoPanel.Refresh();
    }
}
