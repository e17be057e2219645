namespace Tideward.Battles.Units;

/// <summary>
/// One state of one unit. It is the opposite of its default while anything holds it, or a state that it depends on.
/// </summary>
public sealed class UnitState(UnitStates state, bool defaultValue, params UnitState[] dependentStates)
{
    private readonly List<object> flags = [];
    private int heldParents;

    public UnitStates State => state;
    public bool IsHeld => flags.Count > 0 || heldParents > 0;
    public bool Value => defaultValue != IsHeld;
    public bool HasSingleHolder { get; init; }
    public bool TakesHolder => !HasSingleHolder || flags.Count == 0;
    public ReadOnlySpan<UnitState> DependentStates => dependentStates;

    /// <summary>False when the key holds it already.</summary>
    public bool AddFlag(object flag)
    {
        if (flags.Contains(flag))
            return false;
        flags.Add(flag);
        if (flags.Count == 1)
            TellDependents(1);
        return true;
    }

    public void RemoveFlag(object flag)
    {
        if (flags.Remove(flag) && flags.Count == 0)
            TellDependents(-1);
    }

    public void Clear()
    {
        if (flags.Count > 0)
            TellDependents(-1);
        flags.Clear();
    }

    public override string ToString() => $"{state} Flags:[{string.Concat(flags.Select(flag => $"{flag};"))}]";

    private void TellDependents(int change)
    {
        foreach (var dependent in dependentStates)
            dependent.heldParents += change;
    }
}
