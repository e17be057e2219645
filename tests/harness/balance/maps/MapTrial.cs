using Tideward.Harness.Balance.Economy;
using Tideward.Harness.Balance.Fights.Maps;
using Tideward.Map;

namespace Tideward.Harness.Balance.Maps;

/// <summary>Asks how a player fares on a map, with these hands in its battles.</summary>
/// <param name="Save">Her saved game; a new player without one.</param>
/// <param name="IsHasty">She follows the first idea that comes to her, and not the plan.</param>
internal sealed record MapQuestion(int Stage, string? Save, Fighter Player, bool IsHasty = false);

/// <summary>How a map went.</summary>
/// <param name="Stars">A mask, in which bit 0 is the first condition.</param>
/// <param name="Seconds">Walking and fighting together.</param>
/// <param name="Fallen">Pilots, also those of the story's crews.</param>
/// <param name="Failure">Why it came to no end.</param>
internal sealed record MapRun(bool IsWon, int Stars, float Seconds, int Fallen, List<MapFight> Fights, string? Failure)
{
    /// <summary>What came of each <see cref="MapPromise"/>, by its class.</summary>
    public Dictionary<string, Dictionary<string, Fights.Tally>> Promises { get; init; } = [];
}

/// <summary>Plays stage maps through their pages, as a tour does.</summary>
internal static class MapTrial
{
    /// <summary>What a child process is started with, which then is asked about one map after the other.</summary>
    public const string TrialCommand = "map-trial";

    private const string Register = "tests/tours/steps/register.steps";

    public static MapRun Ask(MapQuestion question) => Jobs.AskWorker<MapQuestion, MapRun>(TrialCommand, question);

    public static int Answer()
    {
        Log.ToConsole = false;
        var console = Console.Out;
        return Jobs.Serve<MapQuestion, MapRun>(asked =>
        {
            // What the steps of a tour print is no answer.
            Console.SetOut(TextWriter.Null);
            var run = Play(asked);
            Console.SetOut(console);
            return run;
        });
    }

    private static MapRun Play(MapQuestion asked)
    {
        var folder = Directory.CreateTempSubdirectory("map");
        if (asked.Save is not null)
            SavedRoad.Copy(asked.Save, folder.FullName);
        try
        {
            using var tour = new Tour(new TourOptions(DataFolder: folder.FullName, Headless: true, Seed: 1), Path.GetTempPath());
            if ((tour.Play("skip-tutorial") ?? TourRunner.Play(tour, Register)
                ?? StepsTo(asked).Select(tour.Play).FirstOrDefault(failed => failed is not null)) is { } obstacle)
                return new(false, 0, 0, 0, [], $"{asked.Stage}: {obstacle}");

            var watch = new MapWatch(DatasManager.Get<StageData>(asked.Stage)!);
            var promises = MapPromise.All();
            tour.FramePassed += _ =>
            {
                watch.Look();
                if (NavController.instance is { IsLive: true })
                    promises.ForEach(promise => promise.Look());
            };
            var failure = tour.Play(asked.IsHasty ? "plan hasty" : "plan");
            var run = OLUIPage.GetUIPage<MapResultPage>()?.data is MapResult result && failure is null
                ? new MapRun(
                    result.IsWon, result.Stars, result.Seconds, NavController.States.Values.Count(pilot => pilot.Hp == 0), watch.Fights,
                    null)
                : new MapRun(false, 0, 0, 0, watch.Fights, $"{asked.Stage}: {failure}");
            return run with { Promises = promises.ToDictionary(promise => promise.GetType().Name, promise => promise.Tallies) };
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    /// <summary>From home onto the map. It reads the tables, which come with the sign-in.</summary>
    private static string[] StepsTo(MapQuestion asked) =>
    [
        .. asked.Save is null ? [$"won {DatasManager.Get<StageData>(asked.Stage)!.PreScene}"] : (string[])[],
        "key Escape until page.NoticePage == 0", "teams", .. PartsBefore(asked.Stage).Select(part => $"won {part}"),
        $"hands {(asked.Player == Fighter.Beginner ? "Beginners" : "Playing")}", $"map {asked.Stage}",
    ];

    /// <summary>The parts of a personal story have to be won in their order.</summary>
    private static IEnumerable<int> PartsBefore(int stage) =>
        DatasManager.Get<StageData>(stage) is { SceneType: SceneType.CharacterStory, PreScene: > 0 and var part }
            ? [.. PartsBefore(part), part]
            : [];
}
