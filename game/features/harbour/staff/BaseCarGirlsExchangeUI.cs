namespace Tideward.Features.Harbour;

/// <summary>
/// Who works in a room: the present crew first, then the others, the best first. Nothing changes until it is confirmed.
/// </summary>
public sealed class BaseCarGirlsExchangeUI : BaseUI
{
    private const int SortKind = 4;
    private const int EnergyText = 10012102, NatureText = 10012405, SkillText = 10010081;
    private const int LeastFirstText = 10010029, MostFirstText = 10010099;
    private const int ElsewhereText = 10013188, ElsewhereTitle = 10013189;
    private const float CellsPerSecond = 30;

    [Part] public Button btnConfirm = null!, btnBack = null!;
    [Part] public LoopList girlsLoopList = null!;
    [Part] private Button btnClear = null!, sortType = null!, sortMethod = null!;
    [Part] private SelectedPilot selectedGirlInfo = null!;
    [Part] private Node nobody = null!;

    /// <summary>By their ids, since each answer of the server brings new records.</summary>
    private readonly List<int> chosen = [];

    /// <summary>Who was chosen when the list was sorted, and stands first until it is sorted again.</summary>
    private int[] first = [];

    private BaseCarRoomDetailUI? view;
    private int pos;
    private MCVRoomData roomCfg = null!;
    private int currentSortTypeIndex;
    private bool descend, isShift;

    public bool girlSelected => chosen.Count > 0;

    public int girlListCount => chosen.Count;

    /// <summary>Whom the player looks at, or nobody, the chosen pilots, how the list is sorted, and where it leads.</summary>
    public override object? Place
    {
        get => (selectedGirlInfo.Shown, chosen.ToArray(), first, currentSortTypeIndex, descend, isShift);
        set
        {
            (var shown, var pilots, first, currentSortTypeIndex, descend, isShift) = ((int, int[], int[], int, bool, bool))value!;
            if (DataCenter.Data.Girls.TryGetValue(shown, out var looked))
                selectedGirlInfo.Show(looked, roomCfg);
            chosen.Clear();
            chosen.AddRange(pilots.Where(DataCenter.Data.Girls.ContainsKey));
            List();
            RefreshConfirm();
        }
    }

    /// <summary>Who works grows tired while the player chooses, and who rests doesn't.</summary>
    public int Situation => DataCenter.Data.Girls.Values.Sum(pilot => pilot.Energy);

    private ProtoMCVRoom Room => BaseCarManager.GetProtoMCVRoomByPos(pos)!;

    private BaseCarRoomDetailUI ui => view ??= Node.GetAbove<BaseCarRoomDetailUI>()!;

    private int Limit => Room.LevelRow()?.GirlNumLimit ?? 0;

    private bool IsForRest => roomCfg.RoomFunction == EBaseCarRoomClassify.eRoomRest;

    /// <param name="room">For which the crew is chosen.</param>
    /// <param name="isShift">Proposes who goes there next, and leaves the room with the player's yes.</param>
    public void Show(ProtoMCVRoom room, bool isShift = false)
    {
        (pos, roomCfg, this.isShift) = (room.RoomPos, room.Row()!, isShift);

        // For a rest room, the tired pilots come first.
        (currentSortTypeIndex, descend) = IsForRest
            ? (0, false)
            : (DataTools.GetLocalStorageSort(SortKind), DataTools.GetLocalStorageＤescend(SortKind));
        chosen.Clear();
        chosen.AddRange((isShift ? BaseCarManager.NextShift(room) : room.Staff()).Select(pilot => pilot.Id));
        Node.Active = true;
        selectedGirlInfo.Node.Active = false;
        ui.Cover(true);
        SortGirlList();
        girlsLoopList.PlayCellShowAnim(CellsPerSecond);
        RefreshConfirm();
    }

    /// <summary>Whom the player has chosen stays so.</summary>
    public void Follow()
    {
        List();
        RefreshConfirm();
    }

    /// <summary>The cell of the first pilot who has nothing to do.</summary>
    public Node? GetFreeGirlsCell() => GetCell(IsFree);

    /// <summary>The cell of the first such pilot. One who has nothing to do comes before those at work.</summary>
    public Node? GetCell(Func<ProtoGirl, bool> which) =>
        girlsLoopList.Seek(girlsLoopList.data?.Cast<ProtoGirl>().Where(which).MinBy(pilot => !IsFree(pilot)));

    private static List<ProtoGirl> PilotsOf(IEnumerable<int> ids) =>
        [.. ids.Select(DataCenter.Data.Girls.GetValueOrDefault).OfType<ProtoGirl>()];

    private static bool IsFree(ProtoGirl pilot) => pilot.RoomPos < 1;

    /// <summary>Adds a pilot to the chosen ones, or removes her. In a full room she replaces the last one.</summary>
    public void OnGirlItemClick(ProtoGirl pilot)
    {
        selectedGirlInfo.Show(pilot, roomCfg);
        if (chosen.Remove(pilot.Id))
            RefreshConfirm();
        else if (pilot.RoomPos > 0 && pilot.RoomPos != Room.RoomPos)
            UGUITools.ShowGeneralAlter(
                DataTools.GetLanguageString(ElsewhereText), DataTools.GetLanguageString(ElsewhereTitle), cancel: "",
                okEvent: _ => Choose(pilot));
        else
            Choose(pilot);
    }

    protected override void OnCreate()
    {
        girlsLoopList.DataChangeCallback = (cell, pilot) => cell.Get<ExchangeCell>()!.Show(
            (ProtoGirl)pilot, roomCfg, chosen.IndexOf(((ProtoGirl)pilot).Id) + 1, () => OnGirlItemClick((ProtoGirl)pilot));
        btnBack.OnClick = _ => Leave();
        btnClear.OnClick = _ =>
        {
            chosen.Clear();
            RefreshConfirm();
        };
        btnConfirm.OnClick = _ => ConfirmSelectedGirls();
        sortType.OnClick = _ => Sort((currentSortTypeIndex + 1) % 3, descend);
        sortMethod.OnSwitch = _ => Sort(currentSortTypeIndex, !descend);
    }

    private void Choose(ProtoGirl pilot)
    {
        if (Limit == 0)
            return;
        while (chosen.Count >= Limit)
            chosen.RemoveAt(chosen.Count - 1);
        chosen.Add(pilot.Id);
        RefreshConfirm();
    }

    private void Sort(int kind, bool mostFirst)
    {
        (currentSortTypeIndex, descend) = (kind, mostFirst);
        if (!IsForRest)
            DataTools.SetLocalStorageSort(SortKind, kind, mostFirst);
        SortGirlList();
    }

    private void SortGirlList()
    {
        first = [.. chosen];
        girlsLoopList.ResetPosition();
        List();
    }

    private void List()
    {
        sortType.Node.Require<Label>("Text").TextId =
            currentSortTypeIndex switch { 0 => EnergyText, 1 => NatureText, _ => SkillText };
        sortMethod.Node.Require<Label>("Text").TextId = descend ? MostFirstText : LeastFirstText;
        var all = Room.Staff()
            .Concat(BaseCarManager.GetGirlListIsFree()).Concat(BaseCarManager.GetGirlsInOtherRoom(Room.RoomPos)).Distinct();
        var sorted = BaseCarManager.SortForRoom(all, roomCfg, PilotsOf(first), currentSortTypeIndex, descend);
        girlsLoopList.data = sorted;
        nobody.Active = sorted.Count == 0;
    }

    private void RefreshConfirm()
    {
        girlsLoopList.Refresh();
        ui.GirlsInRoomUI.RefreshGirlsByGirlList(PilotsOf(chosen), Room);
        btnConfirm.Interactable = !chosen.ToHashSet().SetEquals(Room.DispatchedGirls.Keys);
    }

    private void ConfirmSelectedGirls() => ServerManager.MCVDispatchGirl(Room.RoomPos, [.. chosen]).successAction = _ =>
    {
        Leave();
        if (isShift)
            ui.btnBack.Press();
    };

    private void Leave()
    {
        Node.Active = false;
        ui.Cover(false);
        ui.Refresh();
    }
}

/// <summary>A pilot who could work in the room.</summary>
public sealed class ExchangeCell : Component
{
    private static readonly Color Useful = Color.FromHex(0xD97A00), Idle = Color.FromHex(0xB4AD9C);

    [Part(".")] private Button button = null!;
    [Part] private Image portrait = null!, chip = null!;
    [Part] private Label pilotName = null!, nature = null!, place = null!, energyText = null!, number = null!;
    [Part] private Meter energy = null!;
    [Part] private Image[] skills = [];
    [Part] private Node girlnum = null!;

    /// <param name="order">The pilot's place among the chosen, from 1; 0 when she is not.</param>
    public void Show(ProtoGirl pilot, MCVRoomData room, int order, Action press)
    {
        var row = DatasManager.Get<GirlData>(pilot.Id)!;
        Node.Name = $"Pilot{pilot.Id}";
        portrait.ShowHead(pilot);
        pilotName.Text = row.Name;
        chip.ShowNature(nature, row.MainNature);
        place.Text = BaseCarManager.WhereIs(pilot);
        energy.ShowEnergy(pilot);
        energyText.Text = $"{pilot.Energy}";
        girlnum.Active = button.Selected = order > 0;
        number.Text = $"{order}";
        button.OnSwitch = _ => press();

        var icons = BaseCarManager.GetAdaptIcons(pilot, room).OrderByDescending(icon => icon.Value).ToList();
        foreach (var (index, sign) in skills.Index())
        {
            sign.Node.Active = index < icons.Count;
            if (index >= icons.Count)
                continue;
            sign.Sprite = Game.Load<Sprite>(icons[index].Key);
            sign.Color = icons[index].Value ? Useful : Idle;
        }
    }
}
