using Tideward.Harness.Balance.Economy;

namespace Tideward.Harness.Balance;

/// <summary>
/// Asks whether any four pilots can win the first area: teams drawn from the whole crew fight each of its stages by themselves,
/// at the level that a player's pilots and pieces have there, until they win or have lost twice under each order.
/// </summary>
public static class TeamRunner
{
    /// <summary>What a child process is started with: all teams at one stage.</summary>
    public const string TrialCommand = "team-trial";

    private const int Teams = 24;
    private const int FirstStage = 10101, LastStage = 10108;

    private static readonly Fighter[] Tries =
        [Fighter.Engage, Fighter.Gather, Fighter.Avoid, Fighter.Engage, Fighter.Gather, Fighter.Avoid];

    internal static int Run(string[] words, List<Goal> goals)
    {
        var teams = words switch
        {
            [] => Teams,
            ["--battles", var count] => UnknownWordException.NumberIn(count),
            _ => throw new UnknownWordException(words[^1]),
        };
        goals.RemoveAll(goal => goal.Stage.Id is < FirstStage or > LastStage);
        var road = new SavedRoad(goals.Select(goal => goal.After));
        var beaten = Jobs.Run(
            goals, goal => Jobs.Ask<TeamScore>(TrialCommand, $"{goal.Stage}", road.After(goal.After), $"{teams}"));
        var faults = 0;
        foreach (var score in beaten)
        {
            faults += score.Beaten.Length;
            Console.WriteLine(
                $"{(score.Beaten is [] ? "ok" : "MISSED"),-7}{score.Stage}, level {score.Level}: "
                + $"{teams - score.Beaten.Length} of {teams} teams won, {score.AtOnce} at the first try");
            foreach (var team in score.Beaten)
                Console.WriteLine($"       never {team}");
        }

        return faults == 0 ? 0 : 1;
    }

    public static int Trial(int stage, string save, int teams)
    {
        Log.ToConsole = false;
        using var trial = new StageTrial(stage, save);
        var crew = CrewRunner.Crew.ToDictionary(id => id, id => Understudies.Send(id, trial.Level, mechaLevel: trial.MechaLevel));
        var (atOnce, beaten) = (0, new List<string>());
        for (var seed = 1; seed <= teams; seed++)
        {
            int[] drawn = [.. crew.Keys];
            new Random(seed).Shuffle(drawn);
            var squads = Squads.OfStory([.. drawn.Take(CrewRunner.Team).Select(id => crew[id])]);
            var lost = Tries.Index().TakeWhile(attempt =>
            {
                trial.Losses = attempt.Index;
                return !trial.Fight(
                    attempt.Item, seed + attempt.Index * teams, trial.Sortie(squads),
                    battle => battle.levelController.levelStatus == LevelStatus.Won);
            }).Count();
            atOnce += lost == 0 ? 1 : 0;
            if (lost == Tries.Length)
                beaten.Add(
                    string.Join(", ", drawn.Take(CrewRunner.Team).Select(id => DatasManager.Get<GirlData>(id)!.EnglishName)));
        }

        return Jobs.Tell(new TeamScore(DatasManager.Get<StageData>(stage)!.Name, trial.Level, atOnce, [.. beaten]));
    }

    private sealed record TeamScore(string Stage, int Level, int AtOnce, string[] Beaten);
}
