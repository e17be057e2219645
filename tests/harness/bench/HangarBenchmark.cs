/*
 * Times two long lists of the hangar in a headless tour, one of pilots and one of pieces. Measure
 * signs up a player, fills her hangar and opens its page; then List opens each list in turn, times
 * that and the scrolling, and Measure closes it with Escape. The figures are yielded lazily, so a
 * list is closed only after the caller has taken both of its figures.
 */
using System.Diagnostics;
using Tideward.Features.Garage;

namespace Tideward.Harness.Bench;

/// <summary>
/// The lists of a hangar with all pilots and three hundred pieces: how soon they open, and their longest frame of logic.
/// </summary>
public sealed class HangarBenchmark : Benchmark
{
    private const int Harpoon = 30011, BagSpace = 3005;
    /// <summary>
    /// Each round yields its longest frame, and the figure is the least of those: 9, 30, 10, 12 and
    /// 11 ms give 9, while a frame of 20 ms that comes back in each round still shows.
    /// </summary>
    private const int Rounds = 5, FramesARound = 120;
    private const float ScrollSpeed = 3000;

    public override IEnumerable<Figure> Measure()
    {
        using var tour = new Tour(new TourOptions(Headless: true), folder: "");
        if (TourRunner.Play(tour, "tests/tours/steps/sign-up.steps") is { } failure)
            throw new InvalidOperationException(failure);
        Play(tour, "won 10108");
        Play(tour, "key Escape until page.NoticePage == 0");
        foreach (var pilot in DatasManager.Gets<ItemData>().Where(item => item.UsedGetType == UsedGetType.GetPilot))
            Play(tour, $"give {pilot.ID} 1");
        // The bag is widened before the pieces are given. The 6 given here are the 6 used in the
        // next call.
        Play(tour, $"give {BagSpace} 6");
        ServerManager.WidgetBagExpand(6);
        Play(tour, "seconds 1");
        Play(tour, $"give {Harpoon} 300");
        Play(tour, "tap hangar");
        Play(tour, "wait GaragePage");
        Play(tour, "seconds 2");

        var hangar = OLUIPage.GetUIPage<GaragePage>()!.ui;
        foreach (var (name, open) in new (string, Action)[]
        {
            ($"{DataCenter.Data.Girls.Count} pilots", () => hangar.ShowWidgetGroupWindow(0)),
            ($"{DataCenter.Data.Widgets.Count} pieces", () => hangar.ShowEquipWindow(WidgetType.Weapon)),
        })
        {
            foreach (var figure in List(tour, name, open))
                yield return figure;
            Play(tour, "key Escape");
            Play(tour, "seconds 1");
        }
    }

    private static IEnumerable<Figure> List(Tour tour, string name, Action open)
    {
        // The time covers the call and the one frame after it.
        var watch = Stopwatch.StartNew();
        open();
        Frame(tour);
        yield return Figure.AtMost($"The list of {name} opens", watch.Elapsed.TotalMilliseconds, 100, "ms");

        Play(tour, "seconds 1");
        // Looked up only now, since the list belongs to the window just opened.
        var list = OLUIPage.GetUIPage<GaragePage>()!.ui.Node.GetAllBelow<LoopList>().Last();
        var scroll = list.Node.GetAbove<ScrollView>()!;

        // A machine that does other things lengthens a frame now and then, but not one in each round.
        var longest = Enumerable.Range(0, Rounds).Min(_ => Enumerable.Range(0, FramesARound).Max(frame =>
        {
            // Set again before each frame, so that the view cannot slow down. Sixty frames go one
            // way and sixty back.
            scroll.Velocity = new Vector2(0, frame < FramesARound / 2 ? ScrollSpeed : -ScrollSpeed);
            watch.Restart();
            Frame(tour);
            return watch.Elapsed.TotalMilliseconds;
        }));
        // Guards the figure: a list at rest would give short frames that say nothing about
        // scrolling.
        if (scroll.Velocity == Vector2.Zero && scroll.Offset == Vector2.Zero)
            throw new InvalidOperationException("The list did not scroll.");
        yield return Figure.AtMost($"The longest frame while {name} scroll", longest, 16, "ms");
    }

    private static void Frame(Tour tour) => Play(tour, $"seconds {TourClock.FrameSeconds}");

    private static void Play(Tour tour, string step)
    {
        if (tour.Play(step) is { } failure)
            throw new InvalidOperationException($"{step}: {failure}");
    }
}
