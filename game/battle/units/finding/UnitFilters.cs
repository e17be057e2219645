namespace Tideward.Battles.Units;

/// <summary>Picks units from a list, which it leaves as it is. The answer is a list of <see cref="UnitFilterCache"/>.</summary>
public interface IUnitFilter
{
    List<BaseUnit> Filter(List<BaseUnit> units);
}

/// <summary>Keeps those who pass one test, in their order.</summary>
public class UnitCustomFilter(Func<BaseUnit, bool> filterFunc) : IUnitFilter
{
    public List<BaseUnit> Filter(List<BaseUnit> units)
    {
        var found = UnitFilterCache.GetBaseUnitList();
        found.AddRange(units);
        return found.Keep(filterFunc, static (unit, passes) => passes(unit));
    }
}

/// <summary>Those who live and are on the field.</summary>
public sealed class UnitAliveAndActiveFilter() : UnitCustomFilter(unit => unit is { isDead: false, isActive: true });

/// <summary>Those of a camp who may be aimed at.</summary>
public sealed class UnitCampFilter(Camp camp)
    : UnitCustomFilter(unit => unit.camp == camp && unit.stateManager[UnitStates.Selectable]);

/// <summary>Those who treat a camp as their enemy.</summary>
public sealed class UnitOpponentFilter(Camp camp) : UnitCustomFilter(unit => unit.IsOpponent(camp));

/// <summary>The invincible, or all others.</summary>
public sealed class UnitInvincibleFilter(bool isInvincible) : UnitCustomFilter(unit => unit.isInvincible == isInvincible);

/// <summary>Those who are drawn nearer to a point than the range; with a range of 0, everybody.</summary>
public sealed class UnitInRangeFilter(Vector3 position, float range)
    : UnitCustomFilter(unit => range == 0 || Vector3.Distance(unit.Node.Position, position) < range);

/// <summary>All but those listed.</summary>
public sealed class UnitExcludeFilter(List<BaseUnit> excludeList) : UnitCustomFilter(unit => !excludeList.Contains(unit));

/// <summary>Those who pass both; the second filter is asked first.</summary>
public sealed class UnitAndFilter(IUnitFilter filter1, IUnitFilter filter2) : IUnitFilter
{
    public List<BaseUnit> Filter(List<BaseUnit> units)
    {
        using var passed = filter2.Filter(units).Lent();
        return filter1.Filter(passed.Items);
    }
}

/// <summary>Those who pass the first filter, followed by those who pass only the second.</summary>
public sealed class UnitOrFilter(IUnitFilter filter1, IUnitFilter filter2) : IUnitFilter
{
    public List<BaseUnit> Filter(List<BaseUnit> units)
    {
        var found = filter1.Filter(units);
        using var more = filter2.Filter(units).Without(found).Lent();
        found.AddRange(more.Items);
        return found;
    }
}
