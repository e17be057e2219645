/*
 * Sets up a crowded stage map and samples the time and the allocations of its frames. Measure
 * plays the steps until the map is running, Fill adds posts, patrols and a long route to the
 * shared Map, and Samples then calls Step again and again. Only after that is the squad checked,
 * since its route must last through all the frames.
 */
using Tideward.Map;

namespace Tideward.Harness.Bench;

/// <summary>What a busy stage map costs: a squad on a long way, nine patrols with moving eyes, and fifteen posts.</summary>
public sealed class MapBenchmark : Benchmark
{
    /// <summary>
    /// 1800 frames, used both as the warm-up and as the number of samples.
    /// </summary>
    private const int HalfAMinute = 30 * 60;
    private const int Patrol = 4, Patrols = 9, Stops = 8;

    private static readonly string[] Posts = ["PostStrongHold", "PostGuardTower", "PostPowerPlant", "PostRelay", "PostStation"];

    private static NavController Map => NavController.instance!;

    public override IEnumerable<Figure> Measure()
    {
        using var tour = new Tour(new TourOptions(Headless: true), folder: "");
        // The steps are played lazily, one by one, and end at the first that fails. None is played
        // if the sign-up failed.
        var failure = TourRunner.Play(tour, "tests/tours/steps/sign-up.steps") ?? new[]
        {
            "won 10108", "map 10131", "wait MapInfoPage", "tap skipBtn|foldButton|AutoButton until map.squads == 1",
            "tap skipBtn|StartButton until map.period == 1",
        }.Select(tour.Play).FirstOrDefault(failed => failed is not null);
        if (failure is not null)
            throw new InvalidOperationException(failure);

        Fill();
        var samples = Samples.Of(Step, HalfAMinute, HalfAMinute);
        // A target still left at the end shows that the route did not run out; a squad at rest
        // would cost less.
        if (!Map.IsLive || Map.navPlayers[0].navTargets.Count == 0)
            throw new InvalidOperationException("The squad has not walked all the time.");
        return
        [
            Figure.AtMost("map: a frame with 10 squads and pieces, 15 posts", samples.Median, 2, "ms"),
            Figure.AtMost("map: allocated a frame, with a save every ten seconds", samples.BytesPerRun, 600, "bytes"),

            // The others save the map, or hear from the server.
            Figure.AtMost("map: allocated in 95 of 100 frames", samples.BytesPercentile(95), 0, "bytes"),
        ];
    }

    private static void Step() => World.Step(TourClock.FrameSeconds);

    private static void Fill()
    {
        var (west, east) = (new Vector3(-9, 0, 0), new Vector3(9, 0, 0));
        // Dividing by 14 puts the first of 15 posts at x = -9, the eighth at 0 and the last at 9.
        // Each of the five kinds comes three times.
        for (var i = 0; i < 15; i++)
        {
            var post = Game.Load<Template>(Posts[i % Posts.Length])!.Spawn<NavTrigger>(Map.prefabChecker.Node);
            Map.navTriggers.Add(post);
            post.Init();
            post.Node.Position = Vector3.Lerp(west, east, i / 14f) + new Vector3(0, 0, 2);
        }

        // Counts on from the patrols already there: with two on the map, seven are added.
        for (var i = Map.navAIs.Count; i < Patrols; i++)
            Map.InitiateNewAI(new NavAIInitialData { index = Patrol, route = ["a", "c"] }, new Vector3(i - 4, 0, 5));
        // The stops alternate between west and east, 18 units apart, so eight of them make at
        // least 7 × 18 = 126 units of way.
        for (var stop = 0; stop < Stops; stop++)
            Map.navPlayers[0].AddNavTarget(NavTarget.At((stop % 2 == 0 ? west : east) + new Vector3(0, 0, -5)));
    }
}
