namespace Tideward.Features.Garage;

/// <summary>
/// Builds on to a piece. It is chosen from a list, then fed with others until the five windows of its storey are lit; materials
/// end the storey.
/// </summary>
public sealed partial class GarageHeresyWin : GarageWindow
{
    public const string AssetName = "Garage_HeresyWindow";

    private const int SortKind = 6;
    private const int HelpText = 19097, StrengthenFirstText = 10013526, NotYetText = 10011959;
    private const float GoldSeconds = 0.5f;
    private const string Buoy = "FFC145";

    [Part] public Button btn_gaizao = null!, btn_tunshi = null!, btn_widgetBreak = null!, btn_back = null!;

    [Part] public Button btn_startHeresyInherit = null!, btn_showAttribu = null!;

    [Part] private Button btn_lock = null!, btn_question1 = null!, picture = null!;
    [Part] private StoreyHouse house = null!;
    [Part] private RefitPanel rightPanel5 = null!;
    [Part] private Node about = null!, rightPanel1 = null!, breakPanel = null!, plan = null!, ways = null!, refindLock = null!;
    [Part] private PieceFace face = null!;
    [Part] private Label pieceName = null!, builtTo = null!, planTitle = null!, reward = null!, topTitle = null!, nothing = null!;
    [Part("lines")] private StoreyLine[] lines = [];
    [Part("gold/Amount")] private Label goldText = null!;
    [Part] private ToggleGroupHandler places = null!;
    [Part] private ListHead head = null!;
    [Part] private LoopList looplist = null!;

    private ProtoWidget? defaultProtoWidget;

    /// <summary>Where the piece was found, while the list offers others for it.</summary>
    private (EquipType Place, int Tab) origin;

    private int shownGold;

    /// <summary>What the list offers.</summary>
    public enum LoopState
    {
        /// <summary>Pieces to build on to.</summary>
        Normal,

        /// <summary>Pieces to feed to the one that was chosen.</summary>
        Strengthen,

        /// <summary>Pieces whose storeys it could take over.</summary>
        Inherit,
    }

    public LoopState loopState { get; private set; }

    /// <summary>The piece that grows.</summary>
    public ProtoWidget? selectWidget { get; private set; }

    private static int RefinedFromLevel => DataTools.GetSystemId("PropertyRefineUnlock");

    private EquipType Place => (EquipType)Math.Max(0, places.CurrentIndex);

    /// <param name="piece">Chosen from the start; without one, the first of the list is.</param>
    public void Show(ProtoWidget? piece)
    {
        selectWidget = defaultProtoWidget = piece;
        SetActive(true, ViewMotion.Show);
        MenuBar.SetEnabled(false);
        shownGold = DataTools.GetGold();
        goldText.SetNumber(shownGold, "N0");
        OpenList(piece is null ? EquipType.Weapon : RowOf(piece)?.EquipType ?? EquipType.Weapon);
        SetLoopState(LoopState.Normal);
        RefreshWidgetList(defaultSelect: true);
    }

    /// <summary>Returns from a page where more materials can be found.</summary>
    public void ComeBack()
    {
        if (!IsOpen)
            return;
        MenuBar.SetEnabled(false);
        if (selectWidget is not null)
            ReadAgain();
        if (breakPanel.Active)
            RefreshBreakMatList();
    }

    public override void StepBack() => btn_back.Press();

    public override void StepOn()
    {
        if (rightPanel5.Node.Active)
            rightPanel5.StepOn();
        else
            Array.Find([btn_gaizao, btn_tunshi, btn_widgetBreak, btn_widgetInherit], button => button.Node.ActiveInTree)?.Press();
    }

    public override void Disable()
    {
        base.Disable();
        MenuBar.SetEnabled(garage.ShowsMenuBar);
    }

    protected override void OnCreate()
    {
        btn_back.OnClick = _ => Back();
        btn_lock.OnClick = _ => Run(Lock());
        btn_question1.OnClick = _ => UGUITools.ShowGeneralAlter(Say(HelpText), scroll: true);
        picture.OnClick = _ => OLUIPage.ShowPage<EquipTipsPage>(new EquipTipsPage.InitData(selectWidget!, CanBeLocked: false));
        btn_gaizao.OnClick = _ => Grow(LoopState.Strengthen);
        btn_upgrade.Stepped += ShowStep;
        btn_upgrade.Ended += ReadAgain;
        btn_startHeresyInherit.OnClick = _ => Grow(LoopState.Inherit);
        btn_showAttribu.OnClick = _ => ShowRightPanel5();
        btn_perfect.Changed += _ => RefreshInheritInfo();
        equip_mat.button.OnClick = _ => SelectInheritWidget(null);
        btn_widgetInherit.OnClick = _ => StartWidgetInherit();
        rightPanel5.Changed += () =>
        {
            btn_back.Interactable = rightPanel5.IsSettled;
            ReadAgain();
        };
        btn_tunshi.OnClick = _ => AskToFeed();
        btn_widgetBreak.OnClick = _ => Run(WidgetBreak());
        head.Changed += () => RefreshWidgetList(defaultSelect: true);
        looplist.DataChangeCallback = (cell, piece) => ShowCell(cell, (ProtoWidget)piece);
    }

    private static string Say(int text) => DataTools.GetLanguageString(text);

    private static WidgetData? RowOf(ProtoWidget piece) => DatasManager.Get<WidgetData>(piece.WidgetConfigId);

    private void OpenList(EquipType place)
    {
        places.action = null;
        places.RegisterButton(["武裝", "胸甲", "腿甲", "背包", "護甲"], (int)place);
        head.Open(SortKind, TabsOf(place));
        places.action = chosen =>
        {
            if (loopState == LoopState.Inherit)
            {
                RefuseOtherPlace(chosen);
                return;
            }

            head.ShowTabs(TabsOf((EquipType)chosen));
            RefreshWidgetList(defaultSelect: true);
        };
    }

    /// <summary>Accessories have no classes.</summary>
    private static int[] TabsOf(EquipType place) => place switch
    {
        EquipType.Weapon => ListLabels.Distances,
        EquipType.Accessory => ListLabels.Distances[..1],
        _ => ListLabels.Weights,
    };

    private void SetLoopState(LoopState state)
    {
        loopState = state;
        widgetMatList.Clear();
        var (feeds, inherits) = (state == LoopState.Strengthen, state == LoopState.Inherit);
        topTitle.Text = feeds ? "拿什麼來蓋？" : inherits ? Say(InheritText) : "要蓋哪一件？";
        ways.Active = state == LoopState.Normal;
        btn_tunshi.Node.Active = tunshiNum.Node.Active = feeds;
        meters.Active = !inherits;
        jicheng_bottom.Active = deed.Node.Active = inherits;
        plan.Active = !inherits;
        var isFull = feeds && selectWidget!.IsFull();
        rightPanel1.Active = !isFull;
        breakPanel.Active = isFull;
        if (isFull)
            RefreshBreakMatList();
    }

    /// <param name="defaultSelect">The piece with which the window was opened is chosen again, or the first one.</param>
    private void RefreshWidgetList(bool defaultSelect)
    {
        var pieces = DataTools.GetAllWidgetList().FindAll(piece =>
            RowOf(piece) is { } row && row.EquipType == Place && DataTools.SubEquipTypeContrast(head.Tab, row));
        pieces = [.. DataTools.GetSortWidgetList(head.Order, pieces).OrderBy(piece =>
            (piece.WidgetGroupId.Length > 0) == (loopState == LoopState.Normal))];
        if (head.Descending)
            pieces.Reverse();
        pieces.RemoveAll(piece => loopState switch
        {
            LoopState.Normal => !piece.CanBeBuiltOn(),
            LoopState.Strengthen => piece.Id == selectWidget!.Id || piece.WidgetGroupId.Length > 0 || piece.Locked,
            _ => !CanHandOver(piece),
        });

        if (loopState == LoopState.Normal && (defaultSelect || selectWidget is null))
            selectWidget = defaultProtoWidget ?? pieces.FirstOrDefault();
        looplist.HideAllCell();
        looplist.ResetPosition();
        looplist.data = pieces;
        nothing.Node.Active = pieces.Count == 0;
        nothing.Text = loopState switch
        {
            LoopState.Normal => "這裡沒有可以蓋的裝備。\nR、SR、UR 才蓋得上去，\n到「造機」造一件吧。",
            LoopState.Strengthen => "沒有多的裝備了。\n裝在港機上的、上了鎖的，\n都不會拿來蓋。",
            _ => "沒有裝備能過戶給它。\n要同部位、同品質，\n而且蓋得比它高。",
        };
        RefreshEquipInfo();
    }

    private void ShowCell(Node cell, ProtoWidget piece)
    {
        var shown = cell.Get<GarageEquipWinCell>()!;
        shown.Refresh(piece);
        cell.Name = $"Piece{piece.WidgetConfigId}";
        cell.Find("chosen")!.Active = loopState == LoopState.Normal
            ? piece.Id == selectWidget?.Id
            : widgetMatList.Contains(piece);
        cell.Find("same")!.Active =
            loopState == LoopState.Strengthen && piece.WidgetConfigId == selectWidget?.WidgetConfigId;
        cell.Find("lost")!.Active = loopState == LoopState.Inherit && !Raises(piece);
        shown.button.OnClick = _ =>
        {
            LocalUserStorage.RemoveProtoWidget(piece);
            shown.ClearNewFlag();
            if (loopState == LoopState.Normal)
                SelectWidget(piece);
            else if (loopState == LoopState.Strengthen)
                SelectTunshiWidget(piece);
            else
                ChooseHeir(piece);
        };
    }

    private void SelectWidget(ProtoWidget piece)
    {
        if (piece.Id == selectWidget?.Id || btn_upgrade.IsBusy)
            return;
        selectWidget = piece;
        looplist.Refresh();
        RefreshEquipInfo();
    }

    /// <summary>The piece, its house and what its storey brings.</summary>
    private void RefreshEquipInfo()
    {
        about.Active = selectWidget is not null;
        var grows = selectWidget is { } chosen && chosen.CanBeBuiltOn() && !chosen.IsBuilt();
        btn_gaizao.Interactable = grows;
        ShowStrengthening(selectWidget);
        btn_startHeresyInherit.Interactable = grows && !selectWidget!.IsInherit;
        refindLock.Active = DataCenter.Data.User.Level < RefinedFromLevel;
        RefreshTunshiExp();
        if (selectWidget is not { } piece || RowOf(piece) is not { } row)
            return;
        face.Show(piece, row);
        pieceName.Text = row.Name;
        btn_lock.Selected = piece.Locked;
        builtTo.Text = piece.IsBuilt() ? $"<size=22>{Game.ToColor("MAX", Buoy)}</size>"
            : piece.HasGrown() ? $"蓋到 <size=22>{Game.ToColor($"{piece.StoreyIndex() + 1}", Buoy)}</size> 樓　{piece.Progress()}%"
            : "還沒開始蓋";
        planTitle.Text = $"{StoreyHouse.Numbers[piece.StoreyIndex()]}樓的五扇窗";
        reward.Text = piece.End()?.Reward() ?? "";
    }

    /// <summary>The list offers pieces to build on to again, from where the player was.</summary>
    private void ShowChoice()
    {
        SetLoopState(LoopState.Normal);
        places.Click((int)origin.Place, mute: true);
        head.ShowTabs(TabsOf(origin.Place));
        head.SelectTab(origin.Tab);
        RefreshWidgetList(defaultSelect: false);
    }

    /// <summary>A piece can grow once it is strengthened to its limit.</summary>
    private void Grow(LoopState way)
    {
        if (btn_upgrade.IsBusy)
            return;
        var piece = selectWidget!;
        var limit = LimitOf(piece);
        if (piece.StrengthLevel < limit)
        {
            UGUITools.ShowGeneralAlter(
                $"{Say(StrengthenFirstText)}{limit}</color>", ok: "強化", cancel: "", okEvent: _ => PayAndStrengthen(piece, limit));
            return;
        }

        origin = (Place, head.Tab);
        SetLoopState(way);
        if (way == LoopState.Inherit)
            ShowInheritPanel();
        else
            RefreshWidgetList(defaultSelect: false);
    }

    private IEnumerator<Wait> Lock()
    {
        if (selectWidget is not { } piece)
            yield break;
        var locking = ServerManager.WidgetLock(piece.Id, !piece.Locked);
        yield return locking;
        if (locking.IsSuccess())
            ReadAgain();
    }

    /// <summary>The server has changed the piece.</summary>
    private void ReadAgain()
    {
        selectWidget = DataCenter.Data.Widgets.GetValueOrDefault(selectWidget!.Id);
        if (defaultProtoWidget is { } opened)
            defaultProtoWidget = DataCenter.Data.Widgets.GetValueOrDefault(opened.Id);
        goldText.DONumber(shownGold, DataTools.GetGold(), GoldSeconds, "N0").InRealTime();
        shownGold = DataTools.GetGold();
        RefreshEquipInfo();
        looplist.Refresh();
    }

    private void ShowRightPanel5()
    {
        if (btn_upgrade.IsBusy)
            return;
        if (DataCenter.Data.User.Level < RefinedFromLevel)
        {
            UGUITools.ShowGeneralAlter($"{Say(NotYetText)}{RefinedFromLevel}</color>");
            return;
        }

        rightPanel1.Active = ways.Active = false;
        rightPanel5.Node.Active = true;
        rightPanel5.Show(selectWidget!);
        btn_back.Interactable = rightPanel5.IsSettled;
    }

    private void Back()
    {
        if (btn_upgrade.IsBusy)
            return;
        if (rightPanel5.Node.Active)
        {
            if (!rightPanel5.IsSettled)
                return;
            rightPanel5.Node.Active = false;
            rightPanel1.Active = ways.Active = true;
            return;
        }

        if (loopState != LoopState.Normal)
        {
            ShowChoice();
            return;
        }

        if (!garage.CheckChangeEquip())
            return;
        SetActive(false);
        garage.RefreshBattlePoint();
    }
}
