using Tideward.Harness.Balance.Arrows;
using Tideward.Harness.Balance.Challenges;
using Tideward.Harness.Balance.Economy;
using Tideward.Harness.Balance.Fights;
using Tideward.Harness.Balance.Gear;
using Tideward.Harness.Balance.Hints;
using Tideward.Harness.Balance.Maps;
using Tideward.Harness.Balance.Orders;
using Tideward.Harness.Balance.Power;
using Tideward.Harness.Balance.Worn;

namespace Tideward.Harness.Balance;

/// <summary>
/// Hands each command over to its runner. Without one it plays the stages of <c>tests/balance.goals</c> with the automatic fight or
/// with scripted hands, and prints how they went beside their goals.
/// </summary>
public static class BalanceRunner
{
    public const string Usage =
        "balance [--jobs N] ([--hands idle|hold|new|beginner|play] [--battles N] [--levels N] [--fit] [STAGE…] | "
        + "(power|crew|teams|challenges) [--battles N] … | power --seed N … | "
        + "orders|hints|weapons|outfits|worn|maps|arrows|economy|fights …)";

    /// <summary>What a child process is started with, which then is asked about one stage after the other.</summary>
    public const string TrialCommand = "trial";

    private const string GoalsFile = "tests/balance.goals";

    private const int Battles = 100;

    private static readonly Fighter[] Orders = [Fighter.Engage, Fighter.Gather, Fighter.Avoid];

    public static int Run(string[] words)
    {
        try
        {
            return Command(words);
        }
        catch (UnknownWordException unknown)
        {
            Console.Error.WriteLine($"{unknown.Message}\nusage: {Usage}");
            return 2;
        }
    }

    internal static TrialResult Ask(TrialQuestion question) =>
        Jobs.AskWorker<TrialQuestion, TrialResult>(TrialCommand, question);

    public static int Answer()
    {
        Log.ToConsole = false;
        using var trial = new StageTrial();
        StageAtLevel stage = default;
        Log.Written += entry =>
        {
            if (entry.IsFailure)
                Console.Error.WriteLine($"stage {stage}: {entry}");
        };
        return Jobs.Serve<TrialQuestion, TrialResult>(asked =>
        {
            stage = asked.Stage;
            return trial.Run(asked);
        });
    }

    private static int Command(string[] words) => words switch
    {
        ["--jobs", var count, .. var rest] when (Jobs.Count = UnknownWordException.NumberIn(count)) > 0 => Command(rest),
        ["crew", .. var rest] => CrewRunner.Run(rest),
        ["challenges", .. var rest] => ChallengeRunner.Run(rest),
        ["teams", .. var rest] => TeamRunner.Run(rest, [.. ReadGoals()]),
        ["maps", .. var rest] => MapRunner.Run(rest, ReadGoals()),
        ["power", .. var rest] => PowerRunner.Run(rest, GoalsOf([])),
        ["orders", .. var rest] => OrderRunner.Run(rest, GoalsOf([])),
        ["weapons", .. var rest] => WeaponRunner.Run(GoalsOf(rest)),
        ["hints", .. var rest] => HintRunner.Run(rest, GoalsOf([])),
        ["outfits", .. var rest] => OutfitRunner.Run(GoalsOf(rest)),
        ["fights", .. var rest] => FightRunner.Run(rest),
        ["worn", .. var rest] => WornRunner.Run(rest),
        ["arrows"] => ArrowsRunner.Run(),
        ["economy"] => Math.Min(1, Fortnight.Report()),
        [] => Math.Min(1, Report(GoalsOf([]), Orders, Battles, extraLevels: 0, isFitted: false)
            + FightRunner.Run([]) + HintRunner.Run([], GoalsOf([])) + ArrowsRunner.Run() + Fortnight.Report()),
        _ => Fight(words, Orders, Battles, extraLevels: 0, isFitted: false),
    };

    /// <summary>Behind an option only stages may follow: a command would drop it without a word.</summary>
    private static int Fight(string[] words, Fighter[] fighters, int battles, int extraLevels, bool isFitted) => words switch
    {
        ["--hands", "idle", .. var rest] => Fight(rest, [Fighter.Idle], battles, extraLevels, isFitted),
        ["--hands", "hold", .. var rest] => Fight(rest, [Fighter.Hold], battles, extraLevels, isFitted),
        ["--hands", "new", .. var rest] => Fight(rest, [Fighter.New], battles, extraLevels, isFitted),
        ["--hands", "beginner", .. var rest] => Fight(rest, [Fighter.Beginner], battles, extraLevels, isFitted),
        ["--hands", "play", .. var rest] => Fight(rest, [Fighter.Engage, Fighter.Play], battles, extraLevels, isFitted),
        ["--battles", var count, .. var rest] => Fight(rest, fighters, UnknownWordException.NumberIn(count), extraLevels, isFitted),
        ["--levels", var count, .. var rest] => Fight(rest, fighters, battles, UnknownWordException.NumberIn(count), isFitted),
        ["--fit", .. var rest] => Fight(rest, fighters, battles, extraLevels, isFitted: true),
        _ => Report(GoalsOf(words), fighters, battles, extraLevels, isFitted),
    };

    private static int Report(List<Goal> goals, Fighter[] fighters, int battles, int extraLevels, bool isFitted)
    {
        var road = new SavedRoad(goals.Select(goal => goal.After), SavedRoad.Lives);
        var results = Jobs.Run(goals, goal => Ask(new(
            goal.Stage, battles,
            Array.ConvertAll(fighters, fighter => new Expected(fighter, IsMeasure(fighter) ? Wins.Any : goal.WinsOf(fighter))),
            road.OfAllLives(goal.After))
        {
            ExtraLevels = extraLevels,
            IsFitted = isFitted,
        }));

        Console.WriteLine($"{battles} battles each, or as many as leave no doubt; all but the wins are means over these");
        Console.WriteLine("       wins (goal)      seconds   life  stars  share");
        var missed = 0;
        var best = new HashSet<Fighter>(Orders);
        foreach (var (goal, result) in goals.Zip(results))
        {
            Console.WriteLine($"{result.Stage}, levels {result.Team}, power {result.Power}, pays {result.Pay}");
            var scores = result.Battles.ToDictionary(
                pair => pair.Key, pair => Score.Of(pair.Value, result.Team.Split(' ').Length));
            var middle = fighters == Orders ? scores.Values.OrderBy(score => score.Rate).ElementAt(Orders.Length / 2) : null;
            foreach (var (fighter, score) in scores)
            {
                var fault = IsMeasure(fighter) ? null : goal.Fault(
                    fighter, score, scores.GetValueOrDefault(Fighter.Engage), mayWinOtherwise: middle is not null && score != middle);
                missed += fault is null ? 0 : 1;
                Console.WriteLine(
                    $"{(fault is null ? "ok" : "MISSED"),-7}{score.Rate,4} % {$"({goal.WinsOf(fighter)})",-9}"
                    + $"{score.Seconds,6:0}  "
                    + $"{score.Life,7:0%}{score.Stars,6:0.0}{score.Share,8:0%}   {fighter}{(fault is null ? "" : $": {fault}")}");
            }

            best.RemoveWhere(
                order => !scores.TryGetValue(order, out var score) || score.Rate < scores.Values.Max(other => other.Rate));
        }

        if (fighters == Orders && goals.Count > 1 && best.Count == 1)
        {
            Console.WriteLine($"MISSED {best.Single()} is the best order everywhere");
            missed++;
        }

        return missed == 0 ? 0 : 1;

        // The automatic fight is only the measure when good hands are asked about.
        bool IsMeasure(Fighter fighter) => fighters[^1] == Fighter.Play && fighter == Fighter.Engage;
    }

    private static List<Goal> GoalsOf(string[] stages)
    {
        List<Goal> listed = [.. ReadGoals()];
        if (stages is [])
            return listed;
        DatasManager.LoadNow(ContentFolder.Packaged);
        return Goal.Of(stages, listed);
    }

    private static IEnumerable<Goal> ReadGoals() =>
        File.ReadLines(GoalsFile).Where(line => line is [not '#', ..]).Select(Goal.Parse);
}
