/*
 * Expands the lines of a table outline into one WrittenRow per id. RowsBelow walks the lines,
 * carrying the current columns and the settings shared by enclosing "all" groups, and RowsOf
 * merges these with a line's own cells. At then replaces number ranges by the value that fits each
 * row's place in its id range. Rows come out lazily in file order, and the first malformed line
 * throws.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Tideward.Tools;

/// <summary>One row as it is written: its id and every setting that holds for it.</summary>
internal sealed record WrittenRow(int Id, Origin Origin, IReadOnlyList<Setting> Settings);

/// <summary>Spells out the shorthands of a table file (columns, groups and ranges) into single rows.</summary>
internal static partial class TableFile
{
    private const int MaxRowsInRange = 100_000;

    public static IEnumerable<WrittenRow> Rows(Outline file) => RowsBelow(file, [], ["Name"]);

    /// <summary>
    /// The columns parameter is local to one level: a "columns" line holds for the lines after it
    /// and the groups among them, and ends with its group.
    /// </summary>
    private static IEnumerable<WrittenRow> RowsBelow(Outline parent, IReadOnlyList<Setting> shared, string[] columns)
    {
        foreach (var line in parent.Children)
        {
            if (line.Name != "all" && line.Children is [var child, ..])
                throw child.Error("Only \"all\" has rows below it. Is a key= missing, or are quotes?");
            if (line.Name == "columns")
            {
                columns = [.. line.Words.Skip(1).Select(word => word.Text)];
                continue;
            }

            // Inner settings follow outer ones. Ranges in them are still unresolved here, so a
            // shared 1..10 runs anew over each line's id range and not over the whole group.
            var rows = line.Name == "all" ? RowsBelow(line, [.. shared, .. line.Settings], columns)
                : RowsOf(line, shared, columns);
            foreach (var row in rows)
                yield return row;
        }
    }

    private static IEnumerable<WrittenRow> RowsOf(Outline line, IReadOnlyList<Setting> shared, string[] columns)
    {
        // The first word is the id, hence the one extra. Too few words are fine, because Zip stops
        // at the shorter side.
        if (line.Words.Count > columns.Length + 1)
        {
            throw line.Error(
                $"row {line.Name}: \"{line.Words[columns.Length + 1]}\" has no column. A text with blanks needs quotes.");
        }

        var placed = columns.Zip(line.Words.Skip(1), (column, value) => new Setting(column, value));
        // Order decides: settings are applied in turn, so a line's own key= comes after its cells,
        // and those after the shared ones. A bare "-" adds no setting and so leaves a shared value
        // standing.
        Setting[] settings =
            [.. shared, .. placed.Where(cell => cell.Value is not { Kind: ValueKind.Word, Text: "-" }), .. line.Settings];

        var ends = line.Name.Split("..");
        // A plain id such as 7 splits into one part that serves as both ends. A falling range such
        // as 5..1 is refused.
        if (!int.TryParse(ends[0], out var first) || !int.TryParse(ends[^1], out var last)
            || last - first is < 0 or > MaxRowsInRange)
        {
            throw line.Error($"A row begins with its id, or a range such as 1..60, not with \"{line.Name}\".");
        }

        // The share runs from 0 at the first row to 1 at the last: 11..13 gives 0, 0.5 and 1. For
        // a single row Max avoids dividing by zero, and a range takes its start value.
        return Enumerable.Range(0, last - first + 1)
            .Select(step => new WrittenRow(first + step, line.Origin, At(settings, (double)step / Math.Max(1, last - first))));
    }

    private static Setting[] At(IEnumerable<Setting> settings, double share) =>
        [.. settings.Select(setting => setting with { Value = At(setting.Value, share) })];

    /// <summary>The value, with each range replaced by the number at this share of the way.</summary>
    private static OutlineValue At(OutlineValue value, double share)
    {
        if (value.Items.Count + value.Settings.Count > 0)
            return value with { Items = [.. value.Items.Select(item => At(item, share))], Settings = At(value.Settings, share) };
        if (value.Kind != ValueKind.Word || NumberRange().Match(value.Text) is not { Success: true } range)
            return value;
        // The power bends the share: 10..110^2 halfway gives 0.25 and so 35, where 10..110 gives
        // 60.
        var eased = range.Groups[3].Success ? Math.Pow(share, Number(3)) : share;
        // A dot in either end allows four decimals, otherwise the result is whole. Over three rows
        // 1..4 gives 1, 3, 4, as 2.5 rounds away from zero, while 1.0..4 gives 1, 2.5, 4.
        var decimals = $"{range.Groups[1]}{range.Groups[2]}".Contains('.') ? 4 : 0;
        var number = Math.Round(double.Lerp(Number(1), Number(2), eased), decimals, MidpointRounding.AwayFromZero);
        return value with { Text = number.ToString("0.####", CultureInfo.InvariantCulture) };

        double Number(int group) => double.Parse(range.Groups[group].Value, CultureInfo.InvariantCulture);
    }

    [GeneratedRegex(@"^(-?\d+(?:\.\d+)?)\.\.(-?\d+(?:\.\d+)?)(?:\^(\d+(?:\.\d+)?))?$")]
    private static partial Regex NumberRange();
}
