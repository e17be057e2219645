namespace Tideward.Features.Garage;

/// <summary>One place of the team: its pilot, or the button that adds one.</summary>
public sealed class GarageRoleCell : Component
{
    [Part("taken")] public Button button = null!;
    [Part] public Button btn_add = null!, btn_change = null!;
    [Part("taken")] private PilotCell pilotCell = null!;
    [Part] private Node captain = null!, cover = null!, incomplete = null!, plate = null!;
    [Part("plate/Text")] private Label number = null!;

    /// <summary>The pilot who stands there; 0 for none.</summary>
    public int Pilot { get; private set; }

    /// <summary>The button that a tap on the place reaches.</summary>
    public Button Way => btn_add.Node.Active ? btn_add : button;

    public bool IsCovered
    {
        set => cover.Active = value && pilotCell.Node.Active;
    }

    /// <summary>Something has come in which she would be stronger.</summary>
    public bool HasNews
    {
        set => pilotCell.HasNews = value;
    }

    public void Show(int place, ProtoGirl? pilot, bool canAdd)
    {
        Pilot = pilot?.Id ?? 0;
        number.Text = $"{place + 1}";
        pilotCell.Node.Active = plate.Active = pilot is not null;
        captain.Active = pilot is not null && place == 0;
        btn_add.Node.Active = canAdd;
        incomplete.Active = pilot is not null && WidgetGroupTools.IsEmptyWidget(pilot);
        if (pilot is null)
            btn_change.Node.Active = false;
        else
            pilotCell.Show(pilot);
    }

    public void Select(bool isSelected, bool canChange)
    {
        button.Selected = isSelected;
        btn_change.Node.Active = isSelected && canChange;
    }
}
