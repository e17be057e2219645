using Tideward.Harness.Balance.Economy;
using Tideward.Harness.Balance.Fights.Maps;

namespace Tideward.Harness.Balance.Maps;

/// <summary>
/// Plays the stage maps by their plans with the teams of several lives, each as strong as the map asks for. A beginner has to win, and
/// good hands to win each star. What their battles took is written down for the tests, which walk the maps without fighting.
/// </summary>
internal static class MapRunner
{
    /// <summary>A map that is right is won eight or nine times in ten.</summary>
    private const int BeginnersLives = 10, FewestWins = 7;

    /// <summary>Of the five lives that good hands play.</summary>
    private const int FewestStars = 3;

    public static int Run(string[] stages, IEnumerable<Goal> goals)
    {
        DatasManager.LoadNow(ContentFolder.Packaged);
        var maps = UnknownWordException.Pick(
            goals.Where(goal => MapWays.All().Any(way => way.Stage == goal.Stage.Id)), stages,
            (goal, stage) => $"{goal.Stage}" == stage);
        var road = new SavedRoad(maps.Select(goal => goal.After), BeginnersLives);

        // At the end she follows her first idea, and meets enemies whom the plan avoids.
        var questions = maps.SelectMany(goal => (MapQuestion[])
        [
            .. road.OfAllLives(goal.After, BeginnersLives).Select(save => new MapQuestion(goal.Stage.Id, save, Fighter.Beginner)),
            .. road.OfAllLives(goal.After).Select(save => new MapQuestion(goal.Stage.Id, save, Fighter.Play)),
            new(goal.Stage.Id, road.After(goal.After), Fighter.Play, IsHasty: true),
        ]);
        Console.WriteLine("       map     beginner  good hands  stars  seconds  fallen");
        var missed = 0;
        foreach (var (goal, runs) in maps.Zip(Jobs.Run(questions, MapTrial.Ask).Chunk(BeginnersLives + SavedRoad.Lives + 1)))
        {
            missed += Report(goal.Stage.Id, runs[..BeginnersLives], runs[BeginnersLives..^1]) ? 1 : 0;
            MapFight.Write(goal.Stage.Id, runs[BeginnersLives..].SelectMany(run => run.Fights));
        }

        return Math.Min(1, missed);
    }

    /// <summary>
    /// Holds what maps show against what happens there. A new player walks them by their plans, as strong as they ask
    /// for.
    /// </summary>
    public static List<MapPromise> Watch(IEnumerable<int> maps)
    {
        var promises = MapPromise.All();
        foreach (var run in Jobs.Run(maps.Select(map => new MapQuestion(map, Save: null, Fighter.Beginner)), MapTrial.Ask))
        {
            if (run.Failure is not null)
                Console.WriteLine($"       {run.Failure}");
            promises.ForEach(promise => promise.Add(run.Promises[promise.GetType().Name]));
        }

        return promises;
    }

    private static bool Report(int stage, MapRun[] beginner, MapRun[] good)
    {
        var row = DatasManager.Get<StageData>(stage)!;
        StarRequestType[] kinds = [row.StarRequest1, row.StarRequest2, row.StarRequest3];

        // Whom the player brings is up to her.
        int?[] stars = [.. kinds.Select((kind, star) =>
            kind is StarRequestType.None or StarRequestType.CarryPilot or StarRequestType.CarryProfession
                ? (int?)null
                : good.Count(run => (run.Stars >> star & 1) != 0))];
        var wins = beginner.Count(run => run.IsWon);
        var isMissed = wins < FewestWins || stars.Any(each => each < FewestStars);
        Console.WriteLine(
            $"{(isMissed ? "MISSED" : "ok"),-7}{stage,-8}{wins,8}{good.Count(run => run.IsWon),12}"
            + $"{string.Concat(stars.Select(each => each is null ? " -" : $" {each}")),7}"
            + $"{good.Average(run => run.Seconds),9:0}{good.Average(run => run.Fallen),8:0.0}");
        foreach (var failure in beginner.Concat(good).Select(run => run.Failure).OfType<string>())
            Console.WriteLine($"       {failure}");
        return isMissed;
    }
}
