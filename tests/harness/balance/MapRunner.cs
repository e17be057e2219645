using Tideward.Harness.Balance.Economy;
using Tideward.Map;

namespace Tideward.Harness.Balance;

/// <summary>
/// Wins the stage maps by their plans, each with the team with which a sensible player arrives there, and prints how it went. Where
/// a map has places for more teams, the other pilots come along on a second try. A lost map is tried again under another order.
/// </summary>
public static class MapRunner
{
    /// <summary>What a child process is started with: one map.</summary>
    public const string TrialCommand = "map-trial";

    private const int Orders = 3;
    private const string Alone = "alone", Together = "together";
    private const string Register = "tests/tours/steps/register.steps";

    internal static int Run(string[] stages, IEnumerable<Goal> goals)
    {
        DatasManager.LoadNow(ContentFolder.Packaged);
        var maps = goals.Where(goal => MapWays.All().Any(way => way.Stage == goal.Stage))
            .Where(goal => stages is [] || stages.Contains($"{goal.Stage}")).ToList();
        var road = new SavedRoad(maps.Select(goal => goal.After));
        var trials = maps.SelectMany(goal => TakesMore(goal.Stage) ? [(goal, Alone), (goal, Together)] : new[] { (goal, Alone) });
        var reports = Jobs.Run(trials, trial =>
            Jobs.Ask(TrialCommand, $"{trial.goal.Stage}", road.After(trial.goal.After), trial.Item2).Trim());
        var lost = 0;
        foreach (var report in reports)
        {
            Console.WriteLine(report);
            lost += report.Contains(": won") ? 0 : 1;
        }

        return Math.Min(1, lost);
    }

    public static int Trial(int stage, string save, string company)
    {
        Log.ToConsole = false;
        var folder = Directory.CreateTempSubdirectory("map");
        SavedRoad.Copy(save, folder.FullName);
        using (var tour = new Tour(new TourOptions(DataFolder: folder.FullName, Headless: true, Seed: 1), Path.GetTempPath()))
        {
            var failure = tour.Play("skip-tutorial") ?? TourRunner.Play(tour, Register)
                ?? PartsBefore(stage).Select(part => $"won {part}")
                    .Prepend(company == Together ? "teams" : "seconds 0").Prepend("key Escape until page.NoticePage == 0")
                    .Select(tour.Play).FirstOrDefault(failed => failed is not null);
            for (var order = 1; order <= Orders && failure is null && !HasWon; order++)
            {
                failure = tour.Play("key Escape until page.MapResultPage == 0") ?? tour.Play($"map {stage}")
                    ?? tour.Play($"plan {order}");
            }

            if (failure is not null)
                Console.WriteLine($"{stage}: {failure}");
        }

        folder.Delete(recursive: true);
        return 0;
    }

    private static bool HasWon => OLUIPage.GetUIPage<MapResultPage>()?.data is MapResult { IsWon: true };

    /// <summary>The parts of a personal story have to be won in their order.</summary>
    private static IEnumerable<int> PartsBefore(int stage) =>
        DatasManager.Get<StageData>(stage) is { SceneType: SceneType.CharacterStory, PreScene: > 0 and var part }
            ? [.. PartsBefore(part), part]
            : [];

    private static bool TakesMore(int stage) => DatasManager.Get<StageData>(stage) is { } row
        && row.NeedNumTeam > 1 + row.RobotFighting.GetLength(0);
}
