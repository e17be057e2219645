using System.Text.Json;
using Tideward.Harness.Balance.Economy;

namespace Tideward.Harness.Balance;

/// <summary>What a child process has found out about a stage.</summary>
/// <param name="Powers">With which each life arrives there.</param>
/// <param name="Arms">Who fights with what in each life.</param>
/// <param name="Rows">The value rows of its battles.</param>
internal sealed record Gauged(int Recommended, int[] Powers, string[] Arms, int[] Rows, List<Bout> Bouts);

/// <summary>
/// Asks of each stage whether the power that it recommends is the one with which a beginner wins two times in three. Where it is
/// not, either the number can follow the monsters, or the monsters the number.
/// </summary>
internal static class PowerRunner
{
    /// <summary>What a child process is started with, which then is asked about one stage after the other.</summary>
    public const string GaugeCommand = "gauge";

    /// <summary>So far a recommended power may be from the truth.</summary>
    private const float Tolerance = 0.08f;

    /// <summary>Nobody is to lose the fights up to this one, so they may ask for more than it takes.</summary>
    private const int LastLesson = 4;

    /// <summary>At equal power the wins of one life may differ so much from the mean.</summary>
    private const float FairShare = 0.2f;

    private const int Battles = 60;

    /// <summary>A fight whose monsters would make it longer than this share of its goal gets stronger ones instead.</summary>
    private const float FullTime = 0.9f;

    public enum Remedy
    {
        None,
        Number,
        Monsters,
    }

    public static int Run(string[] words, List<Goal> goals, int battles = Battles, Remedy remedy = Remedy.None) => words switch
    {
        ["--battles", var count, .. var rest] => Run(rest, goals, int.Parse(count), remedy),
        ["--write", .. var rest] => Run(rest, goals, battles, Remedy.Number),
        ["--tune", .. var rest] => Run(rest, goals, battles, Remedy.Monsters),
        _ => Compare(words, goals, battles, remedy),
    };

    public static Gauged Ask(int stage, int battles, GroupActionMode order, params string[] saves) =>
        JsonSerializer.Deserialize<Gauged>(Jobs.AskWorker(
            GaugeCommand, JsonSerializer.Serialize(new Question(stage, battles, order, saves))))!;

    public static int Answer()
    {
        Log.ToConsole = false;
        using var trial = new StageTrial();
        return Jobs.Serve(question => JsonSerializer.Serialize(Measure(trial, JsonSerializer.Deserialize<Question>(question)!)));
    }

    private static int Compare(string[] stages, List<Goal> goals, int battles, Remedy remedy)
    {
        DatasManager.LoadNow(ContentFolder.Packaged);
        goals = stages is []
            ? goals.FindAll(goal => DatasManager.Get<StageData>(goal.Stage)!.SceneType == SceneType.StoryMission)
            : Goal.Of(stages, goals);
        var road = new SavedRoad(goals.Select(goal => goal.After), SavedRoad.Lives);
        Console.WriteLine("       stage  recommended  measured  off  seconds  arrive with  wins of each life beside the mean");
        var faults = 0;
        var measured = Jobs.Run(
            goals, goal => Ask(goal.Stage, battles, GroupActionMode.Normal, road.OfAllLives(goal.After)));
        foreach (var (goal, stage) in goals.Zip(measured))
        {
            faults += Report(goal, stage) ? 1 : 0;
            Mend(remedy, goal, stage);
        }

        return faults == 0 ? 0 : 1;
    }

    private static Gauged Measure(StageTrial trial, Question asked)
    {
        trial.Face(asked.Stage);
        trial.Order = asked.Order;
        List<(int Power, string Arms)> teams = [];
        foreach (var save in asked.Saves)
        {
            trial.Enter(save);
            teams.Add((trial.Power, trial.Arms));
        }

        var bouts = new Gauge(trial, asked.Saves, GoalOf(asked.Stage)).Measure(asked.Battles);
        return new(
            trial.Recommended, [.. teams.Select(team => team.Power)], [.. teams.Select(team => team.Arms)],
            trial.ValueRows, bouts);
    }

    private static bool Report(Goal goal, Gauged stage)
    {
        var curve = WinCurve.Through(stage.Bouts);
        var full = FullPower(goal.Stage, curve);
        var off = full / stage.Recommended - 1;
        float[] lives = [.. stage.Bouts.GroupBy(bout => bout.Life).OrderBy(life => life.Key).Select(life =>
            life.Average(bout => (bout.IsWon ? 1 : 0) - curve.WinsAt(bout.Power)))];
        var isUntrue = MathF.Abs(off) > Tolerance && (goal.Stage > LastLesson || off > 0);
        Console.WriteLine(
            $"{(isUntrue ? "MISSED" : "ok"),-7}{goal.Stage,-7}{stage.Recommended,11}{full,10:0}{off,5:+0%;-0%}"
            + $"{SecondsOf(stage),9:0}{stage.Powers.Average(),13:0}"
            + $"  {string.Concat(lives.Select(life => $"{life,6:+0%;-0%}"))}");
        foreach (var life in lives.Index().Where(life => MathF.Abs(life.Item) > FairShare))
            Console.WriteLine($"       {life.Item:+0%;-0%} with {stage.Arms[life.Index]}");
        return isUntrue;
    }

    /// <summary>What counts as 100 % there.</summary>
    private static float FullPower(int stage, WinCurve curve) => curve.PowerFor(GoalOf(stage));

    private static float GoalOf(int stage) => StageTrial.RowOf(stage).MapID > 0 ? WinCurve.GoalOfMaps : WinCurve.Goal;

    private static void Mend(Remedy remedy, Goal goal, Gauged stage)
    {
        var full = FullPower(goal.Stage, WinCurve.Through(stage.Bouts));
        if (goal.Stage <= LastLesson || MathF.Abs(full / stage.Recommended - 1) < Tolerance / 2)
            return;
        if (remedy == Remedy.Number)
            ValueRows.SetRecommended(stage.Rows[0], goal.Stage, full);
        if (remedy != Remedy.Monsters)
            return;

        // Twice the life and half the attack are as hard, and last twice as long.
        var change = stage.Recommended / full;
        var life = MathF.Min(change, MathF.Max(1, FullTime * goal.Seconds / SecondsOf(stage)));
        var attack = change * change / life;
        int[] shared = [.. stage.Rows.Where(battle => !ValueRows.Strengthen(battle, life, attack))];
        if (shared is not [])
        {
            Console.WriteLine(
                $"       rows {string.Join(", ", shared)} need {life:0.00} times the life and {attack:0.00} times the attack");
        }
    }

    private sealed record Question(int Stage, int Battles, GroupActionMode Order, string[] Saves);

    private static float SecondsOf(Gauged stage) =>
        stage.Bouts.Where(bout => bout.IsWon).Select(bout => bout.Seconds).DefaultIfEmpty(1).Average();
}
