/*
 * Measures the base in a headless tour: the time until its page is active again, and the median
 * frame while its people walk. The steps open the page once and leave it before the timed opening.
 * From there on Measure advances World itself, one frame at a time, without going through the
 * tour.
 */
using System.Diagnostics;
using Tideward.Features.Harbour;

namespace Tideward.Harness.Bench;

/// <summary>
/// The whole base with its whole crew: how soon it opens again, and what a frame costs while everybody changes rooms.
/// </summary>
public sealed class HarbourBenchmark : Benchmark
{
    private const int WarmUp = 60, Frames = 8 * 60;

    public override IEnumerable<Figure> Measure()
    {
        using var tour = new Tour(new TourOptions(Headless: true), folder: "");
        if (TourRunner.Play(tour, "tests/tours/steps/sign-up.steps") is { } failure)
            throw new InvalidOperationException(failure);
        // Order matters: the visit to the base in these steps is what makes the opening timed
        // below a repeated one.
        Play(tour, "won 10108", "harbour 8", "crew", "key Escape until page.NoticePage == 0", "tap harbour", "wait BaseCarPage",
            "seconds 2", "key Escape until page.MainPage", "seconds 2", "crew");

        var watch = Stopwatch.StartNew();
        OLUIPage.ShowPage<BaseCarPage>();
        // A page that is not there yet gives null, which counts as not active, so the loop goes
        // on.
        while (OLUIPage.GetUIPage<BaseCarPage>()?.isActive() != true)
            World.Step(TourClock.FrameSeconds);
        yield return Figure.AtMost("base: opens another time", watch.Elapsed.TotalMilliseconds, 200, "ms");

        var people = OLUIPage.GetUIPage<BaseCarPage>()!.ui.Node.GetAllBelow<BaseCarRole>();
        var walking = people.Count(each => each.IsWalking);
        // A crowd standing still would make the frames look cheap. The half is rounded down: of 7
        // people, 3 are enough.
        if (walking < people.Count() / 2)
            throw new InvalidOperationException($"Only {walking} of {people.Count()} walk to other rooms.");
        // Sixty frames of warm-up come before the 480 samples.
        var samples = Samples.Of(() => World.Step(TourClock.FrameSeconds), Frames, WarmUp);
        yield return Figure.AtMost($"base: a frame with {people.Count()} people in 19 rooms", samples.Median, 2, "ms");
    }

    private static void Play(Tour tour, params string[] steps)
    {
        foreach (var step in steps)
        {
            if (tour.Play(step) is { } failure)
                throw new InvalidOperationException($"{step}: {failure}");
        }
    }
}
