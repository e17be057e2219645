using System.Globalization;
using System.Xml;

namespace Tideward.Tools;

/// <summary>
/// An SVG picture on its way into an atlas. Its root element gives the size (viewBox) and may give data-pivot (x,y in the
/// view box), data-slice (left, top, right, bottom) and data-pad.
/// </summary>
public sealed class Drawing
{
    /// <param name="file">Named in errors.</param>
    public Drawing(string name, string svg, string file, float density = 2)
    {
        Name = name;
        Svg = svg;
        File = file;
        Density = density;
        try
        {
            using var root = XmlReader.Create(new StringReader(svg));
            root.MoveToContent();
            var box = Numbers(root, "viewBox", 4) ?? throw new FormatException("the root element has no viewBox");
            var origin = new Vector2(box[0], box[1]);
            Size = new Vector2(box[2], box[3]);
            Pivot = Numbers(root, "data-pivot", 2) is { } pivot ? new Vector2(pivot) - origin : Size / 2;
            Slice = Numbers(root, "data-slice", 4);
            Pad = Numbers(root, "data-pad", 1)?[0] ?? 0;
        }
        catch (Exception fault) when (fault is XmlException or FormatException)
        {
            throw new ContentException(file, 1, fault.Message);
        }
    }

    public string Name { get; }
    public string Svg { get; }
    public string File { get; }

    /// <summary>Texture pixels to one pixel of the drawing.</summary>
    public float Density { get; }

    public Vector2 Size { get; }

    /// <summary>In pixels of the drawing, from the top left of its view box.</summary>
    public Vector2 Pivot { get; init; }

    public float[]? Slice { get; }
    public float Pad { get; }

    /// <summary>Cuts the empty margin off. The pivot stays on the same point of the drawing.</summary>
    public bool Trim { get; init; }

    /// <summary>Trims above and below only, for a picture that repeats sideways.</summary>
    public bool KeepsWidth { get; init; }

    /// <summary>The build fails if its view box cuts something off: a hand, or the tail of a fish.</summary>
    public bool IsWhole { get; init; }

    /// <summary>Makes the pale shape that stands behind the drawing, and so many of its pixels beyond it.</summary>
    public float Rim { get; init; }

    /// <summary>Shared by drawings that are always shown together, such as the frames of one effect.</summary>
    public string? Family { get; set; }

    private static float[]? Numbers(XmlReader element, string attribute, int count)
    {
        var words = element.GetAttribute(attribute)?.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        if (words is not null && words.Length != count)
            throw new FormatException($"{attribute} needs {count} numbers");
        return words?.Select(word => float.Parse(word, CultureInfo.InvariantCulture)).ToArray();
    }
}
