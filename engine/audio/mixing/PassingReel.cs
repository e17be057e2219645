using NVorbis;

namespace Tideward.Engine.Audio;

/// <summary>A long recording that is played once: only what lies around the place that is heard is kept.</summary>
/// <param name="offset">Seconds into the recording, at which this one begins.</param>
internal sealed class PassingReel(string name, Lazy<byte[]> file, bool loops, float offset) : Reel(name)
{
    private const int RoomFrames = 64 * ChunkFrames;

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
        var place = (long)(offset * Rate);
        if (place == 0)
            return opened;

        // Its position counts from 0 up to the end of the first page, and from then on from the beginning of the recording.
        opened = Open(OggPages.Near(file.Value, place, lead: ChunkFrames));
        while (place - opened.SamplePosition is > 0 and var left
            && Read(opened, samples.AsSpan(0, (int)Math.Min(left, ChunkFrames))) > 0)
        {
        }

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
}
