namespace Tideward.Features.Main;

/// <summary>Who the player is and what she has done; the way to her name, title and background.</summary>
public sealed class PlayerPropertyPage : OLUIPage<PlayerPropertyUI>
{
    private HttpManager.Operation? statistics;

    public PlayerPropertyPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.None) => uiPath = "Prefabs/UI/PlayerPropertyUI/PlayerPropertyUI";

    public override bool IsLoading() => statistics is { finish: false };

    public override void StepBack() => ShowPage<MainPage>();

    /// <summary>At every show: each battle changes the figures.</summary>
    protected override void StartLoad() =>
        statistics = ServerManager.GetDataByOperationCode(OperationCode.GetPlayerInfo, waitLoading: true);
}

/// <summary>The player's card: name, title, id and record.</summary>
public sealed class PlayerPropertyUI : BaseUI
{
    private const int CopiedText = 10010713;
    private const int DatePattern = 10010714;

    [Part] private Button btn_Back = null!, titleBtn = null!, nameBtn = null!, IdBtn = null!;
    [Part] private Button btn_libao = null!, btn_changeGirl = null!;
    [Part] private Label NameTxt = null!, titleTxt = null!, IdTxt = null!, levelTxt = null!;
    [Part] private Label equipValue = null!, roleValue = null!;
    [Part] private Meter levelslider = null!, equipslider = null!, roleslider = null!;
    [Part] private ToggleGroupHandler tabs = null!;
    [Part] private EnableSwitch sheets = null!;
    [Part] private Image Pliot = null!;
    [Part] private Node facts = null!, typeListItem = null!, playerItem = null!;
    [Part("btn_libao/huangdian")] private Node newBackground = null!;
    [Stored] private string[] tabNames = [];

    private readonly List<(PlayerInfoData Row, Label Value)> career = [];

    private static ProtoPlayer Player => DataCenter.Data.User;

    public override void RefreshData(object? data)
    {
        NameTxt.Text = Player.Name;
        IdTxt.Text = $"ID {Player.UserId}";
        titleTxt.Text = DatasManager.Get<BountyLevelData>(Math.Max(Player.PlayerTitle, 1))?.BoutyTitle ?? "";
        levelTxt.Text = $"LV.{Player.Level}";
        var need = DatasManager.TryGet1<UserLevelData>(Player.Level)?.UserExp ?? 0;
        levelslider.Value = need > 0 ? (float)Player.Exp / need : 1;
        Pliot.Sprite = Game.Load<Sprite>(DataTools.GetGirlSkinDataByGrilId(Player.BgGirlId)?.Cartoon ?? "");
        newBackground.Active = DataTools.CheckBackGroundNew();

        var pieceKinds = DataCenter.Data.Widgets.Values.DistinctBy(piece => piece.WidgetConfigId).Count();
        ShowCollection(equipslider, equipValue, pieceKinds, "部件数量上限");
        ShowCollection(roleslider, roleValue, DataCenter.Data.Girls.Count, "机师数量上限");
        ShowFacts();
        foreach (var (row, value) in career)
            value.SetNumber(DataCenter.Data.protoPlayerInfo.GetValueOrDefault(row.ID)?.Count ?? 0);
    }

    protected override void OnCreate()
    {
        btn_Back.OnClick = _ => page!.StepBack();
        titleBtn.OnClick = _ => OLUIPage.ShowPage<SelectPlayerTitlePage>(initCallBack: RefreshWhenClosed);
        nameBtn.OnClick = _ => OLUIPage.ShowPage<RenamePage>(initCallBack: RefreshWhenClosed);
        btn_libao.OnClick = _ => OLUIPage.ShowPage<ChangeBackgroundPage>();
        btn_changeGirl.OnClick = _ => Doors.Open(ButtonOpenType.Pilot);
        IdBtn.OnClick = _ =>
        {
            Clipboard.Text = $"{Player.UserId}";
            UGUITools.ShowFloatWords(DataTools.GetLanguageString(CopiedText));
        };
        BuildCareer();
    }

    protected override void OnStart()
    {
        tabs.action = tab => sheets.SetActive(tab);
        tabs.RegisterButton(tabNames);
    }

    private static void ShowCollection(Meter bar, Label text, int owned, string totalKey)
    {
        var share = owned / DataTools.GetSystemData<float>(totalKey);
        bar.Value = share;
        text.Text = $"{share * 100:0.00}%".Replace(".", "<size=14>.") + "</size>";
    }

    private static Label ValueOf(Node item) => item.Require<Label>("lbl_Value");

    private void RefreshWhenClosed(OLUIPage popUp) => popUp.closeHandler = () => page!.Refresh();

    private void ShowFacts()
    {
        var story = DatasManager.Gets<StageData>().Where(stage => stage.SceneType
            is SceneType.StoryMission or SceneType.AreaUnlockMission or SceneType.UnlockMission
            or SceneType.CharacterStory).ToList();
        var furthest = DataCenter.Data.Stages.Values.LastOrDefault(stage => stage.CompleteCount > 0);
        Show("rank",
            DataTools.GetCurrentBountyList().LastOrDefault(title => title.TitleType == TitleType.BountyTitle)?.BoutyTitle);
        Show("bounty", DataTools.GetBountsValue());
        Show("birthday", Player.BirthDay.ToString(DataTools.GetLanguageString(DatePattern)));
        Show("story", $"{(float)story.Count(stage => DataTools.JudgeStageComplate(stage.ID)) / Math.Max(story.Count, 1):0%}");
        Show("areas", $"{DataCenter.Data.areas.Count}/{DatasManager.Gets<AreaData>().Length}");
        Show("furthest", DatasManager.TryGet1<StageData>(furthest?.Id ?? 0)?.Title ?? "—");
        foreach (var statistic in facts.GetAllBelow<PlayerInfoItem>(includeInactive: true))
            ValueOf(statistic.Node).SetNumber(statistic.Count);

        void Show(string fact, object? value) => ValueOf(facts.Find(fact)!).Text = $"{value}";
    }

    /// <summary>One section for each kind of career; a tap on its heading folds it.</summary>
    private void BuildCareer()
    {
        var shown = DatasManager.Gets<PlayerInfoData>().Where(row => row.IsShow == 1);
        foreach (var rows in shown.GroupBy(row => row.PlayerInfoSubType))
        {
            var heading = UGUITools.CloneUIGameObject(typeListItem, typeListItem.Parent!);
            heading.Require<Label>("Text").Text = DatasManager.DataUtils.GetEnumString(rows.Key) ?? "";
            var items = new List<Node>();
            foreach (var row in rows)
            {
                var item = UGUITools.CloneUIGameObject(playerItem, playerItem.Parent!);
                item.Require<Label>("lbl_title").Text = row.DisplayName;
                items.Add(item);
                career.Add((row, ValueOf(item)));
            }

            heading.Get<Button>()!.OnClick = _ => items.ForEach(item => item.Active = !item.Active);
        }
    }
}

/// <summary>Marks a line of the profile that shows one of the server's statistics.</summary>
public sealed class PlayerInfoItem : Component
{
    public DisplayType displayType;

    public int Count => DataCenter.Data.protoPlayerInfo.Values.FirstOrDefault(info => info.Id == displayType)?.Count ?? 0;
}
