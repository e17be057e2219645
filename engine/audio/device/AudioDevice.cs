using System.Diagnostics;
using SDL;

namespace Tideward.Engine.Audio;

/// <summary>
/// Where the game is heard. While it is closed every sound is silent, and still lasts as long as it would. Where PulseAudio
/// has no device at all, not even its dummy, SDL itself ends the program, and nothing here can keep it from that.
/// </summary>
public static class AudioDevice
{
    /// <summary>Frames a second of what <see cref="Record"/> writes.</summary>
    public const int RecordingRate = Mixer.Rate;

    private static readonly TimeSpan LongestClosing = TimeSpan.FromSeconds(1);
    private static readonly TimeSpan PauseBetweenTries = TimeSpan.FromSeconds(5);

    private static readonly Stopwatch SinceTry = new();
    private static Task<Speaker?>? opening;
    private static Speaker? speaker;
    private static Tape? tape;
    private static bool isWanted, isMissed;

    static AudioDevice() => World.Hook(FramePhase.Draw, Step);

    public static bool IsOpen => Mixer is not null;

    /// <summary>How often the sound has broken off because the game was late.</summary>
    public static int Gaps => speaker?.Gaps ?? 0;

    /// <summary>How many sounds were heard without their beginning.</summary>
    public static int LostBeginnings => speaker?.LostBeginnings ?? 0;

    /// <summary>Where sounds with a position are heard from. Without a listener they are all equally loud.</summary>
    public static Node? Listener { get; set; }

    /// <summary>Another one whenever the device comes or goes, and no track outlives it; null while it is closed.</summary>
    internal static Mixer? Mixer => tape?.Mixer ?? speaker?.Mixer;

    /// <summary>Plays to the player as soon as there is a device. A sound service that hangs holds up nothing.</summary>
    public static void Open()
    {
        isWanted = true;
        LookForSpeaker();
    }

    /// <summary>Writes everything that would be heard into a file instead of playing it, until <see cref="Close"/>.</summary>
    /// <param name="path">Without an extension: a list of the sounds is written beside the recording.</param>
    public static void Record(string path, IRecordingEar? ear = null)
    {
        Close();
        tape = new Tape(path, ear);
    }

    public static void Close()
    {
        if (isWanted)
            Exchange(opening ?? Task.FromResult(speaker), opensAnother: false).Wait(LongestClosing);
        isWanted = false;
        SinceTry.Reset();
        tape?.Dispose();
        (opening, speaker, tape) = (null, null, null);
    }

    /// <summary>A device of the system has come or gone. Mostly the system moves the sound to another one by itself.</summary>
    internal static void Hear(in SDL_Event happening)
    {
        if (happening.Type != SDL_EventType.SDL_EVENT_AUDIO_DEVICE_REMOVED || happening.adevice.recording
            || speaker is not { } device || !device.Uses(happening.adevice.which))
            return;
        Log.Warn("The sound device has gone. The game runs on without sound until there is another.");
        isMissed = true;
        speaker = null;
        opening = Exchange(Task.FromResult<Speaker?>(device));
    }

    private static void Step()
    {
        if (isWanted)
            LookForSpeaker();
        Mixer?.HandOver();
        speaker?.Follow();
        tape?.Advance(Clock.RealDelta);
    }

    private static void LookForSpeaker()
    {
        if (speaker is null && (!SinceTry.IsRunning || SinceTry.Elapsed > PauseBetweenTries))
            opening ??= Exchange(null);
        if (opening is not { IsCompleted: true })
            return;
        speaker = opening.Result;
        opening = null;
        SinceTry.Restart();
        if (speaker is null && !isMissed)
            Log.Warn("No sound card was found. The game runs on without sound.");
        isMissed = speaker is null;
    }

    // SDL's manual wants all of it started on the main thread. Sound needs that on none of our systems, and a sound service that hangs
    // would hang the game there. A thread of the pool would never come back from it either. An old speaker takes with it all that the
    // library has begun.
    private static Task<Speaker?> Exchange(Task<Speaker?>? old, bool opensAnother = true)
    {
        var result = new TaskCompletionSource<Speaker?>();
        var thread = new Thread(() =>
        {
            if (old is not null)
            {
                old.Result?.Dispose();
                Speaker.EndSound();
            }

            result.SetResult(opensAnother ? Speaker.Open() : null);
        });
        (thread.IsBackground, thread.Name) = (true, nameof(AudioDevice));
        thread.Start();
        return result.Task;
    }
}
