namespace Tideward.Engine.Animation;

/// <summary>Keeps its node on a bone. Under a mirrored parent it stays true to the bone as it is seen.</summary>
public class BoneFollower : Component
{
    private Skeleton? skeleton;
    private string? boneName;

    /// <summary>The follower that carries the followed skeleton; it moves first, so that a chain never lags a frame.</summary>
    private BoneFollower? carrier;
    private int followedFrame = -1;

    public Skeleton? Skeleton
    {
        get => skeleton;
        set
        {
            skeleton = value;
            Bone = null;
        }
    }

    public string? BoneName
    {
        get => boneName;
        set
        {
            boneName = value;
            Bone = null;
        }
    }

    public bool FollowsRotation { get; set; } = true;

    /// <summary>Known from the first move on.</summary>
    public Bone? Bone { get; private set; }

    /// <summary>Moves the node there now. Without the skeleton or the bone it stays where it is.</summary>
    public void Follow()
    {
        followedFrame = Clock.Frame;
        if (!skeleton.IsAlive() || (Bone ?? Resolve(skeleton)) is not { } bone)
            return;

        if (carrier is { IsRunning: true } && carrier.followedFrame != Clock.Frame)
            carrier.Follow();

        var space = SpaceOf(skeleton.Node);
        ref readonly var pose = ref bone.Matrix;
        Node.LocalPosition = Vector3.Transform(new Vector3(pose.Translation, 0), space);
        if (FollowsRotation)
        {
            var way = Vector3.TransformNormal(new Vector3(pose.M11, pose.M12, 0), space);
            Node.LocalRotation = TurnTowards(way.XY().Normalized());
        }
    }

    protected override void OnLateStep() => Follow();

    // The half-way vector between the x axis and the heading gives the quaternion without any trigonometry.
    private static Quaternion TurnTowards(Vector2 heading) => heading.X > -0.99999f
        ? Quaternion.Normalize(new Quaternion(0, 0, heading.Y, 1 + heading.X))
        : new Quaternion(0, 0, 1, 0);

    private Bone? Resolve(Skeleton followed)
    {
        Bone = followed.FindBone(boneName);
        carrier = followed.Node.GetAbove<BoneFollower>();
        return Bone;
    }

    /// <summary>From the followed node's space to the space that this node is placed in.</summary>
    private Matrix4x4 SpaceOf(Node followed)
    {
        if (Node.Parent is not { } parent)
            return followed.WorldMatrix;

        return Matrix4x4.Invert(parent.WorldMatrix, out var inverse) ? followed.WorldMatrix * inverse : Matrix4x4.Identity;
    }
}
