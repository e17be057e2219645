namespace Tideward.Engine.Audio;

/// <summary>
/// Writes all sound into a WAV file instead of sending it to the sound card, at the pace of the world's frames. A text file
/// beside it lists each sound with the second at which it starts, and its volume.
/// </summary>
internal sealed class Tape : IDisposable
{
    private const int Channels = 2, BytesPerSample = 2, HeaderBytes = 44;

    private readonly IRecordingEar? ear;
    private readonly BinaryWriter wave;
    private readonly StreamWriter list;
    private Vector2[] mix = [];
    private long stretches, framesWritten;

    /// <param name="path">Without an extension.</param>
    public Tape(string path, IRecordingEar? ear)
    {
        this.ear = ear;
        wave = new BinaryWriter(File.Create(path + ".wav"));
        wave.Write(new byte[HeaderBytes]);
        list = File.CreateText(path + ".txt");
    }

    public Mixer Mixer { get; } = new();

    public void Advance(float seconds)
    {
        Mixer.TakeOver(stretches);
        foreach (var track in Mixer.Heard)
        {
            track.Decode();
            if (!track.HasBegun)
                list.WriteLine($"{(double)framesWritten / Mixer.Rate:0.00} {track.Name} {track.Volume:0.000}");
        }

        var frames = (int)MathF.Round(seconds * Mixer.Rate);
        if (mix.Length != frames)
            mix = new Vector2[frames];
        Mixer.Mix(stretches++, mix, ear);
        foreach (var frame in mix)
        {
            wave.Write((short)(frame.X * short.MaxValue));
            wave.Write((short)(frame.Y * short.MaxValue));
        }

        framesWritten += frames;
    }

    public void Dispose()
    {
        Mixer.Dispose();
        WriteHeader((int)framesWritten * Channels * BytesPerSample);
        wave.Dispose();
        list.Dispose();
    }

    private void WriteHeader(int bytes)
    {
        wave.Seek(0, SeekOrigin.Begin);
        wave.Write("RIFF"u8);
        wave.Write(HeaderBytes - 8 + bytes);
        wave.Write("WAVEfmt "u8);
        wave.Write(16);
        wave.Write((short)1);
        wave.Write((short)Channels);
        wave.Write(Mixer.Rate);
        wave.Write(Mixer.Rate * Channels * BytesPerSample);
        wave.Write((short)(Channels * BytesPerSample));
        wave.Write((short)(8 * BytesPerSample));
        wave.Write("data"u8);
        wave.Write(bytes);
    }
}
