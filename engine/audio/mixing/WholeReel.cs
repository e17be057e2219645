namespace Tideward.Engine.Audio;

/// <summary>A short recording, which all that play it share.</summary>
internal sealed class WholeReel(string name, Lazy<byte[]> file) : Reel(name)
{
    private Lazy<byte[]> file = file;

    /// <summary>All channels of the first frame, then of the next. At the end the first frame follows once more.</summary>
    private short[] samples = [];

    private int channels = 1, frames;

    public override ReadOnlySpan<StereoSample> From(long frame, bool loops, Span<StereoSample> room)
    {
        if (loops && frames > 0)
            frame %= frames;
        if (frame >= frames)
            return default;
        room = room[..(int)Math.Min(room.Length, frames + 1 - frame)];
        for (var index = 0; index < room.Length; index++)
            room[index] = StereoSample.At((int)frame + index, samples, channels);
        return room;
    }

    /// <summary>Copies what follows from that frame on, mixed to one channel. Beyond both ends it is silent.</summary>
    public void Read(long frame, Span<float> mono)
    {
        var end = (ulong)(IsReady ? frames : 0);
        foreach (ref var sample in mono)
        {
            var here = (ulong)frame < end ? StereoSample.At((int)frame, samples, channels) : default;
            sample = (here.Left + here.Right) * StereoSample.Scale / 2;
            frame++;
        }
    }

    protected override bool Decode()
    {
        using var reader = Open(file.Value);
        channels = reader.Channels;
        var decoded = new short[(reader.TotalSamples + 1) * channels];
        var count = 0;
        while (Read(reader, decoded.AsSpan(count..^channels)) is > 0 and var read)
            count += read;
        decoded.AsSpan(0, channels).CopyTo(decoded.AsSpan(count));
        (samples, frames, file) = (decoded, count / channels, new([]));
        return false;
    }
}
