/*
 * Shows the crew under five tabs, each with its head count: four list pilots that can be sorted,
 * the fifth lists voyages. The page asks the server for base data and reports itself as loading
 * until that request has finished. In the UI, opening the page, a change of tab and a change of
 * order all lead to ShowGirlListByIndex, which stores both choices and fills the visible list.
 * SortedCrew reads the choices back from the two fields, so they have to be set before it runs.
 * CrewCell and VoyageCell then draw one entry each.
 */
namespace Tideward.Features.Harbour;

/// <summary>The whole crew by what they do: at work, asleep, with nothing to do, in a team, or on a voyage.</summary>
public sealed class BaseCarGirlsInfoPage : OLUIPage<BaseCarGirlsInfoUI>
{
    /// <summary>
    /// Null until StartLoad has run. IsLoading takes null as not loading, so only a request that is
    /// still out holds the page back.
    /// </summary>
    private HttpManager.Operation? asked;

    public BaseCarGirlsInfoPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = nameof(BaseCarGirlsInfoUI);

    protected override OperationCode[] Needs => [OperationCode.GetExpeditionMissionList];

    public override object? Situation => BaseCarManager.Situation;

    public override bool IsLoading() => asked is { finish: false };

    /// <summary>
    /// Hands over Refresh rather than RefreshData, which would put the tab and the order back to 0
    /// at each change.
    /// </summary>
    public override void Follow() => BaseCarManager.Follow(ui.Refresh);

    public override void StepBack() => ClosePage(this);

    protected override void StartLoad() => asked = ServerManager.GetMCVInfo();
}

public sealed class BaseCarGirlsInfoUI : BaseUI
{
    private const float CellsPerSecond = 40;
    private const int NatureText = 10012405, EnergyText = 10012102, RoomText = 10070228;

    private const int VoyageTab = 4;

    /// <summary>
    /// The position in this array is the tab index, so its order has to match the cases of
    /// GetGirlListByIndex, and VoyageTab has to be the index of the voyages.
    /// </summary>
    private static readonly int[] Tabs = [10070232, 10070233, 10070234, 10070235, 10070236];

    [Part] public LoopList girlsLoopList = null!;
    [Part] private LoopList voyages = null!;
    [Part] private Node pilotWindow = null!, voyageWindow = null!, sorts = null!;
    [Part] private Button btnBack = null!, btnNatureSort = null!, btnEnergySort = null!, btnRoomSort = null!;
    [Part] private ToggleGroupHandler tabs = null!;
    [Part] private Label noGirlsText = null!;
    [Part("Backdrop")] private HouseBehind house = null!;

    private int currentSelectBtnIndex;

    /// <summary>By nature, energy and room, each rising and falling.</summary>
    private int currentSortType;

    /// <summary>The order; the tabs keep themselves.</summary>
    public override object? Place
    {
        get => currentSortType;
        // Goes through the full display, so the arrows on the buttons follow the restored order as
        // well. The value must be an int, from 0 to 5.
        set => ShowGirlListByIndex(currentSelectBtnIndex, (int)value!);
    }

    public override void RefreshData(object? data)
    {
        currentSelectBtnIndex = currentSortType = 0;
        house.Show();
        // Without a handler, nothing that RegisterButton selects can start a display while the
        // tabs are being rebuilt. The list is shown once, by the call at the end.
        tabs.action = null;
        tabs.RegisterButton(
            [.. Tabs.Select((name, tab) => $"{DataTools.GetLanguageString(name)} {GetGirlListByIndex(tab).Count}")],
            currentSelectBtnIndex);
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

    /// <summary>Shows everybody as the records have her now, at the same place of the list.</summary>
    public void Refresh()
    {
        // Only the data is replaced. The jump to the top and the cell animation belong to
        // ShowGirlListByIndex, where the player has chosen something new.
        if (currentSelectBtnIndex == VoyageTab)
            voyages.data = Crews.Away.ToList();
        else
            girlsLoopList.data = SortedCrew();
    }

    protected override void OnCreate()
    {
        btnBack.OnClick = _ => OLUIPage.ClosePage(page);
        // Each button owns a pair of orders, the even one rising and the odd one falling. A tap on
        // nature turns 0 into 1, but 1 or 4 into 0, so a newly chosen key starts rising.
        btnNatureSort.OnSwitch = _ => ShowGirlListByIndex(currentSelectBtnIndex, currentSortType == 0 ? 1 : 0);
        btnEnergySort.OnSwitch = _ => ShowGirlListByIndex(currentSelectBtnIndex, currentSortType == 2 ? 3 : 2);
        btnRoomSort.OnSwitch = _ => ShowGirlListByIndex(currentSelectBtnIndex, currentSortType == 4 ? 5 : 4);
        girlsLoopList.DataChangeCallback = (cell, pilot) => cell.Get<CrewCell>()!.Show((ProtoGirl)pilot);
        voyages.DataChangeCallback = (cell, voyage) => cell.Get<VoyageCell>()!.Show((ProtoExpeditionMission)voyage);
    }

    /// <summary>
    /// Halving drops the direction: orders 2 and 3 both give 1, which is energy. A pilot without a
    /// row sorts as nature 0.
    /// </summary>
    private static int KeyOf(ProtoGirl pilot, int sort) => (sort / 2) switch
    {
        1 => pilot.Energy,
        2 => pilot.RoomPos,
        _ => DatasManager.Get<GirlData>(pilot.Id)?.MainNature ?? 0,
    };

    private void ShowGirlListByIndex(int tab, int sort)
    {
        (currentSelectBtnIndex, currentSortType) = (tab, sort);
        voyageWindow.Active = tab == VoyageTab;
        sorts.Active = pilotWindow.Active = tab != VoyageTab;
        if (tab == VoyageTab)
        {
            voyages.data = Crews.Away.ToList();
            // On this tab the empty notice depends on the voyages, not on the pilots that the tab
            // counts.
            noGirlsText.Node.Active = !Crews.Away.Any();
            return;
        }

        (Button, int)[] orders = [(btnNatureSort, NatureText), (btnEnergySort, EnergyText), (btnRoomSort, RoomText)];
        // The place in the array equals sort / 2, as in KeyOf. With order 3, index 1 is selected
        // and energy gets the falling arrow.
        foreach (var (index, (button, text)) in orders.Index())
        {
            var name = DataTools.GetLanguageString(text);
            button.Selected = index == sort / 2;
            button.Node.Require<Label>("Text").Text = index == sort / 2 ? $"{name} {(sort % 2 == 0 ? "↑" : "↓")}" : name;
        }

        var pilots = SortedCrew();
        noGirlsText.Node.Active = pilots.Count == 0;
        girlsLoopList.ResetPosition();
        girlsLoopList.data = pilots;
        girlsLoopList.PlayCellShowAnim(CellsPerSecond);
    }

    /// <summary>
    /// Falling order comes from negated keys: energies 30 and 80 become -30 and -80, so 80 stands
    /// first. OrderBy is stable, so pilots with equal keys keep the order in which they came, in
    /// both directions.
    /// </summary>
    private List<ProtoGirl> SortedCrew() => [.. GetGirlListByIndex(currentSelectBtnIndex)
        .OrderBy(pilot => KeyOf(pilot, currentSortType) * (currentSortType % 2 == 0 ? 1 : -1))];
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
        portrait.Sprite = SmallPilot.Of(pilot.Id);
        pilotName.Text = row.Name;
        chip.ShowNature(nature, row.MainNature);
        place.Text = BaseCarManager.WhereIs(pilot);
        energy.ShowEnergy(pilot);
        energyText.Text = $"{pilot.Energy}/{pilot.EnergyLimit()}";
        // Without a room the left side is null, which equals no nature, so the mark stays hidden.
        fits.Active = BaseCarManager.GetMCVRoomDataByRoomPosition(pilot.RoomPos)?.RoomNature == row.MainNature;
        btnDetail.OnClick = _ => OLUIPage.ShowPage<CharacterPage>(
            new CharacterShowData(pilot, isShare: false, CharacterShowData.FromBase));
        // Reads the handler of btnDetail, so that one has to be set first. A pilot without a room
        // opens her file from either button.
        button.OnClick = pilot.RoomPos > 0 ? _ => OLUIPage.ShowPage<BaseCarRoomPage>(pilot.RoomPos) : btnDetail.OnClick;
    }
}

/// <summary>A voyage, who is on it, and when they will be back.</summary>
public sealed class VoyageCell : Component
{
    [Part] private Label missionName = null!;
    [Part] private BaseCarTimeCount remainTime = null!;
    [Part] private Meter progress = null!;
    [Part("crew")] private Node[] heads = [];

    public void Show(ProtoExpeditionMission voyage)
    {
        missionName.Text = DatasManager.Get<ExpeditionMissionData>(voyage.MissionId)?.MissionName ?? "";
        // Goes from mecha to pilot id to pilot record. Whatever is not found ends as null and is
        // dropped by OfType, so the heads fill from the front without gaps.
        var crew = voyage.WidgetGroups.Keys
            .Select(mecha => DataCenter.Data.WidgetGroup.GetValueOrDefault(mecha)?.GirlId ?? 0)
            .Select(pilot => DataCenter.Data.Girls.GetValueOrDefault(pilot))
            .OfType<ProtoGirl>().ToList();
        foreach (var (index, head) in heads.Index())
        {
            head.Active = index < crew.Count;
            if (index < crew.Count)
                head.Require<Image>("portrait").ShowHead(crew[index]);
        }

        // DeltaTime is negative while the end lies ahead, so the sign is turned to get the time
        // left.
        var left = -DataTools.DeltaTime(voyage.EndTime);
        if (left > TimeSpan.Zero)
            remainTime.StartCountDown(left, ShowProgress, ShowProgress);
        else
            remainTime.SetStaticTime(TimeSpan.Zero);
        // Sets the bar at once, which also covers a finished voyage, for which no countdown runs.
        ShowProgress();

        // With 25 of 100 seconds left this is 1 + (-25000 / 100000) = 0.75. Past the end the sum
        // exceeds 1 and is clamped.
        void ShowProgress() => progress.Value = Math.Clamp(
            1 + (float)(DataTools.DeltaTime(voyage.EndTime).TotalMilliseconds / (voyage.EndTime - voyage.StartTime)), 0, 1);
    }
}
