namespace Tideward.Engine.Audio;

/// <summary>The fifteen shapes of a speaking mouth in the order of MPEG-4, each named after a sound that it makes.</summary>
public enum Viseme { Silence, P, F, Th, T, K, Ch, S, N, R, A, E, I, O, U }

/// <summary>
/// Guesses the shape of a mouth from its voice: the five vowels by their two resonances, and a hiss.
/// The other consonants are too short to be seen, and keep the weight 0.
/// </summary>
/// <param name="gain">A voice counts in full once its loudness times this has reached 10.</param>
/// <param name="smoothing">The share of each weight that stays from one hearing to the next.</param>
public sealed class VisemeAnalyzer(float gain, float smoothing)
{
    private const float FullLoudness = 10;
    private const float BandHertz = 50;

    /// <summary>Changes of sign in a second, from which a sound is noise and no vowel.</summary>
    private const float HissCrossings = 7000;

    private static readonly (Viseme Shape, Vector2 Hertz)[] Vowels =
    [
        (Viseme.A, new(800, 1250)), (Viseme.E, new(550, 1950)), (Viseme.I, new(320, 2400)),
        (Viseme.O, new(520, 1000)), (Viseme.U, new(330, 1000)),
    ];

    private readonly float[] weights = new float[Enum.GetValues<Viseme>().Length];

    /// <summary>From 0 to 1; all together make 1.</summary>
    public float this[Viseme shape] => weights[(int)shape];

    public void Hear(ReadOnlySpan<float> samples, int sampleRate)
    {
        var (energy, crossings) = (0f, 0f);
        for (var i = 1; i < samples.Length; i++)
        {
            energy += samples[i] * samples[i];
            crossings += samples[i] < 0 != samples[i - 1] < 0 ? 1 : 0;
        }

        foreach (ref var weight in weights.AsSpan())
            weight *= smoothing;
        var strength = MathF.Min(MathF.Sqrt(energy / samples.Length) * gain / FullLoudness, 1);
        weights[(int)Viseme.Silence] += (1 - smoothing) * (1 - strength);
        if (strength == 0)
            return;
        var shape = crossings * sampleRate / samples.Length > HissCrossings ? Viseme.S : NearestVowel(samples, sampleRate);
        weights[(int)shape] += (1 - smoothing) * strength;
    }

    private static Viseme NearestVowel(ReadOnlySpan<float> samples, int sampleRate)
    {
        var heard = new Vector2(Strongest(samples, sampleRate, 250, 900), Strongest(samples, sampleRate, 1000, 2700));
        var (nearest, least) = (Viseme.A, float.MaxValue);
        foreach (var (shape, hertz) in Vowels)
        {
            // The ear measures in ratios, not in differences.
            var distance = Vector2.Log(heard / hertz).LengthSquared();
            if (distance < least)
                (nearest, least) = (shape, distance);
        }

        return nearest;
    }

    /// <summary>
    /// Goertzel's filter for as many bands at once as the processor can, over as many of the latest samples as make it one band
    /// wide.
    /// </summary>
    private static float Strongest(ReadOnlySpan<float> samples, int sampleRate, float lowest, float highest)
    {
        var latest = samples[^Math.Min(samples.Length, (int)(sampleRate / BandHertz))..];
        var (strongest, most) = (lowest, 0f);
        for (var first = lowest; first <= highest; first += BandHertz * Vector<float>.Count)
        {
            var hertz = Vector.CreateSequence(first, BandHertz);
            var turn = 2 * Vector.Cos(hertz * (MathF.Tau / sampleRate));
            var (last, before) = (Vector<float>.Zero, Vector<float>.Zero);
            foreach (var sample in latest)
                (last, before) = (new Vector<float>(sample) - before + turn * last, last);
            var power = last * last + before * before - turn * last * before;
            for (var band = 0; band < Vector<float>.Count && hertz[band] <= highest; band++)
            {
                if (power[band] > most)
                    (strongest, most) = (hertz[band], power[band]);
            }
        }

        return strongest;
    }
}
