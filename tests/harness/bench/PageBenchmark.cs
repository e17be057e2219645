using System.Diagnostics;
using Tideward.Account;
using Tideward.Features.Chapters;

namespace Tideward.Harness.Bench;

/// <summary>How soon a page is there when it is opened for the first time in a run. Drawing is left to the graphics card.</summary>
public sealed class PageBenchmark : Benchmark
{
    public override IEnumerable<Figure> Measure()
    {
        using var tour = new Tour(new TourOptions(Fresh: true, Headless: true), folder: "");
        if (TourRunner.Play(tour, "tests/tours/steps/sign-up.steps") is { } failure)
            throw new InvalidOperationException(failure);
        return [Opening<PlayerPropertyPage>(tour), Opening<ChapterPage>(tour), Opening<SettingPage>(tour)];
    }

    /// <summary>A frame counts at its length on the screen, or at what it took to compute when that was more.</summary>
    private static Figure Opening<T>(Tour tour)
        where T : OLUIPage, new()
    {
        var watch = Stopwatch.StartNew();
        var waited = 0.0;
        for (OLUIPage.ShowPage<T>(); OLUIPage.GetUIPage<T>()?.isActive() != true; watch.Restart())
        {
            if (tour.Play("seconds 0.0167") is { } failure)
                throw new InvalidOperationException(failure);
            waited += Math.Max(watch.Elapsed.TotalMilliseconds, TourClock.FrameSeconds * 1000);
        }

        waited += watch.Elapsed.TotalMilliseconds;
        tour.Play("seconds 2");
        return Figure.AtMost($"{typeof(T).Name} opens for the first time", waited, 100, "ms");
    }
}
