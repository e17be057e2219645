/*
 * Reads JSON text piece by piece for a caller that decides what must come next. The methods share
 * Offset, which stands at the first character not yet consumed. Peek, Take and Expect skip blanks
 * first, but ReadToken starts right at Offset, so blanks must be skipped before it is called.
 * Running past the end of the text raises the same exception as a wrong character.
 */
using System.Globalization;
using System.Text;

namespace Tideward.Core;

/// <summary>Cuts JSON text into brackets, strings and bare tokens. Every failure is a <see cref="FormatException"/>.</summary>
internal sealed class JsonScanner(string text)
{
    /// <summary>
    /// Pairs with EscapeLetters by index: the tab at index 2 belongs to the t at index 2.
    /// JsonWriter relies on the same pairing, so change both strings together.
    /// </summary>
    public const string Escaped = "\a\b\t\n\v\f\r\"'\\";
    public const string EscapeLetters = "abtnvfr\"'\\";

    public int Offset { get; set; }

    /// <summary>The next character that is not a blank.</summary>
    public char Peek()
    {
        while (IsBlank(Current))
            Offset++;
        return Current;
    }

    public bool Take(char expected)
    {
        // A mismatch consumes only the blanks, so the caller can go on to try another character.
        if (Peek() != expected)
            return false;
        Offset++;
        return true;
    }

    public void Expect(char expected)
    {
        if (!Take(expected))
            throw Malformed();
    }

    public string ReadToken()
    {
        var start = Offset;
        while (Offset < text.Length && !IsBlank(Current) && Current is not (',' or ']' or '}'))
            Offset++;
        return Offset > start ? text[start..Offset] : throw Malformed();
    }

    public string ReadString()
    {
        Expect('"');
        var result = new StringBuilder();
        // Next skips no blanks, so those inside the quotes are kept.
        for (var character = Next(); character != '"'; character = Next())
            result.Append(character == '\\' ? ReadEscape() : character);
        return result.ToString();
    }

    public FormatException Malformed() => new($"格式错误，cArr[{Offset}] = {(Offset < text.Length ? text[Offset] : "")}\n");

    private char Current => Offset < text.Length ? text[Offset] : throw Malformed();

    private static bool IsBlank(char character) => character is ' ' or '\t' or '\n' or '\r';

    private char Next()
    {
        var character = Current;
        Offset++;
        return character;
    }

    private char ReadEscape() => Next() switch
    {
        '/' => '/',
        'u' => ReadHex(4),
        'x' => ReadHex(2),
        var letter when EscapeLetters.Contains(letter) => Escaped[EscapeLetters.IndexOf(letter)],
        var other => throw new FormatException($"不合法的转义字符“\\{other}”，offset={Offset}\n"),
    };

    private char ReadHex(int digits)
    {
        if (Offset + digits > text.Length)
            throw Malformed();
        // Moves on before parsing, so a bad digit is reported with Offset already behind the
        // digits. After \x, the digits 41 give the letter A.
        Offset += digits;
        return (char)ushort.Parse(text.AsSpan(Offset - digits, digits), NumberStyles.AllowHexSpecifier);
    }
}
