namespace Tideward.Engine.Audio;

/// <summary>
/// One take as it is heard. The game says how it should sound, and the mixer follows in its own time. It outlives its source by
/// its fade, or until it has ended.
/// </summary>
internal sealed class Track
{
    /// <summary>A sound that is held or let go at its full height clicks.</summary>
    private const float PauseFadeSeconds = 0.15f;

    /// <summary>Within so many frames the volume slides to where it should be.</summary>
    private const int SlideFrames = 256;

    /// <summary>A slide fits into it, and those of most recordings that play faster.</summary>
    private const int RoomFrames = 2 * SlideFrames;

    private readonly Moment[] moments = new Moment[Mixer.Memory], kept = new Moment[Mixer.Trial];
    private Reel reel = null!;
    private Track? leader;
    private bool loops;
    private float offset;

    /// <summary>What the game wants, what it has handed over, and what the mixer has taken over.</summary>
    private Order wanted, given, taken;

    public string Name { get; private set; } = "";

    public float Volume
    {
        get => wanted.Volume;
        set => wanted.Volume = value;
    }

    public float Speed
    {
        set => wanted.Speed = value;
    }

    /// <summary>From -1, left, to 1, right.</summary>
    public float Side
    {
        set => wanted.Side = value;
    }

    public bool Paused
    {
        set => wanted.Paused = value;
    }

    /// <summary>Whether it has been heard at all.</summary>
    public bool HasBegun { get; private set; }

    /// <summary>Whether nobody will hear it again, nor ask for it.</summary>
    public bool IsOver { get; private set; }

    /// <summary>How many of the recording's go by in one of the mix.</summary>
    private double FramesPerFrame => (double)taken.Speed * reel.Rate / Mixer.Rate;

    public void Begin(string name, Reel reel, bool loops, float offset, Track? leader)
    {
        (Name, this.reel, this.loops, this.offset, this.leader) = (name, reel, loops, offset, leader);
        (wanted, given, taken, IsOver) = (new Order { Speed = 1 }, default, default, false);
        Array.Clear(moments);
    }

    public void Fade(float goal, float seconds) => (wanted.Goal, wanted.FadeSeconds) = (goal, seconds);

    /// <summary>Nobody steers it any more: it fades, or plays to its end.</summary>
    public void Release() => wanted.Released = true;

    /// <returns>Whether the game has changed its mind since the last time.</returns>
    public bool Give()
    {
        var isNew = given != wanted;
        given = wanted;
        return isNew;
    }

    public void Take() => taken = given;

    /// <summary>Does at once what else is done in time.</summary>
    public void Decode() => reel.Fill();

    /// <summary>What came before that moment has been heard.</summary>
    public void Settle(int now)
    {
        ref var moment = ref moments[now];
        HasBegun = moment.HasBegun;
        reel.Pass((long)moment.Position);
        IsOver = taken.Released && ((taken.Goal == 0 && moment.Level == 0) || (taken.Paused && moment.Presence == 0)
            || (HasBegun && reel.IsDone && reel.From((long)moment.Position, loops, stackalloc StereoSample[1]).IsEmpty));
        if (IsOver)
            Leave();
    }

    /// <summary>Nobody will mix it again. A recording that loops would otherwise be kept ready for ever.</summary>
    public void Leave()
    {
        IsOver = true;
        reel.Leave();
    }

    /// <summary>Adds what is heard of it between two moments.</summary>
    public void AddTo(Span<Vector2> frames, int from, int to)
    {
        var moment = At(from, to);
        for (; moment.HasBegun && !frames.IsEmpty; frames = frames[Math.Min(frames.Length, SlideFrames)..])
        {
            var slide = frames[..Math.Min(frames.Length, SlideFrames)];
            var next = After(moment, slide.Length);
            if (moment.Gain != default || next.Gain != default)
                Play(slide, moment, (next.Gain - moment.Gain) / slide.Length);
            moment = next;
        }

        moments[to] = moment;
    }

    /// <summary>Goes on as if it had been heard between two moments.</summary>
    public void Skip(int frames, int from, int to)
    {
        var moment = At(from, to);
        moments[to] = moment.HasBegun ? After(moment, frames) : moment;
    }

    /// <summary>Remembers how it stood after that stretch, which is mixed anew on trial.</summary>
    public void Keep(int trial, int moment) => kept[trial] = moments[moment];

    public void GiveBack(int trial, int moment) => moments[moment] = kept[trial];

    /// <summary>Whether its first frames lie between two moments.</summary>
    public bool BeginsBetween(int from, int to) => !moments[from].HasBegun && moments[to].HasBegun;

    private Moment At(int from, int to)
    {
        var moment = moments[from];
        if (!moment.HasBegun && reel.IsReady && (leader is null || leader.moments[to].HasBegun))
            moment = Begin();
        if (leader is not null && !taken.Released && leader.moments[from].HasBegun)
            moment.Position = leader.moments[from].Position;
        return moment;
    }

    /// <summary>Without a fade it has its full height at once, or it would lose its attack.</summary>
    private Moment Begin()
    {
        var moment = new Moment
        {
            HasBegun = true,
            Position = offset * reel.Rate,
            Level = taken.FadeSeconds > 0 ? 0 : taken.Goal,
            Presence = taken.Paused ? 0 : 1,
        };
        return moment with { Gain = GainAt(moment) };
    }

    private Moment After(Moment moment, int frames)
    {
        var seconds = frames / (float)Mixer.Rate;
        if (moment.Presence > 0 || !taken.Paused)
            moment.Position += FramesPerFrame * frames;
        moment.Level = Maths.MoveTowards(moment.Level, taken.Goal, taken.FadeSeconds > 0 ? seconds / taken.FadeSeconds : 1);
        moment.Presence = Maths.MoveTowards(moment.Presence, taken.Paused ? 0 : 1, seconds / PauseFadeSeconds);
        moment.Gain = GainAt(moment);
        return moment;
    }

    private Vector2 GainAt(in Moment moment)
    {
        var (right, left) = MathF.SinCos((1 + taken.Side) * MathF.PI / 4);
        return taken.Volume * moment.Level * moment.Presence * new Vector2(left, right);
    }

    private void Play(Span<Vector2> frames, in Moment moment, Vector2 slide)
    {
        var (position, speed, gain) = (moment.Position, FramesPerFrame, moment.Gain * StereoSample.Scale);
        slide *= StereoSample.Scale;
        Span<StereoSample> room = stackalloc StereoSample[(int)Math.Min(RoomFrames, frames.Length * speed + 2)];
        while (!frames.IsEmpty)
        {
            var first = (long)position;
            var samples = reel.From(first, loops, room);
            if (samples.IsEmpty)
                return;

            var place = position - first;
            var count = Math.Min(frames.Length, (int)Math.Ceiling((samples.Length - 1 - place) / speed));
            foreach (ref var frame in frames[..count])
            {
                var index = (int)place;
                frame += gain * StereoSample.Between(in samples[index], (float)(place - index));
                place += speed;
                gain += slide;
            }

            position = first + place;
            frames = frames[count..];
        }
    }

    private record struct Order(float Volume, float Speed, float Side, bool Paused, float Goal, float FadeSeconds, bool Released);

    private record struct Moment(bool HasBegun, double Position, float Level, float Presence, Vector2 Gain);
}
