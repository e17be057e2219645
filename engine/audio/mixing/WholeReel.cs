namespace Tideward.Engine.Audio;

/// <summary>A short recording, which all that play it share.</summary>
internal sealed class WholeReel(string name, byte[] file) : Reel(name)
{
    private byte[] file = file;

    /// <summary>At the end the first one follows once more.</summary>
    private StereoSample[] samples = [];

    private int frames;

    public override ReadOnlySpan<StereoSample> From(long frame, bool loops)
    {
        if (loops && frames > 0)
            frame %= frames;
        return frame < frames ? samples.AsSpan((int)frame, frames + 1 - (int)frame) : default;
    }

    /// <summary>Copies what follows from that frame on, mixed to one channel. Beyond both ends it is silent.</summary>
    public void Read(long frame, Span<float> mono)
    {
        foreach (ref var sample in mono)
        {
            var here = (ulong)frame < (ulong)frames ? samples[frame] : default;
            sample = (here.Left + here.Right) * StereoSample.Scale / 2;
            frame++;
        }
    }

    protected override bool Decode()
    {
        using var reader = Open(file);
        var decoded = new StereoSample[reader.TotalSamples + 1];
        var count = 0;
        while (Read(reader, decoded.AsSpan(count..^1)) is > 0 and var read)
            count += read;
        decoded[count] = decoded[0];
        (samples, frames, file) = (decoded, count, []);
        return false;
    }
}
