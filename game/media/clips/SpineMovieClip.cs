namespace Tideward.Media;

/// <summary>
/// A clip made of the skeletons on its node and below. The first is the main one; the others play in step with it.
/// </summary>
public sealed partial class SpineMovieClip : MovieClip
{
    /// <summary>A frozen clip creeps instead of standing, so that it still tells what is due at its present moment.</summary>
    private const float FrozenSpeed = 0.0000001f;

    private string[]? _animationNames;
    private Drawer[] renderers = [];

    public Skeleton? skeletonAnimation { get; set; }
    public Skeleton[] skeletonAnimations { get; private set; } = [];
    public IClipUnit? unit { get; set; }
    public bool IsDestroyed { get; private set; }

    public override float timeScale
    {
        get;
        set
        {
            field = value;
            UpdateTimeScale();
        }
    } = 1;

    public override bool FreezeFrame
    {
        get;
        set
        {
            field = value;
            UpdateTimeScale();
        }
    }

    public override float time
    {
        get => skeletonAnimation?.Time ?? 0;
        set => SetMovieTime(value);
    }

    public override int sortingOrder
    {
        set
        {
            foreach (var drawer in renderers)
                drawer.Order = value + extraSortingOrder;
        }
    }

    public override float DefaultMix
    {
        get => skeletonAnimation?.DefaultMix ?? 0;
        set
        {
            foreach (var part in skeletonAnimations)
                part.DefaultMix = value;
        }
    }

    public override bool IsFollowingParent
    {
        get;
        set
        {
            field = value;
            followComponent?.Enabled = value;
        }
    }

    public override void InitRenderer()
    {
        if (Node.GetAllBelow<Skeleton>() is not [var main, ..] parts)
            return;

        StopListening();
        skeletonAnimation = main;
        skeletonAnimations = parts;
        renderer = main.Node.Get<Drawer>();
        renderers = Node.GetAllBelow<Drawer>();
        defaultColor = main.Tint;

        // Done here and not in the first frame: a clip made in a routine can advance, and even fire, before that.
        foreach (var part in parts)
        {
            part.EventRaised += OnMotionEvent;
            part.Completed += OnMotionCompleted;
        }
    }

    public override string? GetCurrentAnimationNameOfChannel(int channel) => skeletonAnimation?.Current(channel)?.Motion.Name;

    public override string[]? GetAnimationNames() =>
        _animationNames ??= skeletonAnimation?.Rig?.Motions.Select(motion => motion.Name).ToArray();

    public override float GetAnimationLength(string? name) => skeletonAnimation?.LengthOf(name) ?? 0;

    public override bool HasAnimation(string? name)
    {
        foreach (var part in skeletonAnimations)
        {
            if (part.Has(name))
                return true;
        }

        return false;
    }

    public override void PlayAnimation(string name, bool loop, int channel = 0, float mix = 0, float startTime = 0)
    {
        var previous = GetCurrentAnimationNameOfChannel(channel);
        var isPlaying = false;
        foreach (var part in skeletonAnimations)
            isPlaying |= part.Play(name, loop, channel, mix, startTime) is not null;
        if (isPlaying && previous != name)
            RaiseChange(name, previous, name, channel, skeletonAnimation);
    }

    public override void AddAnimation(string name, bool loop, int channel = 0)
    {
        foreach (var part in skeletonAnimations)
            part.Queue(name, loop, channel);
    }

    public override void StopAnimation(int channel)
    {
        foreach (var part in skeletonAnimations)
        {
            if (part.Current(channel)?.Motion is not { } stopped)
                continue;
            part.Clear(channel);
            RaiseChange("", stopped.Name, null, channel, skeletonAnimation);
        }
    }

    public override void ResetAnimation(int channel)
    {
        foreach (var part in skeletonAnimations)
            part.Clear(channel);
    }

    public override void SetMovieTime(float time)
    {
        foreach (var part in skeletonAnimations)
        {
            part.Time = time;
            part.Seek(time);
        }
    }

    public override void SetTimeScale(int channel, float ts)
    {
        foreach (var part in skeletonAnimations)
            part.Current(channel)?.Speed = ts;
    }

    public override void SetAnimationMixDuration(string from, string to, float mixDuration)
    {
        foreach (var part in skeletonAnimations)
            part.SetMix(from, to, mixDuration);
    }

    public override void CreateFollowComponent(Node obj)
    {
        followComponent = obj.Add<FollowComponent>();
        followComponent.ParentType = info.parentType;
        followComponent.ParentBoneName = info.parentBoneName;
    }

    public override void RefreshBoneFollower(IClipOwner? em = null) => followComponent?.Refresh(em);

    public override Vector3 GetWorldCenterPosition() =>
        renderers is [var first, ..] ? Node.Position with { Y = first.Bounds.Center.Y } : Vector3.Zero;

    public Bone? FindBone(string? name) => skeletonAnimation?.FindBone(name);

    public void UpdateTimeScale()
    {
        foreach (var part in skeletonAnimations)
            part.Speed = FreezeFrame || timeScale == 0 ? FrozenSpeed : timeScale;
    }

    public void SetUnscaleMode(bool v)
    {
        foreach (var part in skeletonAnimations)
            part.RealTime = v;
    }

    public void SetSpineDefaultAnimation(string? name)
    {
        foreach (var part in skeletonAnimations)
            part.Motion = name;
    }

    /// <summary>Tells now what is due at the present moment of what was just played.</summary>
    public void VaildAnimation()
    {
        foreach (var part in skeletonAnimations)
            part.Advance(0);
    }

    public void Pause() => SetAdvancing(false);

    public void Resume() => SetAdvancing(true);

    public void DestroyThis()
    {
        IsDestroyed = true;
        Node.Destroy();
    }

    protected override void OnDestroy() => StopListening();

    private static UnitEquipEvent NewEvent(EventName<UnitEquipEvent> type, string? animationName, int channel)
    {
        var raised = BattleInstancePool.Spawn<UnitEquipEvent>().Init(type);
        raised.animationName = animationName;
        raised.channel = channel;
        return raised;
    }

    private void SetAdvancing(bool advances)
    {
        foreach (var part in skeletonAnimations)
            part.Enabled = advances;
    }

    private void StopListening()
    {
        foreach (var part in skeletonAnimations)
        {
            part.EventRaised -= OnMotionEvent;
            part.Completed -= OnMotionCompleted;
        }
    }

    private void OnMotionEvent(int track, Motion motion, MotionEvent moment)
    {
        var part = skeletonAnimations[^1];
        var raised = NewEvent(UnitEquipEvent.MOVIE_EVENT, part.Motion, track);
        raised.eventName = moment.Name;
        raised.String = moment.Text.Replace("\n", "").Replace(" ", "");
        raised.Int = moment.Int;
        raised.Float = moment.Float;
        raised.Object = part;
        Raise(raised);
    }

    private void OnMotionCompleted(int track, Motion motion, Motion? next)
    {
        Raise(NewEvent(UnitEquipEvent.PLAY_END, motion.Name, track));
        if (next is not null)
            RaiseChange(UnitEquipEvent.ANIMATION_CHANGE, motion.Name, next.Name, track, null);
    }

    private void RaiseChange(string eventName, string? from, string? to, int channel, Skeleton? part)
    {
        var raised = NewEvent(UnitEquipEvent.ANIMATION_CHANGE, to, channel);
        raised.eventName = eventName;
        raised.lastAnimationName = from;
        raised.movieClip = this;
        raised.Object = part;
        Raise(raised);
    }

    private void Raise(UnitEquipEvent raised)
    {
        eventDispatcher.DispatchEvent(new(raised.Type!), raised);
        BattleInstancePool.Despawn(raised);
    }
}
