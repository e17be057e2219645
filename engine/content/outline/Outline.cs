using System.Text;

namespace Tideward.Engine.Content;

/// <summary>
/// One line of the syntax that all content is written in: words, then <c>key=value</c> settings,
/// with the lines indented below it as children. See content/syntax.md.
/// </summary>
public sealed class Outline(Origin origin)
{
    public Origin Origin => origin;

    /// <summary>The values that stand on the line without a key.</summary>
    public List<OutlineValue> Words { get; } = [];

    public List<Setting> Settings { get; } = [];
    public List<Outline> Children { get; } = [];

    /// <summary>The first word.</summary>
    public string Name => Words.Count > 0 ? Words[0].Text : "";

    /// <summary>The value of a setting, its key in any case.</summary>
    public OutlineValue? this[string key] =>
        Settings.FindLast(setting => setting.Key.Equals(key, StringComparison.OrdinalIgnoreCase)).Value;

    /// <summary>The text as a line without words, whose children are its top lines.</summary>
    /// <param name="firstLine">Where in the file the text begins.</param>
    public static Outline Parse(string text, string file, int firstLine = 1) =>
        new OutlineParser(text, file, firstLine).ReadFile();

    /// <summary>
    /// A file's top lines, each with all that is indented below it. Only their names are read: a top line is whatever begins at
    /// the left edge, so a list that runs over several lines has to be indented.
    /// </summary>
    public static List<(string Name, ReadOnlyMemory<byte> Text, int Number)> TopLines(ReadOnlyMemory<byte> file)
    {
        var lines = new List<(string, ReadOnlyMemory<byte>, int)>();
        var text = file.Span;
        var (top, topNumber) = (-1, 0);
        var first = text.StartsWith(Encoding.UTF8.Preamble) ? Encoding.UTF8.Preamble.Length : 0;
        for (int start = first, end, number = 1; start < text.Length; start = end, number++)
        {
            end = text[start..].IndexOf((byte)'\n') is >= 0 and var length ? start + length + 1 : text.Length;
            var isComment = text[start] == '#' && (start + 1 == text.Length || char.IsWhiteSpace((char)text[start + 1]));
            if (isComment || char.IsWhiteSpace((char)text[start]))
                continue;
            if (top >= 0)
                lines.Add(TopLine(file[top..start], topNumber));
            (top, topNumber) = (start, number);
        }

        if (top >= 0)
            lines.Add(TopLine(file[top..], topNumber));
        return lines;
    }

    public OutlineValue Word(int index) =>
        index < Words.Count ? Words[index] : throw Error($"\"{Name}\" needs at least {index + 1} words.");

    public T Get<T>(string key) => (this[key] ?? throw Error($"\"{Name}\" needs {key}=.")).As<T>();

    public T Get<T>(string key, T fallback) => this[key] is { } value ? value.As<T>() : fallback;

    /// <summary>Writes every setting into the member of its name.</summary>
    public T Fill<T>(T target)
        where T : class
    {
        OutlineValues.Fill(target, Settings);
        return target;
    }

    public ContentException Error(string problem) => origin.Error(problem);

    private static (string Name, ReadOnlyMemory<byte> Text, int Number) TopLine(ReadOnlyMemory<byte> text, int number)
    {
        var length = text.Span.IndexOfAny(" \r\n"u8);
        return (Encoding.UTF8.GetString(text.Span[..(length < 0 ? text.Length : length)]), text, number);
    }
}

/// <summary>One <c>key=value</c> of a line.</summary>
public readonly record struct Setting(string Key, OutlineValue Value);
