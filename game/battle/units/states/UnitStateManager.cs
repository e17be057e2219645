using static Tideward.Battles.Units.UnitStates;

namespace Tideward.Battles.Units;

/// <summary>
/// A unit's states. Many things impose the same one at overlapping times, so none sets it: each holds it with a key of its own,
/// and lets go with that key. Holding a permission takes it away.
/// </summary>
public sealed class UnitStateManager : BaseUnitController
{
    private const int PermissionBase = 10000;

    private static readonly UnitStates[] Abilities = [CanAttack, CanTurn, CanMove, CanCastSkill];

    private static readonly UnitStates[] Conditions =
    [
        SuperArmor, Hurting, DisableUnitHit, CorpseHit, StaggerImmune, StaggerProtect, NoTurnOnMove, DamageImmune, Berserk,
        DeathImmune,
    ];

    private readonly Dictionary<UnitStates, UnitState> states = [];
    private StateAchieves achieves = null!;
    private UnitState dead = null!;

    public bool IsDead => dead.Value;

    public bool this[UnitStates state] => GetState(state)?.Value ?? false;

    public UnitState? GetState(UnitStates state)
    {
        if (!states.TryGetValue(state, out var found))
            Log.Error($"单位没有{state}状态!");
        return found;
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

    /// <summary>Lets go of everything.</summary>
    public void Reset()
    {
        var before = states.Values.Select(state => (State: state, state.Value)).ToList();
        before.ForEach(each => each.State.Clear());
        foreach (var (state, _) in before.Where(each => each.State.Value != each.Value))
            DispatchStateChangeEvent(state);
    }

    protected override void OnCreate()
    {
        foreach (var permission in (UnitStates[])[.. Abilities, TurnOnAnimationChange, Selectable])
            Define(permission, true, []);
        Define(Controllable, true, Abilities);
        Define(AnimationPlay, true, [.. Abilities, Controllable]);
        Define(StopAction, false, [.. Abilities, Controllable]);
        dead = Define(Dead, false, [.. Abilities, Controllable]);
        foreach (var condition in Conditions)
            Define(condition, false, []);

        foreach (var row in DatasManager.Gets<StateData>())
        {
            var forbidden = Array.ConvertAll(row.ForbiddenAbility, number => (UnitStates)(PermissionBase + number));
            Define((UnitStates)row.ID, false, forbidden, hasSingleHolder: row.StateExclusion.Contains(row.ID));
        }
        achieves = new StateAchieves(unit);
    }

    private UnitState Define(UnitStates state, bool defaultValue, UnitStates[] dependents, bool hasSingleHolder = false)
    {
        var defined = dependents.Select(GetState).OfType<UnitState>();
        return states[state] = new(state, defaultValue, [.. defined]) { HasSingleHolder = hasSingleHolder };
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
