/*
 * Turns a formation row into a proposed team that the garage previews before anything is changed.
 * Show swaps the panels and selects the first row; each selection gathers the candidates again,
 * has Formations.Propose pick from them, and shows the result through the garage's icons and team
 * info. Only Deploy writes the team, into the team object for a temporary battle group and through
 * the server for another. Cancelling and a successful Deploy both end in Leave, which brings the
 * normal panels back.
 */
namespace Tideward.Features.Garage;

/// <summary>
/// Lets a formation choose the team. The proposal is shown in the pilots' places until it is accepted or dropped.
/// </summary>
public sealed class GarageAutoConfigTeam : GarageWindow
{
    private const int NobodyText = 10073900;

    private static readonly Vector2 Aside = new(-128, 0);

    [Part] public Button cancel = null!, confirm = null!;
    [Part("Sheet")] private Box sheet = null!;
    [Part] private Node formations = null!, hint = null!;
    [Part] private FormationCell template = null!;

    /// <summary>
    /// Filled in the order of Rows by OnCreate. Select pairs the two by position, so both must keep
    /// the same order.
    /// </summary>
    private readonly List<FormationCell> cells = [];
    private List<ProtoWidgetGroup> proposal = [];
    private FormationData formation = null!;

    private static FormationData[] Rows => DatasManager.Gets<FormationData>();

    public void Show()
    {
        garage.ShowPanels(main: false, crew: true);
        garage.Frame(Aside, 1);
        sheet.At = new Vector2(-garage.MenuBarSpace - 14, 0);
        SetActive(true, ViewMotion.Show);
        Select(Rows[0]);
    }

    /// <summary>The hall has shown the team as it is meanwhile.</summary>
    public override void ComeBack() => Select(formation);

    public override void StepBack() => cancel.Press();

    public override void StepOn() => confirm.Press();

    protected override void OnCreate()
    {
        cancel.OnClick = _ => Leave();
        confirm.OnClick = _ => Run(Deploy());
        foreach (var row in Rows)
        {
            var cell = UGUITools.CloneUIGameObject(template, formations);
            cell.Node.Name = $"Formation{row.ID}";
            cell.Node.Active = true;
            cell.button.OnClick = _ => Select(row);
            cells.Add(cell);
        }
    }

    private void Select(FormationData chosen)
    {
        formation = chosen;
        proposal = Formations.Propose(chosen, Candidates());
        // OfType drops the nulls of mecha without a weapon, so this list can be shorter than the
        // proposal.
        List<EquipSubType> weapons = [.. proposal.Select(Formations.WeaponOf).OfType<EquipSubType>()];
        foreach (var (row, cell) in Rows.Zip(cells))
            cell.Show(row, row == chosen ? weapons : null);
        // Shown when too few candidates carry the weapons that are asked for. The Strongest
        // formation asks for none, so a short team there gives no hint.
        hint.Active = chosen.ID != Formations.Strongest && proposal.Count < DataCenter.TeamPlaces;
        garage.garageRoleManage.RefreshFakeIcon([.. proposal.Select(mecha => mecha.GirlId)]);
        garage.garageTeamInfo.Foresee(proposal);
    }

    /// <summary>
    /// The team's own mecha, and those without a team. A pilot of the player's own teams may also support friends, or fight in one that
    /// exists for an occasion.
    /// </summary>
    private IEnumerable<ProtoWidgetGroup> Candidates()
    {
        var own = garage.GetBattleGroup()?.WidgetGroups ?? [];
        // Temporary teams must not share a mecha, so those of the other teams are taken out by id.
        // Outside such groups nothing is excluded here, and the team number decides below.
        var others = garage.IsTempBattleGroup
            ? garage.GetBattleGroups().Values
                .Where(team => team.Id != garage.currentActiveTeam).SelectMany(team => team.WidgetGroups)
            : [];
        // With team 2 active in the normal mode, a mecha with BattleGroupId 0 or 2 stays, and one
        // of team 3 is dropped unless the active team lists it. Friend mode and temporary groups
        // skip this test.
        return DataCenter.Data.WidgetGroup.Values.ExceptBy(others, mecha => mecha.Id).Where(mecha => Formations.IsFree(mecha)
            && (garage.isFriendMode || garage.IsTempBattleGroup || own.Contains(mecha.Id)
                || mecha.BattleGroupId == 0 || mecha.BattleGroupId == garage.currentActiveTeam));
    }

    private IEnumerator<Wait> Deploy()
    {
        if (!garage.CheckChangeEquip() || garage.GetBattleGroup() is not { } team)
            yield break;
        if (proposal.Count == 0)
        {
            UGUITools.Tell(NobodyText);
            yield break;
        }

        string[] mecha = [.. proposal.Select(each => each.Id)];
        if (garage.IsTempBattleGroup)
        {
            // A temporary team gets no request: its list is replaced on the spot, formed from a
            // single empty team so that former members do not remain.
            team.WidgetGroups = [.. TeamBays.Form([[]], 0, mecha)[0]];
        }
        else
        {
            var request = ServerManager.AutoDeployBattleGroup(team.Id, mecha);
            yield return request;
            // After a refusal the window stays open with its proposal, so the player can confirm
            // again or cancel.
            if (!request.IsSuccess())
                yield break;
        }

        // Propose keeps the descending order of power, so the first pilot is the strongest.
        garage.Answer(proposal[0].GirlId);
        Leave();
        garage.RefreshTeam(0);
    }

    private void Leave()
    {
        SetActive(false);
        garage.garageRoleManage.ResetIcon();
        garage.garageRoleManage.SelectIcon(garage.cameraIndex);
        garage.RefreshBattlePoint();
        garage.Frame(Vector2.Zero, 1);
        garage.ShowPanels(main: true, crew: true);
    }
}
