using System.Diagnostics;

namespace Tideward.Harness.Bench;

/// <summary>
/// How soon a page is there when it is opened for the first time in a run. Drawing is left to the graphics card.
/// </summary>
public sealed class PageBenchmark : Benchmark
{
    public override IEnumerable<Figure> Measure()
    {
        using var tour = new Tour(new TourOptions(Fresh: true, Headless: true, Speed: 1), folder: "");
        if (TourRunner.Play(tour, "tests/tours/steps/sign-up.steps") is { } failure)
            throw new InvalidOperationException(failure);
        return [Opening<PlayerPropertyPage>(tour), Opening<ChapterPage>(tour), Opening<SettingPage>(tour)];
    }

    private static Figure Opening<T>(Tour tour)
        where T : OLUIPage, new()
    {
        // A player looks at a page before she leaves it, and the game uses that time to load ahead.
        Play(tour, "seconds 2");
        var watch = Stopwatch.StartNew();
        OLUIPage.ShowPage<T>();
        while (OLUIPage.GetUIPage<T>()?.isActive() != true)
            Play(tour, $"seconds {TourClock.FrameSeconds}");
        return Figure.AtMost($"{typeof(T).Name} opens for the first time", watch.Elapsed.TotalMilliseconds, 100, "ms");
    }

    private static void Play(Tour tour, string step)
    {
        if (tour.Play(step) is { } failure)
            throw new InvalidOperationException(failure);
    }
}
