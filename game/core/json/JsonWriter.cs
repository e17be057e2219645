/*
 * Turns a value, or chosen members of an object, into indented JSON text. Both Write methods start
 * at depth 0, and from there WriteValue, WriteList, WriteGrid and WriteEntries call one another
 * for nested values and append to one shared builder. Each value travels with its declared type,
 * so that an object of another class than declared gets a type tag ahead of its entries. The
 * builder is never cleared, so an instance serves for a single Write.
 */
using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text;
using static Tideward.Core.JSONUtils;

namespace Tideward.Core;

/// <summary>Writes one value as text: an entry or element to a line, a tab to a level, no spaces.</summary>
internal sealed class JsonWriter(EncodeOption options, Type? mark)
{
    private readonly StringBuilder text = new();

    public string Write(object? value)
    {
        // Passing the value's own type as the declared one keeps a type tag off the top object.
        WriteValue(value, value?.GetType() ?? typeof(object), 0);
        return text.ToString();
    }

    /// <summary>
    /// The caller picks the members of the top object only; nested objects are listed by
    /// JsonMembers.Of with the mark.
    /// </summary>
    public string Write(object owner, MemberInfo[] members)
    {
        WriteEntries(EntriesOf(owner, members), null, 0);
        return text.ToString();
    }

    private static IEnumerable<Entry> EntriesOf(object owner, MemberInfo[] members) =>
        members.Select(member => new Entry(member.Name, JsonMembers.Get(member, owner), JsonMembers.TypeOf(member)));

    private static IEnumerable<Entry> EntriesOf(IDictionary map)
    {
        foreach (DictionaryEntry entry in map)
            yield return new Entry($"{entry.Key}", entry.Value, map.GetType().GenericTypeArguments[1]);
    }

    private void WriteValue(object? value, Type declared, int depth)
    {
        // The runtime type leads; the declared one stands in only for null.
        var type = value?.GetType() ?? declared;
        switch (value)
        {
            case null:
                text.Append("null");
                break;
            case bool flag:
                text.Append(flag ? "true" : "false");
                break;
            case string or Enum:
                WriteString(value.ToString()!);
                break;
            case IFormattable number when JsonMembers.IsNumber(type):
                WriteNumber(number);
                break;
            // Grids must be caught before the IList case: every array is an IList, but one index
            // cannot address an element of a grid.
            case Array { Rank: 2 } grid:
                WriteGrid(grid, depth);
                break;
            case Array { Rank: > 2 }:
                text.Append("[]");
                break;
            // Only arrays and List<> itself match. A non-generic class derived from List<> falls
            // through to the default case and is written by its members.
            case IList list when type.IsArray || type.IsKindOf(typeof(List<>)):
                WriteList(list, type.GetElementType() ?? type.GenericTypeArguments[0], depth);
                break;
            case IDictionary map when type.IsKindOf(typeof(Dictionary<,>)):
                // A dictionary is tagged only if declared as an abstract type or an interface,
                // such as IDictionary. Declared as object it gets no tag, unlike the objects
                // below.
                WriteEntries(EntriesOf(map), declared.IsAbstract ? type : null, depth);
                break;
            default:
                WriteEntries(EntriesOf(value, JsonMembers.Of(type, mark)), type == declared ? null : type, depth);
                break;
        }
    }

    private void WriteNumber(IFormattable number)
    {
        // Rounds to 7 or 15 significant digits, so a float of one third becomes 0.3333333 and a
        // double sum of 0.1 and 0.2 becomes 0.3. The invariant culture keeps the decimal point a
        // dot on every device.
        var format = number switch
        {
            float => "G7",
            double => "G15",
            _ => null,
        };
        var digits = number.ToString(format, CultureInfo.InvariantCulture);
        text.Append(options.HasFlag(EncodeOption.EncodeNumberAsString) ? $"\"{digits}\"" : digits);
    }

    private void WriteString(string value)
    {
        text.Append('"');
        foreach (var character in value)
        {
            // Only characters listed in Escaped get a backslash, the apostrophe among them;
            // others, such as Chinese text, go out as they are.
            var escape = JsonScanner.Escaped.IndexOf(character);
            if (escape >= 0)
                text.Append('\\').Append(JsonScanner.EscapeLetters[escape]);
            else
                text.Append(character);
        }

        text.Append('"');
    }

    private void WriteList(IList list, Type elementType, int depth)
    {
        text.Append('[');
        for (var i = 0; i < list.Count; i++)
        {
            BeginItem(i, depth);
            WriteValue(list[i], elementType, depth + 1);
        }

        Close(']', list.Count, depth);
    }

    private void WriteGrid(Array grid, int depth)
    {
        text.Append('[');
        for (var row = 0; row < grid.GetLength(0); row++)
        {
            // Rows open and close on the current line and only cells start new ones, so the
            // brackets between two rows read ],[ without a break.
            text.Append(row > 0 ? ",[" : "[");
            for (var column = 0; column < grid.GetLength(1); column++)
            {
                BeginItem(column, depth);
                WriteValue(grid.GetValue(row, column), grid.GetType().GetElementType()!, depth + 1);
            }

            text.Append(']');
        }

        text.Append(']');
    }

    private void WriteEntries(IEnumerable<Entry> entries, Type? tagged, int depth)
    {
        // The tag is put in front, so it is the first entry of the object.
        if (tagged is not null)
            entries = entries.Prepend(new Entry(TypeTag, tagged.FullName, typeof(string)));
        var written = 0;
        text.Append('{');
        foreach (var entry in entries.Where(entry => !IsLeftOut(entry)))
        {
            // Counts only the entries that are kept. The index in the source would put a comma
            // before the first entry written if an earlier one was left out.
            BeginItem(written++, depth);
            WriteString(entry.Name);
            text.Append(':');
            WriteValue(entry.Value, entry.Declared, depth + 1);
        }

        Close('}', written, depth);
    }

    private bool IsLeftOut(Entry entry)
    {
        // Either option is enough to drop a null.
        if (entry.Value is null)
            return (options & (EncodeOption.IgnoreNullField | EncodeOption.IgnoreDefaultValue)) != 0;
        // Goes by the declared type: a 0 declared as int is dropped, a 0 declared as object stays.
        // False converts to 0 and is dropped too. Dictionary entries pass through here as well,
        // list elements do not.
        return options.HasFlag(EncodeOption.IgnoreDefaultValue)
            && (entry.Declared == typeof(bool) || JsonMembers.IsNumber(entry.Declared))
            && Convert.ToDouble(entry.Value) == 0;
    }

    private void BeginItem(int index, int depth)
    {
        if (index > 0)
            text.Append(',');
        BreakLine(depth + 1);
    }

    private void Close(char bracket, int items, int depth)
    {
        // Without items the brackets stay together, as in [] or {}.
        if (items > 0)
            BreakLine(depth);
        text.Append(bracket);
    }

    private void BreakLine(int depth) => text.Append(options.HasFlag(EncodeOption.UseCRLF) ? "\r\n" : "\n").Append('\t', depth);

    private readonly record struct Entry(string Name, object? Value, Type Declared);
}
