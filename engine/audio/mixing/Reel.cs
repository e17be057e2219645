using NVorbis;

namespace Tideward.Engine.Audio;

/// <summary>A recording, as far as it is decoded. One thread decodes it while another plays it.</summary>
/// <param name="name">By which a fault is reported.</param>
internal abstract class Reel(string name)
{
    protected const int ChunkFrames = 2048;

    private readonly Lock decoding = new();
    private volatile bool isReady, isDone;

    /// <summary>Frames a second.</summary>
    public int Rate { get; private set; } = Mixer.Rate;

    /// <summary>Whether so much is decoded that it can begin to play. What can't be decoded is ready, and has ended.</summary>
    public bool IsReady => isReady;

    /// <summary>Whether there is nothing more to decode.</summary>
    public bool IsDone => isDone;

    /// <summary>What lies in one piece from that frame on, and one frame more to lean on.</summary>
    /// <param name="room">For a recording that doesn't lie in memory as it is heard.</param>
    /// <returns>Nothing after the end, or where nothing is decoded yet.</returns>
    public abstract ReadOnlySpan<StereoSample> From(long frame, bool loops, Span<StereoSample> room);

    /// <summary>Frames before that one will not be played again.</summary>
    public virtual void Pass(long frame)
    {
    }

    /// <summary>Called by a track that no longer plays it.</summary>
    public virtual void Leave()
    {
    }

    /// <summary>Decodes as much as there is room for.</summary>
    public void Fill()
    {
        lock (decoding)
        {
            if (isDone)
                return;
            try
            {
                // Meanwhile its track may have ended it.
                if (!Decode())
                    isDone = true;
            }
            catch (Exception fault)
            {
                // Whatever a damaged file does to the decoder, only its sound shall be missing.
                Log.Error($"{name}: the sound cannot be decoded: {fault.Message}");
                isDone = true;
            }

            isReady = true;
        }
    }

    /// <returns>Whether there will be more to decode.</returns>
    protected abstract bool Decode();

    /// <summary>Can be called while it is being decoded.</summary>
    protected void End() => isDone = true;

    protected VorbisReader Open(byte[] file)
    {
        var reader = new VorbisReader(new MemoryStream(file));
        Rate = reader.SampleRate;
        return reader;
    }

    /// <returns>How many samples of all channels have come, which is often less than there is room for; 0 at the end.</returns>
    protected static int Read(VorbisReader reader, Span<short> samples)
    {
        Span<float> chunk = stackalloc float[Math.Min(samples.Length, ChunkFrames * reader.Channels)];
        var count = reader.ReadSamples(chunk);
        for (var index = 0; index < count; index++)
            samples[index] = (short)(chunk[index] * short.MaxValue);
        return count;
    }
}
