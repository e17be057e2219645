using Tideward.Features.Equipment;
using Tideward.Features.Main;
using Tideward.Features.Shop;

namespace Tideward.Features.Garage;

/// <summary>
/// Builds on to a piece. It is chosen from a list, then fed with others until the five windows of its storey are lit; materials end
/// the storey.
/// </summary>
public sealed partial class GarageHeresyWin : GarageWindow
{
    public const string AssetName = "Garage_HeresyWindow";

    private const int SortKind = 3;
    private const int HelpText = 19097, StrengthenFirstText = 10013526;
    private const float GoldSeconds = 0.5f;
    private const string Buoy = "FFC145";

    [Part] public Button btn_gaizao = null!, btn_tunshi = null!, btn_widgetBreak = null!, btn_back = null!;

    [Part] private Button btn_lock = null!, btn_question1 = null!;
    [Part] private StoreyHouse house = null!;
    [Part] private Node about = null!, rightPanel1 = null!, breakPanel = null!;
    [Part] private PieceFace face = null!;
    [Part] private Label pieceName = null!, builtTo = null!, planTitle = null!, reward = null!, topTitle = null!, nothing = null!;
    [Part("lines")] private StoreyLine[] lines = [];
    [Part("gold/Amount")] private Label goldText = null!;
    [Part] private ToggleGroupHandler places = null!;
    [Part] private ListHead head = null!;
    [Part] private LoopList looplist = null!;

    private ProtoWidget? defaultProtoWidget;
    private int shownGold;

    /// <summary>What the list offers.</summary>
    public enum LoopState
    {
        /// <summary>Pieces to build on to.</summary>
        Normal,

        /// <summary>Pieces to feed to the one that was chosen.</summary>
        Strengthen,
    }

    public LoopState loopState { get; private set; }

    /// <summary>The piece that grows.</summary>
    public ProtoWidget? selectWidget { get; private set; }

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

    public override void StepBack() => btn_back.Press();

    public override void StepOn()
    {
        foreach (var button in new[] { btn_gaizao, btn_tunshi, btn_widgetBreak }.Where(button => button.Node.ActiveInTree))
            button.Press();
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
        btn_gaizao.OnClick = _ => StartBuilding();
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
        var isFeeding = state == LoopState.Strengthen;
        topTitle.Text = isFeeding ? "拿什麼來蓋？" : "要蓋哪一件？";
        btn_gaizao.Node.Active = !isFeeding;
        btn_tunshi.Node.Active = tunshiNum.Node.Active = isFeeding;
        var isFull = isFeeding && selectWidget!.IsFull();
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
        pieces.RemoveAll(piece => loopState == LoopState.Normal
            ? !piece.CanBeBuiltOn()
            : piece.Id == selectWidget!.Id || piece.WidgetGroupId.Length > 0 || piece.Locked);

        if (loopState == LoopState.Normal && (defaultSelect || selectWidget is null))
            selectWidget = defaultProtoWidget ?? pieces.FirstOrDefault();
        looplist.HideAllCell();
        looplist.ResetPosition();
        looplist.data = pieces;
        nothing.Node.Active = pieces.Count == 0;
        nothing.Text = loopState == LoopState.Normal
            ? "這裡沒有可以蓋的裝備。\nR、SR、UR 才蓋得上去，\n到「造機」造一件吧。"
            : "沒有多的裝備了。\n裝在港機上的、上了鎖的，\n都不會拿來蓋。";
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
        shown.button.OnClick = _ =>
        {
            LocalUserStorage.RemoveProtoWidget(piece);
            shown.ClearNewFlag();
            if (loopState == LoopState.Normal)
                SelectWidget(piece);
            else
                SelectTunshiWidget(piece);
        };
    }

    private void SelectWidget(ProtoWidget piece)
    {
        if (piece.Id == selectWidget?.Id)
            return;
        selectWidget = piece;
        looplist.Refresh();
        RefreshEquipInfo();
    }

    /// <summary>The piece, its house and what its storey brings.</summary>
    private void RefreshEquipInfo()
    {
        about.Active = selectWidget is not null;
        btn_gaizao.Interactable = selectWidget is { } chosen && chosen.CanBeBuiltOn() && !chosen.IsBuilt();
        RefreshTunshiExp();
        if (selectWidget is not { } piece || RowOf(piece) is not { } row)
            return;
        face.Show(piece, row);
        pieceName.Text = row.Name;
        btn_lock.Selected = piece.Locked;
        builtTo.Text = piece.IsBuilt() ? $"<size=22>{Game.ToColor("MAX", Buoy)}</size>"
            : piece.HasGrown() ? $"蓋到 <size=22>{Game.ToColor($"{piece.StoreyIndex() + 1}", Buoy)}</size> 樓"
            : "還沒開始蓋";
        planTitle.Text = $"{StoreyHouse.Numbers[piece.StoreyIndex()]}樓的五扇窗";
        reward.Text = piece.End()?.Reward() ?? "";
    }

    private void StartBuilding()
    {
        var piece = selectWidget!;
        var limit = DataTools.GetWidgetMainProperty(piece)?.IntensifyMax ?? 0;
        if (piece.StrengthLevel < limit)
        {
            UGUITools.ShowGeneralAlter(
                $"{Say(StrengthenFirstText)}{limit}</color>", ok: "強化", cancel: "", okEvent: _ => PayAndStrengthen(piece, limit));
            return;
        }

        SetLoopState(LoopState.Strengthen);
        RefreshWidgetList(defaultSelect: false);
    }

    private void PayAndStrengthen(ProtoWidget piece, int limit)
    {
        var levels = limit - piece.StrengthLevel;
        var cost = Prices.Strengthening(piece, levels, DataCenter.Data.protoTechTree);
        CurrencyExchangeAlert.ShowCurrencyExchangeAlert(
            nameof(Strengthen), new Dictionary<int, int> { [cost.Id] = cost.Count }, () => Run(Strengthen(piece, levels)));
    }

    private IEnumerator<Wait> Strengthen(ProtoWidget piece, int levels)
    {
        var strengthening = ServerManager.WidgetIntensify(piece.Id, levels);
        yield return strengthening;
        if (strengthening.IsSuccess())
            ReadAgain();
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

    private void Back()
    {
        if (loopState == LoopState.Strengthen)
        {
            SetLoopState(LoopState.Normal);
            RefreshWidgetList(defaultSelect: false);
            return;
        }

        if (!garage.CheckChangeEquip())
            return;
        SetActive(false);
        garage.RefreshBattlePoint();
    }
}
