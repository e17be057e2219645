using Tideward.Media;
using Tideward.Tests;

namespace Tideward.Harness.Bench;

/// <summary>The server's ordeal at full size. Each kill takes about a second, so 3,600 of them make an hour.</summary>
public sealed class OrdealBenchmark : Benchmark
{
    public static int Report(int players, int kills)
    {
        var ordeal = new Ordeal(ContentFolder.Packaged.Root, players, kills);
        var faults = ordeal.Run();
        foreach (var fault in faults)
            Console.Error.WriteLine(fault);
        Console.Error.WriteLine($"{ordeal.Answers} operations answered, {ordeal.Repeats} repeats, {faults.Count} faults");
        return Math.Min(faults.Count, 1);
    }

    public override IEnumerable<Figure> Measure()
    {
        var faults = new Ordeal(ContentFolder.Packaged.Root, players: 200, kills: 50).Run();
        return [Figure.AtMost("Faults of 200 players with the server killed 50 times", faults.Count, 0, "")];
    }
}
