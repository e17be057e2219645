namespace Tideward.Media;

/// <summary>Moves the mouth to a line that has no record: it opens as wide as the sound that is heard needs.</summary>
internal sealed class LiveMouth : VoiceMouth
{
    private const int Widest = 3;
    private const int HeardSamples = 2048;

    /// <summary>A shape that is heard no more clearly than this leaves the mouth shut.</summary>
    private const float Faint = 0.1f;

    /// <summary>The level of each <see cref="Viseme"/>.</summary>
    private static readonly int[] rules = [0, 1, 1, 2, 2, 2, 1, 2, 1, 2, 3, 2, 1, 2, 1];

    private readonly VisemeAnalyzer analyzer;
    private readonly float tweenSpeed;
    private readonly float priorSpeed;
    private float level;

    /// <summary>A mouth that has begun to open or close swings on: 1, -1, or 0 at rest.</summary>
    private int prior;

    public LiveMouth(SoundSource source, VoiceData? voice, MouthTuning usual)
        : base(source)
    {
        Begin(voice);
        var tuning = voice?.GetExData();
        analyzer = new VisemeAnalyzer(
            gain: tuning is { gain: >= 0 } ? tuning.gain : usual.Gain,
            smoothing: (tuning is { smooth: >= 0 } ? tuning.smooth : usual.Smooth) / 100f);
        tweenSpeed = tuning is { tweenSpeed: >= 0 } ? tuning.tweenSpeed : usual.TweenSpeed;
        priorSpeed = tuning is { priorAmout: >= 0 } ? tuning.priorAmout : usual.PriorAmout;
        Paragraphs = Array.ConvertAll(
            tuning?.paragraphs ?? [], each => new MouthData.ParagraphData { index = each.index, time = each.time });
    }

    protected override MouthData.ParagraphData[] Paragraphs { get; }

    protected override int LevelAt(float seconds)
    {
        var target = rules[(int)Listen()];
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

    private Viseme Listen()
    {
        Span<float> samples = stackalloc float[HeardSamples];
        analyzer.Hear(samples, Source.ReadSamples(samples));
        var (best, weight) = (Viseme.Silence, Faint);
        for (var shape = Viseme.P; shape <= Viseme.U; shape++)
        {
            if (analyzer[shape] > weight)
                (best, weight) = (shape, analyzer[shape]);
        }

        return best;
    }
}
