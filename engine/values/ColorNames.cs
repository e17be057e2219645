/*
 * Keeps one case-insensitive table of colour names, filled from the classes that implement
 * IColorNames and from the built-in list. TryFind searches it by span, so Color.TryParse can look
 * up a slice of text without making a string.
 */
namespace Tideward.Engine.Values;

/// <summary>Names by which views and texts may call a colour. The engine finds every class that brings some.</summary>
public interface IColorNames
{
    IReadOnlyDictionary<string, Color> Names { get; }
}

internal static class ColorNames
{
    /// <summary>
    /// Each class needs a constructor without parameters. A name brought twice, in whatever case,
    /// makes the dictionary's constructor throw.
    /// </summary>
    private static readonly Dictionary<string, Color>.AlternateLookup<ReadOnlySpan<char>> Known =
        new Dictionary<string, Color>(
            TypeCatalog.All(typeof(IColorNames)).SelectMany(type => ((IColorNames)Activator.CreateInstance(type)!).Names),
            StringComparer.OrdinalIgnoreCase)
        {
            // These are assigned by key after the constructor has run, so they replace a brought
            // colour of the same name.
            ["white"] = Color.White,
            ["black"] = Color.Black,
            ["grey"] = Color.Grey,
            ["red"] = Color.Red,
            ["orange"] = new(1, 0.65f, 0),
            ["yellow"] = Color.Yellow,
            ["lime"] = Color.Green,
            ["green"] = new(0, 0.5f, 0),
            ["cyan"] = new(0, 1, 1),
            ["blue"] = Color.Blue,
            ["purple"] = new(0.5f, 0, 0.5f),
        }.GetAlternateLookup<ReadOnlySpan<char>>();

    public static bool TryFind(ReadOnlySpan<char> name, out Color color) => Known.TryGetValue(name, out color);
}
