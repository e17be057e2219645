using NVorbis;

namespace Tideward.Engine.Audio;

/// <summary>A long recording that is played once: of its samples only those around the place that is heard are kept.</summary>
/// <param name="offset">Seconds into the recording, at which this one begins.</param>
internal sealed class PassingReel(string name, byte[] file, bool loops, float offset) : Reel(name)
{
    private const int RoomFrames = 1 << 17;
    private const int ChunkFrames = 2048;

    /// <summary>The decoder can't find a place that lies nearer to the beginning.</summary>
    private const int FirstPlace = 8192;

    private VorbisReader? reader;

    /// <summary>Filled again and again from its beginning. What follows its last frame stands behind it, too.</summary>
    private short[] samples = [];

    private long decoded, playable, passed;

    public override ReadOnlySpan<short> From(long frame, bool loops)
    {
        var first = (int)(frame % RoomFrames);
        var count = (int)Math.Min(Volatile.Read(ref playable) - frame, RoomFrames - first);
        return count > 0 ? samples.AsSpan(first * Channels, (count + 1) * Channels) : default;
    }

    public override void Pass(long frame) => Volatile.Write(ref passed, frame);

    public override void Leave() => End();

    protected override bool Decode()
    {
        reader ??= Begin();
        Span<float> chunk = stackalloc float[ChunkFrames * Channels];
        while (decoded + ChunkFrames - Volatile.Read(ref passed) < RoomFrames)
        {
            var read = reader.ReadSamples(chunk);
            if (read == 0 && loops)
            {
                reader = Open(file);
                read = reader.ReadSamples(chunk);
            }

            if (read == 0)
            {
                chunk.Clear();
                Keep(chunk[..Channels]);
                Volatile.Write(ref playable, decoded);
                return false;
            }

            Keep(chunk[..read]);
            decoded += read / Channels;
            Volatile.Write(ref playable, decoded - 1);
        }

        return true;
    }

    private VorbisReader Begin()
    {
        var opened = Open(file);
        samples = new short[(RoomFrames + 1) * Channels];
        var place = Math.Min((long)(offset * Rate), opened.TotalSamples);
        if (place > FirstPlace)
            opened.SeekTo(place);
        else
            opened.ReadSamples(new float[place * Channels]);
        return opened;
    }

    private void Keep(ReadOnlySpan<float> chunk)
    {
        var end = RoomFrames * Channels;
        var at = (int)(decoded % RoomFrames) * Channels;
        foreach (var sample in chunk)
        {
            samples[at] = (short)(sample * short.MaxValue);
            if (at < Channels)
                samples[end + at] = samples[at];
            at = at + 1 == end ? 0 : at + 1;
        }
    }
}
