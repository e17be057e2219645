namespace Tideward.Engine.Audio;

/// <summary>A short recording, which all that play it share.</summary>
internal sealed class WholeReel(string name, byte[] file) : Reel(name)
{
    private const int ChunkSamples = 4096;

    private byte[] file = file;

    /// <summary>At the end its first frame follows once more.</summary>
    private short[] samples = [];

    private int frames;

    public override ReadOnlySpan<short> From(long frame, bool loops)
    {
        if (loops && frames > 0)
            frame %= frames;
        return frame < frames ? samples.AsSpan((int)frame * Channels, (frames + 1 - (int)frame) * Channels) : default;
    }

    /// <summary>The samples from that frame on, mixed to one channel, with silence before the beginning and after the end.</summary>
    public void Read(long first, Span<float> mono)
    {
        for (var index = 0; index < mono.Length; index++)
        {
            mono[index] = 0;
            if (first + index < 0 || From(first + index, loops: false) is not { IsEmpty: false } frame)
                continue;
            foreach (var sample in frame[..Channels])
                mono[index] += sample / -(float)short.MinValue / Channels;
        }
    }

    protected override bool Decode()
    {
        using var reader = Open(file);
        var decoded = new short[(reader.TotalSamples + 1) * Channels];
        Span<float> chunk = stackalloc float[ChunkSamples];
        var count = 0;
        while (reader.ReadSamples(chunk) is > 0 and var read && count + read <= decoded.Length - Channels)
        {
            foreach (var sample in chunk[..read])
                decoded[count++] = (short)(sample * short.MaxValue);
        }

        decoded.AsSpan(0, Channels).CopyTo(decoded.AsSpan(count));
        (samples, frames, file) = (decoded, count / Channels, []);
        return false;
    }
}
