using Tideward.Debugging;
using Tideward.Harness.Balance;
using Tideward.Harness.Tours;

namespace Tideward.Harness.Bench;

/// <summary>
/// How often a large part of the picture flashes within a second: in the fight against the largest boss, in each pilot's close-up, and
/// in every transition. More than three times can harm players with photosensitive epilepsy.
/// </summary>
public sealed class FlashBenchmark : Benchmark
{
    private const double MostFlashes = 3;
    private const int FightSeconds = 30;

    /// <summary>Small, since no card may be there to draw the pictures.</summary>
    private const string Window = "resize 480 270";

    public override IEnumerable<Figure> Measure()
    {
        var pictures = Directory.CreateTempSubdirectory("tideward-flashes-");
        Tour Begin() => new(new TourOptions(Seed: 1), pictures.FullName);

        using (var fight = Begin())
        {
            Play(fight, "scene TrialPier", Window, "tap skipBtn until battle.running 60", "hands Playing");
            yield return FigureOf("the First Pier", Watch(fight, () =>
            {
                Play(fight, "until battle.bosses 120");

                // The boss talks now and then, and the fight stands still until she has listened.
                for (var second = 0; second < FightSeconds; second++)
                    Play(fight, "tap skipBtn until page.DialogPage == 0", "seconds 1");
            }));
        }

        using (var show = Begin())
        {
            Play(show, "scene SkillOfMio", Window, "until battle.running 60");
            var (most, pilot) = CrewRunner.Crew.Select(id => (CastBy(show, id), DatasManager.Get<GirlData>(id)!.EnglishName)).Max();
            yield return FigureOf($"close-ups, {pilot}'s", most);
        }

        using (var gallery = Begin())
        {
            Play(gallery, "widget BlackTransition", Window);
            var (most, name) = Directory.GetFiles("tests/tours/widgets/transitions")
                .Select(file => (Watch(gallery, () => Demand(TourRunner.Play(gallery, file))), Path.GetFileNameWithoutExtension(file)))
                .Max();
            yield return FigureOf($"transitions, {name}", most);
        }

        pictures.Delete(recursive: true);
    }

    private static Figure FigureOf(string what, int flashes) => Figure.AtMost($"flashes a second: {what}", flashes, MostFlashes, "");

    private static int CastBy(Tour tour, int pilot)
    {
        new Node(nameof(SkillShow)).Add(new SkillShow { pilot = pilot });
        Play(tour, $"until battle.pilot == {pilot} 60", "until battle.running 60", "until battle.skillReady");
        return Watch(tour, () => Play(tour, "key K 0.1", "seconds 4"));
    }

    private static int Watch(Tour tour, Action play)
    {
        var meter = new FlashMeter();
        tour.FramePassed += See;
        play();
        tour.FramePassed -= See;
        return meter.MostFlashes;

        void See(double work) => meter.See(tour.ReadPixels(), Screen.Width, Screen.Height);
    }

    private static void Play(Tour tour, params ReadOnlySpan<string> steps)
    {
        foreach (var step in steps)
            Demand(tour.Play(step));
    }

    private static void Demand(string? failure)
    {
        if (failure is not null)
            throw new InvalidOperationException(failure);
    }
}
