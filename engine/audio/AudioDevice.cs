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

    private static readonly Limiter Limiter = new();
    private static readonly unsafe delegate* unmanaged[Cdecl]<void*, uint, void> LimitMix = &Limit;
    private static readonly List<Track> Tracks = [];
    private static Tape? tape;

    static AudioDevice() => World.Hook(FramePhase.Draw, Step);

    public static bool IsOpen { get; private set; }

    /// <summary>Where sounds with a position are heard from. Without a listener they are all equally loud.</summary>
    public static Node? Listener { get; set; }

    public static unsafe void Open()
    {
        if (IsOpen)
            return;
        QuietSoundSystem();
        Raylib.InitAudioDevice();
        IsOpen = Raylib.IsAudioDeviceReady();
        if (!IsOpen)
        {
            Log.Warn("No sound card was found. The game runs on without sound.");
            return;
        }

        Raylib.SetAudioStreamBufferSizeDefault(StreamBufferFrames);
        Raylib.AttachAudioMixedProcessor(LimitMix);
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

    public static unsafe void Close()
    {
        if (!IsOpen)
            return;
        IsOpen = false;
        Tracks.ForEach(track => track.Free());
        Tracks.Clear();
        CueSheets.Clear();
        if (tape is not null)
        {
            tape.Dispose();
            tape = null;
            return;
        }

        Raylib.DetachAudioMixedProcessor(LimitMix);
        Raylib.CloseAudioDevice();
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
    private static unsafe void Limit(void* mix, uint frames) => Limiter.Process(new Span<Vector2>(mix, (int)frames));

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
