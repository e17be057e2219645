/*
 * Holds one current playback per track, each heading two chains: Next is what waits, Previous what
 * still fades out. Play and Queue take playbacks from a pool, and Start makes one current, linking
 * the old one behind it when there is a mix. Advance moves fades and motions on and fills Notices,
 * which the skeleton empties only afterwards, so listeners can change tracks outside the loop.
 * PoseOf layers the tracks into one bone's pose.
 */
namespace Tideward.Engine.Animation;

/// <summary>What a skeleton plays: one motion per track, higher tracks over lower, each with its queue and its blend.</summary>
internal sealed class Tracks
{
    /// <summary>Enough for a figure that flinches again and again while its last motions still fade.</summary>
    private const int UsualPlaybacks = 8;

    /// <summary>
    /// The index is the track number, so a cleared track leaves a null and the others keep their
    /// places.
    /// </summary>
    private readonly List<Playback?> current = [];

    private readonly Stack<Playback> spare = new(Enumerable.Range(0, UsualPlaybacks).Select(_ => new Playback()));
    private Dictionary<(string From, string To), float>? mixes;

    /// <summary>The bones of each track that moves a part of the figure alone.</summary>
    public IReadOnlyDictionary<int, bool[]> Shares { get; set; } = new Dictionary<int, bool[]>();

    public Queue<TrackNotice> Notices { get; } = new(4);

    public float DefaultMix { get; set; }

    public bool PlaysGait => current.Exists(static playback => playback?.Motion.Travel > 0);

    public Playback? this[int track] => track < current.Count ? current[track] : null;

    public void SetMix(string from, string to, float seconds) => (mixes ??= [])[(from, to)] = seconds;

    public Playback Play(int track, Motion motion, bool loop, float? mix)
    {
        var playback = Take(motion, loop);
        // The old queue goes back to the pool first, because Start cuts the link to it.
        if (this[track] is { } replaced)
            Release(replaced.Next);

        Start(track, playback, mix);
        return playback;
    }

    public Playback Queue(int track, Motion motion, bool loop)
    {
        if (this[track] is not { } last)
            return Play(track, motion, loop, null);

        while (last.Next is not null)
            last = last.Next;

        return last.Next = Take(motion, loop);
    }

    public void Clear(int track)
    {
        if (this[track] is { } playback)
        {
            Release(playback);
            current[track] = null;
        }
    }

    public void ClearAll()
    {
        current.Clear();
        Notices.Clear();
    }

    public void Advance(float seconds)
    {
        for (var track = 0; track < current.Count; track++)
        {
            if (current[track] is { } playback)
            {
                Blend(playback, seconds);
                Advance(track, playback, seconds);
            }
        }
    }

    public void KeepUp(float distance, float seconds)
    {
        foreach (var playback in current)
            playback?.KeepUp(distance, seconds);
    }

    public BonePose PoseOf(int bone)
    {
        var pose = BonePose.Rest;
        // Goes upwards because each motion is applied to the pose that the tracks below have left.
        for (var track = 0; track < current.Count; track++)
        {
            if (Moves(track, bone))
                current[track]?.Pose(bone, ref pose);
        }

        return pose;
    }

    /// <summary>
    /// Whether that track speaks for the bone. Parts of a figure often play the same motion, each on its track, and what happens
    /// at a bone is told once.
    /// </summary>
    public bool SpeaksFor(int track, int bone)
    {
        // Only a higher track with a share of its own can take the bone over, and only while it
        // plays. If tracks 1 and 2 both share bone 4, track 2 speaks for it until it is cleared.
        foreach (var (other, share) in Shares)
        {
            if (other > track && share[bone] && this[other] is not null)
                return false;
        }

        return Moves(track, bone);
    }

    private bool Moves(int track, int bone) => Shares.Count == 0 || !Shares.TryGetValue(track, out var share) || share[bone];

    private void Advance(int track, Playback playback, float seconds)
    {
        // One step can cross several ends. At speed 1, a motion of 1 s standing at 0.9 that gets
        // 0.3 s leaves 0.2 s, which go to the next motion or to the loop's new pass.
        while (playback.Advance(seconds, track, Notices) is { } leftOver)
        {
            seconds = leftOver;
            if (playback.Next is { } next)
            {
                Start(track, next, null);
                playback = next;
            }
            else if (playback.HasEnded)
            {
                return;
            }
        }
    }

    // A motion that is fading out keeps moving, but raises nothing any more.
    private void Blend(Playback playback, float seconds)
    {
        if (playback.Previous is not { } previous)
            return;

        playback.Mixed += seconds;
        // Ending the fade here also keeps Mixed / Mix below 1 while a Previous is linked.
        if (playback.Mixed >= playback.Mix)
        {
            Release(previous);
            playback.Previous = null;
            return;
        }

        previous.Advance(seconds, 0, null);
        Blend(previous, seconds);
    }

    private void Start(int track, Playback playback, float? mix)
    {
        while (current.Count <= track)
            current.Add(null);

        if (current[track] is { } previous)
        {
            // In a handover this Next is the very playback being started; left linked, it would go
            // to the pool along with the faded motion while still playing.
            previous.Next = null;
            playback.Mix = mix ?? MixBetween(previous.Motion, playback.Motion);
            // Without a mix there is no Previous, so Pose never divides by zero.
            if (playback.Mix > 0)
            {
                playback.Previous = previous;
            }
            else
            {
                Release(previous);
            }
        }

        current[track] = playback;
    }

    private float MixBetween(Motion from, Motion to) =>
        mixes is not null && mixes.TryGetValue((from.Name, to.Name), out var seconds) ? seconds : DefaultMix;

    private Playback Take(Motion motion, bool loop)
    {
        var playback = spare.TryPop(out var used) ? used : new Playback();
        playback.Begin(motion, loop);
        return playback;
    }

    /// <summary>
    /// Takes both chains along, so whatever must live on has to be unlinked beforehand.
    /// </summary>
    private void Release(Playback? playback)
    {
        if (playback is not null)
        {
            Release(playback.Previous);
            Release(playback.Next);
            spare.Push(playback);
        }
    }
}
