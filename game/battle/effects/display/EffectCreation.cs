namespace Tideward.Battles.Effects;

/// <summary>Where a display effect comes from, and so where it goes at its end.</summary>
public enum DisplayEffectCreateMode
{
    /// <summary>Loaded, perhaps a frame later, and destroyed.</summary>
    Load,

    /// <summary>Taken from the battle's pool at once, and given back.</summary>
    Despawn,
}

/// <summary>Asks for a display effect at a point.</summary>
public struct EffectCreation()
{
    public PrefabData? path;
    public Vector3 position;

    /// <summary>In degrees.</summary>
    public Vector3 rotation;
    public float scale = 1;
    public int sortingOrder;
    public int extraSortingOrder;

    /// <summary>When off, the order follows the effect's depth.</summary>
    public bool lockSortingOrder = true;
    public bool ignoreFreezing = true;
    public FaceDirectionType faceDirection = FaceDirectionType.Right;
    public Camp camp;

    /// <summary>The effect is hidden with this unit and runs on its clock.</summary>
    public BaseUnit? unit;

    /// <summary>A clock that wins over the unit's.</summary>
    public ITimescale? TimeComponent;
    public DisplayEffectCreateMode createMode = DisplayEffectCreateMode.Despawn;

    /// <summary>
    /// Called once the effect has been loaded, with null when the template is missing. Not called for an empty path.
    /// </summary>
    public Action<DisplayEffect?>? callBack;
    public Node? container;
}

/// <summary>Asks for a display effect at a bone.</summary>
public struct BoneEffectCreation()
{
    /// <summary>Its position is taken from the bone.</summary>
    public EffectCreation effect = new();

    /// <summary>Empty for the skeleton's own position.</summary>
    public string? boneName;
    public Skeleton? skeletonAnimation;

    /// <summary>When it is a number, it replaces the bone's depth.</summary>
    public float positionZ = float.NaN;
    public bool followBonePosition;
    public bool followBoneRotation;
    public bool followDirection;
    public Vector3 positionOffset;

    /// <summary>The offset's x is mirrored by <see cref="faceFun"/>.</summary>
    public bool directionOffest;
    public Func<int>? faceFun;

    public readonly Vector3 GetOffest() =>
        directionOffest && faceFun is not null ? positionOffset with { X = positionOffset.X * faceFun() } : positionOffset;
}

/// <summary>The display effect that a node of an action tree shows.</summary>
public sealed class DisplayEffectCreateData
{
    public PrefabData? path;

    /// <summary>Its x is mirrored with the unit's facing.</summary>
    public Float3 offset;

    /// <summary>Stays on the bone.</summary>
    public bool follow;
    public bool followDirection = true;
    public bool followBoneRota;
    public string boneName = "";

    /// <summary>Ordered by its own depth instead of being drawn with its unit.</summary>
    public bool autoSortingOrder;
    public int extraSortingOrder;
}
