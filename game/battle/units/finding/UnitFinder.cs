namespace Tideward.Battles.Units;

/// <summary>Whom a search leaves out or takes in, beyond the usual.</summary>
[Flags]
public enum UnitFinderOptions
{
    None = 0,
    ExcludeInvincible = 1,
    IncludeUnselectables = 2,
}

/// <summary>
/// Answers who is where among the units on the field. A range of 0 or less stands for any distance, and lists come
/// from <see cref="UnitFilterCache"/>.
/// </summary>
public sealed partial class UnitFinder(Dictionary<Camp, List<BaseUnit>> units)
{
    private static readonly Camp[] EveryCamp = Enum.GetValues<Camp>();

    private static CampManager Camps => Battle.instance.campManager;

    /// <summary>Those who live, are on the field and may be aimed at.</summary>
    public List<BaseUnit> GetUnitsByCamps(ReadOnlySpan<Camp> camps, UnitFinderOptions options = default) =>
        GetListed(camps).Keep(options, static (unit, options) =>
            unit is { isDead: false, isCreating: false, IsRunning: true, isActive: true, IsReady: true }
            && ((options & UnitFinderOptions.IncludeUnselectables) != 0 || unit.stateManager[UnitStates.Selectable])
            && ((options & UnitFinderOptions.ExcludeInvincible) == 0 || !unit.isInvincible));

    public List<BaseUnit> GetUnitsInRange(
        Vector3 position, float range, ReadOnlySpan<Camp> camps, UnitFinderOptions options = default) =>
        GetUnitsByCamps(camps, options).Within(position, range);

    public List<BaseUnit> GetOpponentUnitsInRange(
        Vector3 position, Camp camp, float range = 0, UnitFinderOptions options = default) =>
        GetUnitsInRange(position, range, Camps.GetOpponentCamps(camp), options);

    /// <summary>The allies.</summary>
    public List<BaseUnit> GetAlienUnitsInRange(
        Vector3 position, Camp camp, float range = 0, UnitFinderOptions options = default) =>
        GetUnitsInRange(position, range, Camps.GetAllyCamps(camp), options);

    /// <summary>From the last camp to the first, and in each the nearest first.</summary>
    public List<BaseUnit> GetUnitsInRangeByDistance(
        Vector3 position, float range, ReadOnlySpan<Camp> camps, UnitFinderOptions options = default)
    {
        var found = UnitFilterCache.GetBaseUnitList();
        for (var i = camps.Length - 1; i >= 0; i--)
            found.AddByDistance(GetUnitsInRange(position, range, [camps[i]], options), position);
        return found;
    }

    /// <summary>Also finds a unit that may not be aimed at, and one at the very end of the range.</summary>
    public BaseUnit? GetClosestUnitInRange(
        Vector3 position, float range, List<BaseUnit>? excludeList, ReadOnlySpan<Camp> camps, UnitFinderOptions options = default)
    {
        var found = GetUnitsByCamps(camps, options | UnitFinderOptions.IncludeUnselectables).Without(excludeList);
        var nearest = found.Leaving(found.NearestTo(position));
        return nearest != null && (range <= 0 || Vector3.Distance(nearest.Position, position) <= range) ? nearest : null;
    }

    public BaseUnit? GetClosestOpponentUnitInRange(
        Vector3 position, Camp camp, float range = 0, UnitFinderOptions options = default, List<BaseUnit>? excludeList = null) =>
        GetClosestUnitInRange(position, range, excludeList, Camps.GetOpponentCamps(camp), options);

    public BaseUnit? GetRandomOpponentUnitInRange(
        Vector3 position, Camp camp, float range = 0, UnitFinderOptions options = default, List<BaseUnit>? excludeList = null) =>
        DrawFrom(GetOpponentUnitsInRange(position, camp, range, options).Without(excludeList));

    public BaseUnit? GetRandomUnit(ReadOnlySpan<Camp> camps, UnitFinderOptions options = default) =>
        DrawFrom(GetUnitsByCamps(camps, options));

    /// <summary>All who are listed, even the dead.</summary>
    public List<BaseUnit> GetOppnentUnits(Camp camp) => GetListed(Camps.GetOpponentCamps(camp));

    /// <summary>Without a type, all monsters count.</summary>
    public List<BaseUnit> GetMonstersByTypeInRange(
        Vector3 position, MonsterType[] monsterTypes, float range, ReadOnlySpan<Camp> camps,
        UnitFinderOptions options = default) =>
        GetUnitsInRange(position, range, camps, options).Keep(monsterTypes, static (unit, types) =>
            unit is MonsterUnit { monsterData: { } row } && (types.Length == 0 || Array.IndexOf(types, row.MonsterType) >= 0));

    public List<BaseUnit> GetUnitsByMonsterId(int monsterId) =>
        GetListed(EveryCamp).Keep(monsterId, static (unit, id) => unit is MonsterUnit monster && monster.monsterID == id);

    public BaseUnit? GetUnitByMonsterId(int monsterId)
    {
        var found = GetUnitsByMonsterId(monsterId);
        return found.Leaving(found.Count > 0 ? found[0] : null);
    }

    private static BaseUnit? DrawFrom(List<BaseUnit> found) =>
        found.Leaving(found.Count > 0 ? found[Rng.Range(0, found.Count)] : null);

    private List<BaseUnit> GetListed(ReadOnlySpan<Camp> camps)
    {
        var found = UnitFilterCache.GetBaseUnitList();
        foreach (var camp in camps)
        {
            if (camp == Camp.ChaoticEvil)
            {
                foreach (var home in EveryCamp)
                    AddMembers(found, units[home], camp);
            }
            else
            {
                AddMembers(found, units[camp], camp);
            }
        }

        return found;
    }

    /// <summary>A confused unit stays in the list of its old camp, so each unit is asked.</summary>
    private static void AddMembers(List<BaseUnit> found, List<BaseUnit> listed, Camp camp)
    {
        foreach (var unit in listed)
        {
            if (unit.camp == camp)
                found.Add(unit);
        }
    }
}
