namespace Tideward.Features.Harbour;

/// <summary>The base, cut open: who is where, and what each room needs. A tap on a room goes in.</summary>
public sealed class BaseCarPage : OLUIPage<BaseCarUI>
{
    private HttpManager.Operation? asked;

    public BaseCarPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = nameof(BaseCarUI);

    public override bool IsLoading() => asked is { finish: false };

    public override void StepBack() => ui.backButton.Press();

    protected override void StartLoad() => asked = ServerManager.GetMCVInfo();
}

public sealed class BaseCarUI : BaseUI
{
    private const float SecondsBetweenLooks = 1;

    [Part] public Button backButton = null!;
    [Part("House")] private BaseCarRoomManage roomManager = null!;
    [Part] private SupplyBar supplies = null!;
    [Part] private CollectButton btn_quickOrder = null!;
    [Part("Stage")] private HouseCamera theCamera = null!;

    private float untilLook;
    private bool isAsking;

    public override void RefreshData(object? data)
    {
        theCamera.ShowAll();
        isAsking = false;
        Refresh();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        backButton.OnClick = _ => OLUIPage.ClosePage(page);
        supplies.Recovered += Refresh;
        btn_quickOrder.Collected += Refresh;
        roomManager.Chosen += ClickRoom;
    }

    protected override void OnStep()
    {
        untilLook -= Clock.RealDelta;
        if (untilLook > 0 || isAsking)
            return;
        untilLook = SecondsBetweenLooks;
        if (DataCenter.Data.MCVRoomsDic.Values.Any(BaseCarManager.IsDue))
            Run(Ask());
    }

    private void Refresh()
    {
        supplies.Refresh();
        btn_quickOrder.Refresh();
        foreach (var room in roomManager.roomList)
            room.Hint();
        roomManager.ShowCrew();
    }

    private void ClickRoom(BaseCarRoom room)
    {
        if (room.IsThere)
            Run(theCamera.GoIn(room, () => OLUIPage.ShowPage<BaseCarRoomPage>(room.roomPos)));
        else
            UGUITools.ShowFloatWords(room.Opening);
    }

    private IEnumerator<Wait> Ask()
    {
        isAsking = true;
        var request = ServerManager.GetMCVInfo();
        yield return request;
        isAsking = false;
        if (request.IsSuccess())
            Refresh();
    }
}
