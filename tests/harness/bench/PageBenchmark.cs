using System.Diagnostics;
using Tideward.Features.Main;

namespace Tideward.Harness.Bench;

/// <summary>
/// How soon the page behind each door is there when it is opened for the first time in a run, by a player to whom every door is
/// open, the year's events each in its season. Drawing is left to the graphics card.
/// </summary>
public sealed class PageBenchmark : Benchmark
{
    private const double Patience = 100;
    private const int LongestWait = 600;

    /// <summary>These open a part of the home page.</summary>
    private static readonly ButtonOpenType[] AtHome = [ButtonOpenType.Home, ButtonOpenType.Expedition, ButtonOpenType.Chat];

    public override IEnumerable<Figure> Measure()
    {
        using var tour = new Tour(new TourOptions(Headless: true, Speed: 1), folder: "");
        Demand(TourRunner.Play(tour, "tests/tours/steps/sign-up.steps"));
        Demand(tour.Play("won 80107") ?? tour.Play("harbour"));
        GoHome(tour);
        yield return Opening(tour, nameof(PlayerPropertyPage), () => OLUIPage.ShowPage<PlayerPropertyPage>());

        var doors = Enum.GetValues<ButtonOpenType>().Distinct().Except(AtHome).Where(DataTools.CheckButtonOpen)
            .Select(Doors.Of).OfType<Door>().ToList();
        foreach (var door in doors.OrderBy(SeasonOf))
        {
            if (SeasonOf(door) is { } opens)
                Demand(tour.Play($"date {opens.AddDays(1):M-d}") ?? TourRunner.Play(tour, "tests/tours/steps/look-round.steps"));
            yield return Opening(tour, $"{door.Feature}", () => Doors.Open(door.Feature));
        }
    }

    /// <summary>The first day of the event behind it; none for a door that is always open.</summary>
    private static DateTime? SeasonOf(Door door) => EventOpening.GetActivityListData(door.Event) is { } season
        ? Timestamps.WindowNow(season.ActivityOpenTime, season.ActivityCloseTime).Opens
        : null;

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

        var waited = watch.Elapsed.TotalMilliseconds;
        GoHome(tour);
        return Figure.AtMost($"{page} opens for the first time", waited, Patience, "ms");
    }

    /// <summary>A player looks at a page before she leaves it, and the game uses that time to load ahead.</summary>
    private static void GoHome(Tour tour) => Demand(tour.Play("seconds 2") ?? tour.Play("tap skipBtn until page.DialogPage == 0")
        ?? TourRunner.Play(tour, "tests/tours/steps/home.steps"));

    private static void Demand(string? failure)
    {
        if (failure is not null)
            throw new InvalidOperationException(failure);
    }
}
