namespace Tideward.Features.Lottery;

/// <summary>
/// The view of a season that has a lottery. Its tabs are its missions, then the pool, and last the gifts for its points.
/// </summary>
/// <param name="activityID">Its row in the registry, which is the id of its record too.</param>
/// <param name="ticketKey">The system value that names the item which pays for a draw.</param>
/// <param name="pointsKey">The same for its points.</param>
public abstract class LotteryUI(int activityID, string ticketKey, string pointsKey) : BaseUI
{
    [Part] public Button btn_Back = null!;
    [Part] private ToggleTools topBtns = null!;
    [Part] private Node[] leftPanels = [], newPoints = [];
    [Part] private LuckDraw luckDraw = null!;
    [Part] private PointAwards pointAwards = null!;
    [Part] private Label ticketTxt = null!, pointTxt = null!;

    public bool IsDrawing => luckDraw.IsRevealing;

    /// <summary>The tab that shows. Leaving the page keeps it.</summary>
    protected virtual int pageType { get; set; }

    /// <summary>Null before the season has begun for the player.</summary>
    protected ProtoActivity? protoActivity => DataCenter.Data.activity.GetValueOrDefault(activityID);

    protected int DrawTab => leftPanels.Length - 2;

    private int PointTab => leftPanels.Length - 1;

    private int Tickets => DataTools.GetItemNum(DataTools.GetSystemId(ticketKey));

    private int Points => DataTools.GetItemNum(DataTools.GetSystemId(pointsKey));

    public override void RefreshData(object? data)
    {
        UICommonData.stageId = 0;
        topBtns.Click(pageType, force: true);
    }

    /// <summary>Redraws the tab that shows, and what stands around it.</summary>
    public void SwitchTypeUI()
    {
        foreach (var (tab, panel) in leftPanels.Index())
            panel.Active = tab == pageType;
        RefreshCenterPanel();
        if (pageType == DrawTab)
            luckDraw.Show(protoActivity, Tickets);
        else if (pageType == PointTab)
            pointAwards.Show(activityID, Points);
        else
            RefreshMissions();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_Back.OnClick = _ => OLUIPage.ClosePage(page);
        topBtns.SetAction(_ =>
        {
            pageType = topBtns.CurrentIndex;
            SwitchTypeUI();
        });
        luckDraw.Drawn = RefreshCenterPanel;
        luckDraw.Closed = pointAwards.Claimed = SwitchTypeUI;
    }

    /// <summary>A stall, or a window with gifts, lies over the page while she spends and earns there.</summary>
    protected override void OnEnable() => MessageCenter.AddListener(MsgType.ProtoItemChanged, RefreshCenterPanel);

    protected override void OnDisable() => MessageCenter.RemoveListener(MsgType.ProtoItemChanged, RefreshCenterPanel);

    protected abstract void RefreshMissions();

    protected virtual void RefreshCenterPanel()
    {
        ticketTxt.SetNumber(Tickets, "N0");
        pointTxt.Text = $"{Points:N0} pt";
        newPoints[DrawTab].Active = LotteryNews.CanDraw(protoActivity, Tickets);
        newPoints[PointTab].Active = LotteryNews.HasGift(activityID, Points);
    }
}
