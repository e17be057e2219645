/*
 * Turns indented text into a tree of Outline lines in a single forward pass. ReadFile measures the
 * indent of a line and finds its parent, ReadLine splits the rest into words and settings, and
 * ReadValue, ReadSingle and ReadUntil call one another for nested values. They share position and
 * line, and a read method leaves position just past what it took, so calls must follow the order
 * of the text. The first fault throws, with the line it was found on or the one where the faulty
 * value began.
 */
using System.Text;

namespace Tideward.Engine.Content;

internal sealed class OutlineParser(string text, string file, int firstLine)
{
    private const char End = '\0';

    private int position;
    private int line = firstLine;

    private char Next => position < text.Length ? text[position] : End;
    private Origin Here => new(file, line);

    /// <summary>A colour begins with # too, so a comment needs a blank after it.</summary>
    private bool AtComment => Next == '#' && (position + 1 == text.Length || char.IsWhiteSpace(text[position + 1]));

    public Outline ReadFile()
    {
        var root = new Outline(new Origin(file));
        // The root's indent of -1 is below that of any line, so the root is never popped and Peek
        // finds a parent every time.
        var open = new Stack<(Outline Line, int Indent)>([(root, -1)]);
        while (position < text.Length)
        {
            var start = position;
            while (Next == ' ')
                position++;
            if (Next == '\t')
                throw Here.Error("Indent with spaces, not tabs.");

            var indent = position - start;
            var current = ReadLine();
            // Empty and comment lines are dropped before the stack is touched, so their indent
            // closes no open line.
            if (current is { Words: [], Settings: [] })
                continue;
            // Closes siblings and anything deeper. With lines open at 0, 4 and 8, a new line at 4
            // pops 8 and 4 and becomes a child of the line at 0.
            while (open.Peek().Indent >= indent)
                open.Pop();

            // A line of settings alone continues the line that it is indented below.
            var parent = open.Peek().Line;
            if (current.Words.Count == 0 && parent != root)
            {
                parent.Settings.AddRange(current.Settings);
                continue;
            }

            parent.Children.Add(current);
            open.Push((current, indent));
        }

        return root;
    }

    private Outline ReadLine()
    {
        var result = new Outline(Here);
        for (SkipBlanks(overLines: false); Next is not ('\n' or End); SkipBlanks(overLines: false))
        {
            var value = ReadValue();
            // The = must touch its key. In a=1 the word a is read first and then becomes the key;
            // in "a =1" it stays a word and the lone = is an error.
            if (Next == '=')
                result.Settings.Add(ReadSetting(value));
            else
                result.Words.Add(value);
        }

        // At the end of the text this moves one past the length, which Next and the loop in
        // ReadFile both allow for.
        position++;
        line++;
        return result;
    }

    private Setting ReadSetting(OutlineValue key)
    {
        if (Next != '=')
            throw key.Origin.Error($"\"{key}\" needs = and a value.");
        position++;
        return new Setting(key.Text, ReadValue());
    }

    private OutlineValue ReadValue()
    {
        var first = ReadSingle();
        if (Next != ',')
            return first;
        List<OutlineValue> items = [first];
        while (Next == ',')
        {
            position++;
            items.Add(ReadSingle());
        }

        // Text keeps the joined form, such as 1,2,3, so a tuple can still be read as a string.
        return new OutlineValue(ValueKind.Tuple, string.Join(',', items), first.Origin) { Items = items };
    }

    private OutlineValue ReadSingle()
    {
        var origin = Here;
        if (Next == '"')
            return new OutlineValue(ValueKind.Quoted, ReadQuoted(), origin);
        if (Next == '[')
            return new OutlineValue(ValueKind.List, "", origin) { Items = ReadUntil(']', ReadValue) };

        var start = position;
        while (Next is not (' ' or '\t' or '\r' or '\n' or '=' or ',' or '[' or ']' or '{' or '}' or '"' or End))
            position++;
        var word = text[start..position];
        // Comes before the check for an empty word, because a record may go without a class name.
        if (Next == '{')
            return new(ValueKind.Record, word, origin) { Settings = ReadUntil('}', () => ReadSetting(ReadSingle())) };
        if (word.Length == 0)
            throw origin.Error(char.IsWhiteSpace(Next) || Next == End ? "A value is missing." : $"Unexpected {Next}.");
        return new OutlineValue(ValueKind.Word, word, origin);
    }

    private List<T> ReadUntil<T>(char closing, Func<T> readItem)
    {
        // Kept so that a missing bracket is reported where it was opened, not at the end of the
        // text.
        var origin = Here;
        var items = new List<T>();
        position++;
        for (SkipBlanks(overLines: true); Next != closing; SkipBlanks(overLines: true))
            items.Add(Next == End ? throw origin.Error($"The closing {closing} is missing.") : readItem());
        position++;
        return items;
    }

    private string ReadQuoted()
    {
        var result = new StringBuilder();
        for (position++; Next != '"'; position++)
        {
            // \n gives a line break and any other escaped character stands for itself, so \" does
            // not end the text. A real line break is an error even after a backslash.
            var escaped = Next == '\\';
            if (escaped)
                position++;
            if (Next is '\n' or End)
                throw Here.Error("The closing quote is missing.");
            result.Append(escaped && Next == 'n' ? '\n' : Next);
        }

        position++;
        return result.ToString();
    }

    private void SkipBlanks(bool overLines)
    {
        while (true)
        {
            // Looked for only between values, so the # in a#b belongs to the word. The line break
            // is left standing, since ReadLine needs it to end its line.
            if (AtComment)
                position = text.IndexOf('\n', position) is >= 0 and var lineEnd ? lineEnd : text.Length;
            if (Next is not (' ' or '\t' or '\r') && !(overLines && Next == '\n'))
                return;
            if (text[position++] == '\n')
                line++;
        }
    }
}
