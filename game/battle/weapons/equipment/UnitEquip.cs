/*
 * Finds its unit and manager above it in OnCreate, then Init binds the record, lets the subclass
 * supply the clips, listens to them and collects the state machines. Init reads the unit, so
 * OnCreate must have run before it. Calls that play, stop or tune go out to the clips in movies,
 * while questions about names and lengths are answered by the first clip alone. Events come back
 * the other way: a clip raises one, this class marks it with the piece and sends it on through its
 * own dispatcher.
 */
using System.Diagnostics.CodeAnalysis;

namespace Tideward.Battles.Weapons;

/// <summary>
/// One piece of a unit: binds its record to its clips, attaches its state machines, plays its animations and passes the
/// clips' events on.
/// </summary>
public abstract class UnitEquip : Component
{
    public readonly IEventDispatcher eventDispatcher = new EventDispatcher();

    /// <summary>
    /// Speed of the clips as a whole, unlike AnimationTimeScale, which is for a single track.
    /// </summary>
    private float overallSpeed = 1;
    private bool freezeFrame;
    /// <summary>
    /// Checked by PlayAnimation and StopAnimation.
    /// </summary>
    private bool lockAnimation;

    public BaseUnit? unit { get; private set; }
    public EquipManager equipManager { get; private set; } = null!;
    public EquipInfo equipInfo { get; private set; } = null!;
    /// <summary>
    /// Order matters, since the first clip answers for the piece. Empty before Init and again after
    /// OnDestroy.
    /// </summary>
    public SpineMovieClip[] movies { get; protected set; } = [];
    public BaseEquipFSM[] FSMs { get; private set; } = [];

    /// <summary>The speed of this piece's own track. Its state machine sets it for each state.</summary>
    public float AnimationTimeScale { get; set; } = 1;

    public int ID => equipInfo.ID;
    public EquipPartType type => equipInfo.type;
    public EquipMovieChannel channel => equipInfo.movieChannel;
    /// <summary>
    /// Throws before Init, which makes sure that there is at least one.
    /// </summary>
    public BaseEquipFSM FSM => FSMs[0];
    public string? currentAnimationName => GetAnimationName(channel);

    public bool visible
    {
        get => movies is [{ visible: true }, ..];
        set
        {
            // A clip that its own record hides stays hidden even when the piece is shown.
            foreach (var movie in movies)
                movie.SetVisible(value && movie.info.visible);
        }
    }

    public float timeScale
    {
        get => overallSpeed;
        set
        {
            overallSpeed = value;
            foreach (var movie in movies)
                movie.timeScale = value;
        }
    }

    public bool FreezeFrame
    {
        get => freezeFrame;
        set
        {
            freezeFrame = value;
            foreach (var movie in movies)
                movie.FreezeFrame = value;
        }
    }

    /// <summary>When off, the piece stays where it is while the rest moves, except for the layers that always follow.</summary>
    public bool IsFollowingParent
    {
        get;
        set
        {
            // The initial true goes straight into the backing field, so no clip is touched until
            // somebody sets the property.
            field = value;
            foreach (var movie in movies)
                movie.IsFollowingParent = value || movie.info.alwaysFollowParent;
        }
    } = true;

    public float DefaultMix
    {
        get => movies is [var first, ..] ? first.DefaultMix : 0;
        set => Array.ForEach(movies, movie => movie.DefaultMix = value);
    }

    public virtual void Init(EquipInfo info)
    {
        equipInfo = info;
        AddMovieClips(info);
        // Only when the subclass supplied no clips are those already below the node used.
        if (movies.Length == 0)
            movies = Node.GetAllBelow<SpineMovieClip>();

        foreach (var movie in movies)
        {
            movie.eventDispatcher.AddListener(UnitEquipEvent.MOVIE_EVENT, OnMovieEvent);
            movie.eventDispatcher.AddListener(UnitEquipEvent.PLAY_END, PassOn);
            movie.eventDispatcher.AddListener(UnitEquipEvent.ANIMATION_CHANGE, OnAnimationChange);
        }

        // A mecha that stands on a page has nothing to walk or shoot with.
        foreach (var data in unit is null ? [] : info.componentDatas)
        {
            // An entry without a script type is skipped; a script that is not an IEquipComponent
            // fails the cast.
            if (data.scriptType is { } script)
                ((IEquipComponent)Node.Add(script)).Init(data);
        }

        // Guarantees one state machine, so that FSM has an element to return. It comes after the
        // record's components, so state machines among them are collected and bound, too.
        Node.GetOrAdd<BaseEquipFSM>();
        FSMs = Node.GetAll<BaseEquipFSM>();
        foreach (var fsm in FSMs)
            fsm.InitEvents(this);

        if (info.AutoAim && unit is not null && Battle.HasInstance)
            Node.Add<EquipAutoAim>().Init(this);
    }

    /// <summary>
    /// The first match, or null when no clip has the type.
    /// </summary>
    public SpineMovieClip? GetMovieByType(ClipType clipType) => Array.Find(movies, movie => movie.type == clipType);

    public string[] GetAnimationNames() => movies.FirstOrDefault()?.GetAnimationNames() ?? [];

    public bool HasAnimation([NotNullWhen(true)] string? name) =>
        !string.IsNullOrEmpty(name) && movies.Length > 0 && movies[0].HasAnimation(name);

    /// <summary>
    /// Default stands for the piece's own channel. Null while there are no clips.
    /// </summary>
    public string? GetAnimationName(EquipMovieChannel channel) =>
        movies.Length > 0 ? movies[0].GetCurrentAnimationNameOfChannel(TrackOf(channel)) : null;

    public float GetAnimationLength(string name, bool useTimeScale = false) =>
        HasAnimation(name) ? movies[0].GetAnimationLength(name) * (useTimeScale ? timeScale : 1) : 0;

    public void PlayAnimation(string name, bool loop, bool restart = false, float mix = 0, float startTime = 0) =>
        PlayAnimation(name, loop, restart, channel, mix, startTime);

    /// <summary>An animation that already plays runs on undisturbed, unless <paramref name="restart"/> is set.</summary>
    public void PlayAnimation(string name, bool loop, bool restart, EquipMovieChannel channel, float mix = 0, float startTime = 0)
    {
        // The first clip decides for the whole piece: if it lacks the name, nothing plays, even
        // where another clip has it.
        if (lockAnimation || !HasAnimation(name))
            return;

        var track = TrackOf(channel);
        foreach (var movie in movies)
        {
            var isPlaying = movie.GetCurrentAnimationNameOfChannel(track) == name;
            // Clips that lack the name keep what they are playing.
            if (!movie.HasAnimation(name) || (isPlaying && !restart))
                continue;

            // Reached only with restart set, as a running animation without it was skipped above.
            if (isPlaying)
                movie.ResetAnimation(track);

            movie.PlayAnimation(name, loop, track, mix, startTime);
        }
    }

    public void AddAnimation(string name, bool loop, EquipMovieChannel channel = EquipMovieChannel.Default)
    {
        foreach (var movie in movies)
            movie.AddAnimation(name, loop, TrackOf(channel));
    }

    public void StopAnimation(EquipMovieChannel channel)
    {
        if (lockAnimation)
            return;

        foreach (var movie in movies)
            movie.StopAnimation(TrackOf(channel));
    }

    public void ResetAnimation()
    {
        foreach (var movie in movies)
            movie.ResetAnimation((int)channel);
    }

    /// <summary>Plays it, and ignores all requests to play or stop until <see cref="UnlockAnimation"/>.</summary>
    public void LockAnimationTo(string name, bool loop, bool restart, float mix = 0)
    {
        // Must come before the lock, or PlayAnimation would refuse it. For the same reason a
        // second call while locked leaves the first animation running. The lock is set even when
        // the name is unknown.
        PlayAnimation(name, loop, restart, mix);
        lockAnimation = true;
    }

    public void UnlockAnimation() => lockAnimation = false;

    public void SetAnimationMix(string? from, string? to, float mixDuration)
    {
        // A mix needs both ends, so a missing name on either side changes nothing.
        if (string.IsNullOrEmpty(from) || string.IsNullOrEmpty(to))
            return;

        foreach (var movie in movies)
            movie.SetAnimationMixDuration(from, to, mixDuration);
    }

    public void SetZTestMode(bool tested) => Array.ForEach(movies, movie => movie.SetZTestMode(tested));

    public void RefreshFollow() => Array.ForEach(movies, movie => movie.RefreshBoneFollower(equipManager));

    /// <summary>
    /// Setting AnimationTimeScale does not reach the clips by itself; this hands it to the track of
    /// the piece's own channel.
    /// </summary>
    public void UpdateTimescale()
    {
        foreach (var movie in movies)
            movie.SetTimeScale((int)channel, AnimationTimeScale);
    }

    public void SetUnscaleMode(bool realTime)
    {
        foreach (var movie in movies)
            movie.SetUnscaleMode(realTime);
    }

    protected abstract void AddMovieClips(EquipInfo info);

    protected override void OnCreate()
    {
        // Null when no unit stands above the node; Init then adds neither components nor auto aim.
        unit = Node.GetAbove<BaseUnit>();
        equipManager = Node.GetAbove<EquipManager>()!;
    }

    protected override void OnDestroy()
    {
        // With no clips left, later calls to play do nothing and queries return null, 0 or an
        // empty list.
        movies = [];
        eventDispatcher.Cleanup();
    }

    /// <summary>
    /// The channel's number serves as the track index. Default is replaced by the channel in the
    /// record.
    /// </summary>
    private int TrackOf(EquipMovieChannel wanted) => (int)(wanted == EquipMovieChannel.Default ? channel : wanted);

    private void PassOn(UnitEquipEvent raised)
    {
        // Set before dispatching, so that listeners can read the piece. The clip's own event
        // object is sent on, not a copy.
        raised.equip = this;
        eventDispatcher.DispatchEvent(new(raised.Type!), raised);
    }

    private void OnMovieEvent(UnitEquipEvent raised)
    {
        // Listeners hear the event before its effects, sounds and shakes start.
        PassOn(raised);
        foreach (var entry in equipInfo.eventEffectDatas)
        {
            // Name and bone must both match; the event's String carries the bone. An entry without
            // effects is skipped whole, with its sound and shakes.
            if (entry.resourceIDs.Length > 0 && entry.eventName == raised.eventName && entry.boneName == raised.String)
                PlayEventEffects(entry);
        }
    }

    private void PlayEventEffects(EffectDatasByEvent entry)
    {
        foreach (var look in entry.resourceIDs)
        {
            equipManager.CreateEffectAtBone(new BoneEffectCreation
            {
                effect = { path = look, extraSortingOrder = entry.extraSortingOrder },
                boneName = entry.boneName,
                followBonePosition = entry.followBone,
                followBoneRotation = entry.followBoneRotation,
                followDirection = entry.followDirection,
            });
        }

        if (entry.soundID is { } step)
            BulletSound.PlayStep(step, this);
        foreach (var id in entry.screenShakeIDs)
        {
            // Outside a battle there is no camera to shake, and an id without a row is passed
            // over.
            if (Battle.HasInstance && DatasManager.TryGet<BulletScreenShakeData>(id, out var row))
                Battle.instance.cameraManager.CameraShake(row.shakeData, unit);
        }
    }

    private void OnAnimationChange(UnitEquipEvent raised)
    {
        // One call to play can change several clips. With three clips, listeners get one notice
        // instead of three, and changes on tracks other than the piece's own are dropped.
        if (movies.Length > 0 && raised.movieClip == movies[0] && raised.channel == (int)channel)
            PassOn(raised);
    }
}
