using System.Globalization;
using System.Text.RegularExpressions;

namespace Tideward.Harness.Balance;

/// <summary>Writes what was measured into the rows of <see cref="BattleValueData"/>, where the tables keep them.</summary>
internal static class ValueRows
{
    private const string Folder = "content/tables";

    /// <param name="id">The row.</param>
    /// <param name="stage">Whom it is for: a weekly boss has a power for each level.</param>
    public static void SetRecommended(int id, int stage, float power)
    {
        if (stage / StageTrial.Levels == 0)
            Change(id, (monsters, _) => (monsters, $"{Round(power)}"));
        else
            SetBoss(StageTrial.RowOf(stage).ID, stage % StageTrial.LevelDigits, power);
    }

    public static bool Strengthen(int id, float life, float attack) => Change(id, (monsters, power) =>
    {
        float[] factors = [.. monsters.Split(',').Select(factor => float.Parse(factor, CultureInfo.InvariantCulture))];
        factors[0] *= life;
        factors[1] *= attack;
        return (string.Join(',', factors.Select(factor => factor.ToString("0.#", CultureInfo.InvariantCulture))), power);
    });

    /// <summary>To fifties, as a number that a player compares.</summary>
    public static int Round(float power) => (int)MathF.Round(power / 50) * 50;

    private static void SetBoss(int stage, int level, float power)
    {
        var file = Path.Combine(Folder, "challenges", "meeting", $"{nameof(WeeklyStageData)}.meeting.table");
        var row = new Regex($@"(?<=^  {stage} .*BossPower=\[(\d+ ){{{level - 1}}})\d+", RegexOptions.Multiline);
        File.WriteAllText(file, row.Replace(File.ReadAllText(file), $"{Round(power)}"));
    }

    /// <summary>False when it has no line of its own, but shares one with other levels.</summary>
    private static bool Change(int id, Func<string, string, (string Monsters, string Power)> change)
    {
        // Behind its class some rows have their level.
        var row = new Regex($@"^(  {id} \d+ (?:\d+ )?)(\S+,\S+) (\d+)(?= )", RegexOptions.Multiline);
        foreach (var file in Directory.GetFiles(Folder, $"{nameof(BattleValueData)}*.table", SearchOption.AllDirectories))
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
