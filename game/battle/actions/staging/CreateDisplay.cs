namespace Tideward.Battles.ActionTree;

/// <summary>Where the shots of a display effect fly.</summary>
public enum DirectionFollowType
{
    /// <summary>As the unit looks when it shoots.</summary>
    Default,
    CasterFacing,

    /// <summary>As the unit looked when the effect was made for it.</summary>
    TargetFacing,
    EffectFacing,
}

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

    /// <summary>Ends the effects with the node, if it has waited for them.</summary>
    public bool removeEffect;
    public bool removeEffectImmediately;
    public AnimationSoundData? soundData;

    /// <summary>A figure that shoots in its own motions fires these bullets, with the skill's power.</summary>
    public bool fireEventEnabled;
    public AttackComData? bulletAttackData;
    public SkillPowerData? powerData;
    public DirectionFollowType directionFollowType;

    /// <summary>Its shots keep the way that the unit faces now.</summary>
    public bool lockBulletFace;
    public bool reverseDirection;

    private readonly List<DisplayEffect> effects = [];
    private BaseAtom? sound;
    private float time;

    protected virtual bool HasSomethingToWaitFor => !finishImmediately && effects.Count > 0;

    private Action<DisplayEffect> Forget => field ??= effect => effects.Remove(effect);

    public override void OnStart()
    {
        status = ActionStatus.Running;
        time = 0;
        if (screenEffect)
        {
            ShowOnScreen();
            return;
        }

        using var units = actionData.GetTargets(targetType);
        if (units.Items.Count == 0)
            units.Items.Add(actionData.Target);
        foreach (var unit in units)
        {
            if (effectData.follow || effectData.boneName != "")
                ShowOnBone(unit);
            else
                ShowAtPoint(unit);
        }
    }

    public override ActionStatus OnUpdate()
    {
        if (!HasSomethingToWaitFor)
            return ActionStatus.Success;
        time += UnitDelta;
        return RunsFor(duration, time);
    }

    public override void OnEnd()
    {
        foreach (var effect in effects)
        {
            effect.eventDispatcher.RemoveListener(DisplayEffect.REMOVED, Forget);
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
        var creation = Describe(actionData.Caster);
        creation.position = new Vector3(camera.Position.X, Battle.groundY, Battle.groundZ) + effectData.offset;
        creation.sortingOrder = 0;
        if (!effectData.followDirection)
            creation.faceDirection = FaceDirectionType.Right;
        var effect = Game.CreateDisplayEffect(creation);
        OnCreateEffect(effect);
        effect?.FollowGameObject(camera, creation.position - camera.Position);
    }

    private void ShowAtPoint(BaseUnit unit)
    {
        var creation = Describe(unit);
        creation.position = (actionData.GetSpecPosition(positionType) ?? unit.Position) + Mirrored(effectData.offset, unit);
        creation.position.Z = OpponentsDepth(unit) ?? creation.position.Z;
        OnCreateEffect(Game.CreateDisplayEffect(creation));
    }

    private void ShowOnBone(BaseUnit unit) => OnCreateEffect(unit.equipManager.CreateEffectAtBone(new BoneEffectCreation
    {
        effect = Describe(unit),
        boneName = FindBone(unit.equipManager),
        followBonePosition = effectData.follow,
        followBoneRotation = effectData.followBoneRota,
        followDirection = effectData.followDirection,
        positionOffset = effectData.offset,
        positionZ = OpponentsDepth(unit) ?? float.NaN,
        directionOffest = true,
        faceFun = unit.Facing,
    }));

    /// <summary>Without the bone, a sign hangs on the body, and what only starts there starts at the feet.</summary>
    private string FindBone(EquipManager equips)
    {
        if (equips.GetBone(effectData.boneName, showErrorLog: false) is not null)
            return effectData.boneName;
        var hangsOnBody = effectData.follow && effectData.boneName != ""
            && equips.GetBone(UnitBone.BODY, showErrorLog: false) is not null;
        return hangsOnBody ? UnitBone.BODY : UnitBone.ROOT;
    }

    private float? OpponentsDepth(BaseUnit unit) => useTargetZPosition ? ClosestOpponent(unit)?.Position.Z : null;

    private EffectCreation Describe(BaseUnit unit) => new()
    {
        path = effectData.path,
        sortingOrder = unit.equipManager.highestSortingOrder,
        lockSortingOrder = !effectData.autoSortingOrder,
        extraSortingOrder = effectData.extraSortingOrder,
        faceDirection = unit.Direction,
        camp = actionData.Caster.camp,

        // What sticks to a unit is hidden with that unit, not with a caster who may have left the field.
        unit = effectData.follow ? unit : actionData.Caster,
    };

    private void OnCreateEffect(DisplayEffect? effect)
    {
        if (effect is null)
            return;
        if (!finishImmediately)
        {
            effects.Add(effect);
            effect.eventDispatcher.AddListener(DisplayEffect.REMOVED, Forget);
        }

        if (fireEventEnabled && bulletAttackData is not null)
            Arm(effect, bulletAttackData);
        if (soundData?.Play(effect.Node) is not { } playing)
            return;
        if (soundData.delayStopTime > 0)
            playing.Stop();
        if (soundData.removeWhenAnimationEnd && !finishImmediately)
            sound = playing;
    }

    private void Arm(DisplayEffect effect, AttackComData attack)
    {
        var gun = effect.Node.GetOrAdd<BulletCreator>();
        gun.Enabled = true;
        gun.InitAttackData(actionData.Target, effect, attack, actionData.SkillInfo!);
        gun.targetLocked = actionData.singleTarget ? actionData.TargetEnemy : null;
        gun.Created = Describe;
        var facing = directionFollowType == DirectionFollowType.EffectFacing ? effect.faceDirection : actionData.Target.Direction;
        gun.faceDirection = reverseDirection ? (FaceDirectionType)(-(int)facing) : facing;
        gun.LockFaceDirection = lockBulletFace
            || directionFollowType is DirectionFollowType.TargetFacing or DirectionFollowType.EffectFacing;
    }

    private void Describe(BaseBullet bullet)
    {
        if (bullet.info.isFake)
            return;
        bullet.SetDamageRatio(actionData.Target.propertys, actionData.GetPower(powerData), bulletAttackData!.PowerLevel);
        if (bullet.bulletMove is ISetTargetPosition move && actionData.TargetPosition is { } aim)
            move.GetTargetPosition = () => actionData.TargetPosition ?? aim;
    }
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
