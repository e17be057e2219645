using NVorbis;

namespace Tideward.Engine.Audio;

/// <summary>A long recording that is played once: only what lies around the place that is heard is kept.</summary>
/// <param name="offset">Seconds into the recording, at which this one begins.</param>
internal sealed class PassingReel(string name, Lazy<byte[]> file, bool loops, float offset) : Reel(name)
{
    private const int RoomFrames = 64 * ChunkFrames;

    /// <summary>The decoder misses places that lie nearer to the beginning, and may search for ever nearer to the end.</summary>
    private const int SafeDistance = 100_000;

    /// <summary>Filled again and again from its beginning. The first one stands once more behind the last.</summary>
    private readonly StereoSample[] samples = new StereoSample[RoomFrames + 1];

    private VorbisReader? reader;
    private long decoded, playable, passed;

    public override ReadOnlySpan<StereoSample> From(long frame, bool loops, Span<StereoSample> room)
    {
        var first = (int)(frame % RoomFrames);
        var count = (int)Math.Min(Volatile.Read(ref playable) - frame, RoomFrames - first);
        return count > 0 ? samples.AsSpan(first, count + 1) : default;
    }

    public override void Pass(long frame) => Volatile.Write(ref passed, frame);

    public override void Leave() => End();

    protected override bool Decode()
    {
        reader ??= Begin();
        while (!IsDone && decoded + ChunkFrames - Volatile.Read(ref passed) < RoomFrames)
        {
            var first = (int)(decoded % RoomFrames);
            var count = Read(reader, samples.AsSpan(first..^1));
            if (count == 0 && loops)
            {
                reader = Open(file.Value);
                count = Read(reader, samples.AsSpan(first..^1));
            }

            if (count == 0)
            {
                samples[first] = default;
                Volatile.Write(ref playable, decoded);
                return false;
            }

            samples[RoomFrames] = samples[0];
            decoded += count;
            Volatile.Write(ref playable, decoded - 1);
        }

        return true;
    }

    private VorbisReader Begin()
    {
        var opened = Open(file.Value);
        var place = (int)Math.Min(offset * Rate, opened.TotalSamples);
        var safePlace = (int)Math.Min(place, opened.TotalSamples - SafeDistance);
        if (safePlace > SafeDistance)
            opened.SeekTo(safePlace);
        else
            safePlace = 0;
        Skip(opened, place - safePlace);
        return opened;
    }

    private static int Read(VorbisReader reader, Span<StereoSample> frames)
    {
        var channels = reader.Channels;
        Span<short> samples = stackalloc short[Math.Min(frames.Length, ChunkFrames) * channels];
        var count = Read(reader, samples) / channels;
        for (var index = 0; index < count; index++)
            frames[index] = StereoSample.At(index, samples, channels);
        return count;
    }

    private void Skip(VorbisReader opened, int frames)
    {
        while (frames > 0 && Read(opened, samples.AsSpan(0, Math.Min(frames, ChunkFrames))) is > 0 and var count)
            frames -= count;
    }
}
