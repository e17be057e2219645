/*
 * Shows one figure before and after a change, with mark, sign and colour taken from the two values
 * that `Show` gets.
 */
namespace Tideward.Features.Garage;

/// <summary>One figure of a mecha before and after a change.</summary>
public sealed class StatChange : Component
{
    private const string Format = "N0";

    private static readonly Color Rise = Palette.Enough, Fall = Palette.Short, Same = Palette.TextSoft;

    [Part] private Label mark = null!, before = null!, after = null!, difference = null!;

    public void Show(float old, float wouldBe)
    {
        // Both are cut to whole numbers before the subtraction, so the difference fits the figures
        // shown: 10.9 to 11.1 gives 1.
        var more = (int)wouldBe - (int)old;
        before.SetNumber((int)old, Format);
        after.SetNumber((int)wouldBe, Format);
        mark.Text = more > 0 ? "▲" : more < 0 ? "▼" : "–";
        difference.Text = more == 0 ? "" : $"{more:+0;−0}";
        mark.Color = difference.Color = more > 0 ? Rise : more < 0 ? Fall : Same;
    }
}
