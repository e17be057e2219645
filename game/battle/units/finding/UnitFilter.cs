namespace Tideward.Battles.Units;

/// <summary>
/// Tells effects and triggers who is on which side. Unlike <see cref="UnitFinder"/> it also counts those who are off the
/// field. Its answers are lists of <see cref="UnitFilterCache"/>.
/// </summary>
public sealed class UnitFilter(Dictionary<Camp, List<BaseUnit>> units)
{
    private static CampManager Camps => Battle.instance.campManager;

    public List<BaseUnit> GetUnitsByCamp(Camp camp) => GetUnitsByCamps([camp]);

    public List<BaseUnit> GetUnitsByCamps(ReadOnlySpan<Camp> camps)
    {
        var found = UnitFilterCache.GetBaseUnitList();
        foreach (var camp in camps)
            found.AddRange(units[camp]);
        found.RemoveAll(static unit => !unit.IsReady || unit.isDead || !unit.stateManager[UnitStates.Selectable]);
        return found;
    }

    public List<BaseUnit> GetAllyUnits(Camp camp) => GetUnitsByCamps(Camps.GetAllyCamps(camp));

    public List<BaseUnit> GetOpponentUnits(Camp camp) => GetUnitsByCamps(Camps.GetOpponentCamps(camp));

    public List<BaseUnit> GetOpponentUnitsInRange(Vector3 position, float range, Camp camp) =>
        GetOpponentUnits(camp).Within(position, range);

    public List<BaseUnit> GetAliveOpponentUnitsByCampAndDistanceInRange(Vector3 position, float range, Camp camp) =>
        GetAliveUnitsInRangeByDistance(position, range, Camps.GetOpponentCamps(camp));

    /// <summary>Camp by camp, and in each the nearest first.</summary>
    public List<BaseUnit> GetAliveUnitsInRangeByDistance(Vector3 position, float range, ReadOnlySpan<Camp> camps)
    {
        var found = UnitFilterCache.GetBaseUnitList();
        foreach (var camp in camps)
        {
            var group = GetUnitsByCamp(camp);
            group.RemoveAll(static unit => !unit.IsRunning || !unit.isActive);
            found.AddByDistance(group.Within(position, range), position);
        }
        return found;
    }
}
