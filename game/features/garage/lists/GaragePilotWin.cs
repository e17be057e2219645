/*
 * Lists the pilots who are in no mecha and swaps the chosen one with the current driver.
 * ShowWindow remembers the covered windows and the camera view, and Leave puts both back, so the
 * two belong together. A tap goes through Select, which previews the pilot and enables the change
 * button; ChangePilot checks that everyone concerned is free and then runs Change, which asks the
 * server. roleid is the driver throughout and the fallback wherever nobody is chosen.
 */
namespace Tideward.Features.Garage;

/// <summary>
/// Another pilot for the mecha that is shown. The mecha keeps its pieces and its place, and the pilot who leaves it takes the
/// other's.
/// </summary>
public sealed class GaragePilotWin : GarageWindow
{
    private const int SortKind = 2;
    private const int NobodyText = 10011209, TeamIsOutText = 10011653, InBaseText = 10013287, OnVoyageText = 10011210;
    private const int LockedFileText = 10011208;
    private const int TeamText = 10010869;

    private const float CellsPerSecond = 40;

    /// <summary>The mecha moves to the middle between the list and the figures.</summary>
    private static readonly Vector2 Aside = new(150, 0);

    [Part] public Button btn_back = null!, btn_grow = null!, btn_change = null!;
    [Part] private ListHead head = null!;
    [Part] private LoopList loopList = null!;

    private List<GarageWindow> covered = [];
    private (Vector2 Shift, float Zoom) viewBefore;

    /// <summary>Who drives the mecha now.</summary>
    private int roleid;

    private ProtoGirl? selectProtoGirl;

    public void ShowWindow(int girlId)
    {
        // Set before Select and Refresh, because the preview falls back to this id and the list
        // leaves it out.
        roleid = girlId;
        covered = garage.CoverWindows();
        // The view has to be saved before Frame shifts it, or Leave would return to the shifted
        // one.
        viewBefore = garage.View;
        garage.Frame(viewBefore.Shift + Aside, viewBefore.Zoom);
        SetActive(true, ViewMotion.Show);
        Select(null);
        head.Open(SortKind, ListLabels.Professions);
        Refresh();
        loopList.PlayCellShowAnim(CellsPerSecond);
    }

    public override void StepBack() => btn_back.Press();

    public override void StepOn() => btn_change.Press();

    /// <summary>Returns from the file of a pilot, who may have grown there.</summary>
    public override void ComeBack()
    {
        // Fetched anew by id so that the choice matches the current data; a pilot who is no longer
        // there leaves nobody chosen.
        selectProtoGirl = selectProtoGirl is { } pilot ? DataCenter.Data.Girls.GetValueOrDefault(pilot.Id) : null;
        garage.garageRoleInfo.SetPreviewRoleInfo(selectProtoGirl?.Id ?? roleid, roleid);
        // Does not reset the list's position first, as Refresh does for a new order or tab.
        loopList.data = ListPilots();
    }

    protected override void OnCreate()
    {
        btn_back.OnClick = _ => Leave();
        btn_change.OnClick = _ => ChangePilot();
        btn_grow.OnClick = _ => GoPilotPage();
        head.Changed += Refresh;
        loopList.DataChangeCallback = (cell, pilot) => RefreshGirlCell(cell.Get<PilotCell>()!, (ProtoGirl)pilot);
    }

    private void Refresh()
    {
        loopList.ResetPosition();
        loopList.data = ListPilots();
    }

    private List<ProtoGirl> ListPilots()
    {
        // Tabs are one ahead of the professions: tab 3 asks for profession 2, and tab 0 passes -1.
        var pilots = DataTools.GetSortGirlList(head.Order, 0, inMecha: false, skipId: roleid, profession: head.Tab - 1);
        if (head.Descending)
            pilots.Reverse();
        return pilots;
    }

    private void RefreshGirlCell(PilotCell cell, ProtoGirl pilot)
    {
        cell.Show(pilot);
        var team = WidgetGroupTools.BattleGroupID(pilot);
        // The pattern matches any text that is not empty, so a duty takes precedence over the team
        // number, and a pilot with neither gets an empty status.
        cell.Status = PilotDuty.Of(pilot) is [_, ..] duty ? duty
            : team > 0 ? $"{DataTools.GetLanguageString(TeamText)}{team}" : "";
        cell.Chosen = pilot == selectProtoGirl;
        // A second tap on the chosen pilot clears the choice.
        cell.button.OnSwitch = _ => Select(pilot == selectProtoGirl ? null : pilot);
    }

    private void Select(ProtoGirl? pilot)
    {
        selectProtoGirl = pilot;
        btn_change.Interactable = pilot is not null;
        garage.garageRoleInfo.SetPreviewRoleInfo(pilot?.Id ?? roleid, roleid);
        loopList.Refresh();
    }

    private void ChangePilot()
    {
        // Runs again from the top after a pilot is called back, since IsFree gets this method as
        // its callback. If both pilots are on a voyage and the new one is in a team, the first
        // pass deals with her, and the next finds her free and turns to the driver. The driver's
        // duty counts only in that case, because he would take over her team place.
        if (!garage.CheckChangeEquip())
            return;
        if (selectProtoGirl is not { } pilot)
            UGUITools.Tell(NobodyText);
        else if (garage.CheckBattleState(pilot.Id) || garage.CheckBattleState(roleid))
            UGUITools.Tell(TeamIsOutText);
        else if (PilotDuty.IsFree(pilot, InBaseText, OnVoyageText, ChangePilot)
            && (!IsInTeam(pilot) || PilotDuty.IsFree(DataCenter.Data.Girls[roleid], InBaseText, OnVoyageText, ChangePilot)))
        {
            Run(Change(pilot));
        }
    }

    /// <summary>Then the pilot whom she replaces takes her place there.</summary>
    private static bool IsInTeam(ProtoGirl pilot) => WidgetGroupTools.GetWidgetGroup(pilot)?.BattleGroupId > 0;

    private IEnumerator<Wait> Change(ProtoGirl pilot)
    {
        var request = ServerManager.ChangeGirlInWidgetGroup(DataCenter.Data.Girls[roleid].WidgetGroupId, pilot.Id);
        yield return request;
        // A failed request leaves the window open with the same choice.
        if (!request.IsSuccess())
            yield break;
        garage.Answer(pilot.Id);
        // Must change before Leave, which shows the info of whoever roleid names.
        roleid = pilot.Id;
        Leave();
        garage.RefreshTeam(garage.cameraIndex);
    }

    private void GoPilotPage()
    {
        if (!DataTools.CheckButtonOpen(ButtonOpenType.PilotIntensify))
        {
            UGUITools.Tell(LockedFileText);
            return;
        }

        // With nobody chosen, the file of the current driver opens.
        var pilot = selectProtoGirl ?? DataCenter.Data.Girls[roleid];
        OLUIPage.ShowPage<CharacterPage>(new CharacterShowData(pilot, isShare: false, CharacterShowData.FromHangar));
    }

    /// <summary>
    /// Serves the back button and a successful change alike; only roleid tells the two apart.
    /// </summary>
    private void Leave()
    {
        SetActive(false);
        garage.Frame(viewBefore.Shift, viewBefore.Zoom);
        covered.ForEach(window => window.Node.Active = true);
        garage.garageRoleInfo.SetRoleInfo(roleid);
    }
}
