namespace Tideward.Engine.Audio;

/// <summary>
/// Adds up all that is heard, stretch by stretch. It remembers how things stood before each of the last ones, and can mix anew
/// what nobody has heard yet. So the mix can lie far ahead of the card, and a shot is heard at once all the same.
/// </summary>
internal sealed class Mixer : IDisposable
{
    /// <summary>Frames a second.</summary>
    public const int Rate = 44100;

    /// <summary>How many stretches it can go back, and one more.</summary>
    public const int Memory = 128;

    /// <summary>How many stretches can be mixed anew on trial.</summary>
    public const int Trial = 4;

    private readonly Lock handover = new();
    private readonly Limiter[] limiters = new Limiter[Memory], keptLimiters = new Limiter[Trial];

    /// <summary>The game's own list, the one that it hands over, and the one that is being mixed.</summary>
    private readonly List<Track> wanted = [], given = [], heard = [];

    /// <summary>Those that are over may still be in the mix. They are spare once it has another list.</summary>
    private readonly List<Track> leaving = [], spare = [];

    private Vector2[] part = [];
    private bool hasNews;

    public Mixer() => limiters[0] = new Limiter();

    /// <summary>What is being mixed.</summary>
    public IReadOnlyList<Track> Heard => heard;

    /// <summary>Called by the game. The track is heard from the end of the frame on.</summary>
    public Track Start(Take take, bool loops, float offset, Track? leader)
    {
        var (reel, place) = take.Wind(loops, offset);
        return Start(take.Name, reel, loops, place, leader);
    }

    /// <param name="offset">Seconds into the reel.</param>
    /// <param name="leader">With which it runs in step.</param>
    public Track Start(string name, Reel reel, bool loops, float offset, Track? leader)
    {
        var track = TakeSpare() ?? new Track();
        track.Begin(name, reel, loops, offset, leader);
        wanted.Add(track);
        return track;
    }

    /// <summary>Called by the game once it has said how all tracks should sound.</summary>
    public void HandOver()
    {
        lock (handover)
        {
            for (var index = wanted.Count - 1; index >= 0; index--)
            {
                if (wanted[index].IsOver)
                {
                    leaving.Add(wanted[index]);
                    wanted.RemoveAt(index);
                    hasNews = true;
                }
                else
                {
                    hasNews |= wanted[index].Give();
                }
            }

            given.Clear();
            given.AddRange(wanted);
        }
    }

    /// <summary>Follows the game from that stretch on. Those before it have been heard.</summary>
    /// <returns>Whether what was mixed of it and beyond no longer holds.</returns>
    public bool TakeOver(long stretch)
    {
        bool isChanged;
        lock (handover)
        {
            isChanged = hasNews;
            hasNews = false;
            if (isChanged)
            {
                heard.Clear();
                heard.AddRange(given);
                heard.ForEach(static track => track.Take());
                spare.AddRange(leaving);
                leaving.Clear();
            }
        }

        foreach (var track in heard)
        {
            track.Settle((int)(stretch % Memory));

            // It begins as soon as it is decoded.
            isChanged |= !track.HasBegun;
        }

        return isChanged;
    }

    /// <summary>Mixes the next stretch, or one of the last ones anew. A stretch can have any length.</summary>
    public void Mix(long stretch, Span<Vector2> frames, IRecordingEar? ear = null)
    {
        var (from, to) = ((int)(stretch % Memory), (int)((stretch + 1) % Memory));
        frames.Clear();
        foreach (var track in heard)
        {
            if (ear is null)
                track.AddTo(frames, from, to);
            else
                AddTo(frames, track, from, to, ear);
        }

        ear?.EndFrame();
        limiters[to] = limiters[from];
        limiters[to].Process(frames);
    }

    /// <summary>Remembers how things stand from that stretch on, since the card may take the old mix before the new one is ready.</summary>
    public void BeginTrial(long stretch)
    {
        for (var trial = 0; trial < Trial; trial++)
        {
            var moment = (int)((stretch + trial + 1) % Memory);
            keptLimiters[trial] = limiters[moment];
            foreach (var track in heard)
                track.Keep(trial, moment);
        }
    }

    /// <summary>What was mixed since <see cref="BeginTrial"/> came too late, and was never heard.</summary>
    public void TakeBack(long stretch)
    {
        for (var trial = 0; trial < Trial; trial++)
        {
            var moment = (int)((stretch + trial + 1) % Memory);
            limiters[moment] = keptLimiters[trial];
            foreach (var track in heard)
                track.GiveBack(trial, moment);
        }
    }

    /// <summary>How many sounds begin in that stretch.</summary>
    public int CountBeginnings(long stretch)
    {
        var count = 0;
        foreach (var track in heard)
            count += track.BeginsBetween((int)(stretch % Memory), (int)((stretch + 1) % Memory)) ? 1 : 0;
        return count;
    }

    /// <summary>Goes on to the next stretch, but leaves this one as it was mixed before.</summary>
    public void Skip(long stretch, int frames)
    {
        foreach (var track in heard)
            track.Skip(frames, (int)(stretch % Memory), (int)((stretch + 1) % Memory));
    }

    /// <summary>Called once neither the game nor the device uses it.</summary>
    public void Dispose() => wanted.ForEach(static track => track.Leave());

    private void AddTo(Span<Vector2> frames, Track track, int from, int to, IRecordingEar ear)
    {
        if (part.Length != frames.Length)
            part = new Vector2[frames.Length];
        Array.Clear(part);
        track.AddTo(part, from, to);
        ear.Hear(track.Name, part);
        for (var index = 0; index < part.Length; index++)
            frames[index] += part[index];
    }

    private Track? TakeSpare()
    {
        lock (handover)
        {
            if (spare is not [.., var track])
                return null;
            spare.RemoveAt(spare.Count - 1);
            return track;
        }
    }
}
