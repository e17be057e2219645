namespace Tideward.Battles.Units;

/// <summary>The lists in which queries for units answer. Whoever asks at every frame gives them back; others need not.</summary>
public static class UnitFilterCache
{
    private static readonly ClassInstancePool<List<BaseUnit>> Lists = new(() => [], list => list.Clear());

    public static List<BaseUnit> GetBaseUnitList() => Lists.Spawn();

    public static void PushBaseUnitList(List<BaseUnit> list) => Lists.Despawn(list);

    /// <summary>Replaces the contents of a list of the caller's own with an answer, and gives the answer back.</summary>
    public static List<BaseUnit> MoveInto(List<BaseUnit> own, List<BaseUnit> answer)
    {
        own.Clear();
        own.AddRange(answer);
        PushBaseUnitList(answer);
        return own;
    }

    public static void Reset() => Lists.Clear();
}
