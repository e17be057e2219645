namespace Tideward.Features.Garage;

/// <summary>All pilots in their mecha. A tap puts one into the free bay, or replaces the pilot who stands there.</summary>
public sealed class GarageWidgetGroupWin : GarageWindow
{
    private const int SortKind = 1;
    private const int TeamText = 10010258, SupportText = 10013711;
    private const int TeamIsOutText = 10010883, InBaseText = 10013289, OnVoyageText = 10010882;
    private const float CellsPerSecond = 40;
    private const float Margin = 14;

    /// <summary>The hall moves to the middle of what the window leaves free.</summary>
    private static readonly Vector2 Aside = new(-128, 0);

    [Part] public Button btn_close = null!, cancelButton = null!, btn_captain = null!;
    [Part("Sheet")] private Box sheet = null!;
    [Part] private Label currentTeamText = null!;
    [Part] private Node member = null!, asks = null!;
    [Part] private ListHead head = null!;
    [Part] private LoopList list = null!;

    /// <summary>The pilot who is to be replaced; 0 while a free bay is filled.</summary>
    public int roleid { get; private set; }

    private int Bay => roleid == 0 ? garage.GetBattleGirls()[garage.currentActiveTeam].Count : garage.cameraIndex;

    /// <param name="girlId">Whose place is to be taken; 0 fills the next free bay.</param>
    public void ShowWindow(int girlId)
    {
        roleid = girlId;
        currentTeamText.Text = garage.isFriendMode
            ? DataTools.GetLanguageString(SupportText)
            : $"{DataTools.GetLanguageString(TeamText)}T{garage.currentActiveTeam}";
        member.Active = roleid != 0;
        asks.Active = roleid == 0;
        btn_captain.Interactable = garage.cameraIndex > 0;
        garage.garageRoleManage.RefreshSelectRole(roleid == 0 ? null : garage.cameraIndex);
        if (IsOpen)
        {
            list.Refresh();
            return;
        }

        garage.ShowPanels(main: false, crew: true);
        garage.Frame(Aside, 1);
        sheet.At = new Vector2(-garage.MenuBarSpace - Margin, 0);
        SetActive(true, ViewMotion.Show);
        head.OpenAtLastTab(SortKind, ListLabels.Professions);

        // A lesson points at a pilot whom that tab may hide.
        if (GuideManager.instance is { isGuiding: true })
            head.SelectTab(0);
        RefreshPackge();
        list.PlayCellShowAnim(CellsPerSecond);
    }

    public override void StepBack() => btn_close.Press();

    public Node? GetCellByGirlId(int girlId) => list.Seek(DataCenter.Data.Girls.GetValueOrDefault(girlId));

    protected override void OnCreate()
    {
        btn_close.OnClick = _ => Leave();
        cancelButton.OnClick = _ => Run(garage.Embattle(roleid, TeamBays.TakeOut, () => Finish(garage.cameraIndex)));
        btn_captain.OnClick = _ => Run(garage.Embattle(roleid, 0, () => Finish(0)));
        head.Changed += RefreshPackge;
        list.DataChangeCallback = (cell, pilot) => cell.Get<GarageWidgetGroupWinCell>()!.Show((ProtoGirl)pilot, garage, Pick);
    }

    private void RefreshPackge()
    {
        var pilots = DataTools.GetSortGirlList(head.Order, 0, inMecha: true, skipId: -1, profession: head.Tab - 1);
        if (head.Descending)
            pilots.Reverse();

        // Who stands in another team is only taken from it on purpose.
        if (!garage.IsTempBattleGroup && !garage.isFriendMode)
            pilots = [.. pilots.OrderBy(pilot => WidgetGroupTools.BattleGroupID(pilot) > 0)];
        list.ResetPosition();
        list.data = pilots;
    }

    private void Pick(ProtoGirl pilot)
    {
        if (garage.CheckBattleState(pilot.Id))
            UGUITools.Tell(TeamIsOutText);
        else if (garage.CheckChangeEquip() && (garage.IsTempBattleGroup || garage.isFriendMode
            || PilotDuty.IsFree(pilot, InBaseText, OnVoyageText, () => Pick(pilot))))
            Run(Join(pilot.Id));
    }

    private IEnumerator<Wait> Join(int pilot) => garage.Embattle(pilot, Bay, () =>
    {
        garage.Answer(pilot);
        Finish(garage.GetBattleGirls()[garage.currentActiveTeam].IndexOf(pilot));
    });

    private void Finish(int bay)
    {
        Leave();
        garage.RefreshTeam(Math.Max(0, bay));
    }

    private void Leave()
    {
        SetActive(false);
        garage.garageRoleManage.CloseSelectRole();
        garage.Frame(Vector2.Zero, 1);
        garage.ShowPanels(main: true, crew: true);
    }
}
