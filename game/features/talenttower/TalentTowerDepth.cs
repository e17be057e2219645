/*
 * Draws one depth of the tower as a button. Show sets each colour, text and mark anew from the
 * tower's record, so a node that showed another state before keeps nothing of it.
 */
namespace Tideward.Features.TalentTower;

/// <summary>The choice of a depth.</summary>
public sealed class TalentTowerDepth : Component
{
    private static readonly Color Closed = Color.FromHex(0x8A7590), Chosen = Palette.Buoy;
    private static readonly Color Pale = Color.FromHex(0xE6DBE8);

    [Part(".")] public Button button = null!;
    [Part(".")] private Image plate = null!;
    [Part] private Label number = null!, caption = null!;
    [Part] private Node Clear = null!, Arrow = null!, padlock = null!;

    public void Show(ProtoTalentTower tower, int depth, bool isChosen)
    {
        var isOpen = tower.IsOpen(depth);
        // Being chosen outranks being closed for the plate, while the number, caption and padlock
        // go by openness alone.
        plate.Color = isChosen ? Chosen : isOpen ? Color.White : Closed;
        number.Text = $"{depth}";
        number.Color = caption.Color = isOpen ? Palette.Text : Pale;
        Clear.Active = tower.IsCleared(depth) && !isChosen;
        Arrow.Active = isChosen;
        padlock.Active = !isOpen;
    }
}
