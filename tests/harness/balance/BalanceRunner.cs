using System.Text.Json;

namespace Tideward.Harness.Balance;

/// <summary>
/// Plays the stages of <c>tests/balance.goals</c> with the automatic fight, and prints how they went beside their goals.
/// </summary>
public static class BalanceRunner
{
    public const string Usage = "balance [--battles N] [--levels N] [STAGE…]";

    /// <summary>What a child process is started with: one stage, since a process holds one game.</summary>
    public const string TrialCommand = "trial";

    private const string GoalsFile = "tests/balance.goals";

    public static int Run(string[] words, int battles = 100, int extraLevels = 0) => words switch
    {
        ["--battles", var count, .. var rest] => Run(rest, int.Parse(count), extraLevels),
        ["--levels", var count, .. var rest] => Run(rest, battles, int.Parse(count)),
        _ => Report([.. ReadGoals().Where(goal => words is [] || words.Contains($"{goal.Stage}"))], battles, extraLevels),
    };

    public static int Trial(int stage, int after, int battles, int extraLevels)
    {
        Log.ToConsole = false;
        Log.Written += entry =>
        {
            if (entry.IsFailure)
                Console.Error.WriteLine($"stage {stage}: {entry.Message}");
        };
        Console.WriteLine(JsonSerializer.Serialize(new StageTrial(stage, after).Run(battles, extraLevels)));
        return 0;
    }

    private static int Report(List<Goal> goals, int battles, int extraLevels)
    {
        var results = goals.AsParallel().AsOrdered().Select(goal => JsonSerializer.Deserialize<TrialResult>(Processes.Output(
            Processes.Built(
                "Tideward.Harness", TrialCommand, $"{goal.Stage}", $"{goal.After}", $"{battles}", $"{extraLevels}")))!);

        Console.WriteLine($"{battles} battles each; seconds, life and stars are means over the wins");
        Console.WriteLine("       levels       power   wins (goal)      seconds (goal)  life  stars  pay                stage");
        var missed = 0;
        foreach (var (goal, result) in goals.Zip(results))
        {
            var wins = result.Outcomes.FindAll(outcome => outcome.IsWon);
            float Mean(Func<Outcome, float> figure) => wins.Select(figure).DefaultIfEmpty().Average();

            var rate = 100 * wins.Count / battles;
            var seconds = Mean(win => win.Seconds);
            var stalled = result.Outcomes.Count(outcome => outcome.IsStalled);
            var isMet = stalled == 0 && rate >= goal.LeastWins && rate <= goal.MostWins && seconds <= goal.Seconds;
            missed += isMet ? 0 : 1;
            Console.WriteLine(
                $"{(isMet ? "ok" : "MISSED"),-7}{result.Team,-12}{result.Power,6}  "
                + $"{rate,4} % {$"({goal.LeastWins}-{goal.MostWins})",-10}"
                + $"{seconds,5:0} {$"({goal.Seconds})",-9}{Mean(win => win.Life),6:0%}{Mean(win => win.Stars),6:0.0}   "
                + $"{result.Pay,-19}{result.Stage}{(stalled > 0 ? $": {stalled} never ended" : "")}");
        }
        return missed == 0 ? 0 : 1;
    }

    private static IEnumerable<Goal> ReadGoals() => File.ReadLines(GoalsFile)
        .Where(line => line is [not '#', ..])
        .Select(line => Array.ConvertAll(line.Split(' ', '-'), int.Parse))
        .Select(numbers => new Goal(numbers[0], numbers[1], numbers[2], numbers[3], numbers[4]));

    private sealed record Goal(int Stage, int After, int LeastWins, int MostWins, int Seconds);
}
