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
    public float Wins => Bouts.Where(bout => bout.Power == 1).Average(bout => bout.IsWon ? 1f : 0);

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

/// <summary>How fights are weighed.</summary>
/// <param name="Battles">So many of each, at most.</param>
/// <param name="FirstSeed">Of the first battle. Whoever gives it again fights the same battles.</param>
internal sealed record Weighing(int Battles, int FirstSeed, Tuning Tuning);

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

    // Battles that have once looked right would look so each time.
    public static int Run(string[] words, List<Goal> goals) =>
        Run(words, goals, new(Battles, Random.Shared.Next(1, int.MaxValue / 2), Tuning.None));

    private static int Run(string[] words, List<Goal> goals, Weighing how) => words switch
    {
        ["--battles", var count, .. var rest] => Run(rest, goals, how with { Battles = UnknownWordException.NumberIn(count) }),
        ["--seed", var seed, .. var rest] => Run(rest, goals, how with { FirstSeed = UnknownWordException.NumberIn(seed) }),
        ["--write", .. var rest] => Run(rest, goals, how with { Tuning = Tuning.Number }),
        ["--tune", .. var rest] => Run(rest, goals, how with { Tuning = Tuning.Monsters }),
        _ => Weigh(words, goals, how),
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

    private static int Weigh(string[] stages, List<Goal> goals, Weighing how)
    {
        DatasManager.LoadNow(ContentFolder.Packaged);
        List<Contest> contests = stages is [] ? Contest.All(goals) : [.. stages.SelectMany(stage => Contest.Of(stage, goals))];
        var road = new SavedRoad(contests.Select(contest => contest.After), SavedRoad.Lives);
        Console.WriteLine($"The first seed is {how.FirstSeed}; --seed {how.FirstSeed} fights these battles again.");
        var missed = how.Tuning == Tuning.None ? Check(contests, road, how) : Mend(contests, road, how);
        return Math.Min(1, missed);
    }

    /// <returns>How many fights miss their number, or are unfair.</returns>
    private static int Check(List<Contest> contests, SavedRoad road, Weighing how)
    {
        var tuner = new Tuner(Tuning.None);
        var doubted = Measure(contests, road, tuner, how).FindAll(fight => fight.Faults is not []);
        if (doubted is [])
            return 0;

        // Twice as many battles tell whether it was missed by bad luck.
        AnnounceOtherBattles(2, doubted.Count);
        return Measure(doubted.ConvertAll(fight => fight.Contest), road, tuner, NextRound(how), doubted)
            .Count(fight => fight.Faults is not []);
    }

    /// <summary>Changes what is wrong, and fights on until all is true.</summary>
    /// <returns>How many fights still miss something.</returns>
    private static int Mend(List<Contest> contests, SavedRoad road, Weighing how)
    {
        var tuner = new Tuner(how.Tuning);
        var (missed, unproved) = (new HashSet<Contest>(), new HashSet<Contest>());
        for (var round = 1; ; round++, how = NextRound(how))
        {
            var fights = Measure(contests, road, tuner, how);
            foreach (var fight in fights)
            {
                _ = fight.Faults is [] ? missed.Remove(fight.Contest) : missed.Add(fight.Contest);
                tuner.Locate(fight.Contest, fight.Measured);
            }

            var mendable = fights.FindAll(fight => fight.IsMendable);
            if (mendable is [] ? unproved.Count == 0 : round >= MostRounds)
                return missed.Count;
            if (mendable is [])
            {
                // What was mended until it looked right may have had good luck, too.
                contests = [.. unproved];
                unproved.Clear();
                AnnounceOtherBattles(round + 1, contests.Count);
                continue;
            }

            contests = tuner.Apply(mendable.ConvertAll(fight => (fight.Contest, fight.Measured)));
            unproved.UnionWith(contests);
            Console.WriteLine($"round {round + 1}: {mendable.Count} were mended");
        }
    }

    private static Weighing NextRound(Weighing how) => how with { FirstSeed = how.FirstSeed + how.Battles };

    private static void AnnounceOtherBattles(int round, int fights) =>
        Console.WriteLine($"round {round}: {fights} once more, in other battles");

    /// <summary>Fights them all, and prints a line for each.</summary>
    /// <param name="before">What is known of them already, in the same order.</param>
    private static List<Weighed> Measure(
        List<Contest> contests, SavedRoad road, Tuner tuner, Weighing how, List<Weighed>? before = null)
    {
        Console.WriteLine("       fight        recommended  measured  off  wins  auto  seconds   hit  arrive with");
        var measured = Jobs.Run(contests, contest => Ask(new(
            contest, how.Battles, road.OfAllLives(contest.After), tuner.PowerOf(contest), tuner.Strengths)
        {
            Tolerance = ToleranceOf(contest),
            FirstSeed = how.FirstSeed,
            AsksAutomatic = how.Tuning == Tuning.None,
        }));
        return
        [
            .. contests.Zip(measured).Select((each, index) =>
            {
                var (contest, latest) = each;
                var fight = before?[index].Measured.And(latest) ?? latest;
                string[] faults = [.. FaultsOf(contest, fight)];
                Report(contest, fight, faults);
                return new Weighed(contest, fight, faults);
            }),
        ];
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

    private sealed record Weighed(Contest Contest, Gauged Measured, string[] Faults)
    {
        public bool IsMendable => Contest.Stage.Id > LastLesson && Array.Exists(Faults, fault => !fault.StartsWith(StarOfTime));
    }
}
