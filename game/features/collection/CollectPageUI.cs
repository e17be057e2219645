namespace Tideward.Features.Collection;

/// <summary>Three albums on a desk. Each opens into sheets, sorted by the pilots' camps or the machines' builders.</summary>
public sealed class CollectPageUI : BaseUI
{
    private const int PageSound = 100300000;
    private const int BookText = 10070304, AlbumText = 10070305;

    /// <summary>By the kind of the album.</summary>
    private static readonly string[] PanelNames = [nameof(GirlCollectPanel), nameof(SuitCollectPanel), nameof(EquipCollectPanel)];

    private static readonly int[] Titles = [10070306, 10070307, 10070308];

    private static readonly string[] Ornaments = ["CREW", "SETS", "GEAR"];

    [Part] public Button btn_Back = null!;

    [Part("mainBtns")] private AlbumCover[] mainBtns = [];
    [Part("mainBtns")] private Node desk = null!;
    [Part] private Node InfoPanel = null!, zhenyingBtns = null!, sheets = null!, infos = null!, hint = null!;
    [Part] private Box column = null!;
    [Part] private CampTab zhenyingbtnPrefab = null!;
    [Part("Words/Title")] private Label title = null!;
    [Part("Words/Ornament")] private Label ornament = null!;

    private readonly List<CampTab> zhenyingBtnTransList = [];

    /// <summary>Shown over the open sheet.</summary>
    private BaseUI? openInfo;

    /// <summary>The album that is open; null while all lie on the desk.</summary>
    public CollectPanel? currentPanel { get; private set; }

    /// <summary>The album that was opened last: pilots, suits or pieces.</summary>
    public int pagetype { get; private set; }

    public override void RefreshData(object? data) => InitPanel();

    /// <summary>How much of an album is filled, and how much there is.</summary>
    public static (int Got, int Total) ProgressOf(int kind) => kind switch
    {
        0 => (DataTools.GetCollectGetedCountByCollectTypes(CollectTypes.Girl), DataTools.GetGirlsTotalCount()),
        1 => (DataTools.GetSuitWidgetGetedCount(WidgetCamp.None), DataTools.GetSuitWidgetTotalCount(WidgetCamp.None)),
        2 => (DataTools.GetIntroWidgetGetedCount(WidgetCamp.None), DataTools.GetIntroWidgetTotalCount(WidgetCamp.None)),
        _ => default,
    };

    /// <summary>The camps that an album has sheets of, in its order.</summary>
    public static List<CampCnNameData> CampsOf(int kind) => kind switch
    {
        0 => [.. DatasManager.Gets<CampCnNameData>().Where(camp => camp.IfScreenGirl).OrderBy(camp => camp.GirlArray)],
        1 => [.. DatasManager.Gets<CampCnNameData>().Where(camp => camp.IfScreenSuit).OrderBy(camp => camp.SuitArray)],
        _ => [.. DatasManager.Gets<CampCnNameData>().Where(camp => camp.IfScreenWidget).OrderBy(camp => camp.WidgetArray)],
    };

    public void ShowGirlInfoPanel(int girlId) => ShowInfo<CollectGirlInfoPanel>("GirlInfoPanel").ShowWidgetInfo(girlId);

    public void ShowWidgetInfoPanel(List<MachineSheet> machines) =>
        ShowInfo<WidgetInfoPanel>(nameof(WidgetInfoPanel)).ShowWidgetInfo(machines);

    /// <summary>Chooses a sheet of the open album.</summary>
    public void SelectZhenYingBtn(int position, bool tellPanel = true)
    {
        if (currentPanel is not { } panel || position >= zhenyingBtnTransList.Count)
            return;
        panel.showIndex = position;
        foreach (var (index, tab) in zhenyingBtnTransList.Index())
            tab.Chosen = index == position;
        CloseInfo();
        if (tellPanel)
            panel.SwitchBtnClick(zhenyingBtnTransList[position].Camp);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_Back.OnClick = _ => Back();
        foreach (var (kind, album) in mainBtns.Index())
            album.button.OnClick = _ => SwitchPanel(kind);
    }

    private void InitPanel()
    {
        foreach (var (kind, album) in mainBtns.Index())
            album.Show(kind);
        desk.Active = hint.Active = true;
        InfoPanel.Active = false;
        (title.Text, ornament.Text) = (DataTools.GetLanguageString(BookText), "CREW BOOK");
    }

    private void SwitchPanel(int kind)
    {
        pagetype = kind;
        Game.Play(PageSound);
        desk.Active = hint.Active = false;
        InfoPanel.Active = true;
        title.Text = DataTools.GetLanguageString(AlbumText, DataTools.GetLanguageString(Titles[kind]));
        ornament.Text = Ornaments[kind];
        currentPanel = Game.Load<Template>(PanelNames[kind])!.Spawn<CollectPanel>(sheets);
        currentPanel.RefreshPanel(this);
        InitCamp();
        currentPanel.PlayAnim(ViewMotion.Show);
    }

    /// <summary>As many tabs as the album has camps share the height of the column.</summary>
    private void InitCamp()
    {
        UGUITools.ClearChild(zhenyingBtns);
        zhenyingBtnTransList.Clear();
        var camps = CampsOf(pagetype);
        var pitch = column.Rect.Height / Math.Max(8, camps.Count);
        foreach (var (position, camp) in camps.Index())
        {
            var tab = UGUITools.CloneUIGameObject(zhenyingbtnPrefab, zhenyingBtns);
            tab.Node.Get<Box>()!.At = new Vector2(0, -position * pitch);
            tab.Show(camp, pagetype, pitch);
            tab.button.OnClick = _ => SelectZhenYingBtn(position);
            zhenyingBtnTransList.Add(tab);
        }

        // The first sheet that has something to show.
        SelectZhenYingBtn(Math.Max(0, zhenyingBtnTransList.FindIndex(tab => tab.HasAny)));
    }

    private T ShowInfo<T>(string template)
        where T : BaseUI
    {
        var info = infos.GetBelow<T>(includeInactive: true) ?? Game.Load<Template>(template)!.Spawn<T>(infos);
        openInfo = info;
        currentPanel!.IsCovered = true;
        info.SetActive(true, ViewMotion.Show);
        return info;
    }

    private bool CloseInfo()
    {
        if (openInfo is not { } info)
            return false;
        openInfo = null;
        currentPanel!.IsCovered = false;
        info.SetActive(false);
        return true;
    }

    /// <summary>Back from an info to its sheet, from a sheet to the desk, and from the desk out.</summary>
    private void Back()
    {
        if (CloseInfo())
            return;
        if (currentPanel is not { } panel)
        {
            OLUIPage.ClosePage(page);
            return;
        }

        currentPanel = null;
        panel.Node.Destroy();
        InitPanel();
    }
}
