namespace Tideward.Battles.Skills;

/// <summary>The comparisons that rows name by a number.</summary>
public static class NumberCompare
{
    public static bool IsTrue(int compareType, float a, float b) => compareType switch
    {
        0 => a < b,
        1 => a == b,
        2 => a > b,
        3 => a <= b,
        4 => a >= b,
        _ => true,
    };
}

/// <summary>A comparison with a fixed number, as two parameters of a row give it.</summary>
public readonly record struct Threshold(int CompareType, float Value)
{
    public bool IsMetBy(float number) => NumberCompare.IsTrue(CompareType, number, Value);
}
