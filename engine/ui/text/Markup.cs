/*
 * Turns a string into letters, appended in one pass to the caller's list. Opening tags push a
 * colour or a size, closing tags pop it, and a letter takes what lies on top at that moment. Both
 * stacks are static and shared by all readers, so a read empties them first, and two reads must
 * not run at once.
 */
using System.Globalization;
using System.Text;

namespace Tideward.Engine.UI;

/// <summary>Reads the colour, size and quad tags of a text. Whatever is not such a tag stays text.</summary>
internal ref struct Markup(Font font, float baseSize, List<Letter> letters)
{
    private const float Largest = 1000;

    private static readonly Stack<Color> Colors = new();
    private static readonly Stack<float> Sizes = new();

    private readonly float Size => Sizes.TryPeek(out var size) ? size : baseSize;

    public void Read(ReadOnlySpan<char> text, bool tags)
    {
        Colors.Clear();
        Sizes.Clear();
        for (var index = 0; index < text.Length;)
        {
            var rest = text[index..];
            // "<>" is too short to be a tag. When a tag is refused only its '<' becomes a letter,
            // so in "<<b>" the second bracket still opens one.
            if (tags && rest[0] == '<' && rest.IndexOf('>') is > 1 and var end && ReadTag(rest[1..end], index))
            {
                index += end + 1;
                continue;
            }

            // An unpaired surrogate decodes to U+FFFD with a length of one, so the loop still
            // advances.
            Rune.DecodeFromUtf16(rest, out var rune, out var length);
            // A line feed or tab keeps its code point for the layout but borrows the glyph of a
            // space.
            if (rune.Value != '\r')
                Add(rune.Value, index, font.GlyphOf(rune.Value is '\n' or '\t' ? ' ' : rune.Value), Size);
            index += length;
        }
    }

    private readonly void Add(int codePoint, int index, Glyph glyph, float size) =>
        letters.Add(new Letter
        {
            CodePoint = codePoint,
            Index = index,
            Glyph = glyph,
            Size = size,
            Color = Colors.TryPeek(out var color) ? color : null,
        });

    private readonly bool ReadTag(ReadOnlySpan<char> tag, int index)
    {
        // A closing tag with nothing to pop is swallowed; a colour or size that cannot be read
        // falls through to false and stays text.
        if (tag is "/color")
            Colors.TryPop(out _);
        else if (tag is "/size")
            Sizes.TryPop(out _);
        else if (tag.StartsWith("color=") && Color.TryParse(Attribute(tag, "color="), out var color))
            Colors.Push(color);
        else if (tag.StartsWith("size=") && Number(tag, "size=") is { } size)
            Sizes.Push(size);
        else if (tag.StartsWith("quad"))
            AddPlaceholder(tag, index);
        else
            return tag is "b" or "/b" or "i" or "/i"; // Each font has one weight and one slant.
        return true;
    }

    /// <summary>Beside a height the width is in units; alone it is a share of the size.</summary>
    private readonly void AddPlaceholder(ReadOnlySpan<char> tag, int index)
    {
        var size = Number(tag, "size=") ?? Size;
        // "width=40 height=20" gives 2, "width=0.5" alone gives 0.5, and neither gives 1.
        var aspect = (Number(tag, "width=") ?? 1) / (Number(tag, "height=") ?? 1);
        Add(Letter.Placeholder, index, new Glyph(font, 0, aspect), size);
    }

    private static ReadOnlySpan<char> Attribute(ReadOnlySpan<char> tag, string key)
    {
        var start = tag.IndexOf(key);
        if (start < 0)
            return [];
        var value = tag[(start + key.Length)..];
        return (value.IndexOfAny(' ', '/') is >= 0 and var end ? value[..end] : value).Trim('"');
    }

    /// <summary>
    /// Zero is refused like a missing value, which keeps the division by a quad's height defined.
    /// </summary>
    private static float? Number(ReadOnlySpan<char> tag, string key) =>
        float.TryParse(Attribute(tag, key), CultureInfo.InvariantCulture, out var value) && value is > 0 and <= Largest
            ? value
            : null;
}
