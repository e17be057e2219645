using Tideward.Features.Pilots;

namespace Tideward.Features.Harbour;

/// <summary>The whole crew by what they do: at work, asleep, with nothing to do, in a team, or on a voyage.</summary>
public sealed class BaseCarGirlsInfoPage : OLUIPage<BaseCarGirlsInfoUI>
{
    private HttpManager.Operation? asked;

    public BaseCarGirlsInfoPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = nameof(BaseCarGirlsInfoUI);

    protected override OperationCode[] Needs => [OperationCode.GetExpeditionMissionList];

    public override bool IsLoading() => asked is { finish: false };

    public override void StepBack() => ClosePage(this);

    protected override void StartLoad() => asked = ServerManager.GetMCVInfo();
}

public sealed class BaseCarGirlsInfoUI : BaseUI
{
    private const float CellsPerSecond = 40;
    private const int NatureText = 10012405, EnergyText = 10012102;

    private static readonly string[] Tabs = ["值班", "休息", "待命", "小隊", "跑船"];

    [Part] public LoopList girlsLoopList = null!;
    [Part] private Button btnBack = null!, btnNatureSort = null!, btnEnergySort = null!, btnRoomSort = null!;
    [Part] private ToggleGroupHandler tabs = null!;
    [Part] private Label noGirlsText = null!;

    private int currentSelectBtnIndex;

    /// <summary>By nature, energy and room, each rising and falling.</summary>
    private int currentSortType;

    public override void RefreshData(object? data)
    {
        tabs.action = null;
        tabs.RegisterButton([.. Tabs.Select((name, tab) => $"{name} {GetGirlListByIndex(tab).Count}")], currentSelectBtnIndex);
        tabs.action = tab => ShowGirlListByIndex(tab, currentSortType);
        ShowGirlListByIndex(currentSelectBtnIndex, currentSortType);
    }

    public static List<ProtoGirl> GetGirlListByIndex(int tab) => tab switch
    {
        0 => BaseCarManager.GetGirlListInWork(),
        1 => BaseCarManager.GetGirlListInRest(),
        2 => BaseCarManager.GetGirlListIsFree(),
        3 => BaseCarManager.GetGirlListInTeam(),
        _ => BaseCarManager.GetGirlListInExpedition(),
    };

    protected override void OnCreate()
    {
        btnBack.OnClick = _ => OLUIPage.ClosePage(page);
        btnNatureSort.OnClick = _ => ShowGirlListByIndex(currentSelectBtnIndex, currentSortType == 0 ? 1 : 0);
        btnEnergySort.OnClick = _ => ShowGirlListByIndex(currentSelectBtnIndex, currentSortType == 3 ? 2 : 3);
        btnRoomSort.OnClick = _ => ShowGirlListByIndex(currentSelectBtnIndex, currentSortType == 4 ? 5 : 4);
        girlsLoopList.DataChangeCallback = (cell, pilot) => cell.Get<CrewCell>()!.Show((ProtoGirl)pilot);
    }

    private static int KeyOf(ProtoGirl pilot, int sort) => (sort / 2) switch
    {
        1 => pilot.Energy,
        2 => pilot.RoomPos,
        _ => DatasManager.Get<GirlData>(pilot.Id)?.MainNature ?? 0,
    };

    private void ShowGirlListByIndex(int tab, int sort)
    {
        (currentSelectBtnIndex, currentSortType) = (tab, sort);
        foreach (var (index, (button, name)) in new[]
            { (btnNatureSort, DataTools.GetLanguageString(NatureText)), (btnEnergySort, DataTools.GetLanguageString(EnergyText)), (btnRoomSort, "艙室") }.Index())
        {
            button.Selected = index == sort / 2;
            button.Node.Require<Label>("Text").Text = index == sort / 2 ? $"{name} {(sort % 2 == 0 ? "↑" : "↓")}" : name;
        }

        var pilots = GetGirlListByIndex(tab);
        noGirlsText.Node.Active = pilots.Count == 0;
        girlsLoopList.ResetPosition();
        girlsLoopList.data = pilots.OrderBy(pilot => KeyOf(pilot, sort) * (sort % 2 == 0 ? 1 : -1)).ToList();
        girlsLoopList.PlayCellShowAnim(CellsPerSecond);
    }
}

/// <summary>A pilot and where she is. The cell leads to her room, its picture to her file.</summary>
public sealed class CrewCell : Component
{
    [Part(".")] private Button button = null!;
    [Part] private Button btnDetail = null!;
    [Part] private Image portrait = null!, chip = null!;
    [Part] private Label pilotName = null!, nature = null!, place = null!, energyText = null!;
    [Part] private Meter energy = null!;
    [Part] private Node fits = null!;

    public void Show(ProtoGirl pilot)
    {
        Node.Name = $"Crew{pilot.Id}";
        var row = DatasManager.Get<GirlData>(pilot.Id)!;
        portrait.ShowHead(pilot);
        pilotName.Text = row.Name;
        chip.ShowNature(nature, row.MainNature);
        place.Text = BaseCarManager.WhereIs(pilot);
        energy.ShowEnergy(pilot);
        energyText.Text = $"{pilot.Energy}/{pilot.EnergyLimit()}";
        fits.Active = BaseCarManager.GetMCVRoomDataByRoomPosition(pilot.RoomPos)?.RoomNature == row.MainNature;
        btnDetail.OnClick = _ => OLUIPage.ShowPage<CharacterPage>(new CharacterShowData(pilot, isShare: false, 0));
        button.OnClick = pilot.RoomPos > 0 ? _ => OLUIPage.ShowPage<BaseCarRoomPage>(pilot.RoomPos) : btnDetail.OnClick;
    }
}
