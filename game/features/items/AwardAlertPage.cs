namespace Tideward.Features.Items;

/// <summary>
/// Shows what the player has gained, each item once, however often it came: the list that it is shown with, or else the awards of
/// the last answer (a text as data becomes the title). A pending description is shown first, by itself.
/// </summary>
public sealed class AwardAlertPage : OLUIPage<AwardAlertPageUI>
{
    static AwardAlertPage() => World.Resetting += () => closeBack = null;

    public AwardAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "Prefabs/UI/PopupUI/AwardAlertPageUI";

    /// <summary>Runs once, when the alert closes with nothing more to show.</summary>
    public static Action? closeBack { get; set; }

    protected override bool IsMessage => true;

    protected override bool OnlyTells => true;

    /// <summary>Shows the awards of the last answer, unless it has brought nothing.</summary>
    public static void ShowIfAny()
    {
        if (DataCenter.Data.protoView.Exists(award => award.Num > 0))
            ShowPage<AwardAlertPage>();
    }

    /// <summary>
    /// For what comes while the player does something else, or leaves: she first reads what she has before her, and what came
    /// earlier. It ends when she has read this, too.
    /// </summary>
    public static Routine ShowInTurn(List<ProtoViewItem> gained, string title = "") =>
        Game.instance.Run(WaitForTurn(gained, title));

    public override void StepBack() => ui.closeBtn.Press();

    public override void StepOn() => ui.closeBtn.Press();

    private static IEnumerator<Wait> WaitForTurn(List<ProtoViewItem> gained, string title)
    {
        yield return Wait.Until(HasTime);
        ShowPage<AwardAlertPage>(new Noted(title, "", gained));
        yield return Wait.Until(HasTime);

        // An answer that is still out may bring awards, too, and its window would take the place of this one.
        static bool HasTime() => !ServerManager.requestManager.IsAwaited && !waitLoadPageNames.Contains(typeof(AwardAlertPage))
            && GetUIPage<AwardAlertPage>() is null;
    }

    /// <summary>Awards under a title of their own, with a line below them: without a list those of the last answer.</summary>
    public sealed record Noted(string Title, string Note, List<ProtoViewItem>? Gained = null);
}

/// <summary>The goods that the player has received, appearing one after another.</summary>
public sealed class AwardAlertPageUI : BaseUI
{
    private const int AwardSound = 100350000;
    private const int TitleText = 10010371, InLetterText = 10055001;
    private const float CellsASecond = 10;
    private const float FirstCellDelay = 0.1f;
    private const float LeastHeight = 330, NoteHeight = 36;

    /// <summary>Behind what is rare. By quality: N, R, SR, SSR, UR.</summary>
    public Color[] lights = [];

    [Part] internal Button closeBtn = null!;
    [Part] private Button btn_queding = null!, bgButton = null!;
    [Part("Title")] private Label titletxt = null!;
    [Part] private Label awardDesc = null!, note = null!;
    [Part("Container")] private Box box = null!;
    [Part] private ScrollView scrollView = null!;
    [Part] private LoopList loopList = null!;
    [Part] private Node tray = null!;

    /// <summary>Held back while a description is shown.</summary>
    private List<ProtoViewItem>? protoView;

    public override void RefreshData(object? data)
    {
        var noted = data as AwardAlertPage.Noted;
        note.Text = noted?.Note ?? "";
        box.Height = LeastHeight + (note.Text.Length > 0 ? NoteHeight : 0);
        RefreshWindow(
            noted?.Title ?? data as string, noted?.Gained ?? data as List<ProtoViewItem> ?? DataCenter.Data.TakeAwards());
    }

    protected override void OnCreate()
    {
        closeBtn.OnClick = btn_queding.OnClick = bgButton.OnClick = _ => Finish();
        loopList.DataChangeCallback = (cell, item) => ShowAward(cell, (ProtoViewItem)item);
    }

    /// <summary>An item stands where it came first; each piece is one of its own.</summary>
    private static List<ProtoViewItem> SumOf(List<ProtoViewItem> gained) =>
    [
        .. from award in gained
           group award by award.StuffType == StuffType.Item ? (object)award.Id : award into same
           select same.Key is int id ? new ProtoViewItem { Id = id, Num = same.Sum(award => award.Num) } : same.First(),
    ];

    private void ShowAward(Node cell, ProtoViewItem award)
    {
        cell.Require<BackPackCell>("awordItem").ShowDropItem(award);
        var quality = award.GetQuality();
        cell.Find("REffect")!.Active = quality >= WidgetQualityType.R;
        var halo = cell.Require<Image>("SREffect");
        halo.Node.Active = quality >= WidgetQualityType.SR;
        halo.Color = lights[(int)quality];
        cell.Require<Label>("awordnameTxt").Text =
            award.IsInLetter ? DataTools.GetLanguageString(InLetterText) : $"{award.GetName()}x{award.Num}";
    }

    private void RefreshWindow(string? title, List<ProtoViewItem> list)
    {
        InterfaceSound.Play(AwardSound);
        var awards = SumOf(list).FindAll(award => award.Num > 0);
        var showsList = UICommonData.awardDesc.Length == 0 && awards.Count > 0;
        titletxt.Text = string.IsNullOrEmpty(title) ? DataTools.GetLanguageString(TitleText) : title;
        awardDesc.Text = UICommonData.awardDesc;
        UICommonData.awardDesc = "";
        scrollView.Node.Active = tray.Active = showsList;
        awardDesc.Node.Active = !showsList;
        protoView = showsList || awards.Count == 0 ? null : awards;
        if (!showsList)
            return;

        // A few awards stand in the middle of the box, not at its left edge.
        loopList.edge.X = 0;
        loopList.data = awards;
        loopList.edge.X = MathF.Max(0, (scrollView.Viewport.Width - loopList.Box.Width) / 2);
        loopList.ResetPosition();
        loopList.PlayCellShowAnim(CellsASecond, FirstCellDelay);
    }

    private void Finish()
    {
        if (page is not { isActived: true })
            return;
        OLUIPage.ClosePage(page);
        if (protoView is { } heldBack)
        {
            OLUIPage.ShowPage<AwardAlertPage>(heldBack);
            return;
        }

        RewardRow.GoOn();
        var once = AwardAlertPage.closeBack;
        AwardAlertPage.closeBack = null;
        once?.Invoke();
    }
}
