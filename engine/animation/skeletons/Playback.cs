namespace Tideward.Engine.Animation;

/// <summary>A motion playing or waiting on a track. The skeleton reuses it once it has ended, so do not keep it.</summary>
public sealed class Playback
{
    private float time;

    // What takes the place of the speed while a gait is carried over the ground.
    private float? pace;

    // Counting events instead of comparing times is what keeps each from being lost or doubled.
    private int nextEvent;

    internal Playback()
    {
    }

    public Motion Motion { get; private set; } = null!;

    public bool Loops { get; private set; }

    public float Speed { get; set; }

    /// <summary>Seconds into the present pass.</summary>
    public float Time => time;

    /// <summary>What is queued to follow.</summary>
    public Playback? Next { get; internal set; }

    /// <summary>What this is still blending in from.</summary>
    internal Playback? Previous { get; set; }

    internal float Mix { get; set; }

    internal float Mixed { get; set; }

    /// <summary>A motion that does not loop holds its last pose from here on.</summary>
    internal bool HasEnded { get; private set; }

    internal void Begin(Motion motion, bool loop)
    {
        Motion = motion;
        Loops = loop;
        Speed = 1;
        pace = null;
        Mix = 0;
        Mixed = 0;
        Next = null;
        Previous = null;
        Seek(0);
    }

    /// <summary>Skips the events before that moment.</summary>
    internal void Seek(float seconds)
    {
        time = Loops ? seconds % Motion.Length : Math.Min(seconds, Motion.Length);
        HasEnded = false;
        nextEvent = 0;
        while (nextEvent < Motion.EventList.Count && Motion.EventList[nextEvent].Time < time)
            nextEvent++;
    }

    /// <summary>Lets a gait play as much of itself in those seconds as covers that distance.</summary>
    internal void KeepUp(float distance, float seconds)
    {
        // Farther than a step is no walk: the figure was put somewhere else.
        if (distance < Motion.Travel / 2)
            pace = distance > 0 ? distance / Motion.Travel * Motion.Length / seconds : null;
    }

    /// <summary>Advances, at most to the end of the pass. Returns the seconds left over once the end is reached.</summary>
    internal float? Advance(float seconds, int track, Queue<TrackNotice>? notices)
    {
        var speed = pace ?? Speed;
        time += seconds * speed;
        var events = Motion.EventList;
        for (; nextEvent < events.Count && events[nextEvent].Time <= time; nextEvent++)
            notices?.Enqueue(new TrackNotice(track, Motion, events[nextEvent], null));

        if (time < Motion.Length)
            return null;

        var leftOver = speed > 0 ? (time - Motion.Length) / speed : 0;
        if (!HasEnded)
            notices?.Enqueue(new TrackNotice(track, Motion, null, Next?.Motion));

        HasEnded = !Loops;
        time = Loops ? 0 : Motion.Length;
        nextEvent = Loops ? 0 : nextEvent;
        return leftOver;
    }

    internal void Pose(int bone, ref BonePose pose)
    {
        var below = pose;
        Motion.Bones[bone].Apply(time / Motion.Length, ref pose);
        if (Previous is not null)
        {
            Previous.Pose(bone, ref below);
            pose = BonePose.Blend(below, pose, Mixed / Mix);
        }
    }
}

/// <summary>An event, or without one the end of a pass, waiting to be told until all tracks have advanced.</summary>
internal readonly record struct TrackNotice(int Track, Motion Motion, MotionEvent? Event, Motion? Next);
