namespace Tideward.Features.Garage;

/// <summary>
/// Builds on to a piece. It keeps the list and the house; what the list is for, and all that belongs to that, is its
/// <see cref="LoopState"/>.
/// </summary>
public sealed class GarageHeresyWin : GarageWindow
{
    public const string AssetName = "Garage_HeresyWindow";

    private const int SortKind = 6;
    private const int HelpText = 19097;
    private const int BuiltToText = 10070106, NotBegunText = 10070107, WindowsText = 10070108, ProgressText = 10070109;
    private const int StrengthText = 10070120;
    private const float GoldSeconds = 0.5f;
    private const float Rim = 2.5f;
    private const string Buoy = nameof(Palette.Buoy);

    private static readonly int[] PlaceTexts = [10010614, 10010615, 10010616, 10010617, 10070119];

    /// <summary>Stands for the stores, which hold the pieces that no pilot wears.</summary>
    private static readonly ProtoWidgetGroup Stores = new();

    private static readonly Color Full = Palette.Buoy;

    [Part] internal StoreyHouse house = null!;
    [Part] internal LoopList looplist = null!;
    [Part] internal Button picture = null!;
    [Part] private Button btn_back = null!;
    [Part] internal Node rightPanel1 = null!;

    [Part(".")] private ChoosingState choosing = null!;
    [Part] private Button btn_lock = null!, btn_question1 = null!;
    [Part] private Node about = null!;
    [Part] private PieceFace face = null!;
    [Part("Card/pieceName")] private Label pieceName = null!;
    [Part("Card/builtTo")] private Label builtTo = null!;
    [Part] private Label planTitle = null!, reward = null!, topTitle = null!, nothing = null!;
    [Part] private Label tunshiExpText = null!;
    [Part("Progress")] private Label storeyName = null!;
    [Part] private Meter tunshiProgress = null!;
    [Part("meters/Ghost")] private Meter ghost = null!;
    [Part("plan/lines")] private StoreyLine[] lines = [];
    [Part] private NormalWidgetAttribute attributes = null!;
    [Part("gold/Amount")] private Label goldText = null!;
    [Part("rightPanel1/places")] private ToggleGroupHandler places = null!;
    [Part] private ListHead head = null!;

    private ProtoWidget? defaultProtoWidget;

    /// <summary>Where the piece was found, while the list offers others for it.</summary>
    private (EquipType Place, int Tab) origin;

    private int shownGold;

    public LoopState loopState { get; private set; } = null!;

    /// <summary>The piece that grows, or that is chosen for it.</summary>
    public ProtoWidget? selectWidget { get; private set; }

    /// <summary>The piece that is being built on to.</summary>
    public ProtoWidget? Grown => Node.Active && loopState != choosing ? selectWidget : null;

    private EquipType Shelf => (EquipType)Math.Max(0, places.CurrentIndex);

    /// <param name="piece">Chosen from the start; without one, the first of the first list that has any is.</param>
    public void Show(ProtoWidget? piece)
    {
        selectWidget = defaultProtoWidget = piece;
        SetActive(true, ViewMotion.Show);
        MenuBar.SetEnabled(false);
        ShowGold(DataTools.GetGold());
        var offered = piece is null ? DataTools.GetAllWidgetList().Where(choosing.Offers) : [piece];
        OpenList(offered.Select(each => RowOf(each)!.EquipType).DefaultIfEmpty().Min());
        SetLoopState(choosing);
        RefreshWidgetList(defaultSelect: true);
    }

    /// <summary>Returns from a page where more materials can be found, and where the piece itself may have gone.</summary>
    public override void ComeBack()
    {
        MenuBar.SetEnabled(false);
        if (selectWidget is null)
            return;
        if (DataCenter.Data.Widgets.ContainsKey(selectWidget.Id))
            ReadAgain();
        else
            OfferOthers();
    }

    public override void StepBack() => btn_back.Press();

    public override void StepOn() => loopState.StepOn();

    public override void Disable()
    {
        base.Disable();
        MenuBar.SetEnabled(garage.ShowsMenuBar);
    }

    internal static WidgetData? RowOf(ProtoWidget piece) => DatasManager.Get<WidgetData>(piece.WidgetConfigId);

    /// <summary>The gold that had strengthened what is used up.</summary>
    internal static void ShowRefund()
    {
        if (DataCenter.Data.protoView.Count > 0)
            OLUIPage.ShowPage<AwardAlertPage>();
    }

    internal void Select(ProtoWidget piece)
    {
        selectWidget = piece;
        looplist.Refresh();
        RefreshEquipInfo();
    }

    /// <summary>
    /// Turns from the choice to what the piece grows with, until <see cref="ShowChoice"/>. If all its food lies in other places, the
    /// list shows one of them.
    /// </summary>
    internal void LeaveChoice(LoopState way)
    {
        origin = (Shelf, head.Tab);
        if (way is FeedingState)
        {
            var food = DataTools.GetAllWidgetList().Where(way.Offers).Select(piece => RowOf(piece)!.EquipType).ToList();
            if (food.Count > 0 && !food.Contains(Shelf))
                ShowPlace(food[0]);
        }

        Turn(way);
    }

    internal void Turn(LoopState state)
    {
        SetLoopState(state);
        RefreshWidgetList(defaultSelect: false);
    }

    /// <summary>The list offers pieces to build on to again, from where the player was.</summary>
    internal void ShowChoice()
    {
        ShowPlace(origin.Place);
        head.SelectTab(origin.Tab);
        Turn(choosing);
    }

    /// <summary>The tab under which the list keeps a piece.</summary>
    internal CheckButton PlaceOf(ProtoWidget piece) => places.toggles[(int)RowOf(piece)!.EquipType];

    /// <summary>Turns the list to a place, without choosing anything there.</summary>
    internal void ShowPlace(EquipType place)
    {
        places.SetQuietly((int)place);
        head.ShowTabs(TabsOf(place));
    }

    /// <summary>The server has changed the piece, and with it the record that the list was filled with.</summary>
    internal void ReadAgain()
    {
        selectWidget = DataCenter.Data.Widgets.GetValueOrDefault(selectWidget!.Id);
        if (defaultProtoWidget is { } opened)
            defaultProtoWidget = DataCenter.Data.Widgets.GetValueOrDefault(opened.Id);
        goldText.DONumber(shownGold, DataTools.GetGold(), GoldSeconds, "N0").InRealTime();
        shownGold = DataTools.GetGold();
        RefreshEquipInfo();
        looplist.data = looplist.data?.Cast<ProtoWidget>().Select(piece => DataCenter.Data.Widgets.GetValueOrDefault(piece.Id))
            .OfType<ProtoWidget>().ToList();
    }

    /// <summary>Shows the piece and the gold as they would be, while a button is held.</summary>
    internal void Foresee(ProtoWidget stronger, int gold)
    {
        face.Show(stronger, RowOf(stronger)!);
        ShowGold(gold);
    }

    /// <summary>Shows how far the piece is from being strong enough to be built on to.</summary>
    internal void ShowStrength(ProtoWidget piece)
    {
        var limit = ChoosingState.LimitOf(piece);
        storeyName.TextId = StrengthText;
        WriteProgress($"+{piece.StrengthLevel}/{limit}");
        tunshiProgress.Value = ghost.Value = (float)piece.StrengthLevel / limit;
    }

    /// <summary>Shows how far the storey is, and how far it would be with some food.</summary>
    /// <returns>Whether nothing more would fit in.</returns>
    internal bool ShowStorey(List<ProtoWidget> food)
    {
        var windows = selectWidget?.Windows() ?? [];
        storeyName.Text = selectWidget is null ? "" : DataTools.GetLanguageString(ProgressText, StoreyOf(selectWidget));
        if (selectWidget is not { } piece || windows.Count == 0)
        {
            tunshiExpText.Text = "";
            tunshiProgress.Value = ghost.Value = 0;
            house.Show(selectWidget);
            Array.ForEach(lines, line => line.Node.Active = false);
            return true;
        }

        var need = windows[^1].Exp;
        var total = piece.ModuleExp + DataTools.GetHeresyExp(food, piece);
        var isDone = piece.IsBuilt() || piece.IsFull();
        var isFull = isDone || total >= need;
        WriteProgress(isFull ? "MAX" : $"{total}/{need}", isFull);
        tunshiProgress.Value = isDone ? 1 : (float)piece.ModuleExp / need;
        ghost.Value = isDone ? 1 : Math.Min(1, (float)total / need);

        var next = windows.Count(window => window.Exp <= total);
        house.Show(piece, next);
        foreach (var (index, line) in lines.Index())
        {
            line.Node.Active = index < windows.Count;
            if (line.Node.Active)
                line.Show(windows[index], isDone || index < piece.ModuleLevel, index < next);
        }

        return isFull;
    }

    protected override void OnCreate()
    {
        btn_back.OnClick = _ => Back();
        btn_lock.OnSwitch = _ => Run(Lock());
        btn_question1.OnClick = _ => UGUITools.ShowGeneralAlter(
            DataTools.GetLanguageString(HelpText), scroll: true, refusal: PressSound.None);
        picture.OnClick = _ => OLUIPage.ShowPage<EquipTipsPage>(new EquipTipsPage.InitData(selectWidget!, CanBeLocked: false));
        head.Changed += () => RefreshWidgetList(defaultSelect: true);
        looplist.DataChangeCallback = (cell, piece) => ShowCell(cell, (ProtoWidget)piece);
    }

    private static string StoreyOf(ProtoWidget piece) => DataTools.GetChinaeseNummber(piece.StoreyIndex() + 1);

    /// <summary>Accessories have no classes.</summary>
    private static int[] TabsOf(EquipType place) => place switch
    {
        EquipType.Weapon => ListLabels.Distances,
        EquipType.Accessory => ListLabels.Distances[..1],
        _ => ListLabels.Weights,
    };

    private void WriteProgress(string words, bool isFull = false) =>
        (tunshiExpText.Text, tunshiExpText.Color, tunshiExpText.OutlineWidth) = (words, isFull ? Full : Palette.Text, isFull ? Rim : 0);

    private void ShowGold(int gold) => goldText.SetNumber(shownGold = gold, "N0");

    private void OpenList(EquipType place)
    {
        places.action = null;
        places.RegisterButton([.. PlaceTexts.Select(DataTools.GetLanguageString)], (int)place);
        head.Open(SortKind, TabsOf(place));
        places.action = chosen =>
        {
            if (!loopState.Allows((EquipType)chosen))
            {
                places.SetQuietly(places.PreviousIndex);
                return;
            }

            head.ShowTabs(TabsOf((EquipType)chosen));
            RefreshWidgetList(defaultSelect: true);
        };
    }

    private void OfferOthers()
    {
        selectWidget = null;
        if (loopState != choosing)
        {
            SetLoopState(choosing);
            ShowPlace(origin.Place);
            head.SelectTab(origin.Tab);
        }

        RefreshWidgetList(defaultSelect: true);
    }

    private void SetLoopState(LoopState state)
    {
        loopState?.End();
        loopState = state;
        topTitle.TextId = state.TitleText;
        state.Begin();
    }

    /// <param name="defaultSelect">
    /// If the list no longer has the piece that is chosen, the one with which the window was opened is, or else the first.
    /// </param>
    private void RefreshWidgetList(bool defaultSelect)
    {
        var pieces = DataTools.GetAllWidgetList().FindAll(piece =>
            RowOf(piece) is { } row && row.EquipType == Shelf && DataTools.SubEquipTypeContrast(head.Tab, row));
        pieces = [.. DataTools.GetSortWidgetList(head.Order, pieces).OrderBy(piece =>
            (piece.WidgetGroupId.Length > 0) == loopState.PrefersWorn)];
        if (head.Descending)
            pieces.Reverse();
        pieces.RemoveAll(piece => !loopState.Offers(piece));

        if (loopState == choosing && (defaultSelect || selectWidget is null))
            selectWidget = pieces.Find(piece => piece.Id == selectWidget?.Id)
                ?? pieces.Find(piece => piece.Id == defaultProtoWidget?.Id) ?? pieces.FirstOrDefault();
        looplist.HideAllCell();
        looplist.ResetPosition();
        looplist.data = pieces;
        nothing.Node.Active = pieces.Count == 0;
        nothing.TextId = loopState.NothingText;
        RefreshEquipInfo();
    }

    private void ShowCell(Node cell, ProtoWidget piece)
    {
        var shown = cell.Get<GarageEquipWinCell>()!;
        shown.Refresh(piece);
        cell.Name = $"Piece{piece.WidgetConfigId}";
        cell.Find("chosen")!.Active = loopState.IsChosen(piece);
        loopState.Mark(piece, cell);
        shown.button.OnSwitch = _ =>
        {
            LocalUserStorage.RemoveProtoWidget(piece);
            shown.ClearNewFlag();
            loopState.Choose(piece);
        };
    }

    /// <summary>The piece, its house and what its storey brings.</summary>
    private void RefreshEquipInfo()
    {
        about.Active = selectWidget is not null;
        loopState.Refresh();
        if (selectWidget is not { } piece || RowOf(piece) is not { } row)
            return;
        face.Show(piece, row);
        pieceName.Text = row.Name;
        btn_lock.Selected = piece.Locked;
        builtTo.Text = piece.IsBuilt() ? $"<size=22>{Game.ToColor("MAX", Buoy)}</size>"
            : piece.HasGrown()
                ? DataTools.GetLanguageString(BuiltToText, Game.ToColor($"{piece.StoreyIndex() + 1}", Buoy), piece.Progress())
            : DataTools.GetLanguageString(NotBegunText);
        planTitle.Text = DataTools.GetLanguageString(WindowsText, StoreyOf(piece));
        reward.Text = piece.End()?.Reward() ?? "";
        attributes.RefreshAttribute(piece, DataCenter.Data.WidgetGroup.GetValueOrDefault(piece.WidgetGroupId, Stores));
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

    private void Back()
    {
        if (loopState.StepBack() || !garage.CheckChangeEquip())
            return;
        SetActive(false);
        garage.RefreshBattlePoint();
    }
}
