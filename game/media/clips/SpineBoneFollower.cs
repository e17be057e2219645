namespace Tideward.Media;

/// <summary>Something whose parts all share one drawing order, such as an effect or a bullet.</summary>
public interface ISortingOrder
{
    int sortingOrder { get; set; }
}

/// <summary>An effect that faces right or left.</summary>
public interface IFacingEffect
{
    /// <summary>1 is right, -1 left.</summary>
    int FaceDirection { get; set; }

    /// <summary>Whether it faces left by turning round instead of by being mirrored.</summary>
    bool TurnsRound { get; }
}

/// <summary>A bone for a bullet to ride on.</summary>
public sealed class SpineBoneFollowData(Skeleton? skel = null, string? boneName = null, Vector3 offsetPos = default)
{
    public Skeleton? skeletonRenderer = skel;
    public string? boneName = boneName;
    public Vector3 offsetPosition = offsetPos;
}

/// <summary>Holds an effect on a bone and in the drawing order of its skeleton. Disabling it makes it forget both.</summary>
public sealed class SpineBoneFollower : Component
{
    public Skeleton? skeletonRenderer;

    /// <summary>Empty follows the skeleton's own position.</summary>
    public string? boneName;

    public int extraSortingOrder;

    /// <summary>In the world; its x is mirrored with the facing.</summary>
    public Vector3 offsetPosition;

    public bool followBoneRotation;
    public Func<int>? getFaceDirecrtion;

    /// <summary>Passes the facing on to the effect.</summary>
    public bool followFaceDirection;

    public bool lateUpdate;

    private Bone? bone;
    private Drawer? targetRenderer;
    private ISortingOrder? orderCom;
    private IFacingEffect? effect;

    /// <summary>The one form that leaves a disabled follower disabled.</summary>
    public void Reset(Skeleton skel, string? boneName)
    {
        skeletonRenderer = skel;
        this.boneName = boneName;
        bone = skel.FindBone(boneName);
        targetRenderer = skel.Node.Get<Drawer>();
    }

    public void Reset(Skeleton skel, string? boneName, Vector3 offsetPosition)
    {
        Reset(skel, boneName);
        this.offsetPosition = offsetPosition;
        Enabled = true;
    }

    public void Reset(Skeleton skel, Bone bone) => Reset(skel, bone, offsetPosition);

    public void Reset(Skeleton skel, Bone bone, Vector3 offsetPosition)
    {
        Reset(skel, bone.Name, offsetPosition);
        this.bone = bone;
    }

    public void UpdatePosition()
    {
        if (!skeletonRenderer.IsAlive())
            return;
        var followed = string.IsNullOrEmpty(boneName) ? null : bone ??= skeletonRenderer.FindBone(boneName);
        if (followed is null && !string.IsNullOrEmpty(boneName))
            return;

        var facing = getFaceDirecrtion?.Invoke() ?? effect?.FaceDirection ?? 1;
        var anchor = skeletonRenderer.Node.ToWorld(new Vector3(followed?.Position ?? default, 0));
        Node.Position = anchor + offsetPosition with { X = offsetPosition.X * facing };
        if (followBoneRotation)
            Turn(followed?.Rotation ?? 0, facing);
        if (targetRenderer is not null)
            orderCom?.sortingOrder = targetRenderer.Order + extraSortingOrder;
        if (followFaceDirection && effect is not null && effect.FaceDirection != facing)
            effect.FaceDirection = facing;
    }

    protected override void OnCreate()
    {
        orderCom = Node.Get<ISortingOrder>();
        effect = Node.Get<IFacingEffect>();
    }

    protected override void OnStep()
    {
        if (!lateUpdate)
            UpdatePosition();
    }

    protected override void OnLateStep()
    {
        if (lateUpdate)
            UpdatePosition();
    }

    protected override void OnDisable()
    {
        getFaceDirecrtion = null;
        skeletonRenderer = null;
        boneName = null;
        bone = null;
        targetRenderer = null;
        Enabled = false;
    }

    private void Turn(float degrees, int facing)
    {
        var angles = facing >= 0 ? new Vector3(0, 0, degrees)
            : effect is { TurnsRound: true } ? new Vector3(0, 180, degrees)
            : new Vector3(180, 0, GameTools.GetAxialSymmetryAngel_Y(degrees));
        if (ClipSurroundings.InBattle)
            Node.Angles = angles;
        else
            Node.LocalAngles = angles;
    }
}
