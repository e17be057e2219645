namespace Tideward.Battles.ActionTree;

/// <summary>Shows a display effect on each of its targets, at a point or on a bone, with a sound.</summary>
public class CreateDisplay : UnitAction
{
    public DisplayEffectCreateData effectData = new();
    public BattleTargetType targetType = BattleTargetType.Caster;

    /// <summary>For an effect without a bone: the point to stand at, when this names one.</summary>
    public BattleTargetType positionType = BattleTargetType.Caster;

    /// <summary>Takes the depth of the target's nearest opponent.</summary>
    public bool useTargetZPosition;

    /// <summary>One effect in the middle of the view, instead of one for each target.</summary>
    public bool screenEffect;

    /// <summary>Off, the node waits until its effects are gone.</summary>
    public bool finishImmediately = true;

    /// <summary>Above 0, the seconds that it waits at most.</summary>
    public float duration;

    /// <summary>Ends the effects with the node.</summary>
    public bool removeEffect;
    public bool removeEffectImmediately;
    public AnimationSoundData? soundData;

    private readonly List<DisplayEffect> effects = [];
    private BaseAtom? sound;
    private float time;

    protected virtual bool HasSomethingToWaitFor => !finishImmediately && effects.Count > 0;

    public override void OnStart()
    {
        status = ActionStatus.Running;
        time = 0;
        if (screenEffect)
        {
            ShowOnScreen();
            return;
        }
        var units = actionData.GetTargets(targetType);
        foreach (var unit in units.Count > 0 ? units : [actionData.Target])
        {
            if (effectData.follow || effectData.boneName != "")
                ShowOnBone(unit);
            else
                ShowAtPoint(unit);
        }
    }

    public override ActionStatus OnUpdate() =>
        HasSomethingToWaitFor ? RunsFor(duration, time += Clock.Delta) : ActionStatus.Success;

    public override void OnEnd()
    {
        foreach (var effect in effects)
        {
            effect.eventDispatcher.RemoveListener<DisplayEffect>(GameEvent.REMOVE, Forget);
            if (removeEffect)
                effect.DestroySelf(removeEffectImmediately);
        }
        effects.Clear();
        sound?.StopImmediately();
        sound = null;
    }

    public override string ToString() => $"创建特效:{effectData.path}";

    private void ShowOnScreen()
    {
        var camera = Battle.SceneCamera.Node;
        var creation = Describe(new EffectCreation(), actionData.Caster);
        creation.position = new Vector3(camera.Position.X, Battle.groundY, Battle.groundZ) + effectData.offset;
        creation.sortingOrder = 0;
        creation.callBack += effect => effect?.FollowGameObject(camera, creation.position - camera.Position);
        if (!effectData.followDirection)
            creation.faceDirection = FaceDirectionType.Right;
        Game.CreateDisplayEffect(creation);
    }

    private void ShowAtPoint(BaseUnit unit)
    {
        var creation = Describe(new EffectCreation(), unit);
        creation.position = (actionData.GetSpecPosition(positionType) ?? unit.Position) + Mirrored(effectData.offset, unit);
        creation.position.Z = OpponentsDepth(unit) ?? creation.position.Z;
        Game.CreateDisplayEffect(creation);
    }

    private void ShowOnBone(BaseUnit unit)
    {
        var creation = Describe(new BoneEffectCreation(), unit);
        creation.boneName = unit.equipManager.GetBone(effectData.boneName, showErrorLog: false) is null
            ? "root"
            : effectData.boneName;
        creation.followBonePosition = effectData.follow;
        creation.followBoneRotation = effectData.followBoneRota;
        creation.followDirection = effectData.followDirection;
        creation.positionOffset = effectData.offset;
        creation.positionZ = OpponentsDepth(unit) ?? float.NaN;
        creation.directionOffest = true;
        creation.faceFun = () => (int)unit.Direction;
        unit.equipManager.CreateEffectAtBone(creation);
    }

    private float? OpponentsDepth(BaseUnit unit) => useTargetZPosition ? ClosestOpponent(unit)?.Position.Z : null;

    private T Describe<T>(T creation, BaseUnit unit) where T : EffectCreation
    {
        creation.path = effectData.path;
        creation.sortingOrder = unit.equipManager.highestSortingOrder;
        creation.lockSortingOrder = !effectData.autoSortingOrder;
        creation.extraSortingOrder = effectData.extraSortingOrder;
        creation.faceDirection = unit.Direction;
        creation.camp = actionData.Caster.camp;

        // What sticks to a unit is hidden with that unit, not with a caster who may have left the field.
        creation.unit = effectData.follow ? unit : actionData.Caster;
        creation.callBack = OnCreateEffect;
        return creation;
    }

    private void OnCreateEffect(DisplayEffect? effect)
    {
        if (effect is null)
            return;
        effects.Add(effect);
        effect.eventDispatcher.AddListener<DisplayEffect>(GameEvent.REMOVE, Forget);
        if (soundData?.Play(effect.Node) is not { } playing)
            return;
        if (soundData.delayStopTime > 0)
            playing.Stop();
        if (soundData.removeWhenAnimationEnd && !finishImmediately)
            sound = playing;
    }

    private void Forget(DisplayEffect effect) => effects.Remove(effect);
}

/// <summary>Shows a lasting display effect, until its duration is over or its parent ends it.</summary>
public sealed class CreateLoopDisplay : CreateDisplay
{
    protected override bool HasSomethingToWaitFor => true;

    public override void OnAwake()
    {
        base.OnAwake();
        finishImmediately = false;
        removeEffect = true;
    }

    public override string ToString() => $"持续特效:{effectData.path}";
}
