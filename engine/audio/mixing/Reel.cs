using NVorbis;

namespace Tideward.Engine.Audio;

/// <summary>The samples of a recording, as far as they are decoded. One thread decodes them while another plays them.</summary>
/// <param name="name">By which a fault is reported.</param>
internal abstract class Reel(string name)
{
    private readonly Lock decoding = new();
    private volatile bool isReady, isDone;

    public int Channels { get; private set; } = 1;
    public int Rate { get; private set; } = Mixer.Rate;

    /// <summary>Whether so much is decoded that it can begin to play. What can't be decoded is ready, and has ended.</summary>
    public bool IsReady => isReady;

    /// <summary>Whether there is nothing more to decode.</summary>
    public bool IsDone => isDone;

    /// <summary>The samples from that frame on, as far as they lie in one piece, and those of one more frame to lean on.</summary>
    /// <returns>Nothing after the end, or where nothing is decoded yet.</returns>
    public abstract ReadOnlySpan<short> From(long frame, bool loops);

    /// <summary>Frames before that one will not be played again.</summary>
    public virtual void Pass(long frame)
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
                isDone |= !Decode();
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

    /// <summary>Called by a track that no longer plays it.</summary>
    public virtual void Leave()
    {
    }

    /// <returns>Whether there will be more to decode.</returns>
    protected abstract bool Decode();

    /// <summary>May be called while it is being decoded.</summary>
    protected void End() => isDone = true;

    protected VorbisReader Open(byte[] file)
    {
        var reader = new VorbisReader(new MemoryStream(file));
        (Channels, Rate) = (reader.Channels, reader.SampleRate);
        return reader;
    }
}
