namespace Tideward.Media;

/// <summary>
/// One animated layer of a figure, whatever it is made of. It plays named animations on numbered channels (0 is the main
/// one) and raises <see cref="UnitEquipEvent"/>s on its dispatcher. Times are seconds.
/// </summary>
public abstract class MovieClip : Component
{
    private static readonly ShaderName ZTestMode = "_ZTestMode";

    private bool _visible;

    public IEventDispatcher eventDispatcher { get; } = new EventDispatcher();
    public Drawer? renderer { get; protected set; }
    public ClipType type { get; set; }
    public ClipInfo info { get; set; }
    public IFollowComponent? followComponent { get; protected set; }

    /// <summary>The layer's place within its figure, added to <see cref="sortingOrder"/>.</summary>
    public int extraSortingOrder { get; set; }

    public virtual float timeScale { get; set; }
    public virtual float time { get; set; }
    public virtual bool FreezeFrame { get; set; }
    public abstract bool IsFollowingParent { get; set; }

    public virtual int sortingOrder
    {
        get => renderer?.Order ?? 0;
        set => renderer?.Order = value;
    }

    public virtual bool visible
    {
        get => _visible;
        set => SetVisible(value);
    }

    public virtual float DefaultMix
    {
        get => 0;
        set { }
    }

    public abstract string? GetCurrentAnimationNameOfChannel(int channel);

    public abstract void CreateFollowComponent(Node obj);

    public abstract void RefreshBoneFollower(IClipOwner? em = null);

    public virtual void InitRenderer() => renderer = Node.Get<Drawer>();

    public virtual bool HasAnimation(string? name) => true;

    public virtual float GetAnimationLength(string? name) => 0;

    public virtual string[]? GetAnimationNames() => null;

    /// <summary>Replaces what plays on the channel. A loop reports its end after every pass.</summary>
    public virtual void PlayAnimation(string name, bool loop, int channel = 0, float mix = 0, float startTime = 0) { }

    /// <summary>Queues an animation behind what plays on the channel.</summary>
    public virtual void AddAnimation(string name, bool loop, int channel = 0) { }

    /// <summary>Empties the channel and tells the listeners.</summary>
    public virtual void StopAnimation(int channel) { }

    /// <summary>Empties the channel silently.</summary>
    public virtual void ResetAnimation(int channel) { }

    public virtual void SetMovieTime(float time) { }

    public virtual void SetTimeScale(int channel, float ts) { }

    public virtual void SetAnimationMixDuration(string from, string to, float mixDuration) { }

    public virtual void SetSortingOrder(int order) => sortingOrder = order;

    public virtual void SetVisible(bool value)
    {
        _visible = value;
        renderer?.Enabled = value;
    }

    public virtual void SetZTestMode(bool value) => renderer?.OwnMaterial.Values.Set(ZTestMode, value ? 4 : 0);

    public virtual Vector3 GetWorldCenterPosition() => Node.Position;

    protected override void OnCreate() => InitRenderer();
}
