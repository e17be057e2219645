/*
 * Carries one play of a sound from Init until it goes back to its Manager, and can then be used
 * again. Play waits out the start delay or starts the source at once, while OnStep counts the
 * delays down, renews the mix and notices when the source has ended. Stopping only marks the
 * state; the next OnStep finds it and calls Remove, which tells the listeners, raises Use so that
 * older handles let go, and returns the player.
 */
using State = Tideward.Media.BaseAtom.State;

namespace Tideward.Media;

/// <summary>
/// The pooled player behind a <see cref="BaseAtom"/>: delays in real time, its channel's values, the speaker's mouth.
/// </summary>
internal sealed class AtomPlayer : Component
{
    /// <summary>
    /// Seconds left of the start or the stop delay, whichever State names; in other states the
    /// value means nothing.
    /// </summary>
    private float delayLeft;
    private bool isLeftBehind;

    public event Action<BaseAtom>? Removed;

    /// <summary>Counts the sounds played, so that a handle knows when its own is over.</summary>
    public int Use { get; private set; }

    public State State { get; private set; }
    public SoundSource Source { get; private set; } = null!;
    public CueSheetSetting Sheet { get; private set; } = null!;

    /// <summary>Whose values it is mixed by: its sheet's, unless it was put into another.</summary>
    public ChanelSetting Channel { get; private set; } = null!;
    public CriManager Manager { get; set; } = null!;
    public float Volume { get; set; }
    public float Pitch { get; set; }
    public bool Mute { get; set; }
    public bool IsPaused { get; set; }

    /// <summary>Stays as loud as it is while somebody speaks.</summary>
    public bool StandsFirm { get; set; }

    public Node? Follower { get; set; }
    public float StartDelay { get; set; }
    public float StopDelay { get; set; }
    public VoiceMouth? Mouth { get; set; }
    public RecordedMouth RecordedMouth { get; private set; } = null!;

    public void Init(CueSheetSetting sheet, string cueName, float volume, float pitch)
    {
        Node.Active = true;
        Sheet = sheet;
        Source.Sheet = sheet.cueSheet;
        Source.CueName = cueName;
        Source.Loop = false;
        MixIn(sheet.chanelSetting);
        Source.StartMilliseconds = 0;
        Volume = volume;
        Pitch = pitch;
        Mute = false;
        IsPaused = false;
        StandsFirm = false;
        Follower = null;
        StartDelay = 0;
        StopDelay = 0;
        Mouth = null;
    }

    public void MixIn(ChanelSetting channel)
    {
        Channel = channel;
        Source.Category = channel.category;
    }

    public void Play()
    {
        State = State.StartDelay;
        delayLeft = StartDelay;
        if (StartDelay <= 0)
            PlayImmediately();
    }

    /// <summary>
    /// Volume, pitch and place are set before the source starts, so that it does not begin with
    /// those of the sound before.
    /// </summary>
    public void PlayImmediately()
    {
        State = State.Playing;
        Mouth?.Open();
        Mix();
        isLeftBehind = false;
        if (Follower is { IsGone: false })
            Node.Position = Follower.Position;
        Source.Play();
    }

    /// <summary>
    /// A second call during the stop delay changes nothing, so the countdown is not restarted. A
    /// sound still in its start delay stops at once.
    /// </summary>
    public void Stop()
    {
        if (State == State.Playing && StopDelay > 0)
        {
            State = State.StopDelay;
            delayLeft = StopDelay;
        }
        else if (State != State.StopDelay)
        {
            StopImmediately();
        }
    }

    public void StopImmediately()
    {
        State = State.Stoped;
        Mouth?.Close();
        Mouth = null;
        Source.Stop();
    }

    protected override void OnCreate()
    {
        Source = Node.Add<SoundSource>();
        RecordedMouth = new RecordedMouth(Source);
    }

    protected override void OnStep()
    {
        delayLeft -= Clock.RealDelta;
        if (State == State.StartDelay && delayLeft <= 0)
            PlayImmediately();
        else if (State == State.StopDelay && delayLeft <= 0)
            StopImmediately();

        Mix();
        Mouth?.Step();
        // A sound that ran out by itself takes the same way, so a StopDelay above 0 still keeps
        // the player that long.
        if (State == State.Playing && Source.Status is SoundStatus.Stop or SoundStatus.PlayEnd or SoundStatus.Error)
            Stop();
        if (State == State.Stoped)
            Remove();
    }

    /// <summary>A bullet or monster that returns to its pool must not take its sound along to its next use.</summary>
    protected override void OnLateStep()
    {
        // Once set, this outlasts the node's return to activity, until PlayImmediately clears it.
        isLeftBehind |= Follower is { IsGone: true } or { ActiveInTree: false };
        if (Follower is not null && !isLeftBehind)
            Node.Position = Follower.Position;
    }

    private void Mix()
    {
        // Volume 0.8 in a channel with volume 0.5, tempVolume 1 and room 0.5 gives 0.2, or 0.4
        // when standing firm.
        var room = StandsFirm ? 1 : Channel.room;
        Source.Volume = Mute || Channel.mute ? 0 : Volume * Channel.volume * Channel.tempVolume * room;
        Source.Pitch = Pitch + Channel.pitch;
        Source.Paused = IsPaused || Channel.isPaused;
        Source.Positioned = Follower is not null && Follower != Manager.listener;
    }

    private void Remove()
    {
        try
        {
            // Raised before Use goes up, so the handle still works for the listeners. If one
            // throws, those after it are skipped, but the player is returned all the same.
            Removed?.Invoke(new BaseAtom(this));
        }
        catch (Exception fault)
        {
            Log.Error($"Remove声音错误1！ex={fault}\n");
        }

        Removed = null;
        Use++;
        State = State.InPool;
        Manager.RemoveSound(this);
    }
}
