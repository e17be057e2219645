namespace Tideward.Media;

/// <summary>Moves the mouth to a line that has no record: the louder it is, the wider the mouth opens.</summary>
internal sealed class LiveMouth : VoiceMouth
{
    private const float defaultGain = 100;
    private const float defaultTweenSpeed = 30;
    private const float defaultPriorAmout = 60;
    private const int Widest = 3;
    private const int HeardSamples = 2048;

    /// <summary>At the default gain, the loud syllables of a voice mixed to the game's level open the mouth fully.</summary>
    private const float LevelsPerLoudness = 0.15f;

    private readonly float gain;
    private readonly float tweenSpeed;
    private readonly float priorSpeed;
    private float level;

    /// <summary>A mouth that has begun to open or close swings on: 1, -1, or 0 at rest.</summary>
    private int prior;

    public LiveMouth(SoundSource source, VoiceData? voice)
        : base(source, voice)
    {
        var tuning = voice is null
            ? null
            : DatasManager.TryGet1<VoiceExData>(voice.ID)
                ?? DatasManager.TryGet1<VoiceExData>(voice.ID / CriManager.VoicesPerSkin);
        gain = tuning is { gain: >= 0 } ? tuning.gain : defaultGain;
        tweenSpeed = tuning is { tweenSpeed: >= 0 } ? tuning.tweenSpeed : defaultTweenSpeed;
        priorSpeed = tuning is { priorAmout: >= 0 } ? tuning.priorAmout : defaultPriorAmout;
        Paragraphs = Array.ConvertAll(
            tuning?.paragraphs ?? [], each => new MouthData.ParagraphData { index = each.index, time = each.time });
    }

    protected override MouthData.ParagraphData[] Paragraphs { get; }

    protected override int LevelAt(float seconds)
    {
        var target = MathF.Min(MathF.Round(Loudness() * gain * LevelsPerLoudness), Widest);
        var reach = Clock.RealDelta * tweenSpeed;
        level += Clock.RealDelta * priorSpeed * prior;
        level = Math.Clamp(level + Math.Clamp(target - level, -reach, reach), 0, Widest);
        prior = prior switch
        {
            1 => level > 2 ? 0 : 1,
            -1 => level < 1 ? 0 : -1,
            _ => MathF.Abs(target - level) > 0.5f ? MathF.Sign(target - level) : 0,
        };
        return (int)(level + 0.5f);
    }

    private float Loudness()
    {
        Span<float> samples = stackalloc float[HeardSamples];
        Source.ReadSamples(samples);
        var energy = 0f;
        foreach (var sample in samples)
            energy += sample * sample;
        return MathF.Sqrt(energy / HeardSamples);
    }
}
