namespace Tideward.Tests.Support;

/// <summary>
/// What a battle on a stage map takes from good hands, whose team has the power that the map asks for. <c>./balance maps</c> measures
/// it, and writes it into <c>maps.fights</c>.
/// </summary>
/// <param name="Seconds">As if nothing strengthened either side.</param>
/// <param name="Harm">In percent of a pilot's life, on the mean of the squad.</param>
public sealed record MapFight(int Stage, int Battle, float Seconds, float Harm)
{
    private const string File = "maps.fights", Source = $"tests/{File}";

    /// <summary>By stage and battle.</summary>
    public static Dictionary<(int Stage, int Battle), MapFight> All() =>
        Read(Path.Combine(AppContext.BaseDirectory, File)).ToDictionary(fight => (fight.Stage, fight.Battle));

    /// <summary>Replaces what the file of the sources says of this stage by the means of these fights.</summary>
    public static void Write(int stage, IEnumerable<MapFight> fights)
    {
        var others = Read(Source).Where(fight => fight.Stage != stage);
        var means = fights.GroupBy(fight => fight.Battle).Select(same => new MapFight(
            stage, same.Key, same.Average(fight => fight.Seconds), MathF.Max(0, same.Average(fight => fight.Harm))));
        var head = System.IO.File.ReadLines(Source).TakeWhile(line => line is ['#', ..]);
        System.IO.File.WriteAllLines(Source, [
            .. head, .. others.Concat(means).OrderBy(fight => fight.Stage).ThenBy(fight => fight.Battle)
                .Select(fight => $"{fight.Stage} {fight.Battle} {fight.Seconds:0} {fight.Harm:0}")]);
    }

    private static List<MapFight> Read(string path) =>
    [
        .. from line in System.IO.File.ReadLines(path)
           where line is [not '#', ..]
           let words = line.Split(' ')
           select new MapFight(int.Parse(words[0]), int.Parse(words[1]), int.Parse(words[2]), int.Parse(words[3])),
    ];
}
