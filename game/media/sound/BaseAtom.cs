namespace Tideward.Media;

/// <summary>
/// The handle of one play of a sound. It can be kept as long as you like: once the sound has ended, the handle controls nothing,
/// even if its player has gone on to another sound.
/// </summary>
public readonly record struct BaseAtom
{
    private readonly AtomPlayer? player;
    private readonly int use;

    internal BaseAtom(AtomPlayer player)
    {
        this.player = player;
        use = player.Use;
    }

    public enum State
    {
        UnInited = 0,
        StartDelay = 2,
        Playing = 3,
        StopDelay = 4,
        Stoped = 5,
        InPool = 6,
    }

    /// <summary>Raised once, when the sound has ended and its player goes back to the pool.</summary>
    public event Action<BaseAtom> Removed
    {
        add => Player?.Removed += value;
        remove => Player?.Removed -= value;
    }

    public State state => Player?.State ?? State.InPool;
    public SoundStatus status => Player?.Source.Status ?? SoundStatus.Stop;
    public string? cueSheet => Player?.Source.Sheet;
    public string? cueName => Player?.Source.CueName;

    /// <summary>The category of the audio project whose volume it shares.</summary>
    public string? category => Player?.Source.Category;

    /// <summary>Milliseconds played.</summary>
    public long time => Player?.Source.PlayedMilliseconds ?? 0;

    public int TrackNo => Player?.Source.TakeNumber ?? 0;

    public float Volume
    {
        get => Player?.Volume ?? 0;
        set => Player?.Volume = value;
    }

    /// <summary>In cents.</summary>
    public float Pitch
    {
        get => Player?.Pitch ?? 0;
        set => Player?.Pitch = value;
    }

    public bool Mute
    {
        get => Player?.Mute ?? false;
        set => Player?.Mute = value;
    }

    public bool IsPaused
    {
        get => Player?.IsPaused ?? false;
        set => Player?.IsPaused = value;
    }

    public bool Loop
    {
        get => Player?.Source.Repeats ?? false;
        set => Player?.Source.Loop = value;
    }

    /// <summary>The node at whose place the sound is heard; null for a sound without a place.</summary>
    public Node? follower
    {
        get => Player?.Follower;
        set => Player?.Follower = value;
    }

    public bool Use3dPositioning => follower is not null;

    /// <summary>Milliseconds into the cue at which it starts.</summary>
    public int startTime
    {
        get => Player?.Source.StartMilliseconds ?? 0;
        set => Player?.Source.StartMilliseconds = value;
    }

    internal AtomPlayer? Player => player is { IsGone: false } && player.Use == use ? player : null;

    /// <returns>Milliseconds; 0 when the sheet is not loaded or lacks the cue.</returns>
    public static long GetLength(string cueSheet, string cueName) =>
        (long)MathF.Round((CueSheets.Find(cueSheet, cueName)?.Seconds ?? 0) * 1000);

    public long GetLength() => Player?.Source is { } source ? GetLength(source.Sheet, source.CueName) : 0;

    /// <summary>The name by which the mouths of its speaker know it.</summary>
    public string? GetLipSyncName() =>
        Player?.Source is { } source ? VoiceMouth.GetLipSyncName(source.Sheet, source.CueName) : null;

    /// <summary>Cuts the start delay short, or starts a playing sound over.</summary>
    public void PlayImmediately() => Player?.PlayImmediately();

    /// <summary>Stops after the stop delay that the sound was played with.</summary>
    public void Stop() => Player?.Stop();

    public void StopImmediately() => Player?.StopImmediately();

    public void Pause() => IsPaused = true;

    public void Resume() => IsPaused = false;

    /// <summary>Puts the sound in a category of the audio project, whose volume it then shares.</summary>
    public void Category(string categoryName) => Player?.Source.Category = categoryName;

    /// <summary>Makes the sound as loud as those of another channel, and the player's setting for that one its own.</summary>
    public void MixIn(SoundSetting channel) => Player?.MixIn(Player.Manager.Channel(channel));

    /// <summary>Keeps the sound from giving way to a voice: the two are one moment.</summary>
    public void StandFirm() => Player?.StandsFirm = true;

    public void UnsetCategory() => Player?.Source.Category = Player.Channel.category;

    public void SetSelectorLabel(string selector, string label)
    {
        if (state == State.Playing)
            Player?.Source.Select(selector, label);
    }

    public void ClearSelectorLabels()
    {
        if (state == State.Playing)
            Player?.Source.ClearSelection();
    }
}
