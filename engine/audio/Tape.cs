/*
 * Mixes the running tracks in software and streams the result to disk, one stretch of samples for
 * each call of Advance. Start decodes a take and wraps it in a TapeTrack, which joins the shared
 * list of tracks only when Track.Step first calls its Play, and leaves it in Free. Advance adds up
 * what the listed tracks give, limits the sum and writes it. Dispose must come last, since only
 * then are the sizes in the header known.
 */
namespace Tideward.Engine.Audio;

/// <summary>
/// Writes all sound into a WAV file instead of sending it to the sound card, at the pace of the world's frames. A text file
/// beside it lists each sound with the second at which it starts, and its volume.
/// </summary>
internal sealed class Tape : IDisposable
{
    private const int Rate = AudioDevice.RecordingRate, Channels = 2, BytesPerSample = 2, HeaderBytes = 44;

    private readonly IRecordingEar? ear;
    private readonly BinaryWriter wave;
    private readonly StreamWriter list;
    private readonly Limiter limiter = new();
    private readonly Dictionary<Take, Vector2[]> decoded = [];
    private readonly List<TapeTrack> tracks = [];
    private Vector2[] mix = [], part = [];
    private long framesWritten;

    /// <param name="path">Without an extension.</param>
    public Tape(string path, IRecordingEar? ear)
    {
        this.ear = ear;
        wave = new BinaryWriter(File.Create(path + ".wav"));
        // Holds the place of the header, which WriteHeader fills in at the end.
        wave.Write(new byte[HeaderBytes]);
        list = File.CreateText(path + ".txt");
    }

    public Track? Start(Take take, bool loop, float offset)
    {
        // A take is decoded once and its samples are shared by its tracks. A failed decoding is
        // kept too, as an empty array, and gives null each time.
        if (!decoded.TryGetValue(take, out var samples))
            decoded[take] = samples = take.DecodeToStereo();
        return samples.Length == 0 ? null : new TapeTrack(this, take, samples, loop, offset * Rate);
    }

    public void Advance(float seconds)
    {
        var frames = (int)MathF.Round(seconds * Rate);
        if (mix.Length != frames)
            (mix, part) = (new Vector2[frames], new Vector2[frames]);
        Array.Clear(mix);
        foreach (var track in tracks)
        {
            // Each track is rendered alone into this buffer, so that the ear can hear it apart
            // from the others.
            Array.Clear(part);
            track.AddTo(part);
            ear?.Hear(track.Name, part);
            for (var index = 0; index < frames; index++)
                mix[index] += part[index];
        }

        ear?.EndFrame();
        limiter.Process(mix);
        foreach (var frame in mix)
        {
            wave.Write((short)(frame.X * short.MaxValue));
            wave.Write((short)(frame.Y * short.MaxValue));
        }

        framesWritten += frames;
    }

    public void Dispose()
    {
        WriteHeader((int)framesWritten * Channels * BytesPerSample);
        wave.Dispose();
        list.Dispose();
    }

    private void WriteHeader(int bytes)
    {
        wave.Seek(0, SeekOrigin.Begin);
        wave.Write("RIFF"u8);
        // RIFF counts what follows its first 8 bytes: 36 bytes of header, then the samples.
        wave.Write(HeaderBytes - 8 + bytes);
        wave.Write("WAVEfmt "u8);
        wave.Write(16);
        wave.Write((short)1);
        wave.Write((short)Channels);
        wave.Write(Rate);
        wave.Write(Rate * Channels * BytesPerSample);
        wave.Write((short)(Channels * BytesPerSample));
        wave.Write((short)(8 * BytesPerSample));
        wave.Write("data"u8);
        wave.Write(bytes);
    }

    /// <summary>
    /// The position counts frames of the samples, with a fraction, because the speed need not be
    /// whole.
    /// </summary>
    private sealed class TapeTrack(Tape tape, Take take, Vector2[] samples, bool loop, double position) : Track
    {
        private Vector2 gain;
        private float speed;
        private bool paused;

        public string Name { get; } = take.ToString();

        protected override bool IsPlaying => position < samples.Length;

        public override void Free() => tape.tracks.Remove(this);

        public void AddTo(Span<Vector2> frames)
        {
            if (paused)
                return;
            foreach (ref var frame in frames)
            {
                if (!IsPlaying)
                    return;
                var before = (int)position;
                // The last frame of a loop blends into the first; otherwise it blends into
                // silence. With 10 samples, position 9.25 gives three quarters of sample 9 and a
                // quarter of sample 0.
                var after = before + 1 < samples.Length ? samples[before + 1] : loop ? samples[0] : default;
                frame += gain * Vector2.Lerp(samples[before], after, (float)(position - before));
                position += speed;
                // Subtracting the length, rather than starting at 0, keeps the fraction: 10.25 of
                // 10 becomes 0.25.
                if (loop && !IsPlaying)
                    position -= samples.Length;
            }
        }

        protected override void Play()
        {
            tape.tracks.Add(this);
            tape.list.WriteLine($"{(double)tape.framesWritten / Rate:0.00} {Name} {Volume:0.000}");
        }

        protected override void Pause(bool paused) => this.paused = paused;

        protected override void Mix(float volume, float speed, float pan)
        {
            // Pan is the left share: 1 gives left 1 and right 0, while 0.5 gives both about 0.707,
            // so the summed power stays equal.
            var (right, left) = MathF.SinCos((1 - pan) * MathF.PI / 2);
            (gain, this.speed) = (volume * new Vector2(left, right), speed);
        }
    }
}
