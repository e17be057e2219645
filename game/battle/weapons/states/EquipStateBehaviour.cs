/*
 * Hands the settings of one graph state to the AnimatorController on the machine's node, which is
 * added when a state first needs it. The settings are packed into one AnimatorStateData on first
 * use, and every entry resets its time and fade before StateEnter receives it. Updates and exits
 * go to the same controller.
 */
namespace Tideward.Battles.Weapons;

/// <summary>Attached to each state of a piece's graph: says what the state plays and what the unit may do meanwhile.</summary>
public sealed class EquipStateBehaviour : StateBehaviour
{
    public EquipStates state;
    public bool loop;

    /// <summary>Played once before <see cref="animationName"/>.</summary>
    public string? preAnimationName;

    public string? animationName;

    /// <summary>Writes 0.1 to 99.1 into "Random" on entry, for transitions that choose by chance.</summary>
    public bool createRandom;

    public bool triggerSkill;
    /// <summary>
    /// True permits: StateAnimationManager raises a flag only where a permission is false. hardBody
    /// works the other way round.
    /// </summary>
    public bool attackable = true;
    public bool moveable = true;
    public bool skillable = true;
    public bool turnable = true;
    public bool turnableWhenChangeAnim = true;
    public bool controllable = true;

    /// <summary>Hits do not stagger the unit.</summary>
    public bool hardBody;

    /// <summary>
    /// Built once and then kept, so a change to the public fields after first use does not reach
    /// it.
    /// </summary>
    private AnimatorStateData stateData => field ??= Describe();

    public override void OnEnter(StateMachine machine, StateInfo info, float fade)
    {
        // A roll of 30 is written as 30.1, which keeps it off a whole-number threshold.
        if (createRandom)
            machine.SetFloat(EquipParameterName.Random, Rng.Range(0, 100) + 0.1f);

        stateData.time = 0;
        stateData.animationData.MixDuration = fade;
        ControllerOf(machine).StateEnter(stateData);
    }

    public override void OnUpdate(StateMachine machine, StateInfo info) => ControllerOf(machine).StateUpdate();

    public override void OnExit(StateMachine machine, StateInfo info) => ControllerOf(machine).StateExit();

    private static AnimatorController ControllerOf(StateMachine machine)
    {
        if (machine.Node.Get<AnimatorController>() is { } known)
            return known;

        // Initialize runs only for a controller added here; one found on the node is used as it
        // is.
        var added = machine.Node.Add<AnimatorController>();
        added.Initialize(machine);
        return added;
    }

    private AnimatorStateData Describe() => new()
    {
        name = state.ToString(),
        triggerSkill = triggerSkill,
        animationData = new()
        {
            AnimationName = animationName,
            PreAnimationName = preAnimationName,
            Loop = loop,
            Restart = false,
        },
        controlData = new()
        {
            moveable = moveable,
            attackable = attackable,
            skillable = skillable,
            turnable = turnable,
            turnableWhenChangeAnim = turnableWhenChangeAnim,
            controllable = controllable,
            hardBody = hardBody,
        },
    };
}
