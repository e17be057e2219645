namespace Tideward.Battles.Units;

/// <summary>
/// The lists that queries for units return. Code that asks in every frame gives them back; other code need not.
/// </summary>
public static class UnitFilterCache
{
    public static List<BaseUnit> GetBaseUnitList() => BattleInstancePool.Spawn<List<BaseUnit>>();

    public static void PushBaseUnitList(List<BaseUnit> list) => BattleInstancePool.Despawn(list);

    /// <summary>Gives the answer back at the end of a <c>using</c>.</summary>
    public static LentList<BaseUnit> Lent(this List<BaseUnit> answer) => new(answer);

    /// <summary>Replaces the contents of a list of the caller's own with an answer, and gives the answer back.</summary>
    public static List<BaseUnit> MoveInto(List<BaseUnit> own, List<BaseUnit> answer)
    {
        own.Clear();
        own.AddRange(answer);
        PushBaseUnitList(answer);
        return own;
    }
}
