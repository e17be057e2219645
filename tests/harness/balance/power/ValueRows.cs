using System.Globalization;
using System.Text.RegularExpressions;

namespace Tideward.Harness.Balance;

/// <summary>Writes what was measured into the rows of <see cref="BattleValueData"/>, where the tables keep them.</summary>
internal static class ValueRows
{
    private const string Folder = "content/tables/campaign";

    public static bool SetRecommended(int valueClass, float power) =>
        Change(valueClass, (monsters, _) => (monsters, $"{Round(power)}"));

    public static bool Strengthen(int valueClass, float life, float attack) => Change(valueClass, (monsters, power) =>
    {
        float[] factors = [.. monsters.Split(',').Select(factor => float.Parse(factor, CultureInfo.InvariantCulture))];
        factors[0] *= life;
        factors[1] *= attack;
        return (string.Join(',', factors.Select(factor => factor.ToString("0.#", CultureInfo.InvariantCulture))), power);
    });

    /// <summary>To fifties, as a number that a player compares.</summary>
    public static int Round(float power) => (int)MathF.Round(power / 50) * 50;

    /// <summary>False when the class has no row of its own, but shares one with other levels.</summary>
    private static bool Change(int valueClass, Func<string, string, (string Monsters, string Power)> change)
    {
        var row = new Regex($@"^(  \d+ {valueClass} )(\S+) (\d+)(?= )", RegexOptions.Multiline);
        foreach (var file in Directory.GetFiles(Folder, $"{nameof(BattleValueData)}*.table"))
        {
            var text = File.ReadAllText(file);
            if (row.Match(text) is not { Success: true } found)
                continue;
            var (monsters, power) = change(found.Groups[2].Value, found.Groups[3].Value);
            File.WriteAllText(file, row.Replace(text, $"${{1}}{monsters} {power}", count: 1));
            return true;
        }

        return false;
    }
}
