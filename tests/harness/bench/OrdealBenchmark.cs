using Tideward.Media;
using Tideward.Tests;

namespace Tideward.Harness.Bench;

/// <summary>The server's ordeal at full size. From the command line it goes on for as many minutes as asked.</summary>
public sealed class OrdealBenchmark : Benchmark
{
    private const int Kills = 50;

    public static int Report(int players, int minutes)
    {
        var ordeal = new Ordeal(ContentFolder.Packaged.Root, players);
        var faults = ordeal.Run(Kills, TimeSpan.FromMinutes(minutes));
        foreach (var fault in faults)
            Console.Error.WriteLine(fault);
        Console.Error.WriteLine(
            $"{ordeal.Answers} operations answered, {ordeal.Kills} kills, {ordeal.Repeats} repeats, {faults.Count} faults");
        return Math.Min(faults.Count, 1);
    }

    public override IEnumerable<Figure> Measure()
    {
        var faults = new Ordeal(ContentFolder.Packaged.Root, players: 200).Run(Kills);
        return [Figure.AtMost($"Faults of 200 players with the server killed {Kills} times", faults.Count, 0, "")];
    }
}
