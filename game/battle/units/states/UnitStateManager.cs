using static Tideward.Battles.Units.UnitStates;

namespace Tideward.Battles.Units;

/// <summary>
/// A unit's states. Many things impose the same state at overlapping times, so none of them sets it: each holds it with a key of
/// its own, and releases it with that key. Holding a permission takes it away.
/// </summary>
public sealed class UnitStateManager : BaseUnitController
{
    private const int PermissionBase = 10000;

    private static readonly UnitStates[] Abilities = [CanAttack, CanTurn, CanMove, CanCastSkill];

    private static readonly UnitStates[] AbilitiesAndControl = [.. Abilities, Controllable];

    private readonly Dictionary<UnitStates, UnitState> states = [];
    private StateAchieves achieves = null!;
    private UnitState dead = null!;

    public bool IsDead => dead.Value;

    public bool this[UnitStates state] => GetState(state)?.Value ?? false;

    public UnitState? GetState(UnitStates state)
    {
        if (states.TryGetValue(state, out var known))
            return known;
        if (Define(state) is { } made)
            return states[state] = made;
        Log.Error($"单位没有{state}状态!");
        return null;
    }

    public bool CheckIsEnableToAdd(UnitStates state) => GetState(state)?.TakesHolder ?? false;

    /// <summary>False when the state takes no further holder, or this key holds it already.</summary>
    public bool AddStateFlag(UnitStates state, object flag)
    {
        if (GetState(state) is not { TakesHolder: true, Value: var before } held || !held.AddFlag(flag))
            return false;
        AnnounceChange(held, before);
        return true;
    }

    public void RemoveStateFlag(UnitStates state, object flag)
    {
        if (GetState(state) is not { Value: var before } held)
            return;
        held.RemoveFlag(flag);
        AnnounceChange(held, before);
    }

    /// <summary>Drops all its holders without a word: no event is sent, and the unit does not react.</summary>
    public void ClearState(UnitStates state) => GetState(state)?.Clear();

    /// <summary>Lets go of everything, and announces the built-in states before those of the table.</summary>
    public void Reset()
    {
        using var held = BattleInstancePool.Lend<UnitState>();
        foreach (var (_, state) in states)
        {
            if (state.IsHeld)
                held.Items.Add(state);
        }

        held.Items.Sort((a, b) => (a.State < Dead, a.State).CompareTo((b.State < Dead, b.State)));
        held.Items.ForEach(state => state.Clear());
        foreach (var state in held)
            DispatchStateChangeEvent(state);
    }

    protected override void OnCreate()
    {
        dead = GetState(Dead)!;
        achieves = new StateAchieves(unit);
    }

    private UnitState? Define(UnitStates state) => state switch
    {
        CanAttack or CanTurn or CanMove or CanCastSkill or TurnOnAnimationChange or Selectable => new(state, true),
        Controllable => new(state, true, StatesOf(Abilities)),
        AnimationPlay => new(state, true, StatesOf(AbilitiesAndControl)),
        StopAction or Dead => new(state, false, StatesOf(AbilitiesAndControl)),
        > Dead when Enum.IsDefined(state) => new(state, false),
        _ => DatasManager.TryGet1<StateData>((int)state) is { } row ? Define(row) : null,
    };

    private UnitState Define(StateData row)
    {
        var forbidden = Array.ConvertAll(row.ForbiddenAbility, number => (UnitStates)(PermissionBase + number));
        return new((UnitStates)row.ID, false, StatesOf(forbidden)) { HasSingleHolder = row.StateExclusion.Contains(row.ID) };
    }

    private UnitState[] StatesOf(UnitStates[] names)
    {
        using var found = BattleInstancePool.Lend<UnitState>();
        foreach (var name in names)
        {
            if (GetState(name) is { } state)
                found.Items.Add(state);
        }

        return [.. found.Items];
    }

    private void AnnounceChange(UnitState state, bool before)
    {
        if (state.Value == before)
            return;
        foreach (var dependent in state.DependentStates)
            DispatchStateChangeEvent(dependent);
        DispatchStateChangeEvent(state);
    }

    private void DispatchStateChangeEvent(UnitState state)
    {
        using var change = UnitEvent.Take(UnitEvent.STATE_CHANGE, unit);
        change.state = state.State;
        change.Bool = state.Value;
        change.Send();
        achieves.UpdateState(state.State, state.Value);
    }
}
