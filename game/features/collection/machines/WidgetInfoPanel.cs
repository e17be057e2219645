/*
 * Shows one machine at a time out of the list handed to `ShowWidgetInfo`. The tabs and the opening
 * both go through `ShowInfo`, which fills the machine's texts, chart, preview and stamps. It ends
 * in `SelectEquip`, which a tap on a stamp also calls, to describe one piece or, with a negative
 * index, the machine itself.
 */
namespace Tideward.Features.Collection;

/// <summary>A machine's own page: who drew it, what it is good at, and its pieces one by one.</summary>
public sealed class WidgetInfoPanel : BaseUI
{
    private const int DesignerText = 10011603, MakerText = 10011604, PieceText = 10011605;
    private const float ChartSeconds = 0.5f;
    private const int ChartFactor = 50;

    /// <summary>What a rate of the tables stands for.</summary>
    private const float RateUnit = 10;

    [Part("equipitems")] private PieceStamp[] equipitems = [];
    [Part] private ToggleGroupHandler suit_items = null!;
    [Part] private Label machineName = null!, equipName = null!, Designer = null!, Maker = null!, Desc = null!;
    [Part] private Label HintType = null!, sources = null!;
    [Part("Chart/Shape")] private GarageProperties garageProperties = null!;
    [Part] private EquipPreviewUI mecha = null!;

    /// <summary>The piece that is described; below 0 none is.</summary>
    public int selectWidgetIndex { get; private set; } = -1;

    /// <param name="machines">The first is shown, and tabs lead to the others.</param>
    public void ShowWidgetInfo(List<MachineSheet> machines)
    {
        // No handler is attached while the tabs are registered, so nothing raised meanwhile
        // reaches the previous list.
        suit_items.action = null;
        suit_items.Node.Active = machines.Count > 1;
        suit_items.RegisterButton([.. machines.Select(machine => machine.Name)]);
        suit_items.action = tab => ShowInfo(machines[tab]);
        // The list needs at least one machine, as the first is read unconditionally.
        ShowInfo(machines[0]);
    }

    private void ShowInfo(MachineSheet machine)
    {
        machineName.Text = machine.Name;
        Designer.Text = DataTools.GetLanguageString(DesignerText, machine.Designer);
        Maker.Text = DataTools.GetLanguageString(MakerText, machine.Maker);
        HintType.Text = machine.Kind;
        // A rate of 50 becomes 50 * 4 / 10 = 20; the float divisor keeps fractions, so 3 gives
        // 1.2.
        garageProperties.DOAttributes([.. machine.Rates.Select(rate => rate * 4 / RateUnit)], ChartSeconds, ChartFactor);
        mecha.Fill(model: 0, machine.Dress);
        foreach (var (index, stamp) in equipitems.Index())
        {
            stamp.Node.Active = index < machine.Pieces.Length;
            if (!stamp.Node.Active)
                continue;
            stamp.Show(machine.Pieces[index]);
            stamp.button.Interactable = DataTools.JudgeCollect(machine.Pieces[index]);
            stamp.button.OnClick = _ => SelectEquip(machine, index);
        }

        // `FindIndex` gives -1 if no piece was collected, which selects the machine's own
        // description.
        SelectEquip(machine, Array.FindIndex(machine.Pieces, piece => DataTools.JudgeCollect(piece)));
    }

    private void SelectEquip(MachineSheet machine, int index)
    {
        selectWidgetIndex = index;
        // Runs after `Show` has cleared the marks; an index of -1 matches no stamp.
        foreach (var (place, stamp) in equipitems.Index())
            stamp.Chosen = place == index;
        var row = index < 0 ? null : DatasManager.Get<WidgetData>(machine.Pieces[index]);
        equipName.Text = row?.Name ?? machine.Name;
        Desc.Text = row is null ? machine.Words : DataTools.GetLanguageString(PieceText, row.Disc);
        sources.Text = row is null ? "" : WaysToGet.Told(row.ID);
    }
}
