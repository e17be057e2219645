namespace Tideward.Features.Main;

/// <summary>Lists the home page's backgrounds in front of the one that is selected, and puts an owned one to use.</summary>
public sealed class ChangeBackgroundPage : OLUIPage<ChangeBackgroundUI>
{
    public ChangeBackgroundPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.None) => uiPath = "Prefabs/UI/ChangeBackgroundUI/ChangeBackgroundUI";

    public override void StepBack() => ShowPage<PlayerPropertyPage>();
}

/// <summary>The backgrounds of the home page, owned or not, to choose one from.</summary>
public sealed class ChangeBackgroundUI : BaseUI
{
    private const int ChangedText = 10011134;
    private const int NotOwnedText = 10011135;
    private const string PreviewOfFirst = "wasteland";

    [Part] private Button btn_Back = null!, btn_libao = null!;
    [Part] private LoopList loopList = null!;
    [Part] private Vista vista = null!;
    [Part] private Label bgtitlename = null!, lbl_bgDescTxt = null!, lbl_getedTimeTxt = null!;

    private BackGroundData currentBackGroundData = null!;

    private static int InUse => DataCenter.Data.User.BgId is > 1 and var id ? id : DataTools.GetSystemId("初始背景ID");

    public override void RefreshData(object? data)
    {
        var rows = DatasManager.Gets<BackGroundData>().OrderBy(row => RecordOf(row) is null).ThenBy(row => row.Array).ToList();
        Select(rows.Find(row => row.ID == InUse) ?? rows[0]);
        loopList.data = rows;
        loopList.PlayCellShowAnim(speed: 30);
    }

    protected override void OnCreate()
    {
        btn_Back.OnClick = _ => page!.StepBack();
        loopList.DataChangeCallback = (cell, row) => Show(cell, (BackGroundData)row);
        btn_libao.OnClick = _ => ServerManager.ChangeCG(currentBackGroundData.ID).successAction = _ =>
        {
            Select(currentBackGroundData);
            UGUITools.ShowGeneralAlter(DataTools.GetLanguageString(ChangedText));
        };
    }

    private static ProtoCG? RecordOf(BackGroundData row) => DataCenter.Data.protoCgs.GetValueOrDefault(row.ID);

    private void Select(BackGroundData row)
    {
        currentBackGroundData = row;
        var record = RecordOf(row);
        record?.IsNew = false;
        vista.Biome = row.BackGroundRes.Length > 0 ? row.BackGroundRes : PreviewOfFirst;
        bgtitlename.Text = row.BackGroundName;
        lbl_bgDescTxt.Text = row.BackGroundDesc;
        lbl_getedTimeTxt.Text = record is null
            ? DataTools.GetLanguageString(NotOwnedText)
            : $"{DataTools.FromUnixTimestamp(record.CreateTime):yyyy-MM-dd}";
        btn_libao.Interactable = record is not null && row.ID != InUse;
        loopList.Refresh();
    }

    private void Show(Node cell, BackGroundData row)
    {
        var record = RecordOf(row);
        cell.Name = $"Background{row.ID}";
        cell.Require<Label>("Title").Text = row.BackGroundName;
        cell.Require<Label>("Detail").Text = row.GetWay;
        cell.Require<Image>("Icon").Sprite = Game.Load<Sprite>(record is null ? "icon_padlock" : row.Image);
        cell.Find("currentUse")!.Active = row.ID == InUse;
        cell.Find("huangdian")!.Active = record is { IsNew: true };
        var button = cell.Get<Button>()!;
        button.Selected = row == currentBackGroundData;
        button.OnClick = _ => Select(row);
    }
}
