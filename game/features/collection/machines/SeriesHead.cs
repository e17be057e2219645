namespace Tideward.Features.Collection;

/// <summary>The name of a series of machines above them. A tap folds them away, and another one shows them again.</summary>
public sealed class SeriesHead : Component
{
    private static readonly Vector3 Down = new(0, 0, -90);

    [Part(".")] private Button button = null!;
    [Part] private Label seriesName = null!, progress = null!;
    [Part] private Node arrow = null!;

    private EquipSuitItem[] machines = [];

    /// <summary>Raised by a tap.</summary>
    public event Action? Changed;

    public bool IsOpen
    {
        get;
        set
        {
            field = value;
            arrow.LocalAngles = value ? Down : Vector3.Zero;
            Array.ForEach(machines, machine => machine.Node.Active = value);
        }
    }

    public void Show(string name, List<MachineSheet> sheets, EquipSuitItem[] shown)
    {
        machines = shown;
        seriesName.Text = name;
        progress.Text = $"{sheets.Sum(sheet => sheet.Got)}/{sheets.Sum(sheet => sheet.Pieces.Length)}";
        IsOpen = true;
    }

    protected override void OnCreate() => button.OnSwitch = _ =>
    {
        IsOpen = !IsOpen;
        Changed?.Invoke();
    };
}
