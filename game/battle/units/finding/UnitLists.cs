namespace Tideward.Battles.Units;

/// <summary>What queries do to lists of units: in place, keeping the order, and without allocating.</summary>
internal static class UnitLists
{
    /// <param name="given">What the test needs, so that it captures nothing.</param>
    public static List<BaseUnit> Keep<T>(this List<BaseUnit> units, T given, Func<BaseUnit, T, bool> test)
    {
        var kept = 0;
        for (var i = 0; i < units.Count; i++)
        {
            if (test(units[i], given))
                units[kept++] = units[i];
        }

        units.RemoveRange(kept, units.Count - kept);
        return units;
    }

    /// <summary>A range of 0 or less keeps all.</summary>
    public static List<BaseUnit> Within(this List<BaseUnit> units, Vector3 position, float range) => range <= 0
        ? units
        : units.Keep((position, range), static (unit, area) => Vector3.Distance(unit.Position, area.position) < area.range);

    public static List<BaseUnit> Without(this List<BaseUnit> units, List<BaseUnit>? excluded) =>
        excluded == null ? units : units.Keep(excluded, static (unit, others) => !others.Contains(unit));

    /// <summary>Adds a pooled list, nearest first, and gives it back.</summary>
    public static void AddByDistance(this List<BaseUnit> units, List<BaseUnit> group, Vector3 position)
    {
        while (group.NearestTo(position) is { } nearest)
        {
            units.Add(nearest);
            group.Remove(nearest);
        }

        UnitFilterCache.PushBaseUnitList(group);
    }

    public static BaseUnit? NearestTo(this List<BaseUnit> units, Vector3 position)
    {
        BaseUnit? nearest = null;
        var least = float.MaxValue;
        foreach (var unit in units)
        {
            var distance = Vector3.DistanceSquared(unit.Position, position);
            if (distance < least)
                (nearest, least) = (unit, distance);
        }

        return nearest;
    }

    /// <summary>Gives a pooled list back, and passes on what was chosen from it.</summary>
    public static BaseUnit? Leaving(this List<BaseUnit> units, BaseUnit? chosen)
    {
        UnitFilterCache.PushBaseUnitList(units);
        return chosen;
    }
}
