using Tideward.Tests;

namespace Tideward.Harness.Bench;

/// <summary>The server's ordeal at full size. From the command line it can run for any number of minutes.</summary>
public sealed class OrdealBenchmark : Benchmark
{
    private const int Kills = 50;
    private const int Cuts = 300;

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
        var content = ContentFolder.Packaged.Root;
        var faults = new Ordeal(content, players: 200).Run(Kills);
        foreach (var fault in faults)
            Console.WriteLine(fault);
        using var tour = new Tour(new TourOptions(Seed: 1, Speed: 4), folder: "");
        var lost = TourRunner.Play(tour, "tests/tours/steps/crash.steps");
        if (lost is not null)
            Console.WriteLine(lost);
        return
        [
            Figure.AtMost("Battles lost because the server died in them", lost is null ? 0 : 1, 0, ""),
            Figure.AtMost($"Faults of 200 players with the server killed {Kills} times", faults.Count, 0, ""),
            Figure.AtMost($"Faults of {Cuts} saves with their log cut", CutLogs.Try(content, Cuts).Count, 0, ""),
        ];
    }
}
