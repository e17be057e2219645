/*
 * Judges a measurement against a bound: AtMost and AtLeast fix which side of the goal passes,
 * IsMet compares, and ToString sets the verdict in columns for the console.
 */
namespace Tideward.Harness.Bench;

/// <summary>A measured value beside its goal.</summary>
public sealed record Figure(string Name, double Value, string Unit, double Goal, bool MoreIsBetter)
{
    /// <summary>
    /// Reaching the goal exactly is enough either way: AtMost with value 0 and goal 0 is met.
    /// </summary>
    public bool IsMet => MoreIsBetter ? Value >= Goal : Value <= Goal;

    public static Figure AtMost(string name, double value, double goal, string unit) => new(name, value, unit, goal, false);

    public static Figure AtLeast(string name, double value, double goal, string unit) => new(name, value, unit, goal, true);

    public override string ToString()
    {
        var verdict = IsMet ? "ok" : "MISSED";
        var bound = MoreIsBetter ? "at least" : "at most";
        return $"{verdict,-7}{Name,-60}{Value,10:0.###} {Unit,-6} goal: {bound} {Goal:0.###}";
    }
}
