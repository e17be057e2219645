using System.Runtime.CompilerServices;
using System.Text.Json;

namespace Tideward.UI;

/// <summary>
/// The inks of the interface that code uses. Their values stand in content/art/palette.json, and views and texts call them by
/// the same names.
/// </summary>
public sealed class Palette : IColorNames
{
    /// <summary>The other parts of the palette are for drawings alone.</summary>
    private static readonly string[] Parts = ["base", "ui", "quality", "damage", "side", "state"];

    private static readonly Dictionary<string, Color> Inks = Read();

    // Shapes, and words of the same colour.
    public static readonly Color Ink = Named(), Foam = Named(), Salt = Named(), PanelDark = Named(), PanelOnScene = Named();
    public static readonly Color Coral = Named(), Buoy = Named(), Tide = Named(), Glass = Named();

    // Words, and the icons beside them.
    public static readonly Color Text = Named(), TextSoft = Named(), TextOnDark = Named(), TextOnDarkSoft = Named();
    public static readonly Color Accent = Named(), Signal = Named(), TideOnSalt = Named();
    public static readonly Color Enough = Named(), Short = Named(), EnoughOnDark = Named(), ShortOnDark = Named();

    // What a state or a side is known by.
    public static readonly Color Friend = Named(), Foe = Named(), Done = Named(), Alarm = Named();
    public static readonly Color Hp = Named(), HpLow = Named(), Heal = Named();

    public static readonly Color QualityN = Named(), QualityR = Named(), QualitySR = Named();
    public static readonly Color QualitySSR = Named(), QualityUR = Named();

    IReadOnlyDictionary<string, Color> IColorNames.Names => Inks;

    private static Color Named([CallerMemberName] string name = "") => Inks[name];

    private static Dictionary<string, Color> Read()
    {
        using var file = typeof(Palette).Assembly.GetManifestResourceStream("palette.json")!;
        using var palette = JsonDocument.Parse(file);
        var inks =
            from part in Parts
            from ink in palette.RootElement.GetProperty(part).EnumerateObject()
            select ink.Value.ValueKind == JsonValueKind.String
                ? (ink.Name, ink.Value)
                : (Name: part + ink.Name, Value: ink.Value.GetProperty("main"));
        return inks.ToDictionary(ink => ink.Name, ink => ValueOf(ink.Value.GetString()!), StringComparer.OrdinalIgnoreCase);
    }

    /// <summary>Not by <see cref="Color.TryParse"/>, which asks this class for its names.</summary>
    private static Color ValueOf(string digits) => digits.Length == 7 ? Color.FromHex(Convert.ToInt32(digits[1..], 16))
        : Color.FromHex(Convert.ToInt32(digits[1..7], 16)).WithAlpha(Convert.ToInt32(digits[7..], 16) / 255f);
}
