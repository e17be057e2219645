using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;

namespace Tideward.Tools;

/// <summary>One group of a figure's drawing: a picture that turns with one bone.</summary>
internal sealed record FigurePart(string Bone, string Parent, string Layer, Vector2 Pivot, string Svg, string File)
{
    /// <summary>Where it touches the ground, if it is the lower half of a walking leg.</summary>
    public Vector2? Toe { get; init; }
}

/// <summary>A drawing of the kit, taken apart by the data attributes of its groups. Points are kit pixels, y down.</summary>
internal sealed partial class FigureDrawing
{
    /// <summary>Room around the view box: parts below the ground at rest may come up when their bone turns.</summary>
    private const float Margin = 16;

    /// <summary>A turned colour is garish at its old saturation.</summary>
    private const float Fading = 0.75f;

    /// <summary>Ink and the red of an enemy's lamp are the same on every figure, whatever its hue.</summary>
    private static readonly string[] FixedColours = ["#1A2138", "#FF4A4A", "#FF9C6B", "#FFF6DC", "#573450", "#A78AA6"];

    private readonly SourceFile file;
    private readonly XElement root;
    private readonly Rect frame;

    /// <param name="file">The SVG.</param>
    /// <param name="hue">Degrees round the colour wheel.</param>
    public FigureDrawing(SourceFile file, float hue)
    {
        this.file = file;
        try
        {
            root = XElement.Parse(hue == 0 ? file.ReadText() : Colour.Replace(file.ReadText(), match => Turn(match.Value, hue)));
            frame = Numbers(root.Attribute("viewBox")?.Value ?? "") is [var x, var y, var width, var height]
                ? new Rect(x - Margin, y - Margin, width + 2 * Margin, height + 2 * Margin)
                : throw Error("the root element has no viewBox");
            Parts = [.. root.Elements().Where(group => group.Attribute("data-bone") is not null).Select(Cut)];
            Sockets = (root.Attribute("data-sockets")?.Value ?? "").Split(';', StringSplitOptions.RemoveEmptyEntries)
                .Select(socket => socket.Split(':'))
                .ToDictionary(socket => socket[0], socket => Numbers(socket[^1]));
        }
        catch (Exception fault) when (fault is XmlException or FormatException or ArgumentException)
        {
            throw Error(fault.Message);
        }
    }

    /// <summary>From back to front.</summary>
    public IReadOnlyList<FigurePart> Parts { get; }

    public IReadOnlyDictionary<string, float[]> Sockets { get; }

    public IEnumerable<string> Muzzles => Sockets.Keys.Where(name => name.StartsWith("fire_", StringComparison.Ordinal));

    [GeneratedRegex("#[0-9A-Fa-f]{6}(?=\")")]
    private static partial Regex Colour { get; }

    public FigurePart Part(string bone) =>
        Parts.FirstOrDefault(part => part.Bone == bone) ?? throw Error($"no group is \"{bone}\"");

    /// <summary>A drawing without groups, as one part that turns round its origin.</summary>
    public FigurePart Whole(string bone) => new(bone, "root", "", Vector2.Zero, Wrap(root.Elements(), "0,0"), file.Path);

    public Vector2 Socket(string name) => new(SocketNumbers(name, 2));

    public Rect Area(string name) => SocketNumbers(name, 4) is var area ? new Rect(area[0], area[1], area[2], area[3]) : default;

    private static float[] Numbers(string text) =>
        [.. text.Split(',', ' ').Select(word => float.Parse(word, CultureInfo.InvariantCulture))];

    private static string Turn(string colour, float degrees)
    {
        SKColor.Parse(colour).ToHsl(out var hue, out var saturation, out var lightness);
        var turned = SKColor.FromHsl(Maths.Repeat(hue + degrees, 360), saturation * Fading, lightness);
        return FixedColours.Contains(colour) ? colour : $"#{turned.Red:X2}{turned.Green:X2}{turned.Blue:X2}";
    }

    private float[] SocketNumbers(string name, int count) =>
        Sockets.GetValueOrDefault(name) is { } numbers && numbers.Length >= count
            ? numbers
            : throw Error($"no socket is \"{name}\"");

    private FigurePart Cut(XElement group)
    {
        string Data(string name) => group.Attribute("data-" + name)?.Value ?? throw Error($"a group has no data-{name}");
        var pivot = Data("pivot");
        return new FigurePart(Data("bone"), Data("parent"), Data("layer"), new(Numbers(pivot)), Wrap([group], pivot), file.Path)
        {
            Toe = group.Attribute("data-toe") is { } toe ? new Vector2(Numbers(toe.Value)) : null,
        };
    }

    private string Wrap(IEnumerable<XElement> content, string pivot)
    {
        var svg = new XElement(root.Name, content);
        svg.SetAttributeValue("viewBox", $"{frame.X} {frame.Y} {frame.Width} {frame.Height}");
        svg.SetAttributeValue("width", frame.Width);
        svg.SetAttributeValue("height", frame.Height);
        svg.SetAttributeValue("data-pivot", pivot);
        return svg.ToString(SaveOptions.DisableFormatting);
    }

    private ContentException Error(string problem) => new(file.Path, 1, problem);
}
