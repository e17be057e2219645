namespace Tideward.Features.Tasks;

/// <summary>
/// The gifts for coming back each day. Shown with the name of a bookmark, or else where something waits, or as it was left.
/// </summary>
public sealed class RechargeActivePage : OLUIPage<RechargeActiveUI>
{
    public RechargeActivePage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal)
    {
        uiPath = "Prefabs/UI/RechargeActiveUI/RechargeActiveUI";
        destoryOnDisable = true;
    }

    protected override OperationCode[] Needs => [OperationCode.GetRookieTaskList, OperationCode.GetSignInfo];

    public static void WaitAndShow(RechargeActivePageName? tab = null) => ShowPage<RechargeActivePage>(tab);

    /// <summary>Shows today's presents, for which no click has asked.</summary>
    public static void ShowUnasked(RechargeActivePageName tab)
    {
        UICommonData.isShowNotice = true;
        using var byItself = default(Deed).GoOn();
        WaitAndShow(tab);
    }

    public override void StepBack() => ui.btn_close.Press();

    public override void StepOn() => ui.Shown?.StepOn();
}

/// <summary>The page behind a bookmark. It is made when the bookmark is first chosen.</summary>
public abstract class RAUI : BaseUI
{
    public RechargeActiveUI rechargeActiveUI { get; internal set; } = null!;

    /// <summary>Called when it comes to the front.</summary>
    public abstract void RefreshWindow();

    /// <summary>Enter presses the red button.</summary>
    public virtual void StepOn() { }
}

/// <summary>The bookmarks, and the sheet that lies open.</summary>
public sealed class RechargeActiveUI : BaseUI
{
    private const float OutWidth = 184, InWidth = 162;

    /// <summary>How far the chosen bookmark keeps from the edges, where the others fade out.</summary>
    private const float MarkMargin = 24;

    private static RechargeActivePageName rechargeActivePageName;

    private readonly Dictionary<RechargeActivePageName, RAUI> views = [];

    [Part] public Button btn_close = null!, btn_all = null!;
    [Part] private Node sheets = null!, marks = null!;
    [Part] private BookMark mark = null!;
    [Part("List")] private ScrollView list = null!;

    private List<WelfareTab> tabs = [];

    static RechargeActiveUI() => World.Resetting += () => rechargeActivePageName = default;

    public RAUI? Shown => views.GetValueOrDefault(rechargeActivePageName);

    /// <summary>The gifts of the first seven days, if they have been looked at.</summary>
    public SevenAwardUI? sevenRechargeUI => views.Values.OfType<SevenAwardUI>().FirstOrDefault();

    public override void RefreshData(object? data)
    {
        var lit = WelfareTab.Open.Where(tab => tab.IsLit).Select(tab => tab.Name).ToList();
        if (data is RechargeActivePageName asked)
            rechargeActivePageName = asked;
        else if (lit.Count > 0 && !lit.Contains(rechargeActivePageName))
            rechargeActivePageName = lit[0];
        RefreshWindow();
    }

    /// <summary>At the bookmark that she has left.</summary>
    public override void ComeBack() => RefreshWindow();

    /// <summary>
    /// Lays out the bookmarks that are open now, and shows the last one chosen or else the first. Crystals spent here can bring one.
    /// </summary>
    public void RefreshWindow()
    {
        tabs = [.. WelfareTab.Open];
        while (marks.Children.Count < tabs.Count)
            UGUITools.CloneUIGameObject(mark, marks);
        foreach (var (index, shown) in marks.GetAllBelow<BookMark>(includeInactive: true).Index())
        {
            shown.Node.Active = index < tabs.Count;
            if (shown.Node.Active)
                shown.Show(tabs[index], index, () => Click(tabs[index].Name));
        }

        if (tabs.Count > 0)
            Click(tabs.Exists(tab => tab.Name == rechargeActivePageName) ? rechargeActivePageName : tabs[0].Name);
    }

    public void Click(RechargeActivePageName name)
    {
        rechargeActivePageName = name;

        // Some gifts end at any minute.
        if (!WelfareTab.Open.Select(tab => tab.Name).SequenceEqual(tabs.Select(tab => tab.Name)))
        {
            RefreshWindow();
            return;
        }

        if (!views.TryGetValue(name, out var view))
        {
            view = views[name] = Game.Load<Template>(tabs.Find(tab => tab.Name == name)!.View)!.Spawn<RAUI>(sheets);
            (view.rechargeActiveUI, view.page) = (this, page);
        }

        foreach (var other in views.Values)
            other.Node.Active = other == view;
        view.RefreshWindow();
        RefreshNewPoints();
        list.ScrollTo(marks.Require<Box>($"{name}"), MarkMargin);
    }

    public void RefreshNewPoints()
    {
        foreach (var (tab, shown) in tabs.Zip(marks.GetAllBelow<BookMark>()))
            shown.Mark(tab.IsLit, tab.Name == rechargeActivePageName, tab.Name == rechargeActivePageName ? OutWidth : InWidth);

        // Only where the sheet itself has something to take, so that it never lies over the others.
        btn_all.Node.Active = tabs.Exists(tab => tab.Name == rechargeActivePageName && tab.NextClaim is not null);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_close.OnClick = _ => OLUIPage.ClosePage(page);
        btn_all.OnClick = _ => Run(TakeAll());
    }

    /// <summary>What waits behind all bookmarks comes at once.</summary>
    private IEnumerator<Wait> TakeAll()
    {
        yield return Wait.For(ClaimAll.Run(
            () => tabs.Select(tab => tab.NextClaim).FirstOrDefault(claim => claim is not null)?.Invoke()));
        if (DataCenter.Data.protoView.Count == 0)
            yield break;
        AwardAlertPage.closeBack = RefreshWindow;
        OLUIPage.ShowPage<AwardAlertPage>();
    }
}

/// <summary>One ribbon between the pages. The chosen one sticks out.</summary>
public sealed class BookMark : Component
{
    private static readonly Color Chosen = Palette.Buoy;
    private static readonly Color[] Colours =
        [Palette.Foam, Palette.Glass, Color.FromHex(0x9FC6E8), Palette.Salt,
            Color.FromHex(0xF2A9A0)];

    [Part(".")] private Button button = null!;
    [Part] private Image ribbon = null!;
    [Part] private Label caption = null!;
    [Part] private Node newPoint = null!;

    private Color colour;

    public void Show(WelfareTab tab, int index, Action choose)
    {
        Node.Name = $"{tab.Name}";
        caption.Text = tab.Caption;
        colour = Colours[index % Colours.Length];
        button.OnClick = _ => choose();
    }

    public void Mark(bool isLit, bool isChosen, float width)
    {
        newPoint.Active = isLit;
        ribbon.Color = isChosen ? Chosen : colour;
        ribbon.Box.Size = ribbon.Box.Size with { X = width };
        button.Enabled = !isChosen;
    }
}
