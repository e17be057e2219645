/*
 * Leads the player through the house under repair, from the view of all its rooms into one room
 * and back. Enter asks the server for the state of the rooms, plays the opening story if it is
 * still due, and shows the page. BaseCarRepairUI then switches between the overview with its
 * camera and the RepairRoomUI; whether room.Node is active decides what a step back or a step on
 * does. The records of the rooms are shared through DataCenter.Data and Repairs, so each view is
 * drawn anew from them when it is shown.
 */
namespace Tideward.Features.Harbour;

/// <summary>
/// The house as it was found, and the rooms that are repaired in it one after the other. Shown with the id of a repair, it opens in
/// that room.
/// </summary>
public sealed class BaseCarRepairPage : OLUIPage<BaseCarRepairUI>
{
    /// <summary>The story of how the house was found.</summary>
    private const int FirstPlot = 900000025;

    private HttpManager.Operation? asked;

    public BaseCarRepairPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = nameof(BaseCarRepairUI);

    /// <summary>
    /// Null, before StartLoad has run, counts as not loading. Only the end of the request matters
    /// here, not its success.
    /// </summary>
    public override bool IsLoading() => asked is { finish: false };

    public override void StepBack() => ui.StepBack();

    public override void StepOn() => ui.StepOn();

    /// <summary>Opens it. The first time, its story comes first.</summary>
    public static IEnumerator<Wait> Enter()
    {
        var request = ServerManager.GetPreBaseCarInfo();
        yield return request;
        if (!request.IsSuccess())
            yield break;
        // True means that the story needs no telling, so the page opens at once. Otherwise the
        // page waits for the end of the dialog, where the flag is set as well.
        if (DataCenter.Data.FistPlayPreMCVPlot)
        {
            ShowPage<BaseCarRepairPage>();
            yield break;
        }

        DialogPage.ShowDialogPage(FirstPlot, endAction: () =>
        {
            ServerManager.SetFistPlayPreMCVPlot();
            ShowPage<BaseCarRepairPage>();
        });
    }

    /// <summary>
    /// Asks again even after Enter has asked, because the page can be opened without it: the errand
    /// of a RepairItemCell shows it directly with a repair id.
    /// </summary>
    protected override void StartLoad() => asked = ServerManager.GetPreBaseCarInfo();
}

public sealed class BaseCarRepairUI : BaseUI
{
    private const int HereText = 10013174, LaterText = 10013175;

    [Part] public Button backButton = null!;
    [Part("House")] private BaseCarRoomManage roomManager = null!;
    [Part("Stage")] private HouseCamera theCamera = null!;
    [Part] private Node overview = null!;
    [Part] public RepairRoomUI room = null!;
    [Part] private RepairTips repairTips = null!;
    [Part] private BaseCarRoomRepairProcessUI process = null!;

    /// <summary>The place of a room in the house, while all of it is shown.</summary>
    public Node? PlaceOf(ProtoMCVPreTaskRoomInfo record) => overview.Active
        ? roomManager.At(DatasManager.Get<MCVRoomData>(record.RoomId)!.RoomPos)?.Node
        : null;

    /// <summary>The repair at which the player stands.</summary>
    public override object? Place
    {
        get => room.Node.Active ? room.Id : null;
        // Unboxes an int and throws on null, so only a value that the getter gave while a room was
        // open can be put back.
        set => ShowRoom((int)value!);
    }

    public override void RefreshData(object? data)
    {
        // Anything but an int, null included, leads to the overview.
        if (data is int repair)
            ShowRoom(repair);
        else
            ShowOverview();
    }

    public void StepBack()
    {
        if (room.Node.Active)
            ShowOverview();
        else
            OLUIPage.ClosePage(page);
    }

    public void StepOn()
    {
        if (room.Node.Active)
            room.StepOn();
        else
            repairTips.btn.Press();
    }

    public void ShowProcess() => process.Refrsh();

    public void ShowOverview()
    {
        room.Node.Active = false;
        overview.Active = theCamera.Node.Active = true;
        theCamera.ShowAll();
        process.Refrsh();
        foreach (var place in roomManager.roomList)
        {
            var record = RecordOf(place);
            // A place without a record fails both tests, as null matches no state and compares as
            // false, and it gets no words. NotOpen gives LaterText, Open and Repairing give
            // HereText. The test for whole rooms relies on the order of the enum: Repaired and
            // whatever follows it count as whole.
            var isOpen = record?.CurStatus is EPreCarRoomState.Open or EPreCarRoomState.Repairing;
            var isWhole = record?.CurStatus >= EPreCarRoomState.Repaired;
            var words = record is null || isWhole ? "" : DataTools.GetLanguageString(isOpen ? HereText : LaterText);
            place.ShowRepair(isWhole, isOpen, words);
        }

        // The line below the house enters a room by the same method as a tap on the room, camera
        // included.
        repairTips.Refesh(Repairs.Next, Enter);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        backButton.OnClick = _ => StepBack();
        roomManager.Chosen += place =>
        {
            var record = RecordOf(place);
            // Only a missing record or NotOpen is refused. A room that is already repaired can
            // still be visited.
            if (record is null || record.CurStatus == EPreCarRoomState.NotOpen)
                UGUITools.ShowFloatWords(DataTools.GetLanguageString(LaterText), refusal: InterfaceSound.Locked);
            else
                Enter(record);
        };
    }

    private void Enter(ProtoMCVPreTaskRoomInfo record)
    {
        var place = roomManager.At(DatasManager.Get<MCVRoomData>(record.RoomId)!.RoomPos)!;
        // ShowRoom is handed to the camera as a callback because it switches the camera's node
        // off; called at once, it would cut the way in short.
        Run(theCamera.GoIn(place, () => ShowRoom(record.Id)));
    }

    private void ShowRoom(int repair)
    {
        overview.Active = theCamera.Node.Active = false;
        room.Show(repair);
        process.Refrsh();
    }

    /// <summary>
    /// Place and record are joined by RoomPos, through the room's row. The first match counts, and
    /// a place that no record belongs to gives null.
    /// </summary>
    private static ProtoMCVPreTaskRoomInfo? RecordOf(BaseCarRoom place) =>
        Repairs.Rooms.FirstOrDefault(each => DatasManager.Get<MCVRoomData>(each.RoomId)?.RoomPos == place.roomPos);
}

/// <summary>How much of the house has been repaired.</summary>
public sealed class BaseCarRoomRepairProcessUI : Component
{
    [Part] private Label processTxt = null!;
    [Part("process")] private Meter bar = null!;

    public void Refrsh()
    {
        var rooms = DataCenter.Data.PreBaseCarRoomDic.Values;
        // The cast comes before the division, which would otherwise drop the fraction. No rooms at
        // all gives 0 instead of dividing by zero.
        var share = rooms.Count == 0 ? 0 : (float)rooms.Count(room => room.CurStatus >= EPreCarRoomState.Repaired) / rooms.Count;
        // Rounded up for the text alone: one room of three reads 34%, while the bar glides to a
        // third.
        processTxt.Text = $"{MathF.Ceiling(share * 100)}%";
        bar.GlideTo(share);
    }
}

/// <summary>The line below the house, which leads to the next room.</summary>
public sealed class RepairTips : Component
{
    private const int AllDoneText = 10013178, WaitText = 10013180, NextText = 10013181, NextRoomText = 10013182;
    private const int MissingText = 10013179;

    [Part(".")] public Button btn = null!;
    [Part("Text")] private Label text = null!;

    public void Refesh(ProtoMCVPreTaskRoomInfo? next, Action<ProtoMCVPreTaskRoomInfo> enter)
    {
        text.Text = next is not null
            ? DataTools.GetLanguageString(
                Repairs.HasPartsFor(next) ? NextText : MissingText, DataTools.GetLanguageString(NextRoomText))
            : DataTools.GetLanguageString(DataCenter.Data.User.IsCompletedMCVPreTask ? AllDoneText : WaitText);
        // The handler keeps the room it was given, so Refesh has to run again when the next room
        // changes. With no next room and the task not completed, a press does nothing.
        btn.OnClick = _ =>
        {
            if (next is not null)
                enter(next);
            else if (DataCenter.Data.User.IsCompletedMCVPreTask)
                OLUIPage.ShowPage<MainPage>();
        };
    }
}
