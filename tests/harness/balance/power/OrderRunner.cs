using Tideward.Harness.Balance.Economy;

namespace Tideward.Harness.Balance;

/// <summary>
/// Lets the same teams fight under each order, and compares how often they win at the power that is enough for a beginner who
/// gives none. Which order it is must matter, but not decide, and each has to be the best somewhere.
/// </summary>
internal static class OrderRunner
{
    private const int Battles = 60;

    /// <summary>In points between the best order and the worst.</summary>
    private const float MostApart = 0.2f;

    private static readonly GroupActionMode[] Orders = [GroupActionMode.Normal, GroupActionMode.Gather, GroupActionMode.Avoid];

    public static int Run(string[] words, List<Goal> goals)
    {
        goals.RemoveAll(goal => words is [] ? !goal.PaysToPlay : !words.Contains($"{goal.Stage}"));
        var road = new SavedRoad(goals.Select(goal => goal.After), SavedRoad.Lives);
        var curves = Jobs.Run(
            from goal in goals from order in Orders select (goal, order),
            asked => WinCurve.Through(PowerRunner.Ask(
                asked.goal.Stage, Battles, asked.order, road.OfAllLives(asked.goal.After)).Bouts));
        Console.WriteLine("       stage   engage  gather   avoid");
        var faults = 0;
        var best = new HashSet<int>();
        foreach (var (goal, measured) in goals.Zip(curves.Chunk(Orders.Length)))
        {
            var enough = measured[0].Full;
            float[] wins = [.. measured.Select(curve => curve.WinsAt(enough))];
            var isApart = wins.Max() - wins.Min() > MostApart;
            faults += isApart ? 1 : 0;
            best.Add(Array.IndexOf(wins, wins.Max()));
            Console.WriteLine(
                $"{(isApart ? "MISSED" : "ok"),-7}{goal.Stage,-7}{string.Concat(wins.Select(share => $"{share,8:0%}"))}");
        }

        foreach (var order in goals.Count < Orders.Length ? [] : Orders.Where((_, place) => !best.Contains(place)))
        {
            Console.WriteLine($"MISSED {order} is the best nowhere");
            faults++;
        }

        return faults == 0 ? 0 : 1;
    }
}
