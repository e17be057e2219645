namespace Tideward.Engine.Animation;

/// <summary>
/// A figure of bones that plays the motions of its <see cref="Rig"/>. A <see cref="SkeletonDrawer"/> beside it shows it.
/// </summary>
public sealed class Skeleton : Component
{
    private Rig? rig;
    private Bone[] bones = [];
    private Slot[] slots = [];
    private bool isTelling;
    private Vector3? lastPlace;

    /// <summary>A motion's event, with its track. All tracks have advanced by then, and the listener may play others.</summary>
    public event Action<int, Motion, MotionEvent>? EventRaised;

    /// <summary>The end of a motion or of one pass of a loop, with its track and the motion queued to follow.</summary>
    public event Action<int, Motion, Motion?>? Completed;

    public Rig? Rig
    {
        get => rig;
        set
        {
            rig = value;
            bones = new Bone[value?.Bones.Count ?? 0];
            for (var i = 0; i < bones.Length; i++)
            {
                var setup = value!.Bones.GetAt(i).Value;
                bones[i] = new Bone(this, setup, i, setup.Parent is { } parent ? bones[parent] : null);
            }

            slots = [.. value?.Slots.Select(slot => new Slot(slot, bones[slot.Bone])) ?? []];
            Tracks.ClearAll();
            Tracks.Shares = value?.BonesOfTracks ?? [];
        }
    }

    /// <summary>The name of the motion on track 0. Setting another plays it as a loop; null clears the track.</summary>
    public string? Motion
    {
        get => Current()?.Motion.Name;
        set
        {
            if (value is null)
            {
                Clear();
            }
            else if (value != Motion)
            {
                Play(value, loop: true);
            }
        }
    }

    public float Speed { get; set; } = 1;

    public bool RealTime { get; set; }

    /// <summary>Seconds that the skeleton has advanced.</summary>
    public float Time { get; set; }

    public Color Tint { get; set; } = Color.White;

    /// <summary>Seconds of blending between two motions that have no mix of their own.</summary>
    public float DefaultMix
    {
        get => Tracks.DefaultMix;
        set => Tracks.DefaultMix = value;
    }

    public bool FlipX
    {
        get => Mirror.M11 < 0;
        set => Flip(value, FlipY);
    }

    public bool FlipY
    {
        get => Mirror.M22 < 0;
        set => Flip(FlipX, value);
    }

    public ReadOnlySpan<Bone> Bones => bones;

    public ReadOnlySpan<Slot> Slots => slots;

    internal Tracks Tracks { get; } = new();

    internal Matrix3x2 Mirror { get; private set; } = Matrix3x2.Identity;

    /// <summary>Changes whenever the pose may have.</summary>
    internal int Version { get; private set; }

    public bool Has(string? motion) => rig?.FindMotion(motion) is not null;

    /// <summary>In seconds; 0 for a motion that the rig lacks.</summary>
    public float LengthOf(string? motion) => rig?.FindMotion(motion)?.Length ?? 0;

    public Playback? Current(int track = 0) => Tracks[track];

    /// <summary>Replaces what plays and waits on the track. A name that the rig lacks changes nothing and gives null.</summary>
    public Playback? Play(string name, bool loop = false, int track = 0, float? mix = null, float startTime = 0)
    {
        if (rig?.FindMotion(name) is not { } motion)
            return null;

        Invalidate();
        var playback = Tracks.Play(track, motion, loop, mix);
        playback.Seek(startTime);
        return playback;
    }

    /// <summary>Plays the motion when the last one on the track ends, or ends its present pass.</summary>
    public Playback? Queue(string name, bool loop = false, int track = 0)
    {
        Invalidate();
        return rig?.FindMotion(name) is { } motion ? Tracks.Queue(track, motion, loop) : null;
    }

    /// <summary>Moves the track's motion to a moment without raising what lies between.</summary>
    public void Seek(float seconds, int track = 0)
    {
        Invalidate();
        Tracks[track]?.Seek(seconds);
    }

    public void Clear(int track = 0)
    {
        Invalidate();
        Tracks.Clear(track);
    }

    public void SetMix(string from, string to, float seconds) => Tracks.SetMix(from, to, seconds);

    public Bone? FindBone(string? name) => name is not null && rig?.Bones.IndexOf(name) is >= 0 and var at ? bones[at] : null;

    public Slot? FindSlot(string name)
    {
        foreach (var slot in slots)
        {
            if (slot.Name == name)
                return slot;
        }

        return null;
    }

    /// <summary>Advances by hand. There is no need to do so for a fresh pose: bones always answer with the present one.</summary>
    public void Advance(float seconds)
    {
        Time += seconds;
        Tracks.Advance(seconds);
        Invalidate();
        if (Tracks.Notices.Count > 0 && !isTelling)
            Tell();
    }

    internal void Invalidate() => Version++;

    protected override void OnAnimate()
    {
        var seconds = (RealTime ? Clock.RealDelta : Clock.Delta) * Speed;
        if (seconds <= 0)
            return;

        KeepFooting(seconds);
        Advance(seconds);
    }

    /// <summary>A gait goes by the ground that the figure has covered, so that its feet stay put at any speed.</summary>
    private void KeepFooting(float seconds)
    {
        Vector3? place = Tracks.PlaysGait ? Node.Position with { Y = 0 } : null;
        if (place - lastPlace is { } way)
            Tracks.KeepUp(way.Length() / MathF.Abs(Node.WorldScale.X), seconds);

        lastPlace = place;
    }

    private void Flip(bool x, bool y)
    {
        Mirror = Matrix3x2.CreateScale(x ? -1 : 1, y ? -1 : 1);
        Invalidate();
    }

    private void Tell()
    {
        isTelling = true;
        while (Tracks.Notices.TryDequeue(out var notice) && !IsGone)
        {
            try
            {
                if (notice.Event is { } raised)
                {
                    if (FindBone(raised.Text) is { } bone && !Tracks.SpeaksFor(notice.Track, bone.Index))
                        continue;
                    EventRaised?.Invoke(notice.Track, notice.Motion, raised);
                }
                else
                {
                    Completed?.Invoke(notice.Track, notice.Motion, notice.Next);
                }
            }
            catch (Exception failure)
            {
                Log.Exception(failure, this);
            }
        }

        isTelling = false;
    }
}
