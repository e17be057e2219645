namespace Tideward.Tools;

/// <summary>What the tables promise already, and nobody can have yet: ranges of rows, both ends included.</summary>
internal static class ToCome
{
    private static readonly (Type Table, int First, int Last)[] Rows =
    [
        // The seasons of the year, and the challenges.
        (typeof(StageData), 19001, 26438),
        (typeof(OpenFunctionData), 3, 4),
        (typeof(OpenFunctionData), 32, 36),
        (typeof(OpenFunctionData), 101, 103),
        (typeof(OpenFunctionData), 107, 116),
        (typeof(ItemData), 1011, 1013),
        (typeof(ItemData), 3052, 3081),
        (typeof(ItemData), 3151, 3151),
        (typeof(ItemData), 4009, 4031),
        (typeof(ItemData), 4035, 4043),

        // A map without a stage of the story, bonds, and what shops and rooms ask for or sell in vain.
        (typeof(OpenFunctionData), 19, 19),
        (typeof(StageData), 9100, 9102),
        (typeof(BountyLevelData), 25, 36),
        (typeof(ItemData), 1002, 1004),
        (typeof(ItemData), 1016, 1021),
        (typeof(ItemData), 2006, 2025),
        (typeof(ItemData), 3002, 3008),
    ];

    public static bool Holds(BaseData row) =>
        Rows.Any(range => range.Table == row.GetType() && range.First <= row.ID && row.ID <= range.Last);
}
