/*
 * Turns requests into running display effects. Both public Create methods lead to the private one,
 * which spawns from the pool at once or loads a template and returns null meanwhile.
 * OnCreateEffect then parents the node, calls Begin, attaches it to its bone and runs the
 * callback. Apart from that, effects handed to LimitEffect are listed by path until they raise
 * REMOVED. Instance makes the manager when none is alive, and the lists go with it.
 */
namespace Tideward.Battles.Effects;

/// <summary>
/// Makes all display effects, and keeps the sparks of one kind few enough for a crowded battle to stay readable.
/// </summary>
public sealed class EffectManager : Component
{
    private static EffectManager? instance;

    /// <summary>
    /// By path, oldest first, since LimitEffect adds at the end.
    /// </summary>
    private readonly Dictionary<string, List<DisplayEffect>> effects = [];
    private readonly Action<DisplayEffect> removeHandler;

    public EffectManager() => removeHandler = RemoveEffect;

    public static EffectManager Instance =>
        instance.IsAlive() ? instance : instance = new Node("EffectManager").Add<EffectManager>();

    public Node Container { get; set; } = null!;

    /// <summary>
    /// 0, also when there is no config, means no limit.
    /// </summary>
    private static int MaxOfAKind => Battle.configData.displayEffectConfigData?.maxHitSparkNum ?? 0;

    /// <summary>"pos" stands in for "root" where a skeleton has it, since that is the bone that motions carry along.</summary>
    public static Bone? FindSpineBone(Skeleton skeleton, string boneName) =>
        (boneName == "root" ? skeleton.FindBone("pos") : null) ?? skeleton.FindBone(boneName);

    /// <summary>Effects that go with a battle announce no removal, and would count against the sparks of the next.</summary>
    public static void Clear() => instance?.Node.Destroy();

    public DisplayEffect? CreateEffect(in EffectCreation creation) => Create(new BoneEffectCreation { effect = creation }, null);

    /// <summary>
    /// Taken by value, because position and lockSortingOrder are changed below and the caller's
    /// request must stay as it was.
    /// </summary>
    public DisplayEffect? CreateEffectAtBone(BoneEffectCreation creation)
    {
        if (PrefabData.IsNullOrEmpty(creation.effect.path) || creation.skeletonAnimation is not { } skeleton)
            return null;
        var bone = string.IsNullOrEmpty(creation.boneName) ? null : BoneOrRoot(skeleton, creation.boneName);
        var anchor = bone?.WorldPosition ?? skeleton.Node.Position;
        if (!float.IsNaN(creation.positionZ))
            anchor.Z = creation.positionZ;
        // The offset comes after positionZ: a positionZ of 3 and an offset z of 1 give 4.
        creation.effect.position = anchor + creation.GetOffest();
        if (creation.followBonePosition && bone is not null)
            creation.effect.lockSortingOrder = false;
        return Create(creation, bone);
    }

    /// <summary>
    /// True only above the limit: with 3 allowed, the fourth makes it true, and LimitEffect, which
    /// adds first, then ends the oldest.
    /// </summary>
    public bool IsMax(string path) => MaxOfAKind > 0 && effects.TryGetValue(path, out var shown) && shown.Count > MaxOfAKind;

    /// <summary>
    /// Counts the effect among its kind, and ends the oldest when there are too many. One that deals damage is spared.
    /// </summary>
    public void LimitEffect(DisplayEffect effect)
    {
        // BulletDamage must therefore be set before this call. Call it once per use, or the effect
        // is listed twice.
        if (effect.BulletDamage is not null)
            return;
        if (!effects.TryGetValue(effect.path, out var shown))
            effects[effect.path] = shown = [];
        shown.Add(effect);
        effect.eventDispatcher.AddListener(DisplayEffect.REMOVED, removeHandler);
        if (IsMax(effect.path))
            shown[0].DestroySelf(true);
    }

    protected override void OnCreate() => Container = Node;

    protected override void OnDestroy()
    {
        // An old manager may go after Instance has made a new one, which must not be forgotten.
        if (instance == this)
            instance = null;
    }

    private static Bone? BoneOrRoot(Skeleton skeleton, string boneName)
    {
        if (FindSpineBone(skeleton, boneName) is { } bone)
            return bone;
        Log.Error($"没有在spine动画:{skeleton}上找到骨骼 {boneName}");
        // May still be null; the effect then appears at the skeleton's position and follows
        // nothing.
        return FindSpineBone(skeleton, "root");
    }

    private static void Attach(DisplayEffect effect, in BoneEffectCreation creation, Bone bone)
    {
        if (effect.randomRotation)
            return;
        if (creation.followBonePosition)
        {
            var needsFacing = creation.followDirection || creation.directionOffest;
            // The caller's function wins; the unit's facing is used only when direction or offset
            // asks for it.
            var facing = creation.faceFun ?? (needsFacing && creation.effect.unit is not null ? effect.UnitFacing : null);
            effect.FollowBone(
                bone.Skeleton, bone, creation.followBoneRotation, facing, creation.positionOffset, creation.followDirection);
        }

        if (creation.followBoneRotation)
        {
            var roll = bone.Rotation + (bone.Skeleton.Node.Parent?.Angles.Z ?? 0);
            // Replaces the requested rotation, once. Going through eulerAngles adds the half turn
            // that Begin has noted for a Rotate effect facing left.
            effect.eulerAngles = new Vector3(0, 0, roll * (int)creation.effect.faceDirection);
        }
    }

    private DisplayEffect? Create(in BoneEffectCreation creation, Bone? bone)
    {
        var path = creation.effect.path;
        if (PrefabData.IsNullOrEmpty(path))
            return null;
        if (creation.effect.createMode == DisplayEffectCreateMode.Despawn)
            return OnCreateEffect(Game.instance.resourcePool.Spawn(path.asset), creation, bone);
        Load(path.asset, creation, bone);
        return null;
    }

    /// <summary>
    /// The request is a copy, since a lambda cannot capture an in parameter. If the container has
    /// gone by the time the template arrives, nothing is spawned and the callback gets null.
    /// </summary>
    private void Load(string asset, BoneEffectCreation creation, Bone? bone) =>
        Game.Load<Template>(asset, template =>
            OnCreateEffect((creation.effect.container ?? Container).IsAlive() ? template?.Spawn() : null, creation, bone));

    private DisplayEffect? OnCreateEffect(Node? asset, in BoneEffectCreation creation, Bone? bone)
    {
        asset?.SetParent(creation.effect.container ?? Container, keepWorld: false);
        var effect = asset?.GetOrAdd<DisplayEffect>();
        // Before Attach, which would otherwise have its rotation and sorting order overwritten.
        // The callback comes last and sees the finished effect.
        effect?.Begin(creation.effect);
        if (effect is not null && bone is not null)
            Attach(effect, creation, bone);
        creation.effect.callBack?.Invoke(effect);
        return effect;
    }

    /// <summary>
    /// The list exists, because LimitEffect makes it before it adds this listener, and path stays
    /// the same until the next Begin.
    /// </summary>
    private void RemoveEffect(DisplayEffect effect) => effects[effect.path].Remove(effect);
}
