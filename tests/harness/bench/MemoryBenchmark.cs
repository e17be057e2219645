/*
 * Compares the size of the managed heap at several points of a single headless tour. Restart and
 * Live each play their steps, force a full collection and return what is left in megabytes;
 * Measure reports the differences. Each reading builds on the state that the one before left
 * behind, so their order matters.
 */
namespace Tideward.Harness.Bench;

/// <summary>Whether the game keeps what it no longer needs: some restarts, an hour of play without sense, and four more.</summary>
public sealed class MemoryBenchmark : Benchmark
{
    private const int Hour = 3600, Hours = 5, Restarts = 10;
    private const double Megabyte = 1 << 20;

    public override IEnumerable<Figure> Measure()
    {
        using var tour = new Tour(new TourOptions(Seed: 1, Headless: true), folder: "");
        if ((TourRunner.Play(tour, "tests/tours/steps/sign-up.steps") ?? tour.Play("won 30107")) is { } failure)
            throw new InvalidOperationException(failure);
        // Two restarts come first, so that what is loaded once is not charged to the others: 100
        // MB here and 103 after ten more make 0.3 each.
        var beforeRestarts = Restart(tour, 2);
        yield return Figure.AtMost(
            "memory: kept by each restart", (Restart(tour, Restarts) - beforeRestarts) / Restarts, 0.5, "MB");
        var afterAnHour = Live(tour, Hour);
        // Four more hours on top of the first, which serves as the baseline.
        var afterAll = Live(tour, (Hours - 1) * Hour);
        yield return Figure.AtMost(
            $"memory: kept after {Hours} hours beyond the first's {afterAnHour:0} MB", afterAll - afterAnHour, 20, "MB");
    }

    private static double Restart(Tour tour, int times)
    {
        for (var time = 0; time < times; time++)
        {
            if (TourRunner.Play(tour, "tests/tours/steps/resume.steps") is { } failure)
                throw new InvalidOperationException(failure);
        }

        return GC.GetTotalMemory(forceFullCollection: true) / Megabyte;
    }

    private static double Live(Tour tour, int seconds)
    {
        // The closing steps bring each reading to the same place, whatever the random play left
        // open.
        if ((tour.Play($"monkey {seconds}") ?? TourRunner.Play(tour, "tests/tours/steps/home.steps")) is { } failure)
            throw new InvalidOperationException(failure);
        return GC.GetTotalMemory(forceFullCollection: true) / Megabyte;
    }
}
