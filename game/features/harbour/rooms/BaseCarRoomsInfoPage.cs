/*
 * Lists the rooms of the base as cards under two tabs, rooms for work and rooms to sleep in, with
 * the supplies and a button to collect. The page asks the server for the base before it shows, and
 * Refresh then fills the list from the records. Each card runs its own countdown and fetches its
 * room again when work is due, then tells the view through Renewed, so that the collect button is
 * brought up to date without rebuilding the list.
 */
namespace Tideward.Features.Harbour;

/// <summary>All rooms of the base at a glance, each with its work and its people.</summary>
public sealed class BaseCarRoomsInfoPage : OLUIPage<BaseCarRoomsInfoUI>
{
    private HttpManager.Operation? asked;

    public BaseCarRoomsInfoPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = nameof(BaseCarRoomsInfoUI);

    public override object? Situation => BaseCarManager.Situation;

    /// <summary>
    /// Null until StartLoad has run, which counts as not loading.
    /// </summary>
    public override bool IsLoading() => asked is { finish: false };

    public override void Follow() => BaseCarManager.Follow(ui.Refresh);

    public override void StepBack() => ui.btnBack.Press();

    protected override void StartLoad() => asked = ServerManager.GetMCVInfo();
}

public sealed class BaseCarRoomsInfoUI : BaseUI
{
    private const int StaffText = 10070230;
    private const float CellsPerSecond = 30;

    /// <summary>Rooms for work, and rooms to sleep in.</summary>
    private static readonly int[] Tabs = [10070228, 10070229];

    [Part] public Button btnBack = null!;
    [Part] public LoopList roomsLoopList = null!;
    [Part] private ToggleGroupHandler tabs = null!;
    [Part] private Label workNum = null!;
    [Part] private SupplyBar supplies = null!;
    [Part] private CollectButton collect = null!;
    [Part] private BaseMenu menu = null!;
    [Part("Backdrop")] private HouseBehind house = null!;

    /// <summary>
    /// Outlives a single showing, so the view opens at the tab that was chosen last.
    /// </summary>
    private int currentSelectBtnIndex;

    public override void RefreshData(object? data)
    {
        house.Show();
        // Taken off while the buttons are registered, so that selecting the current one there
        // can't already show the list. That is done once, below.
        tabs.action = null;
        tabs.RegisterButton([.. Tabs.Select(DataTools.GetLanguageString)], currentSelectBtnIndex);
        tabs.action = ShowRoomListByIndex;
        ShowRoomListByIndex(currentSelectBtnIndex);
        roomsLoopList.PlayCellShowAnim(CellsPerSecond);
    }

    public void ShowRoomListByIndex(int index)
    {
        currentSelectBtnIndex = index;
        // Another tab starts at the top of its list, whereas Refresh alone keeps the place.
        roomsLoopList.ResetPosition();
        Refresh();
    }

    /// <summary>Shows everything as the records have it now, at the same place of the list.</summary>
    public void Refresh()
    {
        supplies.Refresh();
        collect.Refresh();
        workNum.Text = DataTools.GetLanguageString(
            StaffText, BaseCarManager.GetGirlListInWork().Count, BaseCarManager.GetGirlListInRest().Count);
        // Reads as (type is dorm) == (second tab is chosen): tab 1 takes the dorms and tab 0 the
        // rest, including a room without a row, whose type compares as not a dorm.
        roomsLoopList.data = DataCenter.Data.MCVRoomsDic.Values
            .Where(room => room.Row()?.RoomType == EBaseCarRoomType.eRoomDorm == (currentSelectBtnIndex == 1))
            .OrderBy(room => room.RoomID).ToList();
    }

    protected override void OnCreate()
    {
        btnBack.OnClick = _ => OLUIPage.ClosePage(page);
        // Whatever changes the base from this view ends in Refresh, because supplies, collect
        // button, staff numbers and cards all read the same records.
        supplies.Recovered += Refresh;
        supplies.LightWanted += menu.btnLowPowerMode.Press;
        collect.Collected += Refresh;
        menu.Switched += Refresh;
        roomsLoopList.DataChangeCallback = (cell, room) =>
        {
            var card = cell.Get<RoomCard>()!;
            // Set before Show, because a countdown with nothing left ends within Show and asks for
            // the room at once.
            card.Renewed = collect.Refresh;
            card.Show((ProtoMCVRoom)room);
        };
    }
}

/// <summary>A room in the overview.</summary>
public sealed class RoomCard : Component
{
    private const int RaisedText = 10012272, RebuiltText = 10013208;

    [Part(".")] private Button button = null!;
    [Part] private Image roomImage = null!, lamp = null!, chip = null!;
    [Part] private Label roomName = null!, level = null!, state = null!, desc = null!, nature = null!, works = null!;
    [Part("works")] private Node build = null!;
    [Part] private BaseCarTimeCount remainTime = null!;
    [Part] private Node[] girllist = [];
    [Part] private SupplyCost[] costs = [];
    [Part] private Meter progress = null!;

    private ProtoMCVRoom room = null!;

    /// <summary>Its work has brought something.</summary>
    public Action? Renewed { private get; set; }

    public void Show(ProtoMCVRoom shown)
    {
        // Kept first: the time, the staff, the button and the countdown's handlers all read the
        // field, not the argument.
        room = shown;
        Node.Name = $"Room{room.RoomPos}";
        var row = room.Row()!;
        roomImage.Sprite = Game.Load<Sprite>(BaseCarRoom.LitImage(row));
        (roomName.Text, level.Text) = (row.RoomName, $"LV.{room.RoomLevel}");
        chip.ShowNature(nature, row.RoomNature);
        var now = BaseCarManager.StateOf(room);
        (state.Text, lamp.Color, desc.Text) = (now.Text, now.Lamp, BaseCarManager.DescriptionOf(room).Text);
        // The sign is up in any state but the normal one. Only a rebuild has its own words; the
        // others share the text for raising.
        build.Active = room.CurStatus != (int)MCVBaseStatus.Normal;
        works.TextId = room.CurStatus == (int)MCVBaseStatus.Reform ? RebuiltText : RaisedText;
        button.OnClick = _ => OLUIPage.ShowPage<BaseCarRoomPage>(room.RoomPos);
        costs.ShowUpkeep(room.LevelRow()?.CostSource);
        ShowTime();
        ShowStaff();
    }

    private void ShowTime()
    {
        ShowProgress();
        // No time leaves the label blank, a working room counts down and any other shows a time
        // that stands still. Both handlers are passed because StartCountDown keeps the earlier
        // ones where none is given.
        if (BaseCarManager.TimeLeft(room) is not { } left)
            remainTime.SetStaticText("");
        else if (room.ProduceStatus == (int)EBaseCarRoomProduceStatus.eWork)
            remainTime.StartCountDown(left, () => Run(Renew()), GoOn);
        else
            remainTime.SetStaticTime(left);
    }

    /// <summary>The time left is that of all orders. What is done earlier can be collected at once.</summary>
    private void GoOn()
    {
        if (BaseCarManager.IsDue(room))
            Run(Renew());
        else
            ShowProgress();
    }

    private void ShowProgress()
    {
        var share = BaseCarManager.ShareDone(room);
        // No share means there is no progress to tell, so the meter is hidden rather than shown
        // empty.
        progress.Node.Active = share is not null;
        progress.Value = share ?? 0;
    }

    private void ShowStaff()
    {
        var staff = room.Staff();
        var places = room.LevelRow()?.GirlNumLimit ?? 0;
        // The places the room has now may be fewer than it can get. With 2 now and 4 later, places
        // 0 and 1 show a plus, 2 and 3 a padlock, and those after them are hidden.
        var later = BaseCarManager.GetGirlNumLimitByRoompos(room.RoomPos);
        foreach (var (index, place) in girllist.Index())
        {
            place.Active = index < Math.Max(places, later);
            place.Find("Plus")!.Active = index < places;
            place.Find("padlock")!.Active = index >= places;
            place.Get<Button>()!.OnClick = _ => OLUIPage.ShowPage<BaseCarRoomPage>(new RoomStaffing(room.RoomPos));
            place.Find("info")!.Active = index < staff.Count;
            // The rest reads the pilot at this index, so places without one have to stop here.
            if (index >= staff.Count)
                continue;
            place.Require<Image>("info/portrait").ShowHead(staff[index]);
            place.Require<Image>("info/nature").Color = BaseCarManager.ColorOf(
                DatasManager.TryGet1<MCVNatureIdData>(DatasManager.Get<GirlData>(staff[index].Id)?.MainNature ?? 0));
            // Without the cast, whole numbers would divide to 0 for a pilot who isn't fully
            // rested.
            place.Require<Meter>("info/energy").Value = (float)staff[index].Energy / staff[index].EnergyLimit();
        }
    }

    /// <summary>
    /// Waits for the answer before it reads the record. The room is read from the field again after
    /// the wait, so a card that was given another room meanwhile shows that one. After a refusal,
    /// or if the record is gone, the card stays as it is.
    /// </summary>
    private IEnumerator<Wait> Renew()
    {
        var request = ServerManager.GetMCVRoomInfo(room.RoomPos);
        yield return request;
        if (request.IsSuccess() && BaseCarManager.GetProtoMCVRoomByPos(room.RoomPos) is { } renewed)
        {
            Show(renewed);
            Renewed?.Invoke();
        }
    }
}
