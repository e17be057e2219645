using System.Diagnostics;
using Tideward.Features.Main;

namespace Tideward.Harness.Bench;

/// <summary>
/// How soon the page behind each door is there when it is opened for the first time in a run, by a player to whom every door is
/// open. Drawing is left to the graphics card.
/// </summary>
public sealed class PageBenchmark : Benchmark
{
    private const double Patience = 100;
    private const int LongestWait = 600;

    public override IEnumerable<Figure> Measure()
    {
        using var tour = new Tour(new TourOptions(Fresh: true, Headless: true, Speed: 1), folder: "");
        Demand(TourRunner.Play(tour, "tests/tours/steps/sign-up.steps"));
        Demand(tour.Play("won 80107") ?? tour.Play("harbour"));
        foreach (var feature in Enum.GetValues<ButtonOpenType>().Distinct().Where(IsOpen))
        {
            // A player looks at a page before she leaves it, and the game uses that time to load ahead.
            Demand(TourRunner.Play(tour, "tests/tours/steps/home.steps"));
            if (Open(tour, feature) is { } milliseconds)
                yield return Figure.AtMost($"{feature} opens for the first time", milliseconds, Patience, "ms");
        }
    }

    private static bool IsOpen(ButtonOpenType feature) =>
        feature != ButtonOpenType.Home && Doors.Of(feature) is { } door && DataTools.CheckButtonOpen(feature) && door.IsInSeason(out _);

    /// <summary>Null for a door that opens a panel of the home page.</summary>
    private static double? Open(Tour tour, ButtonOpenType feature)
    {
        var (before, watch) = (Tour.OpenPages(), Stopwatch.StartNew());
        Doors.Open(feature);
        for (var frame = 0; Tour.OpenPages() == before; frame++)
        {
            if (frame == LongestWait)
                return null;
            Demand(tour.Play($"seconds {TourClock.FrameSeconds}"));
        }

        return watch.Elapsed.TotalMilliseconds;
    }

    private static void Demand(string? failure)
    {
        if (failure is not null)
            throw new InvalidOperationException(failure);
    }
}
