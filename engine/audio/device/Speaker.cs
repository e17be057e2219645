using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Tideward.Engine.Audio;

/// <summary>
/// The player's speakers or headphones, whichever the system uses. The system reads the mix from where it lies, far ahead, so no
/// thread of the game has to be in time: not while garbage is collected, nor while a frame takes seconds. When the game changes
/// something, what the system has been given and not yet fetched is written over in its place.
/// </summary>
internal sealed unsafe class Speaker : IDisposable
{
    private const int StretchFrames = 256;
    private const int StretchBytes = StretchFrames * 2 * sizeof(float);

    /// <summary>How many stretches lie ready: two thirds of a second, longer than any collection of garbage takes.</summary>
    private const int Ahead = Mixer.Memory - 12;

    /// <summary>How many of them are mixed anew at once when the game changes something. The others follow, mostly in time.</summary>
    private const int Near = 32;

    /// <summary>While nothing changes.</summary>
    private const int RestMilliseconds = 50;

    private static bool isSoundStarted;

    private readonly SDL_AudioStream* stream;
    private readonly Thread thread;
    private readonly AutoResetEvent news = new(false);

    /// <summary>Filled again and again from its beginning, and never moved.</summary>
    private readonly Vector2[] ring = GC.AllocateArray<Vector2>(Mixer.Memory * StretchFrames, pinned: true);

    private readonly Vector2[] mix = new Vector2[Mixer.Memory * StretchFrames];

    /// <summary>Up to where the system has the mix, and up to where it is as the game wants it.</summary>
    private long written, fresh;

    private volatile bool isClosing;

    /// <param name="stream">From which the system fetches what is heard.</param>
    internal Speaker(SDL_AudioStream* stream)
    {
        this.stream = stream;
        MixAhead();
        SDL_ResumeAudioStreamDevice(stream);
        thread = new Thread(Run) { IsBackground = true, Name = nameof(Speaker) };
        thread.Start();
    }

    public Mixer Mixer { get; } = new();

    /// <summary>How often the system has found nothing to play.</summary>
    public int Gaps { get; private set; }

    /// <summary>How many sounds began in a stretch that the system had fetched before they stood in it.</summary>
    public int LostBeginnings { get; private set; }

    /// <summary>The first stretch of which the system has fetched nothing.</summary>
    private long Unfetched => written - SDL_GetAudioStreamQueued(stream) / StretchBytes;

    /// <summary>The system may begin with the next stretch while this is at work.</summary>
    private long FirstInTime => Math.Min(Unfetched + 1, written);

    /// <summary>A sound service that hangs lets this hang, too.</summary>
    /// <returns>Null if there is none.</returns>
    public static Speaker? Open()
    {
        if (!StartSound())
            return null;
        var form = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Mixer.Rate };
        var stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &form, null, 0);
        if (stream is null)
            return null;

        // While its service starts anew, another way to the same card would only keep the card from the service.
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, SDL_GetCurrentAudioDriver());
        return new Speaker(stream);
    }

    /// <summary>The next speaker finds its own way to the card. Without this a service that has died is never found again.</summary>
    public static void EndSound()
    {
        if (isSoundStarted)
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        isSoundStarted = false;
    }

    /// <summary>Whether the sound goes to a device of that name. It also does after the only one has gone.</summary>
    public bool Uses(SDL_AudioDeviceID device) =>
        SDL_GetAudioDeviceName(SDL_GetAudioStreamDevice(stream)) == SDL_GetAudioDeviceName(device);

    /// <summary>The game has handed something over, which shall be heard at once.</summary>
    public void Follow() => news.Set();

    /// <summary>May hang like <see cref="Open"/>.</summary>
    public void Dispose()
    {
        isClosing = true;
        news.Set();
        thread.Join();
        Mixer.Dispose();
        SDL_DestroyAudioStream(stream);
        news.Dispose();
    }

    // It goes on while there is no device: the event loop uses what a start makes and an end destroys, so each of them is a risk.
    private static bool StartSound()
    {
        if (!isSoundStarted)
        {
            QuietAlsa();
            isSoundStarted = SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        }

        return isSoundStarted;
    }

    private static Span<Vector2> At(long stretch, Vector2[] stretches) =>
        stretches.AsSpan((int)(stretch % Mixer.Memory) * StretchFrames, StretchFrames);

    private void Run()
    {
        SDL_SetCurrentThreadPriority(SDL_ThreadPriority.SDL_THREAD_PRIORITY_HIGH);
        while (!isClosing)
        {
            news.WaitOne(RestMilliseconds);
            MixAhead();
        }
    }

    private void MixAhead()
    {
        if (written > 0 && SDL_GetAudioStreamQueued(stream) == 0)
            Gaps++;

        var end = Unfetched + Ahead;
        var first = FirstInTime;
        var hasNews = Mixer.TakeOver(first);
        if (hasNews)
            first = MixNextFetch(first);
        var start = hasNews ? first + Mixer.Trial : Math.Max(fresh, first);
        fresh = Math.Min(start + Near, end);
        Mix(start, fresh);
        if (hasNews && Unfetched > start)
            LostBeginnings += Mixer.CountBeginnings(first);
        for (var stretch = fresh; hasNews && stretch < written; stretch++)
            Mixer.Skip(stretch, StretchFrames);
        if (fresh == written)
            fresh = end;
        Mix(written, end);
    }

    /// <summary>
    /// The system fetches several stretches at once, and may do so at any moment. A sound that was mixed into them too late would be
    /// heard without its beginning, so it is then mixed once more, into those that follow.
    /// </summary>
    /// <returns>The stretch with which the new mix begins.</returns>
    private long MixNextFetch(long first)
    {
        while (true)
        {
            Mixer.BeginTrial(first);
            Prepare(first, first + Mixer.Trial);
            if (Unfetched <= first)
                break;
            Mixer.TakeBack(first);
            first = FirstInTime;
        }

        HandOver(first, first + Mixer.Trial);
        if (Unfetched > first)
            LostBeginnings += Mixer.CountBeginnings(first);
        return first;
    }

    private void Mix(long start, long end)
    {
        Prepare(start, end);
        HandOver(start, end);
    }

    private void Prepare(long start, long end)
    {
        for (var stretch = start; stretch < end; stretch++)
            Mixer.Mix(stretch, At(stretch, mix));
    }

    private void HandOver(long start, long end)
    {
        for (var stretch = start; stretch < end; stretch++)
        {
            var ready = At(stretch, ring);
            At(stretch, mix).CopyTo(ready);
            if (stretch < written)
                continue;
            SDL_PutAudioStreamDataNoCopy(stream, (nint)Unsafe.AsPointer(ref ready[0]), StretchBytes, null, 0);
            written++;
        }
    }

    // Without a sound card ALSA prints pages of its own, in which our one clear line would be lost.
    private static void QuietAlsa()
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
