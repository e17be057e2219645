using Tideward.Harness.Balance.Economy;

namespace Tideward.Harness.Balance;

/// <summary>
/// Wins the stage maps by their plans, each with the team with which a sensible player arrives there, and prints how it went.
/// </summary>
public static class MapRunner
{
    /// <summary>What a child process is started with: one map.</summary>
    public const string TrialCommand = "map-trial";

    private const string Register = "tests/tours/steps/register.steps";

    internal static int Run(string[] stages, IEnumerable<Goal> goals)
    {
        var maps = goals.Where(goal => MapWays.All().Any(way => way.Stage == goal.Stage))
            .Where(goal => stages is [] || stages.Contains($"{goal.Stage}")).ToList();
        var road = new SavedRoad(maps.Select(goal => goal.After));
        var reports = Jobs.Run(maps, goal =>
            Jobs.Ask(TrialCommand, $"{goal.Stage}", road.After(goal.After)).Trim());
        var lost = 0;
        foreach (var report in reports)
        {
            Console.WriteLine(report);
            lost += report.Contains(": won") ? 0 : 1;
        }

        return Math.Min(1, lost);
    }

    public static int Trial(int stage, string save)
    {
        Log.ToConsole = false;
        var folder = Directory.CreateTempSubdirectory("map");
        SavedRoad.Copy(save, folder.FullName);
        using (var tour = new Tour(new TourOptions(DataFolder: folder.FullName, Headless: true, Seed: 1), Path.GetTempPath()))
        {
            var failure = tour.Play("skip-tutorial") ?? TourRunner.Play(tour, Register)
                ?? new[] { "key Escape until page.NoticePage == 0", $"map {stage}", "plan" }
                    .Select(tour.Play).FirstOrDefault(failed => failed is not null);
            if (failure is not null)
                Console.WriteLine($"{stage}: {failure}");
        }

        folder.Delete(recursive: true);
        return 0;
    }
}
