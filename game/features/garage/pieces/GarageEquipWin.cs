/*
 * Offers the pieces for one slot, shows what each would change, and sends the swap. ShowPackge
 * stores the mecha's id and the slot, from which role, Pilot, Worn and Kind are read afresh at
 * each use. InitWidgets then builds the list, CellDataChange fills its cells, and a tap on a cell
 * goes to SelectWidget, which redraws the details. ChangeWidget checks the choice and Change sends
 * it. Leave gives the garage back the view and windows that ShowPackge took from it. While upgrade
 * is busy, choosing a cell, swapping and leaving do nothing.
 */
namespace Tideward.Features.Garage;

/// <summary>All pieces for one slot of a mecha, each held against the one that is worn.</summary>
public sealed partial class GarageEquipWin : GarageWindow
{
    private const int SortKind = 3;
    private const int TitleText = 10011640, NotReadyText = 10021006;
    private const int NothingChosenText = 10011277, TeamIsOutText = 10011631, LevelText = 10011952, TwinText = 10011275;
    private const int TheirTwinText = 10011276;
    private const int PutOnText = 10021010, TakeOffText = 10011211;
    private const int ChangeSound = 100080000;
    private const float CellsPerSecond = 60;
    private const float Pop = 0.08f, PopSeconds = 0.2f;
    /// <summary>
    /// The key with which InitWidgets asks whether the cell that empties the slot may be offered.
    /// </summary>
    private const string Removing = "全部卸除";
    private const int EmptyText = 10070503, NowText = 10070504, WithoutText = 10070505, WithText = 10070506;
    private const int StrengthenedText = 10070507, LimitText = 10070509;

    /// <summary>A piece with far less power of its own never is the best, so a full bag need not be tried on whole.</summary>
    private const int MostCompared = 40;

    /// <summary>The mecha stands behind the numbers, so near that only its upper half is seen.</summary>
    private static readonly Vector2 Aside = new(36, -290);

    private const float Zoom = 1.55f;

    /// <summary>
    /// Indexed by Kind - 1 in Change, so the order must follow EquipType: the kind with value 1
    /// reports the first step.
    /// </summary>
    private static readonly FunnelStep[] ChangeSteps =
    [
        new("19_Tutorial_Change_ChestArmor", From: 16, To: 24),
        new("20_Tutorial_Change_RegArmor", From: 16, To: 24),
        new("21_Tutorial_Change_Backplate", From: 16, To: 24),
    ];

    [Part] public Button btn_back = null!, btn_changeWidget = null!, btn_lock = null!, btn_heresy = null!;
    [Part] public Toggle btn_filter = null!;
    [Part("quick")] public Button[] quickWidgetButton = [];
    [Part] private Label widgeTitle = null!, widgeOrnament = null!, wornName = null!, wornLevel = null!;
    [Part] public ListHead head = null!;
    [Part] private LoopList loopList = null!;
    [Part] private GarageEquipWinCell curWiget = null!;
    [Part] private GarageEquipWinBigCell newWiget = null!;
    [Part] private NormalWidgetAttribute normalAttibute = null!;
    [Part] private Node compareAttibute = null!, growth = null!;
    [Part] private Image img_lock = null!;
    [Part(".")] private PowerPreview preview = null!;
    [Part(".")] private Expertise expertise = null!;

    /// <summary>The pieces that the player has had before her eyes, which are no longer new when the window closes.</summary>
    private readonly HashSet<ProtoWidget> seen = [];

    /// <summary>What red dots have called her for, which the lists offer first, and in any case, until the window closes.</summary>
    private readonly HashSet<string> news = [];

    /// <summary>
    /// Filled when the window opens and made active again by Leave, like viewBefore, which holds
    /// the camera's place until then.
    /// </summary>
    private List<GarageWindow> covered = [];
    private (Vector2 Shift, float Zoom) viewBefore;
    /// <summary>
    /// Must be set by ShowPackge before role, Pilot, Worn or Recommended is read, since they all
    /// look the record up by it.
    /// </summary>
    private string roleId = "";

    /// <summary>The piece that would help the pilot most.</summary>
    private ProtoWidget? best;

    /// <summary>The slot whose pieces are offered.</summary>
    public WidgetType tempWidgetType { get; private set; }

    /// <summary>The piece that is looked at; without an id it is the cell that empties the slot.</summary>
    public ProtoWidget? selectWidget { get; private set; }

    private EquipType Kind => PieceKinds.KindOf(tempWidgetType);

    /// <summary>The mecha whose pieces are changed. Each change brings another record of it.</summary>
    private ProtoWidgetGroup role => DataCenter.Data.WidgetGroup[roleId];

    private ProtoGirl Pilot => DataCenter.Data.Girls[role.GirlId];

    /// <summary>
    /// Null for an empty slot. It follows the data, so after a successful swap it is already the
    /// new piece; whoever needs the old one must keep it beforehand.
    /// </summary>
    private ProtoWidget? Worn => WidgetGroupTools.GetWidgetDictionary(role).GetValueOrDefault(tempWidgetType);

    private EquipSubType Recommended => DataTools.GetRecommendEquipType(DatasManager.Get<GirlData>(role.GirlId)!, Kind);

    public void ShowPackge(ProtoWidgetGroup mecha, WidgetType slot)
    {
        (roleId, tempWidgetType) = (mecha.Id, slot);
        // Also called with the window open, when SwitchSlot moves to another slot. Covering and
        // framing again would then overwrite viewBefore with the near view, and Leave could not
        // restore the real one.
        if (!IsOpen)
        {
            covered = garage.CoverWindows();
            garage.garageRoleInfo.Node.Active = false;
            viewBefore = garage.View;
            garage.Frame(Aside, Zoom);
            SetActive(true, ViewMotion.Show);
        }

        // Adds to what earlier slots brought, so going back to a slot still offers its news first.
        // Only Leave empties the set.
        news.UnionWith(DataTools.GetBetterNews(Pilot, slot).Select(piece => piece.Id));
        widgeTitle.Text = DataTools.GetLanguageString(TitleText, DatasManager.DataUtils.GetEnumString(Kind));
        widgeOrnament.Text = DataTools.GetEquipTypeEnglishName(Kind);
        head.Open(SortKind, Kind switch
        {
            EquipType.Weapon => ListLabels.Distances,
            EquipType.Accessory => [],
            _ => ListLabels.Weights,
        });
        btn_filter.Node.Active = Kind != EquipType.Accessory;
        btn_filter.IsOn = LocalUserStorage.showTuijianEquip;
        garage.CurrentEquipChange().SetSelectEquip(slot);
        RefreshSlots();
        // Drops the choice made for the former slot before the new list is built, since
        // CellDataChange marks the cell whose piece is selectWidget.
        SelectWidget(null);
        InitWidgets();
        loopList.PlayCellShowAnim(CellsPerSecond);
    }

    /// <summary>
    /// Presses the button instead of calling Leave, so both ways out share one path.
    /// </summary>
    public override void StepBack() => btn_back.Press();

    public override void StepOn() => btn_changeWidget.Press();

    /// <summary>The cell of the piece of that kind that suits the pilot best. Those that she could take from nobody come first.</summary>
    public Node? GetCellByWidgetId(int configId) => loopList.Seek(
        DataCenter.Data.Widgets.Values.Where(piece => piece.WidgetConfigId == configId)
            .MaxBy(piece => (DataTools.CanWear(piece), GainOf(piece))));

    protected override void OnCreate()
    {
        btn_back.OnClick = _ => Leave();
        btn_changeWidget.OnClick = _ => ChangeWidget();
        btn_lock.OnSwitch = _ => Run(SwitchLock());
        btn_heresy.OnClick = _ => Grow();
        btn_filter.Changed += isOn =>
        {
            // An equal value, as when ShowPackge copies the setting into the toggle, neither
            // writes to storage nor rebuilds the list.
            if (isOn == LocalUserStorage.showTuijianEquip)
                return;
            LocalUserStorage.showTuijianEquip = isOn;
            LocalUserStorage.Flush();
            InitWidgets();
        };
        curWiget.button.OnClick = _ => SelectWidget(null);
        head.Changed += () => InitWidgets(keepsPlace: head.IsTurned);
        loopList.DataChangeCallback = (cell, piece) => CellDataChange(cell.Get<GarageEquipWinCell>()!, (ProtoWidget)piece);
        // The place in the array is cast to WidgetType, here and in RefreshSlots, so the buttons
        // must stand in the order of that enum.
        foreach (var (slot, button) in quickWidgetButton.Index())
            button.OnClick = _ => SwitchSlot((WidgetType)slot);
        upgrade.Stepped += ShowStep;
        upgrade.Ended += ShowStrengthened;
    }

    private void InitWidgets(bool keepsPlace = false)
    {
        var pieces = DataTools.GetWidgetListByEquipType(
            Kind, Recommended, head.Tab, LocalUserStorage.showTuijianEquip, Worn?.Id, news);
        pieces = DataTools.ArrangeForSlot(pieces, head.Order, Recommended, head.Descending, news);
        // The piece without an id is the cell that empties the slot. It is added after the
        // sorting, so it stays last, and only when there is something to take off.
        if (Worn is not null && DataTools.CheckButtonOpen(Removing))
            pieces.Add(new ProtoWidget());
        // GainOf is costly enough to ration: of 300 wearable pieces only the 40 with the most
        // BattlePower are tried on. MaxBy gives null when none can be worn, and then no cell is
        // marked as best.
        best = pieces.Where(piece => piece.Id != "" && DataTools.CanWear(piece)).OrderByDescending(piece => piece.BattlePower)
            .Take(MostCompared).MaxBy(GainOf);
        if (!keepsPlace)
            loopList.ResetPosition();
        // Comes last because filling the cells reads best.
        loopList.data = pieces;
    }

    /// <summary>
    /// Zero for the emptying cell and for pieces that can't be worn. GetCellByWidgetId therefore
    /// compares CanWear first; otherwise a piece she can't wear, at 0, would beat a wearable one at
    /// -20.
    /// </summary>
    private int GainOf(ProtoWidget piece) =>
        piece.Id != "" && DataTools.CanWear(piece) ? DataTools.GetPowerGain(Pilot, tempWidgetType, piece) : 0;

    private void CellDataChange(GarageEquipWinCell cell, ProtoWidget piece)
    {
        seen.Add(piece);
        cell.Refresh(piece, Recommended, GainOf(piece), isBest: piece == best);
        cell.button.Selected = piece == selectWidget;
        // Set at each filling, so that the tap acts on the piece the cell shows now and not on one
        // it showed before.
        cell.button.OnSwitch = _ =>
        {
            // A new choice would replace the preview of the hold that is still running or waiting
            // for its answer.
            if (upgrade.IsBusy)
                return;
            cell.ClearNewFlag();
            LocalUserStorage.RemoveProtoWidget(piece);
            // A second tap on the chosen cell undoes the choice and goes back to the worn piece.
            SelectWidget(piece == selectWidget ? null : piece);
        };
    }

    /// <param name="piece">Null shows the one that is worn.</param>
    private void SelectWidget(ProtoWidget? piece)
    {
        selectWidget = piece;
        // There are three cases: null looks at the worn piece, or at nothing if the slot is empty;
        // a piece without an id looks at the slot emptied; any other is held against Worn.
        var looked = piece ?? Worn;
        if (looked is null)
            newWiget.ShowNothing(DataTools.GetLanguageString(EmptyText));
        else
            newWiget.Refresh(looked, piece is null ? null : Worn, recommended: Recommended, pilot: Pilot);
        normalAttibute.Node.Active = looked is { Id: not "" };
        if (normalAttibute.Node.Active)
            normalAttibute.RefreshAttribute(looked, role, piece is null ? null : Worn);
        compareAttibute.Active = piece is not null;
        // Either this button or growth is shown, not both: growth when the worn piece is looked
        // at, this one otherwise. In an empty slot with nothing chosen it stays visible, and
        // ChangeWidget then says that nothing is chosen.
        btn_changeWidget.Node.Active = piece is not null || Worn is null;
        growth.Active = piece is null && Worn is not null;
        btn_changeWidget.Node.Require<Label>("Text").TextId = piece is { Id: "" } ? TakeOffText : PutOnText;
        var caption = piece is null ? NowText : piece.Id == "" ? WithoutText : WithText;
        preview.Show(caption, Pilot, tempWidgetType, piece);
        expertise.Check(
            role, piece is { Id: not "" } ? DatasManager.Get<WidgetData>(piece.WidgetConfigId) : null,
            tips: piece is { Id: not "" } && Kind != EquipType.Accessory);
        // The price belongs to the worn piece, even while another is looked at. This also points
        // upgrade at the piece now in the slot and shows the real gold again.
        ShowPrice(Worn);
        // Lets the cells draw their selected state again after selectWidget has changed.
        loopList.Refresh();
    }

    private void RefreshSlots()
    {
        var pieces = WidgetGroupTools.GetWidgetDictionary(role);
        foreach (var (slot, button) in quickWidgetButton.Index())
        {
            var piece = pieces.GetValueOrDefault((WidgetType)slot);
            button.Selected = slot == (int)tempWidgetType;
            button.Node.Find("Empty")!.Active = piece is null;
            var icon = button.Node.Require<Image>("Icon");
            icon.Node.Active = piece is not null;
            if (piece is not null)
                icon.Sprite = Game.Load<Sprite>(DatasManager.Get<WidgetData>(piece.WidgetConfigId)!.Icon);
        }

        RefreshWorn();
    }

    /// <summary>
    /// Apart from RefreshSlots, because SwitchLock changes only the worn piece and needs no other
    /// slot redrawn.
    /// </summary>
    private void RefreshWorn()
    {
        if (Worn is { } worn)
            curWiget.Refresh(worn, Recommended);
        else
            curWiget.Clear();
        wornName.Text = Worn is null
            ? DataTools.GetLanguageString(EmptyText)
            : DatasManager.Get<WidgetData>(Worn.WidgetConfigId)!.Name;
        wornLevel.Text = Worn is not null && DataTools.GetWidgetMainProperty(Worn) is { Property: { } main, Value: var value }
            ? $"{main.UiDesc} {value:N0}"
            : "";
        btn_lock.Interactable = Worn is not null;
        btn_heresy.Interactable = Worn?.CanBeBuiltOn() == true;
        img_lock.Color = Worn is { Locked: true } ? Palette.Coral : Palette.TextSoft;
    }

    private void SwitchSlot(WidgetType slot)
    {
        // Moving to another slot during a hold would let its steps and its end draw over the wrong
        // piece.
        if (slot != tempWidgetType && !upgrade.IsBusy)
            ShowPackge(role, slot);
    }

    /// <summary>
    /// The first rule that fails is told, and nothing is sent. The last two concern accessories
    /// only. If the other accessory slot holds a piece with the same WidgetConfigId, a second one
    /// is refused, but that very piece may move across. If the choice comes from another mecha,
    /// that one would receive Worn in exchange, so it must not hold a twin of Worn either.
    /// </summary>
    private void ChangeWidget()
    {
        if (upgrade.IsBusy || !garage.CheckChangeEquip())
            return;
        if (garage.CheckBattleState(role.GirlId))
            UGUITools.Tell(TeamIsOutText);
        else if (selectWidget is not { } piece)
            UGUITools.Tell(NothingChosenText);
        else if (piece.UseLevel > DataCenter.Data.User.Level)
            UGUITools.Tell($"{DataTools.GetLanguageString(LevelText)}{piece.UseLevel}</color>");
        else if (IsTwin(piece))
            UGUITools.Tell(TwinText);
        else if (LeavesTwins(piece))
            UGUITools.Tell(TheirTwinText);
        else
            Run(Change(piece));
    }

    /// <summary>The other accessory slot holds one of the same kind.</summary>
    private bool IsTwin(ProtoWidget piece) => Kind == EquipType.Accessory && piece.Id != ""
        && WidgetGroupTools.GetWidgetDictionary(role).Any(worn => worn.Key >= WidgetType.Parts1 && worn.Key != tempWidgetType
            && worn.Value.WidgetConfigId == piece.WidgetConfigId && worn.Value != piece);

    /// <summary>The mecha that wears it gets the one in this slot, and has one of the same kind already.</summary>
    private bool LeavesTwins(ProtoWidget piece) => Kind == EquipType.Accessory && Worn is { } worn
        && DataCenter.Data.WidgetGroup.GetValueOrDefault(piece.WidgetGroupId) is { } theirs && theirs != role
        && WidgetGroupTools.GetWidgetDictionary(theirs).Values.Any(other =>
            other != piece && other.WidgetConfigId == worn.WidgetConfigId);

    private IEnumerator<Wait> Change(ProtoWidget piece)
    {
        if (Kind is > EquipType.Weapon and < EquipType.Accessory)
            ChangeSteps[(int)Kind - 1].Report();
        // Kept before the request, because after the answer Worn is the new piece and EquipChange
        // needs both.
        var old = Worn;
        // Null instead of an id tells the server to empty the slot.
        var request = ServerManager.ChangeWidget(role.Id, piece.Id == "" ? null : piece.Id, (int)tempWidgetType);
        yield return request;
        // After a refusal the window stays open with the choice as it was.
        if (!request.IsSuccess())
            yield break;

        // Held until the routine ends, so no tap can start something else between the answer and
        // the closing of the window.
        using var inputLock = OLUIRoot.LockInput();
        Game.Play(ChangeSound);
        RefreshSlots();
        SelectWidget(null);
        InitWidgets();
        curWiget.Node.PunchScale(new Vector3(Pop), PopSeconds).InRealTime();
        yield return Wait.RealSeconds(PopSeconds);
        // The window must close first, so that the camera and the covered windows are back before
        // the garage shows the change on the mecha.
        Leave();
        garage.EquipChange(old, piece, tempWidgetType);
    }

    /// <summary>
    /// Acts on the worn piece, whichever one is chosen in the list. Both redraws afterwards read
    /// the data as the answer left them, and the choice is kept.
    /// </summary>
    private IEnumerator<Wait> SwitchLock()
    {
        if (upgrade.IsBusy || Worn is not { } worn)
            yield break;
        yield return ServerManager.WidgetLock(worn.Id, !worn.Locked);
        RefreshWorn();
        SelectWidget(selectWidget);
    }

    private void Grow()
    {
        if (upgrade.IsBusy || !garage.CheckChangeEquip())
            return;
        // Asked before Leave, so that a refusal leaves the player in this window.
        if (!GarageUI.CheckRemouldEnable())
        {
            GarageUI.RefuseRemould(NotReadyText);
            return;
        }

        var worn = Worn;
        Leave();
        garage.ShowHeresyWindow(worn);
    }

    private void Leave()
    {
        // IsBusy lasts until the server has answered, so the window is still there when Ended
        // redraws it.
        if (upgrade.IsBusy)
            return;
        SetActive(false);
        // Pieces that were only scrolled past lose their new mark here; a tapped one has lost it
        // already.
        foreach (var piece in seen)
            LocalUserStorage.RemoveProtoWidget(piece);
        seen.Clear();
        news.Clear();
        // Undoes SetSelectEquip from ShowPackge.
        garage.CurrentEquipChange().ClearSelectEquip();
        garage.Frame(viewBefore.Shift, viewBefore.Zoom);
        covered.ForEach(window => window.Node.Active = true);
        garage.garageRoleInfo.SetActive(true, ViewMotion.Show);
        garage.RefreshBattlePoint();
    }
}
