/*
 * Keeps the text either as a string or in a reusable array; a null string means that the array
 * holds it. ToString makes the string once and keeps it until different characters are set.
 */
using System.Globalization;

namespace Tideward.Engine.UI;

/// <summary>The characters of a text. Numbers go in without a string being made; each setter says whether they changed.</summary>
internal sealed class TextBuffer
{
    private char[] characters = [];
    private int length;
    private string? text = "";

    public ReadOnlySpan<char> Span => text is null ? characters.AsSpan(0, length) : text.AsSpan();

    public bool Set(string value)
    {
        var changed = !Span.SequenceEqual(value);
        text = value;
        return changed;
    }

    public bool Set(ReadOnlySpan<char> value)
    {
        if (Span.SequenceEqual(value))
            return false;
        // Doubling leaves room to grow: 20 characters get an array of 40, while 5 get the minimum
        // of 32.
        if (characters.Length < value.Length)
            characters = new char[Math.Max(32, value.Length * 2)];
        value.CopyTo(characters);
        length = value.Length;
        text = null;
        return true;
    }

    public bool SetNumber<T>(T number, ReadOnlySpan<char> format) where T : ISpanFormattable
    {
        Span<char> digits = stackalloc char[64];
        // A number that needs more than 64 characters fails to format here and goes through a
        // string instead.
        return number.TryFormat(digits, out var written, format, CultureInfo.InvariantCulture)
            ? Set(digits[..written])
            : Set(number.ToString(format.ToString(), CultureInfo.InvariantCulture));
    }

    public override string ToString() => text ??= new string(characters, 0, length);
}
