using Tideward.Harness.Balance.Economy;

namespace Tideward.Harness.Balance.Hints;

/// <summary>
/// Asks of each sentence that tells a player what to do in a fight whether it does her good: a beginner obeys it, and fights the same
/// battles without it.
/// </summary>
internal static class HintRunner
{
    private const string List = "tests/balance.hints";

    private const int Battles = 20;

    /// <summary>With so many wins fewer in these, a hint is suspected.</summary>
    private const int Suspicious = 4;

    /// <summary>As long as it then costs a tenth of all battles, it is tried so often again, by which luck is ruled out.</summary>
    private const int Trials = 3, BattlesOfATrial = 60;

    /// <summary>Where the game's sentences stand.</summary>
    private static readonly string[] Told = ["*.table", "*.view", "*.txt", "*.texts"];

    public static int Run(string[] stages, List<Goal> listed)
    {
        DatasManager.LoadNow(ContentFolder.Packaged);
        var hints = UnknownWordException.Pick(
            File.ReadLines(List).Where(line => line is [not '#', ..]).Select(Hint.Parse), stages,
            (hint, stage) => $"{hint.Stage}" == stage);
        var goals = Goal.Of([.. hints.Select(hint => $"{hint.Stage}").Distinct()], listed).ToDictionary(goal => goal.Stage.Id);
        var road = new SavedRoad(goals.Values.Select(goal => goal.After), SavedRoad.Lives);
        var texts = string.Concat(Told.SelectMany(kind => Directory.GetFiles("content", kind, SearchOption.AllDirectories))
            .Select(File.ReadAllText));

        var unadvised = hints.ConvertAll(hint => hint with { Deed = "", Words = "" }).Distinct().ToList();
        var alone = unadvised.Zip(Jobs.Run(unadvised, hint => WinsOf(hint, 0, Battles))).ToDictionary();
        var faults = 0;
        Console.WriteLine($"wins   of {Battles}  without");
        foreach (var (hint, verdict) in hints.Zip(Jobs.Run(hints, Try)))
        {
            var isForgotten = !texts.Contains(hint.Words);
            faults += verdict.IsHarmful || isForgotten ? 1 : 0;
            Console.WriteLine(
                $"{(verdict.IsHarmful || isForgotten ? "MISSED" : "ok"),-7}{verdict.Wins,5}{verdict.Alone,9}  {hint}"
                + (isForgotten ? ": the game doesn't say so any more" : verdict.Doubt));
        }

        return Math.Min(1, faults);

        Verdict Try(Hint hint)
        {
            var without = hint with { Deed = "", Words = "" };
            var verdict = new Verdict(WinsOf(hint, 0, Battles), alone[without], false, "");
            if (verdict.Alone - verdict.Wins < Suspicious)
                return verdict;
            var (wins, winsAlone, fought) = (0, 0, 0);
            do
            {
                wins += WinsOf(hint, Battles + fought, BattlesOfATrial);
                winsAlone += WinsOf(without, Battles + fought, BattlesOfATrial);
                fought += BattlesOfATrial;
            }
            while (10 * (winsAlone - wins) >= fought && fought < Trials * BattlesOfATrial);
            return verdict with
            {
                IsHarmful = 10 * (winsAlone - wins) >= fought,
                Doubt = $", and {wins} beside {winsAlone} of {fought} others",
            };
        }

        int WinsOf(Hint hint, int fought, int battles) => BalanceRunner.Ask(
            new(hint.Stage, battles, [new(Fighter.Beginner, Wins.Any)], road.OfAllLives(goals[hint.Stage].After))
            {
                IsFitted = true,
                Order = hint.Before,
                Deed = hint.Deed,
                Fought = fought,
            }).Battles[Fighter.Beginner].Count(battle => battle.IsWon);
    }

    /// <param name="Doubt">How the battles went that had to decide.</param>
    private sealed record Verdict(int Wins, int Alone, bool IsHarmful, string Doubt);

    /// <summary>One line of the file, which says what its columns mean.</summary>
    /// <param name="Before">The order in force until she obeys. The one that all begin with is only told to whoever has left it.</param>
    private sealed record Hint(int Stage, GroupActionMode Before, string Deed, string Words)
    {
        public static Hint Parse(string line)
        {
            var columns = line.Split(' ', count: 3, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            var before = columns[1].Split(',').Contains("order:1") ? GroupActionMode.Gather : GroupActionMode.Normal;
            return new(int.Parse(columns[0]), before, columns[1], columns[2]);
        }

        public override string ToString() => $"{Stage} {Deed}: {Words}";
    }
}
