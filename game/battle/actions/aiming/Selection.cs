namespace Tideward.Battles.ActionTree;

/// <summary>The units that are marked as what an aim would hit. Choosing others lets the last ones go.</summary>
public sealed class Selection
{
    private readonly List<BaseUnit> units = [];

    public int Count => units.Count;

    public BaseUnit? First => units is [var first, ..] ? first : null;

    public void Set(List<BaseUnit> chosen)
    {
        Clear();
        foreach (var unit in chosen)
            Add(unit);
    }

    public void Add(BaseUnit unit)
    {
        unit.selected = true;
        units.Add(unit);
    }

    public void Clear()
    {
        foreach (var unit in units)
            unit.selected = false;
        units.Clear();
    }

    public void CopyTo(List<BaseUnit> targets) => targets.AddRange(units);
}
