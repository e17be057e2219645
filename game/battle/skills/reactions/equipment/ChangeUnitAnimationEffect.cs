/*
 * Starts a motion on a unit's pieces and reports through OnCasting how it came out. Cast plays it
 * and listens to the EquipManager; Succeed and Fail pick out the events that concern this motion,
 * and End records the result. Until then the status is Inactive, which keeps an EffectGroup
 * waiting just as Running does.
 */
namespace Tideward.Battles.Skills;

/// <summary>
/// Plays a motion on all pieces of a unit. It succeeds when the motion ends, and fails when another takes its place.
/// </summary>
public sealed class ChangeUnitAnimationEffect(string animationName, bool loop) : PlainEffect
{
    private EffectStatus castStatus = EffectStatus.Inactive;

    public override void Cast(Node target)
    {
        var figure = target.Get<EquipManager>()!;
        figure.PlayAnimation(animationName, loop);
        figure.eventDispatcher.AddListener(EquipManager.PLAY_END, Succeed);
        figure.eventDispatcher.AddListener(EquipManager.ANIMATION_CHANGE, Fail);
    }

    public override EffectStatus OnCasting() => castStatus;

    public override void Reverse(Node target)
    {
        var figure = target.Get<EquipManager>()!;
        figure.SetAllEquipFSMSState(EquipStates.Idle);
        // Needed when the effect is reversed before the motion has ended, as End has not yet
        // removed the listeners.
        StopListening(figure);
    }

    private void Succeed(UnitEquipEvent ended, EquipManager figure)
    {
        if (ended.animationName == animationName)
            End(EffectStatus.Success, figure);
    }

    private void Fail(UnitEquipEvent change, EquipManager figure)
    {
        // Starting the same motion again is no failure, and neither is a change between two other
        // motions.
        if (change.lastAnimationName == animationName && change.animationName != animationName)
            End(EffectStatus.Failure, figure);
    }

    private void End(EffectStatus status, EquipManager figure)
    {
        castStatus = status;
        // Both listeners go with the first result, so a later event cannot overwrite it.
        StopListening(figure);
    }

    private void StopListening(EquipManager figure)
    {
        figure.eventDispatcher.RemoveListener(EquipManager.PLAY_END, Succeed);
        figure.eventDispatcher.RemoveListener(EquipManager.ANIMATION_CHANGE, Fail);
    }

    /// <summary>The motion.</summary>
    public sealed class ChangeUnitAnimationEffectData : EffectData
    {
        public string animationName = "";
        public bool loop;

        protected override IEffect CreateEffect(Node owner) => new ChangeUnitAnimationEffect(animationName, loop);
    }
}
