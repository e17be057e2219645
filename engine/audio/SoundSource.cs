namespace Tideward.Engine.Audio;

/// <summary>Where a sound stands between being asked for and having ended.</summary>
public enum SoundStatus
{
    Stop,
    Preparing,
    Playing,
    PlayEnd,
    Error,
}

/// <summary>
/// Plays one cue at a time. Its time is the engine's real clock, so it ends on the same frame with or without sound.
/// </summary>
public sealed class SoundSource : Component
{
    public const float PitchLimit = 1200;
    private const float LayerFade = 0.4f;

    private readonly List<Track> tracks = [];
    private Cue? cue;
    private float detune;
    private float gain = 1;
    private float crowd = 1;
    private double played;
    private bool repeats;
    private Mixer? mixer;

    public string Sheet { get; set; } = "";
    public string CueName { get; set; } = "";
    public float Volume { get; set; } = 1;

    /// <summary>One of the <see cref="MixRules.Categories"/>, or null.</summary>
    public string? Category { get; set; }

    /// <summary>The volume with crowd, category and distance applied. What is heard strays from it as far as its cue may.</summary>
    public float Loudness =>
        Volume * crowd * CueSheets.Rules.LoudnessOf(Category) * (Positioned ? CueSheets.Rules.LoudnessAt(FromListener) : 1);

    /// <summary>In cents.</summary>
    public float Pitch
    {
        get;
        set => field = Math.Clamp(value, -PitchLimit, PitchLimit);
    }

    /// <summary>Repeats a cue that does not loop by itself. Takes effect with the next play.</summary>
    public bool Loop { get; set; }

    public bool Paused { get; set; }

    /// <summary>Whether it is heard from the place of its node.</summary>
    public bool Positioned { get; set; }

    public int StartMilliseconds { get; set; }
    public long PlayedMilliseconds => (long)(played * 1000);
    public SoundStatus Status { get; private set; }
    public int TakeNumber { get; private set; }

    /// <summary>The label of the layer that is heard; null for a cue without layers.</summary>
    public string? Label { get; private set; }

    public bool Repeats => Status == SoundStatus.Playing ? repeats : Loop;

    private float Speed => MathF.Pow(2, (Pitch + detune) / 1200);

    private Vector3 FromListener =>
        Positioned && AudioDevice.Listener is { IsGone: false } listener ? Node.Position - listener.Position : default;

    public void Play()
    {
        Stop();
        cue = CueSheets.Find(Sheet, CueName);
        Status = cue is null ? SoundStatus.Error : SoundStatus.Playing;
        if (cue is null)
        {
            if (CueSheets.Has(Sheet))
                Log.Error($"The cue sheet \"{Sheet}\" has no cue \"{CueName}\".");
            return;
        }

        played = StartMilliseconds / 1000.0;
        repeats = Loop || cue.Loop;
        detune = cue.NextDetune();
        gain = cue.NextGain();
        TakeNumber = cue.Selector is null ? cue.NextTake() : 0;
        Label = cue.Labels.Length > 0 ? cue.Labels[0] : null;
        mixer = AudioDevice.Mixer;
        if (TakePlaceAmongHeard(cue))
            StartTracks(cue);
    }

    public void Stop()
    {
        Silence();
        Status = SoundStatus.Stop;
    }

    /// <summary>Crosses over to a layer. A selector or label that the cue lacks changes nothing.</summary>
    public void Select(string selector, string label)
    {
        var layer = cue?.Selector == selector ? Array.IndexOf(cue.Labels, label) : -1;
        if (layer < 0)
            return;
        Label = label;
        for (var index = 0; index < tracks.Count; index++)
            tracks[index].Fade(index == layer ? 1 : 0, LayerFade);
    }

    public void ClearSelection()
    {
        if (cue?.Selector is { } selector)
            Select(selector, cue.Labels[0]);
    }

    /// <summary>What was played last, before volume and place are applied; silence when nothing plays.</summary>
    /// <returns>Samples a second; 0 while nothing plays.</returns>
    public int ReadSamples(Span<float> latest)
    {
        if (Status == SoundStatus.Playing && this.cue is { } cue)
            return cue.Takes[TakeNumber].ReadSamples(Repeats ? played % cue.Seconds : played, latest);
        latest.Clear();
        return 0;
    }

    protected override void OnLateStep()
    {
        if (Status != SoundStatus.Playing)
            return;
        if (!Paused)
            played += Clock.RealDelta * Speed;
        if (mixer != AudioDevice.Mixer)
            StartAgain(cue!);
        Mix();
        if (Repeats || played < cue!.Seconds)
            return;
        LetGo();
        Status = SoundStatus.PlayEnd;
    }

    protected override void OnDisable() => Stop();

    /// <summary>A volley would clip and comb if every shot were heard. One that is left out still runs its time.</summary>
    private bool TakePlaceAmongHeard(Cue cue)
    {
        var rules = CueSheets.Rules;
        if (!Repeats && Clock.RealTime - cue.LastStart < rules.Spacing)
            return false;
        if (cue.Heard.Count >= rules.MostAtOnce)
            cue.Heard[0].Silence();
        crowd = Repeats ? 1 : MathF.Pow(rules.Crowd, cue.Heard.Count);
        cue.Heard.Add(this);
        cue.LastStart = Clock.RealTime;
        return true;
    }

    private void StartTracks(Cue cue)
    {
        if (mixer is null)
            return;
        var start = (float)(Repeats ? played % cue.Seconds : played);
        var takes = cue.Selector is null ? cue.Takes.AsSpan(TakeNumber, 1) : cue.Takes;
        foreach (var take in takes)
        {
            var track = mixer.Start(take, Repeats, start, leader: tracks.Count > 0 ? tracks[0] : null);
            track.Fade(tracks.Count == 0 ? 1 : 0, cue.FadeIn);
            tracks.Add(track);
        }

        Mix();
    }

    /// <summary>The device has gone, or there is one at last: what should be heard is, from where it has got to.</summary>
    private void StartAgain(Cue cue)
    {
        mixer = AudioDevice.Mixer;
        tracks.Clear();
        if (!cue.Heard.Contains(this))
            return;
        StartTracks(cue);
        if (cue.Selector is { } selector && Label is { } label)
            Select(selector, label);
    }

    private void Mix()
    {
        foreach (var track in tracks)
        {
            track.Volume = Loudness * gain;
            track.Side = CueSheets.Rules.SideOf(FromListener);
            track.Speed = Speed;
            track.Paused = Paused;
        }
    }

    private void Silence()
    {
        foreach (var track in tracks)
            track.Fade(0, cue!.FadeOut);
        LetGo();
    }

    private void LetGo()
    {
        foreach (var track in tracks)
            track.Release();
        tracks.Clear();
        cue?.Heard.Remove(this);
    }
}
