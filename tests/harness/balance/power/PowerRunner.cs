using Tideward.Harness.Balance.Economy;

namespace Tideward.Harness.Balance.Power;

/// <summary>What a child process is asked about a fight.</summary>
/// <param name="Power">So many times what the tables say counts as the power asked.</param>
/// <param name="Strengths">How much stronger the monsters are than in the tables.</param>
internal sealed record PowerQuestion(Contest Contest, int Battles, string[] Saves, float Power, Strength[] Strengths)
{
    /// <summary>So far from the truth a number may be; as soon as it is plain, no more battles are fought. 0 to fight all.</summary>
    public float Tolerance { get; init; }

    public int FirstSeed { get; init; }

    /// <summary>Whether a team that fights by itself tries it, too.</summary>
    public bool AsksAutomatic { get; init; }
}

/// <summary>What a child process has found out about a fight.</summary>
/// <param name="Powers">With which each life arrives there.</param>
/// <param name="Arms">Who fights with what in each life.</param>
/// <param name="Rows">The value rows of its battles.</param>
internal sealed record Gauged(
    int Recommended, int[] Powers, string[] Arms, int[] Rows, List<Bout> Bouts, List<Bout> Automatic, HardestHit? Hardest)
{
    /// <summary>The share that was won with the power asked.</summary>
    public float Wins => Bouts.Take(Gauge.AsAsked).Average(bout => bout.IsWon ? 1f : 0);

    /// <summary>That a won fight takes.</summary>
    public float Seconds => Bouts.Where(bout => bout.IsWon).Select(bout => bout.Seconds).DefaultIfEmpty(1).Average();

    /// <summary>The same fight, measured in the battles of both.</summary>
    public Gauged And(Gauged other) => this with
    {
        Bouts = [.. Bouts, .. other.Bouts],
        Automatic = [.. Automatic, .. other.Automatic],
        Hardest = new[] { Hardest, other.Hardest }.MaxBy(hit => hit?.Excess ?? 0),
    };
}

/// <summary>
/// Asks of each fight whether the power that it recommends is the one with which a beginner wins two times in three, and whether one
/// hit leaves her time to answer. Where the number is wrong, either it can follow the monsters, or the monsters the number.
/// </summary>
internal static class PowerRunner
{
    /// <summary>What a child process is started with, which then is asked about one fight after the other.</summary>
    public const string GaugeCommand = "gauge";

    /// <summary>So far a recommended power may be from the truth, in the story and elsewhere.</summary>
    private const float Tolerance = 0.08f, ToleranceElsewhere = 0.15f;

    /// <summary>With the power asked a beginner may lose every other fight, and no more.</summary>
    private const float FewestWins = 0.5f;

    /// <summary>Nobody is to lose the fights up to this one, so they may ask for more than it takes.</summary>
    private const int LastLesson = 4;

    /// <summary>At equal power the wins of one life may differ so much from the mean.</summary>
    private const float FairShare = 0.2f;

    private const string StarOfTime = "star of time: at best ";

    private const int Battles = 60;

    /// <summary>After so many rounds whatever still misses is left to whoever reads the list.</summary>
    private const int MostRounds = 6;

    public static int Run(string[] words, List<Goal> goals, int battles = Battles, Tuning tuning = Tuning.None) => words switch
    {
        ["--battles", var count, .. var rest] => Run(rest, goals, UnknownWordException.NumberIn(count), tuning),
        ["--write", .. var rest] => Run(rest, goals, battles, Tuning.Number),
        ["--tune", .. var rest] => Run(rest, goals, battles, Tuning.Monsters),
        _ => Compare(words, goals, battles, tuning),
    };

    public static int Answer()
    {
        Log.ToConsole = false;
        using var trial = new StageTrial();
        return Jobs.Serve<PowerQuestion, Gauged>(asked => Measure(trial, asked));
    }

    private static Gauged Ask(PowerQuestion question) => Jobs.AskWorker<PowerQuestion, Gauged>(GaugeCommand, question);

    private static Gauged Measure(StageTrial trial, PowerQuestion asked)
    {
        var contest = asked.Contest;
        using var strengths = new Strengthened(asked.Strengths);
        trial.Face(contest.Stage);
        List<(int Power, string Arms)> teams = [];
        foreach (var save in asked.Saves)
        {
            trial.Enter(save);
            teams.Add((trial.Power, trial.Arms));
        }

        var gauge = new Gauge(trial, contest, asked.Saves, asked.Power, asked.FirstSeed);
        var bouts = gauge.Measure(asked.Battles, bouts => IsPlain(bouts, contest.Wins, asked.Tolerance));
        return new(
            (int)(contest.Stage.PowerAsked(contest.Battle) * asked.Power), [.. teams.Select(team => team.Power)],
            [.. teams.Select(team => team.Arms)], contest.Stage.ValueRowsOf(contest.Battle), bouts,
            asked.AsksAutomatic ? gauge.MeasureAutomatic() : [], gauge.Hardest);
    }

    /// <summary>Whether the true power surely is within the tolerance, or surely not, and then known well enough to mend it.</summary>
    private static bool IsPlain(List<Bout> bouts, float wins, float tolerance)
    {
        if (bouts.TrueForAll(bout => bout.IsWon == bouts[0].IsWon))
            return false;
        var likely = WinCurve.Likely(bouts);
        var (least, most) = (likely.Min(curve => curve.PowerFor(wins)), likely.Max(curve => curve.PowerFor(wins)));
        return (least >= 1 - tolerance && most <= 1 + tolerance)
            || ((most < 1 - tolerance || least > 1 + tolerance) && most / least < 1 + 2 * tolerance);
    }

    private static int Compare(string[] stages, List<Goal> goals, int battles, Tuning tuning)
    {
        DatasManager.LoadNow(ContentFolder.Packaged);
        List<Contest> open = stages is [] ? Contest.All(goals) : [.. stages.SelectMany(stage => Contest.Of(stage, goals))];
        var road = new SavedRoad(open.Select(contest => contest.After), SavedRoad.Lives);
        var tuner = new Tuner(tuning);
        var (missed, unproved) = (new HashSet<Contest>(), new HashSet<Contest>());
        var doubted = new Dictionary<Contest, Gauged>();

        // Battles that have once looked right would look so each time.
        var firstSeed = Random.Shared.Next(int.MaxValue / 2);
        for (var round = 1; ; round++, firstSeed += battles)
        {
            Console.WriteLine(
                "       fight        recommended  measured  off  wins  auto  seconds   hit  arrive with");
            var measured = Jobs.Run(open, contest => Ask(new(
                contest, battles, road.OfAllLives(contest.After), tuner.PowerOf(contest), tuner.Strengths)
            {
                Tolerance = ToleranceOf(contest),
                FirstSeed = firstSeed,
                AsksAutomatic = tuning == Tuning.None,
            }));
            List<(Contest Contest, Gauged Fight)> mendable = [];
            foreach (var (contest, latest) in open.Zip(measured))
            {
                var fight = doubted.GetValueOrDefault(contest)?.And(latest) ?? latest;
                string[] faults = [.. FaultsOf(contest, fight)];
                Report(contest, fight, faults);
                _ = faults is [] ? missed.Remove(contest) : missed.Add(contest);
                if (tuning == Tuning.None)
                {
                    // Twice as many battles tell whether it was missed by bad luck.
                    if (round == 1 && faults is not [])
                        doubted[contest] = fight;
                    continue;
                }

                tuner.Locate(contest, fight);
                if (contest.Stage.Id > LastLesson && faults.Any(fault => !fault.StartsWith(StarOfTime)))
                    mendable.Add((contest, fight));
            }

            if (round == 1)
                unproved.UnionWith(doubted.Keys);
            if (mendable is [] ? unproved.Count == 0 : round >= MostRounds)
                return Math.Min(1, missed.Count);
            if (mendable is [])
            {
                // What was mended until it looked right may have had good luck, too.
                open = [.. unproved];
                unproved.Clear();
                Console.WriteLine($"round {round + 1}: {open.Count} once more, in other battles");
                continue;
            }

            open = tuner.Apply(mendable);
            unproved.UnionWith(open);
            Console.WriteLine($"round {round + 1}: {mendable.Count} were mended");
        }
    }

    private static float ToleranceOf(Contest contest) => contest.IsStory ? Tolerance : ToleranceElsewhere;

    private static IEnumerable<string> FaultsOf(Contest contest, Gauged fight)
    {
        var curve = WinCurve.Through(fight.Bouts);
        var off = curve.PowerFor(contest.Wins) - 1;
        if (MathF.Abs(off) > ToleranceOf(contest) && (contest.Stage.Id > LastLesson || off > 0))
            yield return "power";
        if (WinCurve.Likely(fight.Bouts).TrueForAll(likely => likely.WinsAt(1) < FewestWins))
            yield return "wins";
        if (fight.Hardest is { Excess: > 1 } hit)
            yield return $"a {(hit.IsPlain ? "shot" : "blow")} of {hit.Monster}";
        var wins = fight.Bouts.Concat(fight.Automatic).Where(bout => bout.IsWon).Select(bout => (int)bout.Seconds).ToList();
        if (wins is not [] && wins.Min() > contest.SecondsForStar)
            yield return $"{StarOfTime}{wins.Min()} s";
    }

    private static void Report(Contest contest, Gauged fight, string[] faults)
    {
        var curve = WinCurve.Through(fight.Bouts);
        var full = curve.PowerFor(contest.Wins);
        var automatic = fight.Automatic is [] ? "-" : $"{fight.Automatic.Average(bout => bout.IsWon ? 1 : 0):0%}";
        Console.WriteLine(
            $"{(faults is [] ? "ok" : "MISSED"),-7}{contest,-14}{fight.Recommended,10}{full * fight.Recommended,10:0}"
            + $"{full - 1,6:+0%;-0%;0%}{fight.Wins,6:0%}{automatic,6}{fight.Seconds,9:0}{fight.Hardest?.Share ?? 0,6:0%}"
            + $"{fight.Powers.Average(),13:0}  {string.Join(", ", faults)}");

        // Fewer battles of each life say nothing.
        if (fight.Bouts.Count < Battles)
            return;
        foreach (var life in fight.Bouts.GroupBy(bout => bout.Life))
        {
            var more = life.Average(bout => (bout.IsWon ? 1 : 0) - curve.WinsAt(bout.Power));
            if (MathF.Abs(more) > FairShare)
                Console.WriteLine($"       {more:+0%;-0%;0%} with {fight.Arms[life.Key]}");
        }
    }
}
