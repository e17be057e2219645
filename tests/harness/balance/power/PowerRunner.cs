using System.Text.Json;
using Tideward.Harness.Balance.Economy;

namespace Tideward.Harness.Balance;

/// <summary>
/// Measures what 100 % of power is at each stage, and compares it with what the stage recommends.
/// </summary>
internal static class PowerRunner
{
    /// <summary>What a child process is started with: one stage, and the same milestone of several lives.</summary>
    public const string GaugeCommand = "gauge";

    public static int Run(List<Goal> goals, int battles)
    {
        var road = new SavedRoad(goals.Select(goal => goal.After), SavedRoad.Lives);
        var measured = Jobs.Run(goals, goal => Ask(goal.Stage, battles, Fighter.Beginner, GroupActionMode.Normal, road.OfAllLives(goal.After)));
        Console.WriteLine("stage  recommended  measured  steep  seconds  arrives with      by life");
        foreach (var (goal, stage) in goals.Zip(measured))
        {
            var curve = WinCurve.Through(stage.Bouts);
            var lives = stage.Bouts.GroupBy(bout => bout.Life).Select(life =>
                (float)life.Count(bout => bout.IsWon) / life.Count() - life.Average(bout => curve.WinsAt(bout.Power)));
            Console.WriteLine(
                $"{goal.Stage,-7}{stage.Recommended,11}{curve.Full,10:0}{curve.Steepness,7:0}"
                + $"{stage.Bouts.Where(bout => bout.IsWon).Select(bout => bout.Seconds).DefaultIfEmpty().Average(),9:0}  "
                + $"{string.Join(' ', stage.Powers)}  {string.Join(' ', lives.Select(life => $"{life,5:+0%;-0%}"))}");
        }

        return 0;
    }

    public static Gauged Ask(int stage, int battles, Fighter fighter, GroupActionMode order, params string[] saves) =>
        JsonSerializer.Deserialize<Gauged>(Jobs.Ask([GaugeCommand, $"{stage}", $"{battles}", $"{fighter}", $"{order}", .. saves]))!;

    public static int Measure(int stage, int battles, Fighter fighter, GroupActionMode order, string[] saves)
    {
        Log.ToConsole = false;
        using var trial = new StageTrial(stage, save: null, extraLevels: 0) { Order = order };
        var powers = saves.Select(save =>
        {
            trial.Enter(save);
            return trial.Power;
        }).ToList();
        var bouts = new Gauge(trial, saves).Measure(battles, fighter);
        Console.WriteLine(JsonSerializer.Serialize(new Gauged(trial.Values.RecommendAbility, powers, bouts)));
        return 0;
    }

    internal sealed record Gauged(int Recommended, List<int> Powers, List<Bout> Bouts);
}
