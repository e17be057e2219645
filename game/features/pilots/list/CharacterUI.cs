namespace Tideward.Features.Pilots;

/// <summary>The rope with its flags, and behind it the file of one pilot.</summary>
public sealed class CharacterUI : BaseUI
{
    private const int NowAtHomeText = 10011599;
    private const int PickForChatText = 10023002;
    private const int AwayText = 10023100;

    private const int PilotList = 0;
    private const float FlagsPerSecond = 33;
    private const float BarWidth = 72;

    [Part] private BaseUI girllistPanel = null!;
    [Part] private Node girlInfoParent = null!, lbl_emptyTxt = null!;
    [Part] public LoopList loopList = null!;
    [Part] private ListHead head = null!;
    [Part] private SignalRope rope = null!;
    [Part] private Button btn_Back = null!, btn_share = null!, btn_changepilot = null!;

    private List<ProtoGirl> girlList = [];
    private int currentGirlIndex;
    private int sharePilotID;
    private GirlInfo? file;

    public bool IsFileOpen => file is { Node.Active: true };

    /// <summary>The file, which is made when it is first looked at.</summary>
    public GirlInfo girlInfoPanel => file ??= MakeFile();

    /// <summary>Whether the player looks at a pilot or her mecha, and at nothing else.</summary>
    public bool IsPictureOpen => file is { IsViewing: true };

    /// <summary>Whose file is open; 0 while the list is shown. A stranger's file is what the page was opened for.</summary>
    public override object? Place
    {
        get => page!.data is CharacterShowData { isShare: true } ? null : IsFileOpen ? file!.protoGirl.Id : 0;
        set
        {
            if (DataCenter.Data.Girls.GetValueOrDefault((int)value!) is not { } pilot)
                ShowList();
            else if (IsFileOpen && file!.protoGirl.Id == pilot.Id)
                file.SwitchRefresh();
            else
                OpenFile(pilot, isShare: false);
        }
    }

    private CharacterPage Page => (CharacterPage)page!;

    /// <summary>The cell of the first such pilot in the list.</summary>
    public Node? GetCharacterCell(Predicate<ProtoGirl> which) => loopList.Seek(girlList.Find(which));

    public Node? GetCharacterCell(int id) => GetCharacterCell(pilot => pilot.Id == id);

    public override void RefreshData(object? data)
    {
        sharePilotID = 0;
        OfferPicking();
        head.OpenAtLastTab(PilotList, ListLabels.Distances);

        // A lesson or a dot has sent her to a pilot whom that tab may hide.
        if (GuideManager.instance is { isGuiding: true } || HidesNews())
            head.SelectTab(0);
        if (data is CharacterShowData show)
        {
            RefreshList(isInit: false);
            OpenFile(show.protoGirl, show.isShare);
            if (show.page == CharacterShowData.FromBase)
                girlInfoPanel.GoTo<BaseCarGirlInfoPanel>();
        }
        else
        {
            ShowList(fromStart: true);
            if (girlList.Find(HasNews) is { } first)
                loopList.Seek(first);
        }
    }

    /// <summary>The list and the file are as they were, and <see cref="Place"/> says which of them the player had before her.</summary>
    public override void ComeBack()
    {
        if (girlList.Count == 0 || page!.data is CharacterShowData { isShare: true })
        {
            RefreshData(page!.data);
            return;
        }

        OfferPicking();
        RefreshList(isInit: false);
    }

    /// <summary>The back key, and the button that says the same.</summary>
    public void GoBack()
    {
        if (IsFileOpen)
        {
            if (!file!.StepBack())
                LeaveFile();
        }
        else
        {
            OLUIPage.ClosePage(page);
        }
    }

    /// <summary>Enter presses the button that is there.</summary>
    public void GoOn()
    {
        if (IsFileOpen)
            file!.StepOn();
        else
            btn_changepilot.Press();
    }

    protected override void OnCreate()
    {
        btn_Back.OnClick = _ => GoBack();
        btn_share.OnClick = _ => Share();
        btn_changepilot.OnClick = _ => ChangeHomePilot();
        head.Changed += () => RefreshList(isInit: false, fromStart: true);
        loopList.DataChangeCallback = (cell, pilot) => Show(cell, (ProtoGirl)pilot);
    }

    private void OfferPicking()
    {
        btn_share.Node.Active = Page.shareMode == PickingMode.ForChat;
        btn_changepilot.Node.Active = Page.shareMode == PickingMode.ForHome;
        btn_changepilot.Interactable =
            sharePilotID != DataCenter.Data.User.BgGirlId && DataCenter.Data.Girls.ContainsKey(sharePilotID);
    }

    /// <summary>Her flag has a dot.</summary>
    private bool HasNews(ProtoGirl pilot) => Page.shareMode == PickingMode.None && PilotGrowth.Of(pilot) != PilotNews.None;

    private bool HidesNews() => DataCenter.Data.Girls.Values.Any(HasNews)
        && !DataTools.GetSortGirlList(head.Order, head.Tab, inMecha: false, ranksByMecha: true).Exists(HasNews);

    private void ShowList(bool fromStart = false)
    {
        file?.Node.Active = false;
        girllistPanel.SetActive(true, ViewMotion.Show);
        var hasBar = Page.shareMode == PickingMode.None;
        MenuBar.SetEnabled(hasBar);
        rope.Box.Inset = new Vector4(0, 0, hasBar ? BarWidth : 0, 0);
        RefreshList(isInit: true, fromStart);
    }

    private void RefreshList(bool isInit, bool fromStart = false)
    {
        girlList = DataTools.GetSortGirlList(head.Order, head.Tab, inMecha: false, ranksByMecha: true);
        if (head.Descending)
            girlList.Reverse();
        lbl_emptyTxt.Active = girlList.Count == 0;
        loopList.data = girlList;
        if (fromStart)
            loopList.ResetPosition();
        loopList.PlayCellShowAnim(FlagsPerSecond, isInit ? 0.1f : 0);
        if (IsFileOpen)
            FindNeighbours(file!.protoGirl);
    }

    private void Show(Node cell, ProtoGirl pilot)
    {
        var flag = cell.GetBelow<PilotCell>()!;
        cell.Name = $"Pilot{pilot.Id}";
        flag.Show(pilot);
        flag.Chosen = pilot.Id == sharePilotID;
        flag.HasNews = HasNews(pilot);
        flag.Figure = PilotLists.FigureOf(pilot, head.Order, ranksByMecha: true) is { } figure
            ? $"{DataTools.GetPilotSortString(head.Order)} {figure:N0}"
            : "";
        if (WidgetGroupTools.GetWidgetGroup(pilot) is { IsExpedition: true })
            flag.Status = DataTools.GetLanguageString(AwayText);
        cell.GetBelow<TalentSimpleIcon>(includeInactive: true)?.RefreshIcon(pilot);
        cell.Find("cloth/vow")!.Active = pilot.Wedding;
        cell.Find("cloth/rapport")!.Active = !pilot.Wedding && pilot.GoodwillLevel > 0
            && pilot.GoodwillLevel >= DatasManager.DataUtils.GetMaxGoodwillLevel(pilot.Id);
        flag.button.OnClick = _ => Choose(pilot);
    }

    private void Choose(ProtoGirl pilot)
    {
        if (Page.shareMode != PickingMode.None)
        {
            sharePilotID = pilot.Id;
            OfferPicking();
            loopList.Refresh();
            return;
        }

        new FunnelStep("82_Tutorial_Select_Rezidiz_Rankup", Guide: 14, Step: 2).Report();
        OpenFile(pilot, isShare: false);
    }

    private void OpenFile(ProtoGirl pilot, bool isShare)
    {
        MenuBar.SetEnabled(false);
        girllistPanel.SetActive(false);
        girlInfoPanel.SetActive(true, ViewMotion.Show);
        FindNeighbours(pilot, isShare);
        girlInfoPanel.SetGirlInfo(pilot, isReset: true, indexChange: 0, isShare);
    }

    /// <summary>Who comes before and after her, which changes as she grows. A tab of the list may hide her, too.</summary>
    private void FindNeighbours(ProtoGirl pilot, bool isShare = false)
    {
        currentGirlIndex = isShare ? -1 : girlList.FindIndex(listed => listed.Id == pilot.Id);
        girlInfoPanel.UpGirlBtn.Node.Active = currentGirlIndex > 0;
        girlInfoPanel.nextGirlBtn.Node.Active = currentGirlIndex >= 0 && currentGirlIndex < girlList.Count - 1;
    }

    private void Turn(int way)
    {
        if (file!.isEatFooting || girlList.ElementAtOrDefault(currentGirlIndex + way) is not { } next || currentGirlIndex < 0)
            return;
        FindNeighbours(next);
        file.SetGirlInfo(next, isReset: false, way);
    }

    private void LeaveFile()
    {
        if (page!.data is CharacterShowData)
        {
            OLUIPage.ClosePage(Page);
            return;
        }

        file!.SetActive(false);
        girllistPanel.SetActive(true, ViewMotion.Show);
        MenuBar.SetEnabled(true);
        RefreshList(isInit: true);
    }

    private GirlInfo MakeFile()
    {
        var made = Game.Load<Template>("Prefabs/UI/CharacterUI/CharacterGirlInfo")!.Spawn<GirlInfo>(girlInfoParent);
        made.infoBackBtn.OnClick = _ => GoBack();
        made.UpGirlBtn.OnClick = _ => Turn(-1);
        made.nextGirlBtn.OnClick = _ => Turn(1);
        return made;
    }

    private void Share()
    {
        if (!DataCenter.Data.Girls.ContainsKey(sharePilotID))
            UGUITools.Tell(PickForChatText);
        else
            OLUIPage.GetUIPage<MainPage>(includeInactive: true)?.Chat.Share(DataCenter.Data.Girls[sharePilotID]);
    }

    private void ChangeHomePilot()
    {
        var name = DatasManager.Get<GirlData>(sharePilotID)?.Name;
        ServerManager.SetBgGirl(sharePilotID).successAction = _ => UGUITools.Tell(
            name + DataTools.GetLanguageString(NowAtHomeText), () => OLUIPage.ClosePage(page));
    }
}
