namespace Tideward.Features.Collection;

/// <summary>One machine of a line: its four pieces, and how many of them the player has had.</summary>
public sealed class EquipSuitItem : Component
{
    private static readonly Color Full = Palette.Enough, Part = Palette.TextSoft;

    [Part] private Label equipsuitName = null!, equipsuitDesc = null!, progressTxt = null!, equipType = null!;
    [Part("pieces")] private PieceStamp[] pieces = [];
    [Part] private Node line_white = null!;
    [Part] private Button ChangeBtn = null!;

    /// <param name="machine">The one that is shown.</param>
    /// <param name="series">All of its series, which the info offers too.</param>
    /// <param name="page">Where the info opens.</param>
    public void Refresh(MachineSheet machine, List<MachineSheet> series, CollectPageUI page)
    {
        (equipsuitName.Text, equipsuitDesc.Text, equipType.Text) = (machine.Name, machine.Words, machine.Kind);
        progressTxt.Text = $"{machine.Got}/{machine.Pieces.Length}";
        progressTxt.Color = machine.IsComplete ? Full : Part;
        line_white.Active = machine.IsComplete;
        foreach (var (index, stamp) in pieces.Index())
        {
            stamp.Node.Active = index < machine.Pieces.Length;
            if (!stamp.Node.Active)
                continue;
            stamp.Show(machine.Pieces[index]);
            stamp.button.OnClick = _ => ChangeBtn.Press();
        }

        ChangeBtn.Interactable = machine.Got > 0;
        ChangeBtn.OnClick = _ => page.ShowWidgetInfoPanel([machine, .. series.Where(other => other != machine)]);
    }
}
