/*
 * Draws one square of the month's sheet from a reward and three flags that the caller works out.
 * Show sets everything a square displays, so squares can be reused for another month without a
 * reset. Pressing a square opens the tips for its item and claims nothing.
 */
namespace Tideward.Features.Tasks;

/// <summary>One square of the month's sheet.</summary>
public sealed class MonthSquare : Component
{
    private static readonly Color Next = Color.FromHex(0xFFF3D2), Taken = Color.FromHex(0xDCEBE2);
    private static readonly Color Past = Color.FromHex(0xEADFC9), Ahead = Color.White;

    [Part(".")] private Image bg = null!;
    [Part(".")] private Button button = null!;
    [Part] private Image border = null!, icon = null!, disc = null!;
    [Part] private Label num = null!, day = null!;
    [Part] private Node select = null!, get = null!;

    /// <summary>In the colours of quality; a plain square has none.</summary>
    private static readonly Color[] Light = [default, Color.FromHex(0xB5E3FA), Color.FromHex(0xE2CBFF), Color.FromHex(0xFFEFB0)];
    /// <summary>
    /// Main and Light are both indexed by BorderStyle, so they need equal length and accept 0 to 3
    /// only.
    /// </summary>
    private static readonly Color[] Main = [default, Palette.QualityR, Palette.QualitySR, Palette.QualitySSR];

    public void Show(int number, MonthlyCheckInData reward, bool isTaken, bool isNext, bool isPast)
    {
        // The flags can overlap: next wins over taken, and taken over past.
        bg.Color = isNext ? Next : isTaken ? Taken : isPast ? Past : Ahead;
        border.Node.Active = disc.Node.Active = reward.BorderStyle > 0;
        (border.Color, disc.Color) = (Main[reward.BorderStyle], Light[reward.BorderStyle]);
        disc.Alpha = isTaken ? 0.32f : 1;
        // Reads the disc's alpha, so it must follow the line that sets it.
        icon.Print(reward.Reward[0], disc.Alpha);
        day.SetNumber(number);
        num.Text = isTaken ? "" : $"×{reward.Reward[1]}";
        select.Active = isNext;
        get.Active = isTaken;
        button.OnClick = _ => OLUIPage.ShowPage<ItemTipsPage>(reward.Reward[0]);
    }
}
