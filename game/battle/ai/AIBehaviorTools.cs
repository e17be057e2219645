namespace Tideward.Battles.AI;

/// <summary>How a task compares a number with its setting.</summary>
public enum CompareType
{
    Greater,
    GreaterOrEqual,
    Equal,
    Less,
    LessOrEqual,
}

/// <summary>The comparison that conditions are written with.</summary>
public static class AIBehaviorTools
{
    /// <param name="tolerance">Only a negative one matters: it widens the ordered comparisons.</param>
    public static bool CompareNumber(double a, CompareType compareType, double b, float tolerance = 0)
    {
        var slack = MathF.Max(0, -tolerance);
        return compareType switch
        {
            CompareType.Greater => a > b - slack,
            CompareType.GreaterOrEqual => a >= b - slack,
            CompareType.Equal => a == b,
            CompareType.Less => a < b + slack,
            CompareType.LessOrEqual => a <= b + slack,
            _ => false,
        };
    }
}
