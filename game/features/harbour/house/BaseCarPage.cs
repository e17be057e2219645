/*
 * Runs the view of the whole base. The page asks for the base's records while it loads; after that
 * BaseCarUI looks every second, in OnStep, and either asks again because something is due or just
 * redraws. Refresh is the one place that redraws, and events from the supplies, the menu and the
 * collect button lead to it. Taps on rooms and pilots move the camera in before another page
 * opens.
 */
namespace Tideward.Features.Harbour;

/// <summary>The base, cut open: who is where, and what each room needs. A tap on a room enters it.</summary>
public sealed class BaseCarPage : OLUIPage<BaseCarUI>
{
    /// <summary>
    /// Null until StartLoad has run, and IsLoading then answers false.
    /// </summary>
    private HttpManager.Operation? asked;

    public BaseCarPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = nameof(BaseCarUI);

    public override bool IsLoading() => asked is { finish: false };

    public override void StepBack() => ui.backButton.Press();

    public override void StepOn() => ui.btn_quickBubble.Press();

    protected override void StartLoad() => asked = ServerManager.GetMCVInfo();
}

public sealed class BaseCarUI : BaseUI
{
    private const float SecondsBetweenLooks = 1, GlitchSeconds = 1;

    [Part] public Button backButton = null!, btn_quickBubble = null!;
    [Part] public BaseMenu menu = null!;
    [Part("House")] private BaseCarRoomManage roomManager = null!;
    [Part] private SupplyBar supplies = null!;
    [Part] private CollectButton btn_quickOrder = null!;
    [Part] private Button btnTips = null!;
    [Part("btn_quickBubble/bubbleNum/Count")] private Label bubbleNum = null!;
    [Part("Stage")] private HouseCamera theCamera = null!;
    [Part("Backdrop")] private HouseWalk walk = null!;

    private float untilLook;
    /// <summary>
    /// Set while Ask waits for its answer, so that OnStep neither sends a second request nor
    /// redraws meanwhile.
    /// </summary>
    private bool isAsking;

    /// <summary>For lessons to point at.</summary>
    public Node? RoomAt(int pos) => roomManager.At(pos)?.Node;

    /// <summary>The inside appears out of a glitch, but not each time that she leaves a room.</summary>
    public override void RefreshData(object? data)
    {
        ComeBack();
        PostProcessTweens.GlitchFadeOut(GlitchSeconds, 0, Node);
    }

    public override void ComeBack()
    {
        theCamera.ShowAll();
        // If Ask were cut short before its own reset, a flag left standing would stop the looks in
        // OnStep for good.
        isAsking = false;
        Refresh();
    }

    /// <summary>Shows everything as the records have it now.</summary>
    public void Refresh()
    {
        supplies.Refresh();
        btn_quickOrder.Refresh();
        var waiting = BaseCarManager.GetGirlsWhoWait();
        btn_quickBubble.Node.Active = waiting.Count > 0;
        bubbleNum.SetNumber(waiting.Count);
        foreach (var room in roomManager.roomList)
            room.Hint();
        roomManager.ShowCrew();
        // The walk rests while power is saved or a supply has run dry, as BaseCarManager reports
        // it.
        walk.IsWalking = !BaseCarManager.IsSavingPower && !BaseCarManager.IsDry;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        backButton.OnClick = _ =>
        {
            // The first press only leads back from a near view to the whole house; the next one
            // closes the page.
            if (theCamera.IsNear)
                theCamera.ShowAll();
            else
                OLUIPage.ClosePage(page);
        };
        btnTips.OnClick = _ => OLUIPage.ShowPage<BaseCarTipsPage>();
        supplies.Recovered += Refresh;
        supplies.LightWanted += menu.btnLowPowerMode.Press;
        btn_quickOrder.Collected += Refresh;
        menu.Switched += Refresh;
        roomManager.Chosen += ClickRoom;
        roomManager.Met += Meet;
        btn_quickBubble.OnClick = _ => GoRound();
    }

    protected override void OnStep()
    {
        untilLook -= Clock.RealDelta;
        // The time runs on during a request, so a look that falls due meanwhile happens as soon as
        // the answer is in.
        if (untilLook > 0 || isAsking)
            return;
        untilLook = SecondsBetweenLooks;
        if (BaseCarManager.IsAnythingDue)
            Run(Ask());
        else
            Refresh(); // A ping may have told what has changed.
    }

    private void ClickRoom(BaseCarRoom room)
    {
        if (room.IsThere)
            Run(theCamera.GoIn(room, () => OLUIPage.ShowPage<BaseCarRoomPage>(room.roomPos)));
        else
            UGUITools.ShowFloatWords(room.Opening, refusal: InterfaceSound.Locked);
    }

    private void Meet(BaseCarRoom room, int pilot)
    {
        // A ready award is received without moving the camera. Otherwise the camera goes to her
        // room first, and Return, set as the option page's closed callback, brings it back out.
        if (BaseCarManager.CheckBubbleAward(pilot))
            MCVroleAwardAlertPage.Receive(pilot, Refresh);
        else
            Run(theCamera.GoIn(
                room, () => OLUIPage.ShowPage<BaseCarRoleOptionPage>(pilot, initCallBack: moment => moment.closed = Return)));
    }

    /// <summary>Takes everything that is ready, and then goes to the pilots who want something, one after the other.</summary>
    private void GoRound()
    {
        // One press does one thing. With awards ready they are all collected, and the wishes are
        // left for a later press. Otherwise the first pilot who waits is met, provided that her
        // RoomPos has a room in this house.
        var waiting = BaseCarManager.GetGirlsWhoWait();
        var ready = waiting.FindAll(BaseCarManager.CheckBubbleAward);
        if (ready.Count > 0)
        {
            // The redraw waits for success, since only then do the records lack the collected
            // awards.
            ServerManager.QuickCollectBubble(ready).successAction = _ =>
            {
                Refresh();
                OLUIPage.ShowPage<MCVroleALLAwardAlertPage>();
            };
        }
        else if (waiting.Count > 0 && roomManager.At(DataCenter.Data.Girls[waiting[0]].RoomPos) is { } room)
        {
            Meet(room, waiting[0]);
        }
    }

    private void Return()
    {
        theCamera.ShowAll();
        Refresh();
    }

    private IEnumerator<Wait> Ask()
    {
        isAsking = true;
        var request = ServerManager.GetMCVInfo();
        yield return request;
        // Cleared before the result is tested, so a failed request doesn't end the looks: if
        // something is still due, OnStep asks again.
        isAsking = false;
        if (request.IsSuccess())
            Refresh();
    }
}
