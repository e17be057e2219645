namespace Tideward.Battles.Effects;

/// <summary>
/// Makes all display effects, and keeps the sparks of one kind few enough for a crowded battle to stay readable.
/// </summary>
public sealed class EffectManager : Component
{
    private static EffectManager? instance;

    private readonly Dictionary<string, List<DisplayEffect>> effects = [];
    private readonly Action<DisplayEffect> removeHandler;

    public EffectManager() => removeHandler = RemoveEffect;

    public static EffectManager Instance =>
        instance.IsAlive() ? instance : instance = new Node("EffectManager").Add<EffectManager>();

    public Node Container { get; set; } = null!;

    private static int MaxOfAKind => Battle.configData.displayEffectConfigData?.maxHitSparkNum ?? 0;

    /// <summary>"pos" stands in for "root" where a skeleton has it, since that is the bone that motions carry along.</summary>
    public static Bone? FindSpineBone(Skeleton skeleton, string boneName) =>
        (boneName == "root" ? skeleton.FindBone("pos") : null) ?? skeleton.FindBone(boneName);

    /// <summary>Effects that go with a battle announce no removal, and would count against the sparks of the next.</summary>
    public static void Clear() => instance?.Node.Destroy();

    public void CreateEffect(EffectCreation creation) => Create(creation, null);

    public void CreateEffectAtBone(BoneEffectCreation creation)
    {
        if (PrefabData.IsNullOrEmpty(creation.path) || creation.skeletonAnimation is not { } skeleton)
            return;
        var bone = string.IsNullOrEmpty(creation.boneName) ? null : BoneOrRoot(skeleton, creation.boneName);
        var anchor = bone?.WorldPosition ?? skeleton.Node.Position;
        if (!float.IsNaN(creation.positionZ))
            anchor.Z = creation.positionZ;
        creation.position = anchor + creation.GetOffest();
        if (creation.followBonePosition && bone is not null)
            creation.lockSortingOrder = false;
        Create(creation, bone);
    }

    public bool IsMax(string path) => MaxOfAKind > 0 && effects.TryGetValue(path, out var shown) && shown.Count > MaxOfAKind;

    /// <summary>
    /// Counts the effect among its kind, and ends the oldest when there are too many. One that deals damage is spared.
    /// </summary>
    public void LimitEffect(DisplayEffect effect)
    {
        if (effect.BulletDamage is not null)
            return;
        if (!effects.TryGetValue(effect.path, out var shown))
            effects[effect.path] = shown = [];
        shown.Add(effect);
        effect.eventDispatcher.AddListener(GameEvent.REMOVE, removeHandler);
        if (IsMax(effect.path))
            shown[0].DestroySelf(true);
    }

    protected override void OnCreate() => Container = Node;

    protected override void OnDestroy()
    {
        if (instance == this)
            instance = null;
    }

    private static Bone? BoneOrRoot(Skeleton skeleton, string boneName)
    {
        if (FindSpineBone(skeleton, boneName) is { } bone)
            return bone;
        Log.Error($"没有在spine动画:{skeleton}上找到骨骼 {boneName}");
        return FindSpineBone(skeleton, "root");
    }

    private static void Attach(DisplayEffect effect, BoneEffectCreation creation, Bone bone)
    {
        if (effect.randomRotation)
            return;
        if (creation.followBonePosition)
        {
            var needsFacing = creation.followDirection || creation.directionOffest;
            var facing = creation.faceFun ?? (needsFacing && creation.unit is not null ? effect.UnitFacing : null);
            effect.FollowBone(
                bone.Skeleton, bone, creation.followBoneRotation, facing, creation.positionOffset, creation.followDirection);
        }
        if (creation.followBoneRotation)
        {
            var roll = bone.Rotation + (bone.Skeleton.Node.Parent?.Angles.Z ?? 0);
            effect.eulerAngles = new Vector3(0, 0, roll * (int)creation.faceDirection);
        }
    }

    private void Create(EffectCreation creation, Bone? bone)
    {
        if (PrefabData.IsNullOrEmpty(creation.path))
            return;
        if (creation.createMode == DisplayEffectCreateMode.Despawn)
            OnCreateEffect(Game.instance.resourcePool.Spawn(creation.path.asset), creation, bone);
        else
            Load(creation.path.asset, creation, bone);
    }

    private void Load(string asset, EffectCreation creation, Bone? bone) =>
        Game.Load<Template>(asset, template =>
            OnCreateEffect((creation.container ?? Container).IsAlive() ? template?.Spawn() : null, creation, bone));

    private void OnCreateEffect(Node? asset, EffectCreation creation, Bone? bone)
    {
        asset?.SetParent(creation.container ?? Container, keepWorld: false);
        var effect = asset?.GetOrAdd<DisplayEffect>();
        effect?.Begin(creation);
        if (effect is not null && bone is not null)
            Attach(effect, (BoneEffectCreation)creation, bone);
        creation.callBack?.Invoke(effect);
    }

    private void RemoveEffect(DisplayEffect effect) => effects[effect.path].Remove(effect);
}
