using System.Globalization;

namespace Tideward.Tests.Support;

/// <summary>The ways over the stage maps of <c>maps.ways</c>, which tells how they are written.</summary>
public static class MapWays
{
    public static IEnumerable<(int Stage, string Plan, string FirstIdea)> All() =>
        from line in File.ReadLines(Path.Combine(AppContext.BaseDirectory, "maps.ways"))
        where line is [not '#', ..]
        let ways = line[line.IndexOf(' ')..].Split('/', StringSplitOptions.TrimEntries)
        select (int.Parse(line[..line.IndexOf(' ')]), ways[0], ways[1]);

    public static IEnumerable<Leg> Legs(string way) => way.Split('|').Select(Read);

    private static Leg Read(string leg)
    {
        if (leg is [('+' or '@') and var sign, .. var seconds])
            return new(leg, Seconds: float.Parse(seconds, CultureInfo.InvariantCulture), IsMoment: sign == '@');
        var squad = leg is [>= 'B' and <= 'C', '>', ..] ? leg[0] - 'A' : 0;
        return new(leg, squad, leg[(squad > 0 ? 2 : 0)..].TrimEnd('&').Split(' '), GoesOn: leg.EndsWith('&'));
    }

    /// <param name="Written">As it stands in the file.</param>
    /// <param name="Squad">Counted from 0.</param>
    /// <param name="Stops">None for a wait.</param>
    /// <param name="Seconds">Of the map's own time.</param>
    /// <param name="IsMoment">It lasts until then, and not so long.</param>
    /// <param name="GoesOn">The next leg begins meanwhile.</param>
    public sealed record Leg(
        string Written, int Squad = 0, string[]? Stops = null, float Seconds = 0, bool IsMoment = false, bool GoesOn = false);
}
