using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Tideward.Engine.Audio;

/// <summary>The sound card. While it is closed every sound is silent, and still lasts as long as it would.</summary>
public static class AudioDevice
{
    /// <summary>Frames a second of what <see cref="Record"/> writes.</summary>
    public const int RecordingRate = 44100;

    /// <summary>A stream is decoded a third of a second ahead.</summary>
    private const int StreamBufferFrames = 16384;

    /// <summary>A fade that skipped a long frame would jump, and be heard as a click.</summary>
    private const float LongestStepSeconds = 1 / 30f;

    /// <summary>A device that has gone may never close.</summary>
    private static readonly TimeSpan LongestClosing = TimeSpan.FromSeconds(1);

    /// <summary>A sound service that hangs lets nobody open one, and the player would look at a black window.</summary>
    private static readonly TimeSpan LongestOpening = TimeSpan.FromSeconds(2);

    private static readonly Limiter Limiter = new();
    private static readonly unsafe delegate* unmanaged[Cdecl]<void*, uint, void> LimitMix = &Limit;
    private static readonly List<Track> Tracks = [];
    private static Tape? tape;
    private static volatile int beats;

    static AudioDevice() => World.Hook(FramePhase.Draw, Step);

    /// <summary>The device has gone, and can't be had back before the game starts again.</summary>
    public static event Action? Lost;

    public static bool IsOpen
    {
        get;
        private set
        {
            field = value;
            Era++;
        }
    }

    /// <summary>Grows whenever the device comes or goes. No track outlives it.</summary>
    internal static int Era { get; private set; }

    /// <summary>Grows each time the device asks for sound, which it does many times a second, also when there is none.</summary>
    internal static int Beats => beats;

    /// <summary>Whether another try to open a device is under way, whose failure is no news.</summary>
    internal static bool IsTryingAgain { get; private set; }

    /// <summary>The first try, if it has taken too long to wait for.</summary>
    internal static Task<bool>? LateOpening { get; private set; }

    /// <summary>Where sounds with a position are heard from. Without a listener they are all equally loud.</summary>
    public static Node? Listener { get; set; }

    public static void Open()
    {
        if (IsOpen)
            return;
        QuietSoundSystem();
        var opening = TryAgain();
        if (opening.Wait(LongestOpening))
            TakeCard(opening.Result);
        else
            LateOpening = opening;
        if (!IsOpen)
            Log.Warn("No sound card was found. The game runs on without sound.");
    }

    /// <summary>Writes everything that would be heard into a file instead of playing it, until <see cref="Close"/>.</summary>
    /// <param name="path">Without an extension: a list of the sounds is written beside the recording.</param>
    public static void Record(string path, IRecordingEar? ear = null)
    {
        Close();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        tape = new Tape(path, ear);
        IsOpen = true;
    }

    public static void Close()
    {
        if (!IsOpen)
            return;
        FreeTracks();
        IsOpen = false;
        CueSheets.Clear();
        if (tape is null)
            CloseCard().Wait(LongestClosing);
        tape?.Dispose();
        tape = null;
    }

    /// <summary>Gives up a device that has gone.</summary>
    /// <returns>Done once another can be opened.</returns>
    internal static Task Abandon()
    {
        Log.Warn("The sound device has gone. The game runs on without sound until there is another.");
        FreeTracks();
        CueSheets.ForgetSamples();
        IsOpen = false;
        return CloseCard();
    }

    internal static void ReportLoss() => Log.Guard(Lost);

    /// <summary>Looks for a device without holding up the game. Until it is <see cref="TakeCard">taken</see> everything stays silent.</summary>
    internal static Task<bool> TryAgain()
    {
        IsTryingAgain = true;
        return OnOwnThread(OpenCard);
    }

    internal static void TakeCard(bool isThere)
    {
        IsTryingAgain = false;
        if (isThere)
            IsOpen = true;
    }

    /// <returns>Null when nothing can be heard: no device, or a take that does not decode.</returns>
    internal static Track? Start(Take take, bool loop, float offset)
    {
        if (!IsOpen)
            return null;
        var track = tape is not null ? tape.Start(take, loop, offset)
            : loop || offset > 0 || take.IsLong ? StreamTrack.Start(take, loop, offset)
            : ShortTrack.Start(take);
        if (track is null)
            Log.Error($"{take}: the sound cannot be decoded");
        else
            Tracks.Add(track);
        return track;
    }

    private static void Step()
    {
        for (var index = Tracks.Count - 1; index >= 0; index--)
        {
            if (Tracks[index].Step(MathF.Min(Clock.RealDelta, LongestStepSeconds)))
                continue;
            Tracks[index].Free();
            Tracks.RemoveAt(index);
        }

        tape?.Advance(Clock.RealDelta);
    }

    /// <summary>Runs on the card's thread.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static unsafe void Limit(void* mix, uint frames)
    {
        beats++;
        MixingThread.Note();
        Limiter.Process(new Span<Vector2>(mix, (int)frames));
    }

    private static void FreeTracks()
    {
        Tracks.ForEach(track => track.Free());
        Tracks.Clear();
    }

    private static unsafe bool OpenCard()
    {
        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady())
            return false;
        Raylib.SetAudioStreamBufferSizeDefault(StreamBufferFrames);
        Raylib.AttachAudioMixedProcessor(LimitMix);
        return true;
    }

    private static unsafe Task CloseCard()
    {
        Raylib.DetachAudioMixedProcessor(LimitMix);
        return OnOwnThread(() =>
        {
            Raylib.CloseAudioDevice();
            return true;
        });
    }

    // Not of the pool: the sound system leaves its marks on a thread, and may never give it back.
    private static Task<T> OnOwnThread<T>(Func<T> work)
    {
        var result = new TaskCompletionSource<T>();
        new Thread(() => result.SetResult(work())) { IsBackground = true, Name = nameof(AudioDevice) }.Start();
        return result.Task;
    }

    // Without a sound card ALSA prints pages of its own, in which our one clear line would be lost.
    private static unsafe void QuietSoundSystem()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libasound.so.2", out var alsa)
            && NativeLibrary.TryGetExport(alsa, "snd_lib_error_set_handler", out var setHandler))
            ((delegate* unmanaged<delegate* unmanaged<void>, int>)setHandler)(&IgnoreReport);
    }

    [UnmanagedCallersOnly]
    private static void IgnoreReport()
    {
    }
}
