namespace Tideward.Media;

/// <summary>Keeps a clip on a bone of another clip of the same unit.</summary>
public interface IFollowComponent
{
    bool Enabled { get; set; }

    /// <summary>Setting it looks for the bone at once.</summary>
    string? ParentBoneName { get; set; }

    ClipType ParentType { get; set; }

    /// <summary>Looks for the parent clip again, below the given owner or the nearest one above.</summary>
    void Refresh(IClipOwner? em);
}

/// <summary>Keeps a layer of equipment on the layer that its row names, whichever piece provides that at the moment.</summary>
public sealed class FollowComponent : BoneFollower, IFollowComponent
{
    public ClipType ParentType { get; set; }

    public string? ParentBoneName
    {
        get => BoneName;
        set
        {
            BoneName = value;
            Refresh(null);
        }
    }

    public void Refresh(IClipOwner? em)
    {
        if (IsGone || BoneName is null)
            return;

        em ??= Node.GetAbove<IClipOwner>();
        if (em is null)
        {
            Skeleton = null;
        }
        else if (em.Node.GetAllBelow<SpineMovieClip>().LastOrDefault(clip => clip.type == ParentType) is { } parent)
        {
            Skeleton = parent.skeletonAnimation;
            Follow();
        }
    }

    protected override void OnStart()
    {
        if (Bone is null)
            Refresh(null);
    }
}
