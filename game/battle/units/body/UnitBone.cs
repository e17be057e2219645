namespace Tideward.Battles.Units;

/// <summary>A named bone of one of a unit's clips.</summary>
public sealed class UnitBone(Bone bone)
{
    public const string HEAD = "head";
    public const string BODY = "addon";
    public const string ROOT = "root";
    public const string POS = "pos";
    public const string BODY_AREA = "BodyArea";
    public const string AIM_TARGET = "aimTarget";
    public const string ARM_OUT = "armout";
    public const string ARM_IN = "armin";
    public const string ARM_A = "armA";
    public const string ARM_B = "armB";

    public Bone bone { get; } = bone;

    public Skeleton skeletonAnimation => bone.Skeleton;

    public Vector3 WorldPosition => bone.WorldPosition;

    /// <summary>For a bone that hangs on the root of its skeleton.</summary>
    public void SetWorldPosition(Vector3 world) => bone.LocalPosition = skeletonAnimation.Node.ToLocal(world).XY();
}

/// <summary>Finds a unit's bones by name across its clips, and caches them.</summary>
public sealed class UnitBoneManager
{
    private readonly Dictionary<string, UnitBone?> bones = [];
    private SpineMovieClip[] movies = [];

    public void UpdateBones(SpineMovieClip[] clips)
    {
        movies = clips;
        Clear();
    }

    public void Clear() => bones.Clear();

    /// <summary>"root" returns "pos" where the unit has that bone.</summary>
    public UnitBone? GetUnitBoneData(string? boneName, bool showErrorLog = true)
    {
        if (string.IsNullOrEmpty(boneName))
            return null;
        if (!bones.TryGetValue(boneName, out var known) || (known is not null && !known.skeletonAnimation.IsAlive()))
            return bones[boneName] = (boneName == UnitBone.ROOT ? FindBoneData(UnitBone.POS) : null) ?? FindBoneData(boneName);
        if (known is null && showErrorLog)
            Log.Error($"角色身上没有骨骼:{boneName}");
        return known;
    }

    private UnitBone? FindBoneData(string name)
    {
        foreach (var clip in movies)
        {
            // Every clip has a root, but only the inner leg's stands on the ground.
            var counts = name != UnitBone.ROOT || movies.Length == 1 || clip.type == ClipType.InLeg;
            if (counts && clip.IsAlive() && clip.FindBone(name) is { } bone)
                return new UnitBone(bone);
        }

        return null;
    }
}
