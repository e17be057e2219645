namespace Tideward.Features.Garage;

/// <summary>What one window brings, and whether it is lit or about to be.</summary>
public sealed class StoreyLine : Component
{
    private static readonly Color Lit = Color.FromHex(0xFFE08A), Dark = Color.FromHex(0x22304D);
    private static readonly Color Buoy = Color.FromHex(0xFFC145), Pale = Color.FromHex(0xA9B6CC), Foam = Color.FromHex(0xF8F3E7);

    [Part] private Image pane = null!, glass = null!;
    [Part] private Label bonus = null!;
    [Part] private Node soon = null!;

    public void Show(HeresyPropertyData window, bool isLit, bool isNext)
    {
        bonus.Text = PieceStoreys.Bonus(window.ModeProperty);
        bonus.Color = isLit ? Foam : isNext ? Buoy : Pale;
        pane.Color = isLit || isNext ? Buoy : Pale;
        glass.Color = isLit ? Lit : Dark;
        soon.Active = isNext && !isLit;
    }
}
