/*
 * Checks that the palette's text colours can be read on the grounds they are meant for. Words
 * pairs each ink with its grounds by name, Named turns the names into colours through
 * Color.TryParse, and Contrast compares their luminance as WCAG defines it. A new ink is covered
 * only once it has a row in Words.
 */
namespace Tideward.Tests.UI;

public sealed class PaletteTests
{
    /// <summary>
    /// The contrast WCAG AA asks of text in normal size.
    /// </summary>
    private const float Readable = 4.5f;

    private static readonly string[] Paper = ["foam", "salt"], Dark = ["ink", "abyss", "panelDark", "panelOnScene"];

    /// <summary>Each ink for words, and the grounds that it is meant for.</summary>
    public static TheoryData<string, string[]> Words => new()
    {
        { "text", [.. Paper, "buoy", "glass"] },
        { "textSoft", Paper },
        { "accent", Paper },
        { "signal", Paper },
        { "enough", Paper },
        { "short", Paper },
        { "tide", ["foam"] },
        { "tideOnSalt", ["salt"] },
        { "textOnDark", Dark },
        { "textOnDarkSoft", Dark },
        { "textOnScene", [.. Dark, "tide"] },
        { "enoughOnDark", Dark },
        { "shortOnDark", Dark },
        { "buoy", Dark },
        { "glass", Dark },
    };

    /// <summary>
    /// The upper bound 21 is the ratio of white to black, 1.05 / 0.05.
    /// </summary>
    [Theory]
    [MemberData(nameof(Words))]
    public void Words_can_be_read_on_their_grounds(string ink, string[] grounds) =>
        Assert.All(grounds, ground => Assert.InRange(Contrast(Named(ink), Named(ground)), Readable, 21));

    [Fact]
    public void An_ink_takes_an_alpha()
    {
        // The two hex digits after # are the alpha, 0x80 of 255; a digit that is not hex makes the
        // whole name fail.
        Assert.Equal(Palette.PanelOnScene.WithAlpha(0x80 / 255f), Named("panelOnScene#80"));
        Assert.False(Color.TryParse("panelOnScene#8x", out _));
    }

    private static Color Named(string name) => Color.TryParse(name, out var ink) ? ink : throw new ArgumentException(name);

    private static float Contrast(Color one, Color other)
    {
        var (a, b) = (Light(one), Light(other));
        return (MathF.Max(a, b) + 0.05f) / (MathF.Min(a, b) + 0.05f);
    }

    private static float Light(Color color) => 0.2126f * Linear(color.R) + 0.7152f * Linear(color.G) + 0.0722f * Linear(color.B);

    /// <summary>
    /// Undoes the sRGB curve, since luminance adds up only in linear light: a channel of 0.5
    /// becomes about 0.21.
    /// </summary>
    private static float Linear(float channel) =>
        channel <= 0.04045f ? channel / 12.92f : MathF.Pow((channel + 0.055f) / 1.055f, 2.4f);
}
