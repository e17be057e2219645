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

    private readonly float _gain;
    private readonly float _tweenSpeed;
    private readonly float _priorSpeed;
    private float _level;

    /// <summary>A mouth that has begun to open or close swings on: 1, -1, or 0 at rest.</summary>
    private int _prior;

    public LiveMouth(SoundSource source, VoiceData? voice)
        : base(source, voice)
    {
        var tuning = voice is null
            ? null
            : DatasManager.TryGet1<VoiceExData>(voice.ID)
                ?? DatasManager.TryGet1<VoiceExData>(voice.ID / CriManager.VoicesPerSkin);
        _gain = tuning is { gain: >= 0 } ? tuning.gain : defaultGain;
        _tweenSpeed = tuning is { tweenSpeed: >= 0 } ? tuning.tweenSpeed : defaultTweenSpeed;
        _priorSpeed = tuning is { priorAmout: >= 0 } ? tuning.priorAmout : defaultPriorAmout;
        Paragraphs = Array.ConvertAll(
            tuning?.paragraphs ?? [], each => new MouthData.ParagraphData { index = each.index, time = each.time });
    }

    protected override MouthData.ParagraphData[] Paragraphs { get; }

    protected override int LevelAt(float seconds)
    {
        var target = MathF.Min(MathF.Round(Loudness() * _gain * LevelsPerLoudness), Widest);
        var reach = Clock.RealDelta * _tweenSpeed;
        _level += Clock.RealDelta * _priorSpeed * _prior;
        _level = Math.Clamp(_level + Math.Clamp(target - _level, -reach, reach), 0, Widest);
        _prior = _prior switch
        {
            1 => _level > 2 ? 0 : 1,
            -1 => _level < 1 ? 0 : -1,
            _ => MathF.Abs(target - _level) > 0.5f ? MathF.Sign(target - _level) : 0,
        };
        return (int)(_level + 0.5f);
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
