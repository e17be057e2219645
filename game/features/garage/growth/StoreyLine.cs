/*
 * Fills one line with a window's bonus and colours it by two flags; lit wins over next when both
 * are set.
 */
namespace Tideward.Features.Garage;

/// <summary>What one window brings, and whether it is lit or about to be.</summary>
public sealed class StoreyLine : Component
{
    private static readonly Color Lit = Color.FromHex(0xFFE08A), Dark = Palette.PanelDark;
    private static readonly Color Pale = Palette.TextOnDarkSoft;

    [Part] private Image pane = null!, glass = null!;
    [Part] private Label bonus = null!;
    [Part] private Node soon = null!;

    public void Show(HeresyPropertyData window, bool isLit, bool isNext)
    {
        // ModeProperty must hold an id and a value; Bonus cuts the value to a whole number, so 2.7
        // reads +2.
        bonus.Text = PieceStoreys.Bonus(window.ModeProperty);
        bonus.Color = isLit ? Palette.TextOnDark : isNext ? Palette.Buoy : Pale;
        pane.Color = isLit || isNext ? Palette.Buoy : Pale;
        glass.Color = isLit ? Lit : Dark;
        soon.Active = isNext && !isLit;
    }
}
