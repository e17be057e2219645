using System.Collections.Concurrent;
using NVorbis;

namespace Tideward.Tests.Media;

/// <summary>Checks all music and loops, since a fault at the end of a loop is only heard after minutes.</summary>
public sealed class LoopTests
{
    private const float HighestPeak = 0.95f;

    /// <summary>In LUFS. The last night of the story is quieter on purpose.</summary>
    private const double Quietest = -21, Loudest = -14;
    private const string LastNight = "BGM_Story_End";

    [Fact]
    public void No_loop_clips_or_clicks_where_it_starts_again_and_all_music_is_about_equally_loud()
    {
        var sheets = Path.Combine(TestContent.Repository, "content/sound/sheets");
        var music = Directory.GetFiles(sheets, "BGM_*.ogg", SearchOption.AllDirectories);
        var loops = Directory.GetFiles(sheets, "*_Loop.ogg", SearchOption.AllDirectories);

        Assert.NotEmpty(music);
        Assert.NotEmpty(loops);
        Assert.Empty(Partitioner.Create(music.Concat(loops), EnumerablePartitionerOptions.NoBuffering).AsParallel().SelectMany(Faults));
    }

    private static IEnumerable<string> Faults(string file)
    {
        var name = Path.GetFileNameWithoutExtension(file);
        var ear = new Ear();
        var (peak, step) = (0f, 0f);
        Vector2? first = null;
        var last = Vector2.Zero;
        List<double> blocks = [];
        foreach (var block in Decode(file))
        {
            var power = 0.0;
            foreach (var frame in block)
            {
                peak = MathF.Max(peak, MathF.Max(MathF.Abs(frame.X), MathF.Abs(frame.Y)));
                step = MathF.Max(step, Vector2.DistanceSquared(frame, first is null ? frame : last));
                first ??= frame;
                last = frame;
                power += ear.Next(frame).LengthSquared();
            }

            blocks.Add(power / block.Count);
        }

        if (peak > HighestPeak)
            yield return $"{name} reaches {peak:0.00}";
        if (Vector2.Distance(first!.Value, last) is var jump && jump > MathF.Max(MathF.Sqrt(step) / 2, 0.01f))
            yield return $"{name} jumps by {jump:0.000} where it starts again";
        if (name.StartsWith("BGM_", StringComparison.Ordinal) && name != LastNight
            && Loudness(blocks) is var loudness and (< Quietest or > Loudest))
            yield return $"{name} has {loudness:0.0} LUFS";
    }

    /// <returns>Stretches of 0.4 s. Whole pieces of music, on all processors at once, would fill the memory.</returns>
    private static IEnumerable<ArraySegment<Vector2>> Decode(string file)
    {
        using var reader = new VorbisReader(file);
        Assert.Equal(AudioDevice.RecordingRate, reader.SampleRate);
        var samples = new float[AudioDevice.RecordingRate * 2 / 5 * reader.Channels];
        var frames = new Vector2[samples.Length / reader.Channels];
        int count;
        do
        {
            count = 0;
            for (int read; (read = reader.ReadSamples(samples.AsSpan(count))) > 0;)
                count += read;
            for (var i = 0; i < count; i += reader.Channels)
                frames[i / reader.Channels] = new Vector2(samples[i], samples[i + reader.Channels - 1]);
            if (count > 0)
                yield return new(frames, 0, count / reader.Channels);
        }
        while (count == samples.Length);
    }

    /// <summary>Quiet passages do not count.</summary>
    private static double Loudness(List<double> blocks)
    {
        var gate = blocks.Average() / 10;
        return Ear.Loudness(blocks.Where(power => power > gate).Average());
    }
}
