using System.Globalization;
using System.Text.RegularExpressions;

namespace Tideward.Harness.Balance.Power;

/// <summary>Writes what was measured into the lines of <see cref="BattleValueData"/>, where the tables keep them.</summary>
internal static partial class ValueRows
{
    private const string Folder = "content/tables";

    /// <summary>Each by its first row; one that grows with the player holds a row for each level.</summary>
    private static readonly Lazy<List<ValueLine>> Lines = new(() =>
    [
        .. from file in Directory.GetFiles(Folder, $"{nameof(BattleValueData)}*.table", SearchOption.AllDirectories)
           from line in Line.Matches(File.ReadAllText(file))
           let first = int.Parse(line.Groups["first"].Value)
           select new ValueLine(file, first, line.Groups["last"] is { Success: true, Value: var last } ? int.Parse(last) : first),
    ]);

    // Behind its class a row may have its level.
    [GeneratedRegex(
        @"^ *(?<first>\d+)(?:\.\.(?<last>\d+))? \d+ (?:\d+ )?(?<monsters>\S+,\S+) (?<power>\d\S*)(?= )", RegexOptions.Multiline)]
    private static partial Regex Line { get; }

    public static ValueLine LineOf(int row) => Lines.Value.Find(line => row >= line.First && row <= line.Last)
        ?? throw new InvalidOperationException($"No line of {nameof(BattleValueData)} holds the row {row}.");

    public static void Strengthen(ValueLine line, float life, float attack) => Change(line, "monsters", monsters =>
    {
        string[] factors = monsters.Split(',');
        factors[0] = Scale(factors[0], life, Factor);
        factors[1] = Scale(factors[1], attack, Factor);
        return string.Join(',', factors);
    });

    public static void ScalePower(ValueLine line, float change) =>
        Change(line, "power", power => Scale(power, change, value => $"{Round(value)}"));

    /// <summary>What a weekly boss asks for at each of its levels.</summary>
    public static void SetBoss(int boss, IEnumerable<float> powers)
    {
        var file = Path.Combine(Folder, "challenges", "meeting", $"{nameof(WeeklyStageData)}.meeting.table");
        var row = new Regex($@"(?<=^  {boss} .*BossPower=\[)[^\]]+", RegexOptions.Multiline);
        File.WriteAllText(file, row.Replace(File.ReadAllText(file), string.Join(' ', powers.Select(Round))));
    }

    /// <summary>To fifties, as a number that a player compares.</summary>
    public static int Round(float power) => Math.Max(1, (int)MathF.Round(power / 50)) * 50;

    private static void Change(ValueLine line, string column, Func<string, string> change)
    {
        var text = File.ReadAllText(line.File);
        var value = Line.Matches(text).First(found => int.Parse(found.Groups["first"].Value) == line.First).Groups[column];
        File.WriteAllText(line.File, text[..value.Index] + change(value.Value) + text[(value.Index + value.Length)..]);
    }

    private static string Factor(float value) => value.ToString("0.0", CultureInfo.InvariantCulture);

    /// <summary>Both ends of <c>38.4..296.3^1.12</c>, and not its bend.</summary>
    private static string Scale(string values, float change, Func<float, string> write)
    {
        var bend = values.IndexOf('^');
        var ends = (bend < 0 ? values : values[..bend]).Split("..")
            .Select(end => write(change * float.Parse(end, CultureInfo.InvariantCulture)));
        return string.Join("..", ends) + (bend < 0 ? "" : values[bend..]);
    }
}

/// <summary>A line of a table, and the rows that it stands for.</summary>
internal sealed record ValueLine(string File, int First, int Last);
