/*
 * Follows the state events of an IAnimator. Entering a state plays its animation, chooses how its
 * end will be noticed and flags the unit with what it forbids; updates or PLAY_END then detect
 * that end, which PlayEnd and IsPlayEnd report to the graph. The flags outlast the end and are
 * lifted by Release, on exit or on the next entry. Init must come first, and only once, because it
 * subscribes the handlers. A length given to SetStateDuration counts from the next entry, where it
 * is read.
 */
namespace Tideward.Battles.Weapons;

/// <summary>
/// Plays the animation of the state that a piece is in, tells its graph when the state is over, and keeps the unit from
/// what the state forbids.
/// </summary>
public sealed class StateAnimationManager
{
    private readonly Dictionary<string, float> stateLengths = [];
    private UnitEquip equip = null!;
    private IAnimator animator = null!;
    private Ending ending;
    private UnitControlData? held;
    private float duration;
    private float time;

    private enum Ending
    {
        None,
        ByTime,
        ByClip,
    }

    /// <summary>
    /// A state without a fixed length counts as complete. The last frame can carry time past
    /// duration, so the result may slightly exceed 1.
    /// </summary>
    public float DurationRatio => duration == 0 ? 1 : time / duration;

    /// <summary>Of what the state plays, in seconds at its plain speed.</summary>
    public float ClipLength => equip.GetAnimationLength(animator.StateData.animationData.AnimationName ?? "");

    private BaseUnit Unit => equip.unit!;

    public void Init(UnitEquip unitEquip, IAnimator animator)
    {
        equip = unitEquip;
        this.animator = animator;
        animator.OnStateEnter += Animator_OnStateEnter;
        animator.OnStateUpdate += Animator_OnStateUpdate;
        animator.OnStateExit += _ => Release();
        equip.eventDispatcher.AddListener(UnitEquipEvent.PLAY_END, PlayEndHandler);
    }

    public void SetStateDuration(string state, float duration) => stateLengths[state] = duration;

    /// <summary>Seconds, with the unit's bonuses; 0 when the state lasts as long as its animation.</summary>
    public float GetStateDuration(string state)
    {
        var length = stateLengths.GetValueOrDefault(state);
        if (length == 0 || !Unit.propertys.IsReady)
            return length;

        var bonuses = Unit.propertys.battleProperty;
        // A length of 1.2 with an AttackSpeedRatio of 1.5 becomes 0.8, and for Misfire a reduction
        // of 0.25 then leaves 0.6. A ratio of 0 or less leaves the length alone, which also avoids
        // a division by zero.
        var hastened = bonuses.AttackSpeedRatio > 0 ? length / bonuses.AttackSpeedRatio : length;
        return state switch
        {
            nameof(EquipStates.ShootIdle) => hastened,
            nameof(EquipStates.ShootCharge) => hastened * (1 - Maths.Clamp01(bonuses.accumulationTimeReduceRatio)),
            nameof(EquipStates.Misfire) => hastened * (1 - Maths.Clamp01(bonuses.relaodTimeReduceRatio)),
            _ => length,
        };
    }

    /// <summary>Stops timing the state, and gives the unit back what it forbade.</summary>
    public void Release()
    {
        ending = Ending.None;
        if (held is { } control)
            Flag(control, hold: false);

        // Forgotten so that a second call, as when an exit is followed by an entry, does not lift
        // the same flags again.
        held = null;
    }

    public void SetPlayEndTrigger()
    {
        animator.SetTrigger(EquipParameterName.PlayEnd);
        animator.SetBool(EquipParameterName.IsPlayEnd, true);
    }

    public void PlayAnimation(AnimationData data)
    {
        var name = data.AnimationName;
        if (name == "idle" && equip.type == EquipPartType.Arm && equip.equipManager.formType == ArmorFormType.AllInOne)
        {
            // An idle arm leaves the shared skeleton to the legs.
            equip.StopAnimation(EquipMovieChannel.Default);
        }
        else if (equip.HasAnimation(data.PreAnimationName))
        {
            // The main animation is queued behind this one; if the piece lacks it, this one plays
            // alone.
            equip.PlayAnimation(data.PreAnimationName, loop: false, restart: true);
            if (equip.HasAnimation(name))
                equip.AddAnimation(name, data.Loop);
        }
        else if (equip.HasAnimation(name))
        {
            equip.PlayAnimation(name, data.Loop, data.Restart, data.MixDuration);
        }
        else
        {
            // With nothing to play there is no clip whose end could be awaited, so the graph is
            // told at once.
            SetPlayEndTrigger();
        }
    }

    private void Animator_OnStateEnter(IAnimator source)
    {
        // Also covers an entry with no exit before it, whose flags would otherwise stay on the
        // unit.
        Release();
        if (source.StateData is not { } state)
            return;

        time = 0;
        duration = GetStateDuration(state.name);
        PlayAnimation(state.animationData);
        // Set after PlayAnimation, so a PLAY_END raised during that call still finds None and is
        // ignored. A loop without a length is timed against 0, so its first update already reports
        // the end while the loop plays on.
        ending = duration > 0 || state.animationData.Loop ? Ending.ByTime : Ending.ByClip;
        // Release needs the data that raised the flags, not whatever state the animator holds by
        // then.
        held = state.controlData;
        Flag(state.controlData, hold: true);
    }

    private void Animator_OnStateUpdate(IAnimator source)
    {
        if (ending != Ending.ByTime)
            return;

        time += Unit.BattleTime.GetDeltaTime(false);
        if (time >= duration)
            End();
    }

    private void PlayEndHandler(UnitEquipEvent ended)
    {
        // A clip that ends on another channel of the piece does not end the state.
        if (ending == Ending.ByClip && ended.channel == (int)equip.channel)
            End();
    }

    private void End()
    {
        // Cleared so that the following updates do not report the same end again.
        ending = Ending.None;
        SetPlayEndTrigger();
    }

    private void Flag(UnitControlData control, bool hold)
    {
        Apply(!control.moveable, UnitStates.CanMove);
        Apply(!control.attackable, UnitStates.CanAttack);
        Apply(!control.skillable, UnitStates.CanCastSkill);
        Apply(!control.turnable, UnitStates.CanTurn);
        Apply(!control.turnableWhenChangeAnim, UnitStates.TurnOnAnimationChange);
        Apply(!control.controllable, UnitStates.Controllable);
        Apply(control.hardBody, UnitStates.StaggerImmune);

        void Apply(bool applies, UnitStates state)
        {
            if (applies && hold)
                Unit.stateManager.AddStateFlag(state, this);
            else if (applies)
                Unit.stateManager.RemoveStateFlag(state, this);
        }
    }
}
