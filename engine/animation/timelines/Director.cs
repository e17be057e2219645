namespace Tideward.Engine.Animation;

/// <summary>Plays a staged scene in game time: it begins each clip of its tracks at its moment.</summary>
public sealed class Director : Component
{
    private readonly Queue<(TimelineClip Clip, Node? Binding)> ahead = [];

    public event Action? Paused;

    /// <summary>Raised at the end of the last clip, and by <see cref="Stop"/>.</summary>
    public event Action? Stopped;

    public TimelineTrack[] Tracks { get; set; } = [];
    public bool PlayOnStart { get; set; } = true;

    public float Time { get; private set; }
    public float Duration { get; private set; }

    /// <summary>From the start to the end, through any pauses.</summary>
    public bool IsUnderWay { get; private set; }
    public bool IsPaused { get; private set; }

    /// <summary>Starts over. Clips that have ended before that moment are passed by.</summary>
    public void Play(float fromSeconds = 0)
    {
        ahead.Clear();
        Duration = 0;
        var clips = Tracks.SelectMany(track => track.Clips, (track, clip) => (Clip: clip, track.Binding));
        foreach (var each in clips.OrderBy(each => each.Clip.Start))
        {
            var end = each.Clip.Start + each.Clip.Length;
            Duration = MathF.Max(Duration, end);
            if (end >= fromSeconds)
                ahead.Enqueue(each);
        }

        Time = fromSeconds;
        IsUnderWay = true;
        Hold(false);
        Advance(0);
    }

    public void Pause()
    {
        if (!IsUnderWay || IsPaused)
            return;
        Hold(true);
        Paused?.Invoke();
    }

    public void Resume() => Hold(false);

    public void Stop()
    {
        if (!IsUnderWay)
            return;
        ahead.Clear();
        IsUnderWay = false;
        Hold(false);
        Stopped?.Invoke();
    }

    protected override void OnStart()
    {
        if (PlayOnStart && !IsUnderWay)
            Play();
    }

    protected override void OnStep()
    {
        if (IsUnderWay && !IsPaused)
            Advance(Clock.Delta);
    }

    /// <summary>
    /// Goes from clip to clip, so that a clip that pauses the scene holds back the later ones even in a long frame.
    /// </summary>
    private void Advance(float seconds)
    {
        var until = Time + seconds;
        while (!IsPaused && ahead.TryPeek(out var next) && next.Clip.Start <= until)
        {
            ahead.Dequeue();
            Time = MathF.Max(Time, next.Clip.Start);
            next.Clip.Begin(this, next.Binding);
        }

        if (IsPaused)
            return;
        Time = MathF.Min(until, Duration);
        if (until >= Duration)
            Stop();
    }

    private void Hold(bool held)
    {
        IsPaused = held;
        foreach (var track in Tracks)
            track.Binding?.Get<StateMachine>()?.Speed = held ? 0 : 1;
    }
}
