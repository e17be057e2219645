/*
 * Runs the view of one room: title bar, picture, a sheet with one panel at a time, and the crew
 * list or order choice that can cover it. RefreshData sets the place and opens the panel that fits
 * the room's work; Open switches panels and ends in Refresh, which redraws everything from the
 * records. Panels send their requests through Send, which refreshes on success, while Follow takes
 * up changes from elsewhere. Pos has to be set before a panel is opened, because the records and
 * the work panel are looked up by it. The bridge has its own work panel and shows no tabs, crew
 * strip or state line.
 */
namespace Tideward.Features.Harbour;

/// <summary>
/// A room with the life in it, the pilots who work there, and a sheet with four tabs: its work, what it could become, its next
/// level, and its removal.
/// </summary>
public sealed class BaseCarRoomDetailUI : BaseUI
{
    private const int NoOtherFormText = 10013244, HighestText = 10013255, BaseHighestText = 10013214;

    [Part] public RoomTab btnDetail = null!, btnRebuild = null!, btnUpgrade = null!, btnDestroy = null!;
    [Part("Content/btnBack")] public Button btnBack = null!;
    [Part] public BaseCarOrderRoomUI orderRoomUI = null!;
    [Part] public BaseCarResourceRoomUI resourceRoomUI = null!;
    [Part] public BaseCarRestRoomUI restRoomUI = null!;
    [Part] public BaseCarJianQiaoRoomUI jianqiaoRoomUI = null!;
    [Part] public BaseCarRoomUpgradeUI roomLevelUpUI = null!;
    [Part] public BaseCarRoomRebuildUI roomRebuildUI = null!;
    [Part] public BaseCarRoomDestroyUI roomDestroyUI = null!;
    [Part] public BaseCarGirlsInRoomUI GirlsInRoomUI = null!;
    [Part] public BaseCarGirlsExchangeUI GirlsExchangeUI = null!;
    [Part] public OrderChoice selectOrderUI = null!;

    [Part("Content/TitleBar/Icon")] private Image icon = null!;
    [Part("Content/TitleBar/Title")] private Label roomName = null!;
    [Part("Content/TitleBar/Ornament")] private Label englishName = null!;
    [Part("Content/TitleBar/level")] private Label level = null!;
    [Part] private Label roomDesc = null!;
    [Part] private RoomStage stage = null!;
    [Part] private Button btnClose = null!;
    [Part] private Node sheet = null!, line = null!;
    [Part("Sheet/Head/Title")] private Label sheetName = null!;
    [Part("Sheet/Head/level")] private Label sheetLevel = null!;
    [Part] private SupplyCost[] costs = [];
    [Part] private Image light = null!;
    [Part("line/Words/state")] private Label state = null!;
    [Part("line/Words/desc")] private Label desc = null!;
    [Part] private BaseCarTimeCount remainTime = null!;
    [Part] private Button btnRecover = null!;

    private RoomPanel? open;

    public int Pos { get; private set; }

    /// <summary>Each answer that changes the room brings a new record of it.</summary>
    public object? Situation => BaseCarManager.GetProtoMCVRoomByPos(Pos) is { } room
        ? (room, BaseCarManager.IsDue(room), GirlsExchangeUI.Node.Active ? GirlsExchangeUI.Situation : 0)
        : null;

    private bool IsBridge => Pos == BaseCarManager.jianqiaoPos;

    /// <summary>
    /// Looked up anew at each use, so it follows the room when a rebuild changes its type. A place
    /// without a row, or with another type, gets the order panel.
    /// </summary>
    private RoomPanel WorkPanel => IsBridge ? jianqiaoRoomUI : BaseCarManager.GetMCVUpgradeCfgByPos(Pos)?.ProduceType switch
    {
        EBaseCarRoomClassify.eRoomRest => restRoomUI,
        EBaseCarRoomClassify.eRoomResource => resourceRoomUI,
        _ => orderRoomUI,
    };

    /// <summary>
    /// Place stores an index into this list, so its order has to be the same when a Place is read
    /// and when it is set.
    /// </summary>
    private RoomPanel[] Panels =>
        [orderRoomUI, resourceRoomUI, restRoomUI, jianqiaoRoomUI, roomLevelUpUI, roomRebuildUI, roomDestroyUI];

    /// <summary>
    /// The room, its sheet, what it may become, and whether its crew or its orders are being chosen; those panels know the rest.
    /// </summary>
    public override object? Place
    {
        // Before the first Open no panel is found and the index is -1, which the setter can't
        // take.
        get => (Pos, Array.IndexOf(Panels, open), roomRebuildUI.Target, GirlsExchangeUI.Node.Active, selectOrderUI.Node.Active);
        set
        {
            (Pos, var panel, var target, var choosesCrew, var choosesOrder) = ((int, int, int, bool, bool))value!;
            // Pos is already set by now, as Open refreshes by it. Open also uncovers the sheet, so
            // the crew list or the order choice can only be shown after it.
            Open(Panels[panel]);
            if (open == roomRebuildUI)
                roomRebuildUI.SetTargetRoomId(target);
            // Without a record there is no crew or order to choose, so the page stays at the panel
            // just opened.
            if (BaseCarManager.GetProtoMCVRoomByPos(Pos) is not { } room)
                return;
            if (choosesCrew)
                GirlsExchangeUI.Show(room);
            else if (choosesOrder)
                selectOrderUI.Show(room);
        }
    }

    public override void RefreshData(object? data)
    {
        // Data of another kind, or none, keeps the place shown before.
        Pos = data switch { int pos => pos, RoomStaffing staffing => staffing.Pos, _ => Pos };
        // Closed before ShowWork, because the Refresh at its end skips the crew strip while the
        // crew list is active and hides it while orders are chosen.
        GirlsExchangeUI.Node.Active = selectOrderUI.Node.Active = false;
        ShowWork();
        if (data is RoomStaffing { IsShift: var isShift })
            GirlsExchangeUI.Show(BaseCarManager.GetProtoMCVRoomByPos(Pos)!, isShift);
    }

    /// <summary>Updates everything from the records.</summary>
    public void Refresh()
    {
        // Without a row there is nothing to draw, and the page keeps what it showed.
        if (BaseCarManager.GetMCVRoomDataByRoomPosition(Pos) is not { } row)
            return;
        var record = BaseCarManager.GetProtoMCVRoomByPos(Pos);
        icon.Sprite = Game.Load<Sprite>(row.RoomIcon);
        (roomName.Text, englishName.Text, roomDesc.Text, sheetName.Text) = (row.RoomName, row.Name, row.RoomDesc, row.RoomName);
        // A place without a room record shows the level of the base itself, and 1 if that isn't
        // known either.
        level.Text = sheetLevel.Text = $"LV.{record?.RoomLevel ?? DataCenter.Data.MCVData?.CurLevel ?? 1}";
        ShowUpkeep(record);
        ShowLine(record);
        stage.Show(row, record);
        GirlsInRoomUI.Node.Active = !IsBridge && !selectOrderUI.Node.Active;
        // While the crew list is open the strip isn't redrawn from the record. Away from the
        // bridge a record is taken for granted here.
        if (!IsBridge && !GirlsExchangeUI.Node.Active)
            GirlsInRoomUI.RefreshGirls(record!);
        // Comes last and may be null, as a refresh can run before any panel has been opened.
        open?.Refresh();
    }

    /// <summary>Something has ended, or another page has changed it.</summary>
    public void Follow()
    {
        // Work that is due has ended by the clock, but the record here doesn't know it yet. A new
        // one is fetched first and shown when it arrives; if the request fails, the page stays as
        // it is.
        if (BaseCarManager.GetProtoMCVRoomByPos(Pos) is { } room && BaseCarManager.IsDue(room))
            ServerManager.GetMCVRoomInfo(Pos).successAction = _ => ShowChange();
        else
            ShowChange();
    }

    public void ShowWork() => Open(WorkPanel);

    /// <summary>Sends a request. The page shows what came of it; a refusal leaves it as it was.</summary>
    public void Send(HttpManager.Operation request, Action? then = null)
    {
        // This replaces a success action the request already had, so callers pass theirs as the
        // second argument. It runs before Refresh, so the page also shows what it changed.
        request.successAction = _ =>
        {
            then?.Invoke();
            Refresh();
        };
    }

    /// <summary>The crew list, or the choice of orders, over the sheet.</summary>
    public void Cover(bool covered)
    {
        sheet.Active = !covered;
        // The tabs go with the sheet, so nobody can switch panels beneath the cover.
        btnDetail.Node.Parent!.Active = !covered;
        // The same rule as in Refresh, repeated because covering and uncovering don't refresh the
        // page.
        GirlsInRoomUI.Node.Active = !IsBridge && !selectOrderUI.Node.Active;
    }

    /// <summary>
    /// Goes back one layer at a time: first out of the crew list or the order choice, then from
    /// another tab to the work panel, and only from there out of the page.
    /// </summary>
    public void StepBack()
    {
        if (GirlsExchangeUI.Node.Active)
            GirlsExchangeUI.btnBack.Press();
        else if (selectOrderUI.Node.Active)
            selectOrderUI.btnCancel.Press();
        else if (open != WorkPanel)
            ShowWork();
        else
            btnBack.Press();
    }

    /// <summary>
    /// Confirms whatever lies on top; the panel beneath gets the step only when nothing covers it.
    /// </summary>
    public void StepOn()
    {
        if (GirlsExchangeUI.Node.Active)
            GirlsExchangeUI.btnConfirm.Press();
        else if (selectOrderUI.Node.Active)
            selectOrderUI.btnProduce.Press();
        else
            open?.StepOn();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        btnBack.OnClick = btnClose.OnClick = _ => OLUIPage.ClosePage(page);
        btnDetail.button.OnClick = _ => ShowWork();
        btnRebuild.button.OnClick = _ => OpenRebuild();
        btnUpgrade.button.OnClick = _ => OpenUpgrade();
        btnDestroy.button.OnClick = _ => Open(roomDestroyUI);
        btnRecover.OnClick = _ => Send(ServerManager.MCVRecoverLeakSourceStatus());
        stage.Met += Meet;
    }

    /// <summary>
    /// An open order choice or crew list takes up the change itself, and the sheet beneath isn't
    /// refreshed from here.
    /// </summary>
    private void ShowChange()
    {
        if (selectOrderUI.Node.Active)
            selectOrderUI.Follow();
        else if (GirlsExchangeUI.Node.Active)
            GirlsExchangeUI.Follow();
        else
            Refresh();
    }

    /// <summary>
    /// A pilot with an award waiting hands it over at once. Otherwise her options open, and this
    /// page refreshes when they close, since something may have been changed there.
    /// </summary>
    private void Meet(int pilot)
    {
        if (BaseCarManager.CheckBubbleAward(pilot))
            MCVroleAwardAlertPage.Receive(pilot, Refresh);
        else
            OLUIPage.ShowPage<BaseCarRoleOptionPage>(pilot, initCallBack: moment => moment.closed = Refresh);
    }

    private void Open(RoomPanel panel)
    {
        var tab = panel == roomRebuildUI ? btnRebuild
            : panel == roomLevelUpUI ? btnUpgrade
            : panel == roomDestroyUI ? btnDestroy
            : btnDetail;
        // Set before Refresh below, which passes the call on to the open panel.
        open = panel;
        Cover(false);
        foreach (var each in Panels)
            each.Node.Active = each == panel;
        foreach (var each in new[] { btnDetail, btnRebuild, btnUpgrade, btnDestroy })
            each.Chosen = each == tab;
        // Has to follow Cover, which has just shown the tabs again; the bridge goes without them.
        btnDetail.Node.Parent!.Active = !IsBridge;
        // The state line belongs to the room's work, so the other three tabs hide it.
        line.Active = panel == WorkPanel && !IsBridge;
        Refresh();
    }

    private void OpenRebuild()
    {
        // A place without a record asks for the targets of room 0. An empty list leaves the
        // current panel open and only tells the player.
        if (BaseCarManager.GetRebuildTargetList(BaseCarManager.GetProtoMCVRoomByPos(Pos)?.RoomID ?? 0).Count == 0)
            UGUITools.Tell(NoOtherFormText);
        else
            Open(roomRebuildUI);
    }

    private void OpenUpgrade()
    {
        // The highest level is the one without a row after it: a room at level 5 is refused if
        // there is no row for 6. Without a record this check is passed over and the panel opens.
        if (BaseCarManager.GetProtoMCVRoomByPos(Pos) is { } room && BaseRules.LevelRow(room.RoomID, room.RoomLevel + 1) is null)
            UGUITools.Tell(IsBridge ? BaseHighestText : HighestText);
        else
            Open(roomLevelUpUI);
    }

    private void ShowUpkeep(ProtoMCVRoom? record)
    {
        // Where the room has no level row or no costs in it, the upkeep of the base's centre at
        // its current level is shown.
        costs.ShowUpkeep(record?.LevelRow()?.CostSource
            ?? DatasManager.TryGet1<MCVCenterData>(DataCenter.Data.MCVData?.CurLevel ?? 0)?.CostSource);
    }

    private void ShowLine(ProtoMCVRoom? record)
    {
        // Also stops a countdown that is still running. The returns below would otherwise leave
        // the time of an earlier state on show.
        remainTime.SetStaticText("");
        btnRecover.Node.Active = record is not null && BaseCarManager.WaitsForRestart(record);
        if (record is null)
            return;
        var now = BaseCarManager.StateOf(record);
        (state.Text, light.Color) = (now.Text, now.Lamp);
        desc.Text = BaseCarManager.DescriptionOf(record).Text;
        // A room that waits for its restart shows the button instead of a time.
        if (btnRecover.Node.Active || BaseCarManager.TimeLeft(record) is not { } left)
            return;
        // Only work in progress counts down; a halted room shows the same time until the next
        // refresh.
        if (record.ProduceStatus == (int)EBaseCarRoomProduceStatus.eWork)
            remainTime.StartCountDown(left);
        else
            remainTime.SetStaticTime(left);
    }
}

/// <summary>A bookmark of the sheet.</summary>
public sealed class RoomTab : Component
{
    private static readonly Color Dark = Palette.Text, Pale = Palette.TextOnDarkSoft;

    [Part(".")] public Button button = null!;
    [Part] private Node chosen = null!;
    [Part] private Label caption = null!;

    public bool Chosen
    {
        set
        {
            chosen.Active = value;
            caption.Color = value ? Dark : Pale;
        }
    }
}

/// <summary>How much of a supply something uses in an hour.</summary>
public sealed class SupplyCost : Component
{
    [Part] private Image disc = null!, icon = null!;
    [Part] private Label number = null!;

    public void Show(int supply, int amount)
    {
        icon.Sprite = Game.Load<Sprite>(DatasManager.Get<ItemData>(supply)?.Icon ?? "");
        disc.Color = BaseCarManager.ColorOf(supply);
        number.Text = $"{amount}";
    }
}
