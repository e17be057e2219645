using System.IO.Compression;
using Raylib_cs;

namespace Tideward.Engine.Audio;

/// <summary>One recording in a cue sheet, an Ogg file, decoded when it is first heard.</summary>
internal sealed class Take(string sheet, ZipArchiveEntry entry)
{
    private const int LongFileBytes = 128 * 1024;

    /// <summary>A fight repeats about as many lines. An hour of play has five times as many, of 100 KB each.</summary>
    private const int MostFollowed = 12;

    /// <summary>Those that hold their <see cref="mono"/>, oldest first.</summary>
    private static readonly Queue<Take> Followed = new();

    private Sound? samples;

    /// <summary>For animations that follow the sound, such as a mouth.</summary>
    private (short[] Samples, uint Rate)? mono;

    /// <summary>The sheet and every track that plays the samples; the last to leave frees them.</summary>
    private int users = 1;

    private bool isReported;

    /// <summary>The library reports each wave on the output, which a game without a window may need for its answers.</summary>
    static Take() => Raylib.SetTraceLogLevel(TraceLogLevel.Warning);

    public bool IsLong => entry.Length > LongFileBytes;

    /// <returns>No bytes when the sheet is damaged here.</returns>
    public byte[] ReadPinned()
    {
        try
        {
            var bytes = GC.AllocateUninitializedArray<byte>((int)entry.Length, pinned: true);
            using var stream = entry.Open();
            stream.ReadExactly(bytes);
            return bytes;
        }
        catch (Exception fault) when (fault is IOException or InvalidDataException)
        {
            if (!isReported)
                Log.Warn($"{this}: the sound cannot be read: {fault.Message}");
            isReported = true;
            return [];
        }
    }

    public Sound? Borrow()
    {
        if (samples is null)
        {
            var wave = Raylib.LoadWaveFromMemory(".ogg", ReadPinned());
            if (!Raylib.IsWaveValid(wave))
                return null;
            samples = Raylib.LoadSoundFromWave(wave);
            Raylib.UnloadWave(wave);
        }

        users++;
        return samples;
    }

    public void GiveBack()
    {
        if (--users == 0)
            ForgetSamples();
    }

    /// <summary>No track may play them any more.</summary>
    public void ForgetSamples()
    {
        if (this.samples is { } samples)
            Raylib.UnloadSound(samples);
        this.samples = null;
    }

    /// <summary>The samples that end at that time, mixed to one channel. It needs no sound card.</summary>
    public int ReadSamples(double seconds, Span<float> latest)
    {
        var (samples, rate) = mono ?? Follow();
        var first = (int)(seconds * rate) - latest.Length;
        for (var index = 0; index < latest.Length; index++)
            latest[index] = (uint)(first + index) < samples.Length ? samples[first + index] / -(float)short.MinValue : 0;
        return (int)rate;
    }

    /// <returns>Left and right; none when it does not decode.</returns>
    public Vector2[] DecodeToStereo() => Decode<Vector2>(channels: 2).Frames;

    public override string ToString() => $"{sheet}/{entry.FullName}";

    private (short[] Samples, uint Rate) Follow()
    {
        Followed.Enqueue(this);
        if (Followed.Count > MostFollowed)
            Followed.Dequeue().mono = null;
        mono = Decode<short>(channels: 1);
        return mono.Value;
    }

    private unsafe (T[] Frames, uint Rate) Decode<T>(int channels) where T : unmanaged
    {
        var wave = Raylib.LoadWaveFromMemory(".ogg", ReadPinned());
        if (!Raylib.IsWaveValid(wave))
            return ([], 0);
        Raylib.WaveFormat(ref wave, (int)wave.SampleRate, sampleSize: sizeof(T) * 8 / channels, channels);
        var frames = new Span<T>(wave.Data, (int)wave.SampleCount).ToArray();
        Raylib.UnloadWave(wave);
        return (frames, wave.SampleRate);
    }
}
