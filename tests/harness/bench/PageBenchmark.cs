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
            yield return Opening(tour, $"{feature}", () => Doors.Open(feature));
        }

        Demand(TourRunner.Play(tour, "tests/tours/steps/home.steps"));
        yield return Opening(tour, nameof(PlayerPropertyPage), () => OLUIPage.ShowPage<PlayerPropertyPage>());
    }

    /// <summary>The home page is there already, and the voyages' console is a part of it.</summary>
    private static bool IsOpen(ButtonOpenType feature) =>
        feature is not (ButtonOpenType.Home or ButtonOpenType.Expedition)
        && Doors.Of(feature) is { } door && DataTools.CheckButtonOpen(feature) && door.IsInSeason(out _);

    private static Figure Opening(Tour tour, string page, Action open)
    {
        var (before, watch) = (Tour.OpenPages(), Stopwatch.StartNew());
        open();
        for (var frame = 0; Tour.OpenPages() == before; frame++)
        {
            if (frame == LongestWait)
                throw new InvalidOperationException($"{page} does not open.");
            Demand(tour.Play($"seconds {TourClock.FrameSeconds}"));
        }

        return Figure.AtMost($"{page} opens for the first time", watch.Elapsed.TotalMilliseconds, Patience, "ms");
    }

    private static void Demand(string? failure)
    {
        if (failure is not null)
            throw new InvalidOperationException(failure);
    }
}
