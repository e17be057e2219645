/*
 * Shows the backgrounds in two tabs, pictures (CG) and everything else, with a full preview of the
 * selected one. RefreshData registers the tabs; ShowTab fills the list and hands a row to Select,
 * which a tap on a cell also calls. Select stores the row in currentBackGroundData, fills the
 * preview and ends in RefreshMarks, which redraws the cells and decides whether the row can be put
 * to use. Whether a row is owned is never stored here: it is owned when protoCgs has a record
 * under its ID.
 */
namespace Tideward.Features.Main;

/// <summary>
/// Lists the home page's backgrounds in front of the one that is selected, and puts an owned one to use. Its data is the tab to
/// open; without any it opens that of the background in use.
/// </summary>
public sealed class ChangeBackgroundPage : OLUIPage<ChangeBackgroundUI>
{
    public ChangeBackgroundPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.None) => uiPath = "Prefabs/UI/ChangeBackgroundUI/ChangeBackgroundUI";

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.btn_libao.Press();
}

/// <summary>The backgrounds of the home page, owned or not, to choose one from.</summary>
public sealed class ChangeBackgroundUI : BaseUI
{
    private const int ChangedText = 10011134;
    private const int NotOwnedText = 10011135;
    private const int SceneryTab = 0;
    private const int PictureTab = 1;
    private const float CellsPerSecond = 30;

    [Part] internal Button btn_libao = null!;
    [Part] private Button btn_Back = null!;
    [Part] private ToggleGroupHandler tabs = null!;
    [Part] private LoopList loopList = null!;
    [Part] private HomeScenery scenery = null!;
    [Part] private Node bgHuangdian = null!, cgHuangdian = null!;
    [Part] private Label bgtitlename = null!, lbl_bgDescTxt = null!, lbl_showtimeTxt = null!, lbl_getedTimeTxt = null!;
    [Part] private Image girlItem = null!, girlicon = null!;
    [Part] private Label qualityType = null!;
    [Stored] private string[] tabNames = [];

    private BackGroundData? currentBackGroundData;

    /// <summary>The background that she looks at.</summary>
    public override object? Place
    {
        get => currentBackGroundData;
        // Selects the row but leaves the tab as it is. ShowTab makes a choice of its own, so a
        // place set before the tab is shown is overwritten.
        set => Select((BackGroundData)value!);
    }

    public override void RefreshData(object? data) => tabs.RegisterButton(tabNames, data as int? ?? TabOf(HomeScenery.InUse));

    protected override void OnCreate()
    {
        btn_Back.OnClick = _ => page!.StepBack();
        tabs.action = ShowTab;
        loopList.DataChangeCallback = (cell, row) => Show(cell, (BackGroundData)row);
        // The marks are redone only once the server has agreed, since the button and the cells
        // compare themselves with the background in use.
        btn_libao.OnClick = _ => ServerManager.ChangeCG(currentBackGroundData!.ID).successAction = _ =>
        {
            RefreshMarks();
            UGUITools.Tell(ChangedText);
        };
    }

    private static ProtoCG? RecordOf(BackGroundData? row) => DataCenter.Data.protoCgs.GetValueOrDefault(row?.ID ?? 0);

    /// <summary>
    /// Without a row this answers the scenery tab, so the page can open even when no background is
    /// in use.
    /// </summary>
    private static int TabOf(BackGroundData? row) => row?.BackGroundType == BackGroundType.CG ? PictureTab : SceneryTab;

    private static IEnumerable<BackGroundData> RowsOf(int tab) =>
        DatasManager.Gets<BackGroundData>().Where(row => row.BackGroundType != BackGroundType.None && TabOf(row) == tab);

    private static bool IsNew(BackGroundData row) => RecordOf(row) is { IsNew: true };

    private void ShowTab(int tab)
    {
        // False sorts before true, so owned rows come first and locked ones after them, both by
        // their Array value.
        var rows = RowsOf(tab).OrderBy(row => RecordOf(row) is null).ThenBy(row => row.Array).ToList();
        loopList.data = rows;
        loopList.ResetPosition();
        loopList.PlayCellShowAnim(CellsPerSecond);
        // The background in use if it is in this tab, otherwise the first row. An empty tab leaves
        // the former selection and its preview standing.
        if ((rows.Find(row => row == HomeScenery.InUse) ?? rows.FirstOrDefault()) is { } first)
            Select(first);
    }

    private void Select(BackGroundData row)
    {
        // Set before RefreshMarks runs, which reads it for the button and, through the list, for
        // the selected cell.
        currentBackGroundData = row;
        var record = RecordOf(row);
        // Looking at a background is what makes it old. This changes only the local record, and
        // must come before RefreshMarks so that the dots on the cell and its tab go out at once.
        record?.IsNew = false;
        scenery.Show(row);
        bgtitlename.Text = row.BackGroundName;
        lbl_bgDescTxt.Text = row.BackGroundDesc;
        lbl_showtimeTxt.Text = row.PublishTime;
        lbl_getedTimeTxt.Text = record is null
            ? DataTools.GetLanguageString(NotOwnedText)
            : $"{DataTools.FromUnixTimestamp(record.CreateTime):yyyy-MM-dd}";
        ShowPilot(row);
        RefreshMarks();
    }

    private void ShowPilot(BackGroundData row)
    {
        var skin = DatasManager.TryGet1<GirlSkinData>(row.CgGirlSkinID);
        girlItem.Node.Active = skin is not null;
        if (skin is null || DatasManager.TryGet1<GirlData>(row.GirlID) is not { } pilot)
            return;
        girlicon.Sprite = Game.Load<Sprite>(skin.HeadIcon);
        girlItem.Color = UGUITools.GetGradeColor1(pilot.GirlQualityType);
        qualityType.Text = $"{pilot.GirlQualityType}";
    }

    private void RefreshMarks()
    {
        bgHuangdian.Active = RowsOf(SceneryTab).Any(IsNew);
        cgHuangdian.Active = RowsOf(PictureTab).Any(IsNew);
        // Only an owned background that is not yet in use can be put to use.
        btn_libao.Interactable = RecordOf(currentBackGroundData) is not null && currentBackGroundData != HomeScenery.InUse;
        loopList.Refresh();
    }

    private void Show(Node cell, BackGroundData row)
    {
        cell.Name = $"Background{row.ID}";
        cell.Require<Label>("Title").Text = row.BackGroundName;
        cell.Require<Label>("Detail").Text = row.GetWay;
        cell.Require<Image>("Icon").Sprite = Game.Load<Sprite>(RecordOf(row) is null ? "icon_padlock" : row.Image);
        cell.Find("currentUse")!.Active = row == HomeScenery.InUse;
        cell.Find("huangdian")!.Active = IsNew(row);
        var button = cell.Get<Button>()!;
        button.Selected = row == currentBackGroundData;
        // Assigned, not added: a cell that is filled again for another row must select that one
        // and forget the former.
        button.OnClick = _ => Select(row);
    }
}
