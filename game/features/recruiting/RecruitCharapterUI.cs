namespace Tideward.Features.Recruiting;

/// <summary>
/// The frame of the recruiting page: its tabs, the counters above them, and the way from the chart to the ferry.
/// </summary>
public sealed class RecruitCharapterUI : BaseUI
{
    public const int ChartTab = 0, QueuesTab = 1, LimitedTab = 2, LeaderTab = 3, FreeTab = 4;

    /// <summary>Seconds between two greetings.</summary>
    public const float playVoiceTimeCD = 30;

    private const int DefaultPort = 2;
    private const string TicketsKey = "推荐信快捷购买", SpeedUpsKey = "谜之加速装置";
    private const int NoPortText = 10011117, NoPortTitle = 10011118, NoOfferText = 10011123;
    private const int NoPlaceText = 10011119, AllComingText = 10073902, StillComingText = 10073903;
    private const int NewcomerText = 10056003, RarestText = 10056004;
    private const int FullText = 10056005, ElsewhereText = 10056006, FullForRarestText = 10056007;
    private const int NewcomerElsewhereText = 10056022;
    private const float MarkSeconds = 0.5f;
    private static readonly FunnelStep FirstCall = new("58_Tutorial_Start_Character_Call", From: 57, To: 57);

    [Part] public ToggleTools toggleTools = null!;
    [Part] public Button btn_Back = null!, zhaomuBtn = null!;
    [Part] public FerryPanel selectCountPanel = null!;
    [Part] public WaitingRoom duiliePanel = null!;
    [Part] public LimitDevelopUI limitDevelopPanel = null!;
    [Part] public LeaderDevelopUI leaderDevelopPanel = null!;
    [Part] public FreeDevelopUI freeDevelopPanel = null!;
    [Part] private Node chart = null!, pier = null!, selectdianPanel = null!, duilieNewPoint = null!;
    [Part] private Node leaderTab = null!, leaderBack = null!, freeTab = null!, freeBack = null!, freeNewPoint = null!;
    [Part] private Node tickets = null!, speedUps = null!, letters = null!, points = null!;
    [Part] private Button wenhaoBtn = null!, zhaomujuanBtn = null!, zhaomuJiasuBtn = null!, btn_tenRecruitItemBtn = null!;
    [Part("letters/btn_tenRecruitItemBtn/Badge/Icon")] private Image offerMoney = null!;
    [Part] private Label pingzhengTxt = null!, jiasudaojuTXT = null!, lbl_tenRecruitItemCountTxt = null!, lbl_slider = null!;
    [Part] private Meter jinduslider = null!;
    [Part] private Node MaxSlider = null!;
    [Part] private Label pointsCaption = null!;
    [Part("MaxSlider/Text")] private Label pointsFull = null!;

    private float lastPlayVoiceTime;
    private float markTime;

    static RecruitCharapterUI() => UICommonData.Cleared += () => extraTenRecruitAward = null;

    /// <summary>The port inside the sonar; -1 for none.</summary>
    public static int zhaomudianIndex { get; set; } = -1;

    public static RecruitData? recruitData { get; private set; }

    /// <summary>The award of a round of ten that is shown after its pilots.</summary>
    public static ProtoViewItem? extraTenRecruitAward { get; set; }

    public int pageType { get; private set; } = -1;

    /// <summary>The free places in the waiting room.</summary>
    public static int FreeQueues => (DataCenter.Data.User?.OpenedRecruitQueueNum ?? 0) - DataCenter.Data.Recruits.Count;

    /// <summary>From which port a ferry is about to be sent, and for how many pilots.</summary>
    public override object? Place
    {
        get => selectCountPanel.Node.Active ? (selectCountPanel.Port, selectCountPanel.zhaomuCount) : null;
        set
        {
            var (port, count) = ((RecruitData, int))value!;
            if (pageType == ChartTab && FreeQueues > 0)
                OfferFerry(port, count);
        }
    }

    public static RecruitData? GetRecruitDataByOrder(int order) => Array.Find(
        DatasManager.Gets<RecruitData>(), port => port.RecruitType == RecruitType.PilotRecruit && port.RecruitOrder == order);

    public static void InitRecruitData() =>
        recruitData = GetRecruitDataByOrder(zhaomudianIndex < 0 ? DefaultPort : zhaomudianIndex + 1);

    /// <summary>Sorted by the time at which they began.</summary>
    public static List<ProtoRecruit> InitProtoRecruit() =>
        [.. DataCenter.Data.Recruits.Values.OrderBy(recruit => recruit.StartTime)];

    public GirRecruitCell? GetFirstGirRecruitCell() => duiliePanel.FirstCell;

    public void RefreshWindow(int page)
    {
        toggleTools.Click(OpeningTab(page), force: true);
        Greet();
    }

    /// <summary>
    /// Where a player begins who has just come in. What the door's dot calls for comes first. Pilots who are on their way come before
    /// any other offer, and the sea chart before letters that she doesn't have. What was free has nothing more for her until tomorrow.
    /// </summary>
    /// <param name="last">The tab on which she was before.</param>
    public static int EntryTab(int last) => DataTools.JudgeRecruitGirl() ? QueuesTab
        : DataTools.JudgeAnniversaryCanRecruit() ? FreeTab
        : DataCenter.Data.Recruits.Count > 0 ? QueuesTab
        : !DataTools.HasLetter() && DataTools.GetItemNum(ItemIds.RecruitTicket) > 0
            ? ChartTab
        : last == FreeTab ? LimitedTab
        : last;

    public void RefreshPingzheng()
    {
        pingzhengTxt.SetNumber(DataTools.GetItemNum(recruitData?.RecruitNeed[0, 0] ?? ItemIds.RecruitTicket));
        jiasudaojuTXT.SetNumber(DataTools.GetItemNum(ItemIds.RecruitSpeedUp));
        if (OfferOf(pageType) is { tenRecruitItemID: not 0 and var money })
        {
            offerMoney.Sprite = Game.Load<Sprite>(DatasManager.GetIcon(money) ?? "");
            lbl_tenRecruitItemCountTxt.SetNumber(DataTools.GetItemNum(money));
        }
    }

    /// <summary>Esc goes back one step: from the ferry to the chart, and from there to the page before.</summary>
    public void StepBack() => (selectCountPanel.Node.Active ? selectCountPanel.quxiaoBtn : btn_Back).Press();

    /// <summary>Enter presses the red button.</summary>
    public void StepOn()
    {
        if (selectCountPanel.Node.Active)
            selectCountPanel.queBtn.Press();
        else if (pageType == ChartTab)
            zhaomuBtn.Press();
        else if (pageType == QueuesTab)
            duiliePanel.btn_GetAll.Press();
        else
            OfferOf(pageType)?.Press();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        toggleTools.SetAction(_ => SwitchTab());
        btn_Back.OnClick = _ => OLUIPage.ClosePage(page);
        zhaomuBtn.OnClick = _ => Recruit();
        wenhaoBtn.OnClick = _ => ShowRates();
        selectCountPanel.Left = () => ShowFerry(false);
        selectCountPanel.Departed = () => toggleTools.Click(QueuesTab, force: true);
        limitDevelopPanel.Counter = leaderDevelopPanel.Counter = btn_tenRecruitItemBtn.Node.Get<Box>();
        duiliePanel.EmptyChosen = () => toggleTools.Click(ChartTab, force: true);

        // Nobody sells captain's letters, so their counter has no plus, and only explains them.
        btn_tenRecruitItemBtn.OnClickDown = _ =>
        {
            if (OfferOf(pageType) is { } offer && DatasManager.Get<ItemData>(offer.tenRecruitItemID) is { } money)
                TopBarAlertUI.CreateFor(money, btn_tenRecruitItemBtn.Node.Get<Box>()!);
        };
        OfferMore(zhaomujuanBtn, TicketsKey, TopBarItemType.RecruitTicket);
        OfferMore(zhaomuJiasuBtn, SpeedUpsKey, TopBarItemType.RecruitSpeedUp);
    }

    protected override void OnEnable()
    {
        InitRecruitData();
        leaderTab.Active = leaderBack.Active = IsOpen(RecruitActivityType.TenRecruitWithoutPity);
        freeTab.Active = freeBack.Active = IsOpen(RecruitActivityType.FreeTenRecruit);
        MessageCenter.AddListener(MsgType.ProtoItemChanged, RefreshPingzheng);
    }

    protected override void OnDisable()
    {
        MessageCenter.RemoveListener(MsgType.ProtoItemChanged, RefreshPingzheng);
        ShowFerry(false);
    }

    protected override void OnStep()
    {
        base.OnStep();
        markTime -= Clock.RealDelta;
        if (markTime > 0)
            return;
        markTime = MarkSeconds;
        duilieNewPoint.Active = DataTools.JudgeRecruitGirl();
        freeNewPoint.Active = DataTools.JudgeAnniversaryCanRecruit();
        if (pageType == ChartTab)
            RefreshJindu();
    }

    private static void OfferMore(Button counter, string systemKey, TopBarItemType kind)
    {
        counter.OnClickDown = _ => TopBarAlertUI.CreateAndSetPostion(kind, counter.Node.Get<Box>()!);
        counter.Node.Require<Button>("Plus").OnClick = _ => OLUIPage.ShowPage<ExChangeAlertPage>(
            new ExchangeData { changeId = DataTools.GetSystemId(systemKey) });
    }

    /// <summary>An offer comes first. Otherwise a player who is waiting for a pilot wants to see how far she is.</summary>
    private static int OpeningTab(int page) => page switch
    {
        ChartTab or QueuesTab => DataCenter.Data.Recruits.Count > 0 ? QueuesTab : page,
        LeaderTab or FreeTab when DataTools.GetProtoTenRecruitConfig((RecruitActivityType)page) is not null => page,
        _ => DataTools.GetProtoTenRecruitConfig(RecruitActivityType.TenRecruit) is not null ? LimitedTab : ChartTab,
    };

    private static bool IsOpen(RecruitActivityType kind) =>
        DataTools.GetProtoTenRecruitConfig(kind) is not null;

    private OfferPanel? OfferOf(int tab) => tab switch
    {
        LimitedTab => limitDevelopPanel,
        LeaderTab => leaderDevelopPanel,
        FreeTab => freeDevelopPanel,
        _ => null,
    };

    /// <summary>In the waiting room she says what can be read there.</summary>
    private void Greet()
    {
        if (lastPlayVoiceTime > 0 && Clock.RealTime - lastPlayVoiceTime <= playVoiceTimeCD)
            return;
        lastPlayVoiceTime = Clock.RealTime;
        Game.PlayVoice(DataCenter.Data.User?.BgGirlId ?? 0, (int)(pageType == QueuesTab ? duiliePanel.Greeting : VoiceInner._gacya));
    }

    private void SwitchTab()
    {
        var chosen = toggleTools.CurrentIndex;
        if (chosen == LimitedTab && DataTools.GetProtoTenRecruitConfig(RecruitActivityType.TenRecruit) is null)
        {
            UGUITools.Tell(NoOfferText);
            toggleTools.Select(pageType);
            return;
        }

        pageType = chosen;
        if (page is RecruitCharapterPage owner)
            owner.markPageIndex = pageType;

        chart.Active = selectdianPanel.Active = tickets.Active = points.Active = wenhaoBtn.Node.Active = pageType == ChartTab;
        pier.Active = speedUps.Active = duiliePanel.Node.Active = pageType == QueuesTab;
        letters.Active = pageType is LimitedTab or LeaderTab;
        for (var tab = LimitedTab; tab <= FreeTab; tab++)
            OfferOf(tab)!.Node.Active = tab == pageType;

        ShowFerry(false);
        if (pageType == QueuesTab)
            duiliePanel.RefreshDuiLie(animate: true);
        OfferOf(pageType)?.Show();
        if (pageType >= LimitedTab)
            OfferPanel.ShowExtraAward();
        RefreshJindu();
        RefreshPingzheng();
    }

    /// <summary>
    /// Every time a number of pilots have been recruited, a new one is certain; if nobody new is left, the rarest. It speaks of the
    /// port in the sonar.
    /// </summary>
    private void RefreshJindu()
    {
        var (cap, value) = (DataTools.GetSystemId("招募点数总上限"), DataCenter.Data.User?.RecruitValue ?? 0);
        jinduslider.Value = (float)value / cap;
        lbl_slider.SetNumber(Math.Max(0, cap - value));
        MaxSlider.Active = value >= cap;
        var (newcomers, port) = (Newcomers.Hers, GetRecruitDataByOrder(zhaomudianIndex + 1));
        var areAllAboard = newcomers.AreAllAboard;
        var elsewhere = port is null || newcomers.At(port.ID).Any()
            ? null
            : Newcomers.Ports.FirstOrDefault(other => newcomers.At(other.ID).Any())?.RecruitName;
        pointsCaption.Text = DataTools.GetLanguageString(
            areAllAboard ? RarestText : elsewhere is not null ? NewcomerElsewhereText : NewcomerText, elsewhere);
        pointsFull.Text = DataTools.GetLanguageString(
            areAllAboard ? FullForRarestText : elsewhere is not null ? ElsewhereText : FullText, elsewhere);
    }

    private void Recruit()
    {
        if (zhaomudianIndex < 0)
        {
            UGUITools.ShowGeneralAlter(DataTools.GetLanguageString(NoPortText), DataTools.GetLanguageString(NoPortTitle));
            return;
        }

        FirstCall.Report();
        if (FreeQueues < 1)
        {
            UGUITools.Tell(JobRoom.WhyFull(QueueType.RecruitQueue, InitProtoRecruit(), NoPlaceText, StillComingText, AllComingText));
            return;
        }

        InitRecruitData();
        OfferFerry(recruitData!, 1);
    }

    private void OfferFerry(RecruitData port, int count)
    {
        ShowFerry(true);
        selectCountPanel.Board(port, FreeQueues, count);
    }

    private void ShowFerry(bool shown)
    {
        if (selectCountPanel.Node.Active == shown)
            return;
        selectCountPanel.Node.Active = shown;

        // The page may be leaving; what follows it says whether there is a bar.
        if (Node.ActiveInTree)
            MenuBar.SetEnabled(!shown);
    }

    private void ShowRates()
    {
        InitRecruitData();
        OLUIPage.ShowPage<ChancePage>(recruitData);
    }
}
