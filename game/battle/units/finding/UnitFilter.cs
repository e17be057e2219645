/*
 * Answers questions about units by camp, state and distance in two ways. The static methods sift a
 * list that the caller already holds, and go through Sift, which trades it for a new one. The
 * instance methods start from the shared camp lists and gather through GetUnitsByCamps, whose
 * pooled copy lets later steps filter in place without changing the camps.
 */
namespace Tideward.Battles.Units;

/// <summary>
/// Tells effects and triggers who is on which side. Unlike <see cref="UnitFinder"/> it also counts those who are off the
/// field. Its answers are lists of <see cref="UnitFilterCache"/>.
/// </summary>
public sealed class UnitFilter(Dictionary<Camp, List<BaseUnit>> units)
{
    private static readonly UnitAliveAndActiveFilter Alive = new();

    private static CampManager Camps => Battle.instance.campManager;

    // These use up the list that they are given.
    public static List<BaseUnit> FilterRange(List<BaseUnit> list, Vector3 position, float range) =>
        Sift(list, new UnitInRangeFilter(position, range));

    public static List<BaseUnit> FilterAliveUnits(List<BaseUnit> list) => Sift(list, Alive);

    public static List<BaseUnit> FilterCamp(List<BaseUnit> list, Camp camp) => Sift(list, new UnitCampFilter(camp));

    public static List<BaseUnit> FilterOpponent(List<BaseUnit> list, Camp camp) => Sift(list, new UnitOpponentFilter(camp));

    public static List<BaseUnit> FilterInvincible(List<BaseUnit> list, bool isInvincible) =>
        Sift(list, new UnitInvincibleFilter(isInvincible));

    /// <summary>
    /// Only the first list is used up; excludeList is just read and stays the caller's.
    /// </summary>
    public static List<BaseUnit> FilteExclude(List<BaseUnit> list, List<BaseUnit> excludeList) =>
        Sift(list, new UnitExcludeFilter(excludeList));

    public List<BaseUnit> GetUnitsByCamp(Camp camp) => GetUnitsByCamps([camp]);

    public List<BaseUnit> GetUnitsByCamps(ReadOnlySpan<Camp> camps)
    {
        var found = UnitFilterCache.GetBaseUnitList();
        // Goes by the list in which a unit stands and doesn't compare its own camp, so a confused
        // unit is found under its old one. A camp without a list throws.
        foreach (var camp in camps)
            found.AddRange(units[camp]);
        found.RemoveAll(static unit => !unit.IsReady || unit.isDead || !unit.stateManager[UnitStates.Selectable]);
        return found;
    }

    public List<BaseUnit> GetAllyUnits(Camp camp) => GetUnitsByCamps(Camps.GetAllyCamps(camp));

    public List<BaseUnit> GetAllyUnits(Camp camp, Func<BaseUnit, bool>? conditionFun) =>
        GetAllyUnits(camp).Keep(conditionFun, static (unit, passes) => passes?.Invoke(unit) != false);

    public List<BaseUnit> GetOpponentUnits(Camp camp) => GetUnitsByCamps(Camps.GetOpponentCamps(camp));

    /// <summary>
    /// A range of 0 or less keeps all here, whereas FilterRange does so only at exactly 0 and keeps
    /// nobody below it.
    /// </summary>
    public List<BaseUnit> GetOpponentUnitsInRange(Vector3 position, float range, Camp camp) =>
        GetOpponentUnits(camp).Within(position, range);

    public List<BaseUnit> GetAliveOpponentUnitsByCampAndDistanceInRange(Vector3 position, float range, Camp camp) =>
        GetAliveUnitsInRangeByDistance(position, range, Camps.GetOpponentCamps(camp));

    /// <summary>Camp by camp, and in each the nearest first.</summary>
    public List<BaseUnit> GetAliveUnitsInRangeByDistance(Vector3 position, float range, ReadOnlySpan<Camp> camps)
    {
        var found = UnitFilterCache.GetBaseUnitList();
        // FilterAliveUnits trades in the camp's list and AddByDistance gives back the one that
        // replaced it, so only the answer stays out of the pool. Distances of 5 and 2 in the first
        // camp and 1 in the second come out as 2, 5, 1.
        foreach (var camp in camps)
            found.AddByDistance(FilterAliveUnits(GetUnitsByCamp(camp)).Within(position, range), position);
        return found;
    }

    private static List<BaseUnit> Sift(List<BaseUnit> list, IUnitFilter filter)
    {
        // The using ends after Filter has built its answer, so the list is read to its end before
        // the pool gets it back.
        using var given = list.Lent();
        return filter.Filter(list);
    }
}
