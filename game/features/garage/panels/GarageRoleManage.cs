namespace Tideward.Features.Garage;

/// <summary>
/// The pilots of the team, one below the other: which one is chosen, which can be changed, and which places are free.
/// </summary>
public sealed class GarageRoleManage : Component
{
    [Part("places")] private GarageRoleCell[] cells = [];

    [Part(".")] private Group taps = null!;

    private List<int> save = [];
    private Routine? weighing;

    public GarageUI garageui { get; internal set; } = null!;

    public IReadOnlyList<GarageRoleCell> Cells => cells;

    /// <summary>Shows the pilots who are in that team now.</summary>
    public void RefreshIcon(int group)
    {
        save = [.. UGUITools.GetGroupBattle(group, garageui.GetBattleGroups()).Values];
        ResetIcon();
    }

    public void SelectIcon(int index)
    {
        foreach (var (place, cell) in cells.Index())
            cell.Select(place == index && save.Count > 0, canChange: !garageui.IsLineUpFixed);
    }

    /// <summary>Shows a proposal in their place, which answers no taps, until <see cref="ResetIcon"/>.</summary>
    public void RefreshFakeIcon(IReadOnlyList<int> girldatas)
    {
        Fill(girldatas, canAdd: false);
        taps.Hittable = false;
        Array.ForEach(cells, cell => cell.Select(isSelected: false, canChange: false));
    }

    public void ResetIcon()
    {
        Fill(save, canAdd: !garageui.IsLineUpFixed);
        taps.Hittable = true;
        ShowNews();
    }

    /// <summary>
    /// Marks those for whom the hangar's door is lit, one a frame, as to weigh the pieces of all takes longer than a frame has.
    /// </summary>
    public void ShowNews()
    {
        weighing?.Stop();
        weighing = garageui.Run(Weigh());

        IEnumerator<Wait> Weigh()
        {
            foreach (var cell in cells)
            {
                cell.HasNews = garageui.ShowsFirstTeam && DataCenter.Data.Girls.GetValueOrDefault(cell.Pilot) is { } pilot
                    && DataTools.HasBetterEquip(pilot);
                yield return Wait.Frame;
            }
        }
    }

    /// <summary>
    /// Covers all places but the one whose pilot is being changed, or all of them while a free place is being filled.
    /// </summary>
    public void RefreshSelectRole(int? bright)
    {
        foreach (var (place, cell) in cells.Index())
            cell.IsCovered = place != bright;
    }

    public void CloseSelectRole() => Array.ForEach(cells, cell => cell.IsCovered = false);

    protected override void OnCreate()
    {
        foreach (var (place, cell) in cells.Index())
        {
            cell.button.OnClick = _ => garageui.LookAt(place);
            cell.btn_change.OnClick = _ => garageui.ShowWidgetGroupWindow(place);
            cell.btn_add.OnClick = _ => garageui.AddCharacter();
        }
    }

    private void Fill(IReadOnlyList<int> pilots, bool canAdd)
    {
        foreach (var (place, cell) in cells.Index())
        {
            var pilot = DataCenter.Data.Girls.GetValueOrDefault(pilots.ElementAtOrDefault(place));
            cell.Show(place, pilot, canAdd && place == pilots.Count);
        }
    }
}
