using System.Runtime.InteropServices;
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
        Assert.Empty(music.Concat(loops).AsParallel().SelectMany(Faults));
    }

    private static IEnumerable<string> Faults(string file)
    {
        var name = Path.GetFileNameWithoutExtension(file);
        var sound = Decode(file);
        var (peak, step) = (0f, 0f);
        for (var i = 1; i < sound.Length; i++)
        {
            peak = MathF.Max(peak, MathF.Max(MathF.Abs(sound[i].X), MathF.Abs(sound[i].Y)));
            step = MathF.Max(step, Vector2.Distance(sound[i], sound[i - 1]));
        }

        if (peak > HighestPeak)
            yield return $"{name} reaches {peak:0.00}";
        if (Vector2.Distance(sound[0], sound[^1]) is var jump && jump > MathF.Max(step / 2, 0.01f))
            yield return $"{name} jumps by {jump:0.000} where it starts again";
        if (name.StartsWith("BGM_", StringComparison.Ordinal) && name != LastNight
            && Loudness(sound) is var loudness and (< Quietest or > Loudest))
            yield return $"{name} has {loudness:0.0} LUFS";
    }

    private static Vector2[] Decode(string file)
    {
        using var reader = new VorbisReader(file);
        Assert.Equal(AudioDevice.RecordingRate, reader.SampleRate);
        var samples = new float[reader.TotalSamples * reader.Channels];
        for (int count = 0, read; (read = reader.ReadSamples(samples.AsSpan(count))) > 0;)
            count += read;
        return reader.Channels == 1 ? Array.ConvertAll(samples, sample => new Vector2(sample))
            : MemoryMarshal.Cast<float, Vector2>(samples).ToArray();
    }

    /// <summary>Quiet passages do not count.</summary>
    private static double Loudness(Vector2[] sound)
    {
        var ear = new Ear();
        var blocks = sound.Chunk(AudioDevice.RecordingRate * 2 / 5)
            .Select(block => block.Average(frame => ear.Next(frame).LengthSquared()))
            .ToList();
        var gate = blocks.Average() / 10;
        return Ear.Loudness(blocks.Where(power => power > gate).Average());
    }
}
