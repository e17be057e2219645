/*
 * Shows a single place or a span of places, with a coloured medal for a single one among the first
 * three.
 */
namespace Tideward.Features.Social;

/// <summary>A place, or several. The first three have medals.</summary>
public sealed class RankSign : Component
{
    private static readonly Color[] Medals = [Palette.Buoy, Color.FromHex(0xC9D3E2), Color.FromHex(0xE0A070)];

    [Part] private Image medal = null!;
    [Part] private Label rankNum = null!;

    public void Show(int first, int last)
    {
        // Place 2 alone takes Medals[1]. Places 4 to 10 read "4~10" without a medal.
        medal.Node.Active = first == last && first <= Medals.Length;
        if (medal.Node.Active)
            medal.Color = Medals[first - 1];
        rankNum.Text = first == last ? $"{first}" : $"{first}~{last}";
    }
}
